const { origin, protocol, host } = location;

/** The server's addresses, all on the page's own origin. */
export const endpoints = {
  auth: `${origin}/auth`,
  update: '/api/update',
  updateUri: `${protocol === 'https:' ? 'wss:' : 'ws:'}//${host}/api/update`,
  files: '/api/v1/files',
  media: '/media',
  iosAppLink: '/ios-app',
  androidAppLink: '/android-app',
  tenantAssets: '/assets/tenant',
  themeAssets: '/assets/theme',
  core: '/api/v1',
  pages: { maintenance: '/pages/maintenance.html' },
} as const;

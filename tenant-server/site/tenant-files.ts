/*
 * Serves the JSON that the client reads about its company: fixed values for manifest and theme,
 * and the tenant's settings for runtime config and password policy. Settings are read at each
 * request, so a change shows in the next answer. Runtime config entries that are null are left
 * out, and only the password policy is wrapped in signedIn.
 */
import { type Routes, routes, signedIn } from '../http/routes';

/**
 * For 192 this gives the file "Icon-192.png" and the sizes "192x192".
 */
const icon = (size: number) => ({
  src: `/assets/theme/icons/app-icons/Icon-${size}.png`,
  sizes: `${size}x${size}`,
  type: 'image/png',
});

/** What the client reads about the company that it serves. */
export const tenantFiles: Routes = {
  ...routes({
    'GET /status': () => ({ app: 'kavo' }),

    'GET /assets/tenant/runtime-config.json': ({ tenant }) =>
      Object.fromEntries(Object.entries(tenant.settings.runtimeConfig).filter(([, value]) => value !== null)),

    'GET /assets/tenant/manifest.json': () => ({
      name: 'Acme',
      short_name: 'Acme',
      start_url: '/',
      scope: '/',
      display: 'standalone',
      background_color: '#ffffff',
      theme_color: '#0b5c68',
      icons: [icon(192), icon(512)],
    }),

    'GET /assets/theme/config.json': () => ({
      colors: {
        primary: { default: '#0b5c68', top: '#0b5c68', text: '#0b5c68', contrast: '#ffffff' },
        secondary: { default: '#0b5c68', top: '#0b5c68', text: '#0b5c68', contrast: '#ffffff' },
      },
    }),
  }),

  ...signedIn(
    routes({
      'GET /assets/tenant/protected/password-policy.json': ({ tenant }) => tenant.settings.passwordPolicy,
    }),
  ),
};

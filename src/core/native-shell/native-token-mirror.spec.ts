it('leaves no token in the shell that was signed out of before its storage was ready', async () => {
  const stored = new Map<string, unknown>();
  const PluginHeaders: object[] = [];
  vi.stubGlobal('CapacitorCustomPlatform', { name: 'ios', plugins: {} });
  vi.stubGlobal('Capacitor', {
    isNativePlatform: () => true,
    getPlatform: () => 'ios',
    PluginHeaders,
    nativePromise: async (_plugin: string, method: string, options: { key: string; value: unknown }) =>
      method === 'set' ? stored.set(options.key, options.value) : stored.clear(),
  });
  // Only now, for the code looks for the shell while it loads.
  const { NativeTokenMirror } = await import('./native-token-mirror');

  const kept = NativeTokenMirror.set('refresh_token', 'secret');
  const cleared = NativeTokenMirror.clear();
  // The shell's storage comes when the page has long looked for it.
  await import('./plugins');
  await new Promise((resolve) => setTimeout(resolve, 50));
  const methods = ['set', 'clear'].map((name) => ({ name, rtype: 'promise' }));
  PluginHeaders.push({ name: 'KavoSharedStorage', methods });
  await kept;
  expect(stored.get('refresh_token')).toBe('secret');
  await cleared;
  expect(stored.size).toBe(0);
});

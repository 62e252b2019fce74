import { expectAccessibleInBothThemes } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

const webKit = 'AppleWebKit/537.36 (KHTML, like Gecko)';
const safari = 'AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.1';
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)';
const windows = 'Mozilla/5.0 (Windows NT 10.0; Win64; x64';
const android = 'Mozilla/5.0 (Linux; Android 14; SM-S918B)';
const nativeApp = 'Get the native iOS App now for extra features!';
const needsChrome = 'Please open this page in Google Chrome to continue.';

const browsers = [
  ['Chrome on Windows', `${windows}) ${webKit} Chrome/131.0.0.0 Safari/537.36`, 'Chrome desktop'],
  ['Edge on Windows', `${windows}) ${webKit} Chrome/131.0.0.0 Safari/537.36 Edg/131.0`, 'Chrome desktop'],
  ['Firefox on Windows', `${windows}; rv:133.0) Gecko/20100101 Firefox/133.0`, needsChrome],
  ['Safari on a Mac', `${mac} ${safari} Safari/605.1.15`, needsChrome],
  ['Safari on an iPhone', `Mozilla/5.0 (iPhone; CPU iPhone OS 18_1 like Mac OS X) ${safari}`, nativeApp],
  ['Safari on an iPad', `${mac} ${safari} Safari/605.1.15`, nativeApp],
  ['Chrome on Android', `${android} ${webKit} Chrome/131.0.0.0 Mobile Safari/537.36`, 'Chrome Mobile'],
  [
    'the browser of Samsung',
    `${android} ${webKit} SamsungBrowser/27.0 Chrome/125.0.0.0 Mobile`,
    'Samsung Mobile',
  ],
  [
    'Firefox on Android',
    'Mozilla/5.0 (Android 14; Mobile; rv:133.0) Gecko/133.0 Firefox/133.0',
    'Firefox Mobile',
  ],
  ['another browser on Android', `${android} ${webKit} Version/4.0 Mobile Safari/534.30`, needsChrome],
] as const;

test('the install guide fits the device and the browser', async ({ page }) => {
  await signIn(page, 'ada', '/home');
  await page.getByRole('link', { name: 'Download app' }).click();
  await expectAccessibleInBothThemes(page);

  // By this the app knows it.
  await page.addInitScript(() => {
    if (navigator.userAgent.includes('Firefox')) {
      Object.assign(globalThis, { InstallTrigger: null });
    }
  });
  const session = await page.context().newCDPSession(page);
  for (const [name, userAgent, text] of browsers) {
    await test.step(name, async () => {
      const isTouched = /Android|iP(hone|ad)/.test(userAgent + name);
      await session.send('Emulation.setUserAgentOverride', { userAgent });
      await session.send('Emulation.setTouchEmulationEnabled', { enabled: isTouched, maxTouchPoints: 5 });
      await page.reload();
      await expect(page.getByRole('main')).toContainText(text);
    });
  }
});

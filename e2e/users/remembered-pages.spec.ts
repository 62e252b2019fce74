import { findBrowsers } from '../../scripts/install.mjs';
import { expect, signInHere, signOut, test } from '../support/tenant';

test.use({
  launchOptions: {
    executablePath: findBrowsers().chromium,
    ignoreDefaultArgs: ['--disable-back-forward-cache'],
  },
});

/** A busy browser gives up what it remembers. Then one leaves, and comes back, once more. */
async function repeatUntilRemembered(visit: () => Promise<boolean>) {
  for (let visits = 0; visits < 20; visits++) {
    if (await visit()) {
      return;
    }
  }
  throw new Error('The browser remembers no page.');
}

for (const [browser, isToldNothing] of [
  ['Chromium', false],
  ['Safari, which tells remembered pages nothing', true],
] as const) {
  test(`Back shows the page as it was left, but not after a sign-out in another tab: ${browser}`, async ({
    page,
    context,
  }) => {
    await page.addInitScript((isToldNothing) => {
      addEventListener(
        'pageshow',
        ({ persisted }) => persisted && sessionStorage.setItem('isAsLeft', 'true'),
      );
      if (isToldNothing) {
        window.BroadcastChannel = class extends EventTarget {
          postMessage = () => undefined;
        } as unknown as typeof BroadcastChannel;
        addEventListener('storage', (event) => event.stopImmediatePropagation());
      }
    }, isToldNothing);
    // The page may be gone before the call is answered.
    const goBack = () => page.evaluate(() => void setTimeout(() => history.back()));
    const isAsLeft = () => page.evaluate(() => 'isAsLeft' in sessionStorage);
    await page.goto('/groups');
    await repeatUntilRemembered(async () => {
      await signInHere(page, 'ada');
      await repeatUntilRemembered(async () => {
        await page.goto('/about/privacy');
        await goBack();
        await expect(page.getByRole('heading', { name: 'Groups' })).toBeVisible();
        return isAsLeft();
      });
      await page.evaluate(() => sessionStorage.clear());

      await page.goto('/about/privacy');
      const other = await context.newPage();
      await other.goto('/newsfeed');
      await signOut(other);
      await expect(other.getByLabel('Username')).toBeVisible();
      await goBack();
      await expect(page.getByLabel('Username')).toBeVisible();
      return !isToldNothing || isAsLeft();
    });
    expect(await isAsLeft()).toBe(isToldNothing);
  });
}

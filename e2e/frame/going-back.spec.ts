import { type Page } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { allOfAcme } from '../../tenant-server/company/groups/groups.demo';
import { expect, openAccount, signIn, signOut, test } from '../support/tenant';

test('a step back closes what is open, also right after the app was opened, and loses no input', async ({
  page,
}) => {
  await signIn(page, 'ada', '/home');
  await openAccount(page);
  const settings = page.getByRole('dialog', { name: 'Settings' });
  await page.getByRole('button', { name: 'Edit profile' }).click();
  const profile = page.getByRole('dialog', { name: 'Your profile' });
  const field = profile.getByLabel('Department');
  await field.fill('Analytical engines');

  const discard = page.getByRole('button', { name: 'Discard' });
  await page.goBack();
  await expect(discard).toBeFocused();
  await page.goBack();
  await expect(discard).toBeHidden();
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('Analytical engines');
  await page.goBack();
  await discard.click();
  await expect(profile).toBeHidden();
  await expect(page.getByRole('button', { name: 'Edit profile' })).toBeFocused();
  await page.goBack();
  await expect(settings).toBeHidden();
  await expect(page).toHaveURL(/\/home$/);

  // What was closed otherwise costs no step of its own, nor after a reload.
  for (const isReloaded of [false, true]) {
    await page.getByRole('link', { name: 'News' }).click();
    await openAccount(page);
    await page.keyboard.press('Escape');
    await expect(settings).toBeHidden();
    if (isReloaded) {
      await page.reload();
      await expect(page.getByRole('main')).toBeVisible();
    }
    await page.goBack();
    await expect(page).toHaveURL(/\/home$/);
    await page.goForward();
    await expect(page).toHaveURL(/\/newsfeed$/);
    await page.goBack();
    await expect(page).toHaveURL(/\/home$/);
  }

  // Nor the way forward to a page that was loaded anew.
  await openAccount(page);
  await page.keyboard.press('Escape');
  await expect(settings).toBeHidden();
  await page.goto('/newsfeed');
  await page.goBack();
  await expect(page.getByRole('main')).toBeVisible();
  await page.goForward();
  await expect(page).toHaveURL(/\/newsfeed$/);
});

test('a step back closes what the composer has opened, and leaves the chat be', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: /Ben Okafor/ }).click();
  for (const [opener, panel] of [
    ['Emoji', page.locator('emoji-picker')],
    ['Add', page.getByText('Gallery')],
  ] as const) {
    await page.getByRole('button', { name: opener, exact: true }).click();
    await expect(panel).toBeVisible();
    await page.goBack();
    await expect(panel).toBeHidden();
    await expect(page).toHaveURL(/\/messages\/./);
  }
  await page.goBack();
  await expect(page).toHaveURL(/\/messages$/);
});

test('on a phone a step back leads from what was found to the search, and from there to the list', async ({
  page,
}) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await signIn(page, 'ada', '/newsfeed');
  const areas = page.getByRole('navigation', { name: 'Areas' });
  const field = page.getByRole('searchbox');
  for (const [area, name] of [
    ['Chats', 'Gate 4 is closed today'],
    ['Groups', 'Early shift'],
  ] as const) {
    await areas.getByRole('link', { name: area }).click();
    await field.click();
    await expect(areas).toBeHidden();
    await field.fill(name);
    const hit = page.getByRole('link', { name });
    await hit.click();
    await expect(page.getByRole('heading', { name: 'Early shift' })).toBeInViewport();
    await page.goBack();
    await expect(hit).toBeInViewport();
    await expect(areas).toBeHidden();
    await page.goBack();
    await expect(areas).toBeVisible();
    // The next search begins anew.
    await field.click();
    await expect(areas).toBeHidden();
    await expect(field).toHaveValue('');
    await page.goBack();
    await expect(areas).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/\/newsfeed$/);
  }
});

test('in a tab without a page behind, what was closed costs one step back at most', async ({
  page,
  context,
}) => {
  await signIn(page, 'ada', '/home');
  const opened = context.waitForEvent('page');
  await page.getByRole('link', { name: 'Calendar', exact: true }).click({ modifiers: ['ControlOrMeta'] });
  const tab = await opened;
  const canGoBack = () =>
    tab.evaluate(() => (window as unknown as { navigation: { canGoBack: boolean } }).navigation.canGoBack);
  await tab.getByRole('button', { name: 'Appointment', exact: true }).click();
  const editor = tab.getByRole('dialog');
  await expect(editor).toBeVisible();
  await tab.keyboard.press('Escape');
  await expect(editor).toBeHidden();
  expect(await canGoBack()).toBe(true);
  await tab.goBack();
  await expect.poll(canGoBack).toBe(false);
  await expect(tab).toHaveURL(/\/calendar$/);
});

test('the browser asks before a page goes with what is being written there, but not for who signs out', async ({
  page,
  context,
}) => {
  await signIn(page, 'ada', '/home');
  await openAccount(page);
  await page.getByRole('button', { name: 'Edit profile' }).click();
  const field = page.getByLabel('Department');
  await field.fill('Analytical engines');
  const asked = page.waitForEvent('dialog');
  await page.close({ runBeforeUnload: true });
  expect((await asked).type()).toBe('beforeunload');
  await (await asked).dismiss();
  await expect(field).toHaveValue('Analytical engines');

  page.on('dialog', (dialog) => void dialog.dismiss());
  const other = await context.newPage();
  await other.goto('/');
  await signOut(other);
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('the way back from a page opened by its address leads to the page above it', async ({ page }) => {
  const goBack = (from: Page) => from.getByRole('button', { name: 'Back' }).click();
  await page.setViewportSize({ width: 390, height: 844 });
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  await goBack(page);
  await expect(page).toHaveURL(/\/messages$/);

  await page.goto(`/groups/${allOfAcme.group_id}/post/gone`);
  await expect(page).toHaveURL(/\/newsfeed$/);
  await expect(page.getByRole('status').getByRole('button')).toBeVisible();
});

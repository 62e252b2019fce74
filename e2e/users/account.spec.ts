import { type Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, openAccount, signIn, test } from '../support/tenant';

const CREDENTIALS = '/auth/realms/acme/account/credentials/password';

const choose = (page: Page, name: string) => page.getByRole('button', { name }).click();
const back = (page: Page) => page.getByRole('dialog').last().getByRole('button', { name: 'Back' }).click();

for (const [mode, width] of [
  ['light', 1440],
  ['dark', 390],
] as const) {
  test(`the settings lead to everything about the account and the app: ${mode}, ${width} px`, async ({
    page,
    tenant,
  }) => {
    await tenant.control({ set: { cookies: { kavo_dark_mode_enabled: String(mode === 'dark') } } });
    await page.setViewportSize({ width, height: 800 });
    await signIn(page, 'ada', '/home');
    await openAccount(page);
    await expectAccessible(page);

    for (const name of ['Password recovery email', 'Change password', 'App info']) {
      await choose(page, name);
      await expect(page.getByRole('dialog')).toHaveCount(2);
      await expectAccessible(page);
      if (name !== 'App info') {
        await back(page);
      }
    }
    await choose(page, 'Imprint');
    await expect(page.frameLocator('iframe').getByText('Example Street 1')).toBeVisible();
    await back(page);
    await choose(page, 'Open source licenses');
    await expect(page.getByRole('heading', { name: /^rxjs@/ })).toBeVisible();
    await expectAccessible(page);
  });
}

test('a new password follows the rules of the company, and needs the current one', async ({
  page,
  tenant,
}) => {
  const passwordPolicy = {
    minimum_length: 8,
    uppercase_required: true,
    lowercase_required: true,
    digit_required: true,
    special_character_required: true,
  };
  await tenant.control({ set: { passwordPolicy } });
  await signIn(page, 'ada');
  await openAccount(page);
  await choose(page, 'Change password');
  const current = page.getByLabel('Current password');
  const next = page.getByLabel('New password', { exact: true });
  const repeated = page.getByLabel('Repeat new password');
  const fill = async (password: string) => {
    await next.fill(password);
    await repeated.fill(password);
    await current.focus();
  };

  await current.fill('wrong');
  await fill('abc');
  await expect(next).toHaveAccessibleDescription(
    /^At least one capital letter At least one special character .*At least one number At least 8 characters$/,
  );

  await fill('Forklift-7!');
  await choose(page, 'Save');
  await expect(current).toHaveAccessibleDescription('Invalid password');
  await expect(current).toHaveValue('');
  await expect(current).toBeFocused();

  // The company has changed its rules meanwhile.
  await tenant.control({ set: { passwordPolicy: { ...passwordPolicy, minimum_length: 12 } } });
  await current.fill('demo');
  await choose(page, 'Save');
  await expect(next).toHaveAccessibleDescription('At least 12 characters');

  await fill('Forklift-777!');
  await choose(page, 'Save');
  await expect(page.getByText('Your password was updated successfully')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Settings' })).toBeVisible();
});

for (const [name, fault, tries] of [
  ['that a busy server refuses is sent again', { status: 500 }, 4],
  ['that nobody answers is not, for it may have been done', undefined, 1],
] as const) {
  test(`a change of the password ${name}`, async ({ page }) => {
    let sent = 0;
    await page.route(`**${CREDENTIALS}`, (route) => {
      sent++;
      return fault ? route.fulfill(fault) : route.abort();
    });
    await signIn(page, 'ada');
    await openAccount(page);
    await choose(page, 'Change password');
    await page.getByLabel('Current password').fill('demo');
    await page.getByLabel('New password', { exact: true }).fill('Forklift7');
    await page.getByLabel('Repeat new password').fill('Forklift7');
    await choose(page, 'Save');
    await expect(page.getByText('Something went wrong, please try again')).toBeVisible();
    expect(sent).toBe(tries);
    await expect(page.getByLabel('New password', { exact: true })).toHaveValue('Forklift7');
  });
}

test('a missing e-mail address is marked until there is one', async ({ page }) => {
  await page.route('**/api/v2/users/@me', async (route) => {
    const { email: _, ...actor } = await (await route.fetch()).json();
    await route.fulfill({ json: actor });
  });
  await signIn(page, 'ada', '/home');
  await openAccount(page);
  await expect(page.getByRole('button', { name: 'Password recovery email 1' })).toBeVisible();
  await choose(page, 'Password recovery email');
  const address = page.getByLabel('Email', { exact: true });
  await address.fill('ada@home');
  await address.blur();
  await expect(address).toHaveAccessibleDescription(/^Invalid email address/);
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();

  await address.fill('ada@home.example');
  await choose(page, 'Save');
  await expect(page.getByText('Your email address was updated successfully')).toBeVisible();
  await page.getByRole('button', { name: 'Password recovery email', exact: true }).click();
  await expect(address).toHaveValue('ada@home.example');
});

test('a profile that is refused after its dialog was left stands in the next one', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/home');
  await openAccount(page);
  const edit = page.getByRole('button', { name: 'Edit profile' });
  await edit.click();
  const field = page.getByLabel('Department');
  await field.fill('Analytical engines');
  await tenant.control({
    fail: { method: 'PUT', path: '/api/v2/users/@me/profile', status: 400, delay: 2000 },
  });
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  const colour = await save.evaluate((button) => getComputedStyle(button).color);
  await expect(save.locator('kavo-spinner')).toHaveCSS('color', colour);
  await page.keyboard.press('Escape');
  await expect(field).toBeHidden();
  await expect(page.getByText('Something went wrong, please try again')).toBeVisible();
  await edit.click();
  await expect(field).toHaveValue('Analytical engines');
});

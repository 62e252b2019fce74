import { type Locator } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { demoId } from '../../tenant-server/company/demo-id';
import { addMenuItem } from '../support/company';
import { enterShell, signInByInAppBrowser } from '../support/fake-shell';
import { expect, openAccount, signIn, signOut, test } from '../support/tenant';

test('a new phone asks for its company, and goes to that server', async ({ page, tenant }) => {
  const host = new URL(tenant.url).host;
  // As a phone's keyboard writes it.
  const shell = await enterShell(page, 'ios', {
    'Dialog.prompt': { value: `Https://${host}/x `, cancelled: false },
  });
  await page.goto('/');
  await expect(page.getByLabel('Username')).toBeVisible();
  const calls = (await shell.calls()).map(({ plugin, method }) => `${plugin}.${method}`);
  expect(calls).not.toContain('Dialog.alert');
  // The login is no page of the app, and would stay covered.
  expect(calls).toContain('SplashScreen.hide');
});

for (const [language, title] of [
  ['el', 'Εισαγωγή διεύθυνσης ιστού'],
  ['ku', 'Enter website URL'],
] as const) {
  test(`a phone set to "${language}" asks for the company under "${title}"`, async ({ page, tenant }) => {
    const shell = await enterShell(page, 'ios', {
      'Device.getLanguageCode': { value: language },
      'Dialog.prompt': { value: new URL(tenant.url).host, cancelled: false },
    });
    await page.goto('/');
    await expect(page.getByLabel('Username')).toBeVisible();
    const prompt = (await shell.calls()).find(({ method }) => method === 'prompt');
    expect(prompt?.options).toMatchObject({ title });
  });
}

test('an address handed over by the clipboard is proposed once, and leads nowhere by itself', async ({
  page,
  tenant,
}) => {
  const host = new URL(tenant.url).host;
  const shell = await enterShell(page, 'ios', {
    'Clipboard.read': { value: 'kavoTenant=elsewhere.example' },
    'Dialog.prompt': { value: host, cancelled: false },
  });
  await page.goto('/');
  await expect(page.getByLabel('Username')).toBeVisible();
  const dialogs = (await shell.calls()).filter(({ plugin }) => plugin === 'Dialog');
  expect(dialogs.map(({ options }) => options)).toEqual([
    expect.objectContaining({ title: 'Enter website URL', inputText: 'elsewhere.example' }),
  ]);
});

test.describe('a phone that knows its company', () => {
  const known = (url: string) => {
    const { host } = new URL(url);
    return `sessionStorage.setItem('shell preferences', JSON.stringify({ system_url: '${host}', verified_system_url: '${host}' }))`;
  };

  test('keeps copies of the tokens for its shell, opens links and notifications, and is given back at the end', async ({
    page,
    tenant,
  }) => {
    await page.addInitScript(known(tenant.url));
    const shell = await enterShell(page, 'ios');
    await signIn(page, 'ada');
    await expect
      .poll(async () =>
        (await shell.calls()).map(
          ({ plugin, method, options }) => `${plugin}.${method} ${String(options['key'] ?? '')}`,
        ),
      )
      .toEqual(
        expect.arrayContaining([
          'KavoSharedStorage.set refresh_token',
          'SplashScreen.hide ',
          'KavoSharedStorage.set realm',
        ]),
      );

    // What lies over the page is left first.
    await openAccount(page);
    await page.getByRole('button', { name: 'Edit profile' }).click();
    await page.getByLabel('Department').fill('Analytical engines');
    await shell.emit('App', 'appUrlOpen', { url: `${tenant.url}/groups` });
    await page.getByRole('button', { name: 'Discard' }).click();
    await expect(page).toHaveURL(/\/groups$/);
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await shell.emit('PushNotifications', 'pushNotificationActionPerformed', {
      notification: { data: { notificationType: 'calendar-event', verbs: 'delete' } },
    });
    await expect(page).toHaveURL(/\/calendar$/);

    await signOut(page);
    await expect(page.getByLabel('Username')).toBeVisible();
    expect(await shell.calls()).toEqual(
      expect.arrayContaining([
        { plugin: 'Keyboard', method: 'setResizeMode', options: { mode: 'native' } },
        {
          plugin: 'KavoSharedStorage',
          method: 'setDictionary',
          options: { key: 'channelIds', value: {} },
        },
      ]),
    );
  });

  test('tells its shell which chats are unread', async ({ page, tenant }) => {
    await page.addInitScript(known(tenant.url));
    const shell = await enterShell(page, 'ios');
    await signIn(page, 'ada');
    await expect
      .poll(async () => (await shell.calls()).findLast(({ method }) => method === 'setDictionary')?.options)
      .toEqual({
        key: 'channelIds',
        value: Object.fromEntries(
          [earlyShiftChat, demoId('chat ada ben'), demoId('chat canteen')].map((id) => [id, true]),
        ),
      });
  });

  test('is handed the numbers of the menu that its browser cannot show', async ({ page, tenant }) => {
    await page.setViewportSize({ width: 390, height: 844 });
    await page.addInitScript(known(tenant.url));
    await enterShell(page, 'ios', {
      'AppLauncher.canOpenUrl': { value: false },
      'Browser.open': { error: 'Unable to display URL' },
    });
    const opened: unknown[] = [];
    await page.exposeFunction('open', (...link: unknown[]) => void opened.push(link));
    await signIn(page, 'ada', '/home');
    await addMenuItem(page, { name: 'Emergency', url: 'tel:112', display_option: 'SHOW_AS_IFRAME' });
    await page.getByRole('button', { name: 'Emergency' }).click();
    await expect.poll(() => opened).toEqual([['tel:112', '_system']]);
  });

  test('has a keyboard that covers neither composer nor message nor mentions', async ({ page, tenant }) => {
    const height = 844;
    const keyboardHeight = 340;
    await page.setViewportSize({ width: 390, height });
    await page.addInitScript(known(tenant.url));
    const shell = await enterShell(page, 'ios');
    await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
    const field = page.getByRole('combobox', { name: 'Write something' });
    const lastMessage = page.locator('kavo-chat-message').last();
    await expect(lastMessage).toBeInViewport();
    const bottomOf = async (element: Locator) => {
      const { y, height: own } = (await element.boundingBox())!;
      return y + own;
    };
    const atRest = await bottomOf(field);
    const lastAtRest = await bottomOf(lastMessage);

    await field.click();
    await shell.emit('Keyboard', 'keyboardWillShow', { keyboardHeight });
    await expect.poll(() => bottomOf(field)).toBeLessThan(height - keyboardHeight);
    await expect.poll(async () => (await bottomOf(field)) - (await bottomOf(lastMessage))).toBeGreaterThan(0);
    await field.pressSequentially('@b');
    await expect(page.getByRole('listbox')).toBeInViewport({ ratio: 1 });
    expect(await bottomOf(page.getByRole('listbox'))).toBeLessThan(await bottomOf(field));

    await shell.emit('Keyboard', 'keyboardWillHide', {});
    await expect.poll(() => bottomOf(field)).toBe(atRest);
    await expect.poll(() => bottomOf(lastMessage)).toBeCloseTo(lastAtRest, 0);
  });

  for (const [name, app] of [
    ['is too old', { 'App.getInfo': { version: '1.58.2' } }],
    ['is too old to tell its version', { App: null }],
  ] as const) {
    test(`has to be updated when its app ${name}`, async ({ page, tenant }) => {
      await page.addInitScript(known(tenant.url));
      const shell = await enterShell(page, 'ios', app);
      await page.goto('/');
      await expect
        .poll(async () => (await shell.calls()).find(({ plugin }) => plugin === 'Dialog')?.options)
        .toMatchObject({ title: 'New version available', buttonTitle: 'Update' });
    });
  }

  for (const platform of ['ios', 'android'] as const) {
    test(`opens the link that started its ${platform} app once somebody is in`, async ({ page, tenant }) => {
      await page.addInitScript(known(tenant.url));
      const shell = await enterShell(page, platform, {}, `${tenant.url}/messages`);
      if (platform === 'ios') {
        await signIn(page, 'ada');
      } else {
        await page.goto('/');
        await signInByInAppBrowser(page, shell);
      }
      await expect(page).toHaveURL(/\/messages$/);
      await expect(page.getByRole('heading', { name: 'Chats' })).toBeVisible();
      const logins = (await shell.calls()).filter(
        ({ plugin, method }) => plugin === 'Browser' && method === 'open',
      );
      expect(logins).toHaveLength(platform === 'ios' ? 0 : 1);
    });
  }

  test('signs in on Android by the in-app browser', async ({ page, tenant }) => {
    await page.addInitScript(known(tenant.url));
    // The phone had ended the app while the user was at the login before, whose answer has started it anew.
    const shell = await enterShell(page, 'android', {}, `${tenant.url}/#state=former&code=spent`);
    // Redeeming the code may take longer than the link may take to come.
    await tenant.control({ fail: { path: '/auth/realms/acme/protocol/openid-connect/token', delay: 3000 } });
    await page.goto('/');
    await signInByInAppBrowser(page, shell);

    // The phone's own way back. The shell counts pages before the sign-in too.
    const goBack = () => shell.emit('App', 'backButton', { canGoBack: true });
    await openAccount(page);
    await goBack();
    await expect(page.getByRole('heading', { name: 'Settings' })).toBeHidden();
    await goBack();
    await expect.poll(async () => (await shell.calls()).map(({ method }) => method)).toContain('exitApp');
  });
});

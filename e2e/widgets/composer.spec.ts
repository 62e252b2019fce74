import { type Page } from '@playwright/test';
import sharp from 'sharp';
import { expectAccessible } from '../support/accessibility';
import { picture } from '../support/picture';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

async function openComposer(page: Page) {
  await signIn(page, 'ada', '/widgets/composer');
  const field = page.getByRole('combobox', { name: 'Write something...' });
  await expect(field).toBeVisible();
  return {
    field,
    send: page.getByRole('button', { name: 'Send', exact: true }),
    sent: page.getByRole('list', { name: 'Sent' }).getByRole('listitem'),
    lines: () => field.locator('p').evaluateAll((all) => all.map((line) => line.textContent)),
    show: (name: string) => page.getByRole('button', { name }).click(),
  };
}

test('what is being written stays with its conversation, however quickly one looks at others', async ({
  page,
}) => {
  const { field, show, sent, send } = await openComposer(page);
  await expect(field).toBeFocused();
  await page.keyboard.type('for the early shift');
  await show('Canteen');
  await expect(field).toHaveText('');
  await page.keyboard.type('soup');
  await show('Night shift');
  await page.keyboard.type('kept');
  await show('Early shift');
  await show('Night shift');
  await expect(field).toHaveText('kept');
  await show('Canteen');
  await show('Night shift');
  await show('Early shift');
  await expect(field).toHaveText('for the early shift');
  await show('Link');
  await expect(field).toHaveText('I have a question');

  await show('Night shift');
  await page.keyboard.type(', and more');
  await expect(field).toHaveText('kept, and more');
  await page.keyboard.type('.');
  await send.click();
  await expect(sent).toContainText('Night shift: kept, and more.');

  // It could not be sent.
  await show('Canteen');
  await expect(field).toHaveText('soup');
  await page.getByRole('button', { name: 'Give back' }).click();
  await expect(field).toHaveText('soup');
  await show('Night shift');
  await expect(field).toHaveText('kept, and more.');

  // Once more, but now something else is on its way to the field.
  await page.keyboard.type(' Or not');
  await show('Canteen');
  await show('Night shift');
  await page.getByRole('button', { name: 'Give back' }).click();
  await expect(field).toHaveText('kept, and more. Or not');

  await show('Early shift');
  await expect(field).toHaveText('for the early shift');
  await page.keyboard.type('!');
  await expect.poll(() => readDrafts(page)).toContain('for the early shift!');
  await page.reload();
  await expect(field).toHaveText('for the early shift!');
});

test('a message is written by keys alone', async ({ page, tenant }) => {
  await tenant.control({ set: { runtimeConfig: { conferenceLink: 'https://meet.example' } } });
  const { field, lines, sent } = await openComposer(page);
  await expect(field).toBeFocused();
  await page.keyboard.type(' ');
  await page.keyboard.press('Enter');
  await expect.poll(lines).toEqual([' ']);

  await page.keyboard.type('Hi @am');
  await expect(page.getByRole('option', { name: 'Amara Diallo', selected: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await page.keyboard.type('!');
  await page.keyboard.press('Shift+Enter');
  await page.keyboard.type('@');
  await expect(page.getByRole('listbox')).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('listbox')).toBeHidden();

  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  const search = page.getByRole('combobox', { name: 'Search' });
  await expect(search).toBeFocused();
  await page.keyboard.type('tractor');
  // Until then the first of them may be another one.
  await expect(page.getByRole('option')).toHaveCount(1);
  await page.keyboard.press('ArrowDown');
  await expect(page.getByRole('option', { name: /tractor/, selected: true })).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Enter');
  await expect.poll(lines).toEqual([' Hi @Amara Diallo !', '@🚜']);
  await page.keyboard.press('Escape');
  await expect(search).toBeHidden();

  const conference = page.getByRole('button', { name: 'Conference' });
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await expect(conference).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Tab');
  await page.keyboard.press('Escape');
  await expect(field).toBeFocused();
  await expect(conference).toBeHidden();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Enter');
  await conference.press('Enter');
  await expect(field).toBeFocused();
  await expect(field).toContainText(/@🚜 https:\/\/meet\.example\/[\w-]{36} $/);

  await page.keyboard.press('Enter');
  await expect(sent).toHaveCount(1);
  await expect(sent).toContainText(/: Hi @[\w-]{36} !\s@🚜 https\S+ *@Amara Diallo/);
  await expect.poll(lines).toEqual(['']);
});

test('Enter right behind a name waits until it is clear who is meant', async ({ page }) => {
  const { field, sent, show } = await openComposer(page);
  await expect(field).toBeFocused();
  await page.keyboard.type('Ask @');
  // Deniz is not among the first of many.
  await expect(page.getByRole('option', { name: 'Amara Diallo' })).toBeVisible();
  const nobody = page.waitForResponse(/=dx/);
  await page.keyboard.type('dx');
  await nobody;
  await page.keyboard.press('Backspace');
  await page.keyboard.type('eniz');
  await page.keyboard.press('Enter');
  await expect(field).toHaveText('Ask @Deniz Öztürk');
  await expect(sent).toHaveCount(0);
  await page.keyboard.type('at the @');
  await expect(page.getByRole('option', { name: 'Amara Diallo' })).toBeVisible();
  await page.keyboard.type('gate');
  await page.keyboard.press('Enter');
  await page.keyboard.type('Now');
  await expect(sent).toContainText('at the @gate');
  await expect(field).toHaveText('Now');

  await show('Canteen');
  await page.keyboard.type('Soup is');
  await show('Early shift');
  await page.keyboard.type(' @');
  await expect(page.getByRole('option', { name: 'Amara Diallo' })).toBeVisible();
  await page.keyboard.type('gate');
  await page.keyboard.press('Enter');
  await show('Canteen');
  await expect(field).toHaveText('Soup is');
  await show('Early shift');
  await expect(sent).toContainText(['at the @gate', 'Early shift: Now @gate']);
});

test('Enter takes who is named or has been moved to, and sends what names nobody', async ({ page }) => {
  const { field, sent } = await openComposer(page);
  const offered = page.getByRole('option');
  await expect(field).toBeFocused();
  // What stands in the middle of a name is found as well.
  for (const text of ['Thanks @kafor', 'See you @ kafor', 'See you @']) {
    await page.keyboard.type(text);
    await expect(offered.first()).toBeVisible();
    await page.keyboard.press('Enter');
    await expect(sent.last()).toContainText(text);
  }
  await page.keyboard.type('Thanks @kafor');
  await expect(offered).toContainText(['Ben Okafor']);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(field.locator('.kavo-mention')).toHaveCount(1);
  await page.keyboard.type('and @öztürk d');
  await expect(page.getByRole('option', { name: 'Deniz Öztürk', selected: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(field).toContainText('and @Deniz Öztürk');
  await expect(sent).toHaveCount(3);
});

test('photos leave the text in sight, and in the end the one that has failed is', async ({
  page,
  tenant,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  const { field, send } = await openComposer(page);
  await field.fill('Crack at the foot of the left rack');
  await tenant.control({ fail: { method: 'PUT', path: '/media/uploads', status: 500 } });
  const choose = async (...names: string[]) => {
    await page.getByRole('button', { name: 'Add', exact: true }).click();
    const files = await Promise.all(names.map((name) => picture(name, 'red')));
    await page.getByLabel('Gallery').setInputFiles(files);
  };
  await choose('1.png');
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect(retry).toBeVisible();
  await choose('2.png', '3.png', '4.png', '5.png', '6.png');
  await expect(page.getByRole('button', { name: 'Remove' })).toHaveCount(6);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  await expect(retry).toBeInViewport({ ratio: 1 });
  await expect(field).toBeInViewport({ ratio: 1 });
  await retry.click();
  await expect(send).toBeEnabled();
});

test('where nobody can be mentioned, a pasted mention is the name that one reads', async ({ page }) => {
  const { field, sent } = await openComposer(page);
  await expect(field).toBeFocused();
  await page.keyboard.type('Ask @am');
  await expect(page.getByRole('option', { name: 'Amara Diallo', selected: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await page.getByRole('checkbox', { name: 'Mentions' }).uncheck();
  await field.press('Enter');
  await expect(sent).toContainText('Early shift: Ask @Amara Diallo');
});

test('a word that an input method still shows is part of the message', async ({ page, context }) => {
  const { field, send, sent, show } = await openComposer(page);
  await expect(field).toBeFocused();
  const input = await context.newCDPSession(page);
  const compose = (text: string) =>
    input.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });

  await compose('にほ');
  await expect(send).toBeEnabled();
  await send.click();
  await expect(sent).toContainText('Early shift: にほ');
  await expect(field).toHaveText('');
  await expect(field).toBeFocused();

  await compose('日本');
  await show('Canteen');
  await expect(field).toHaveText('');
  await page.keyboard.type('soup');
  await show('Early shift');
  await expect(field).toHaveText('日本');
  await expect(sent).toHaveCount(1);
});

test('no file misses its message', async ({ page, context, tenant }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const { field, send, sent } = await openComposer(page);
  const remove = page.getByRole('button', { name: 'Remove' });
  const choose = async (name: string, mimeType: string, buffer: Buffer) => {
    await page.getByRole('button', { name: 'Add', exact: true }).click();
    await page.getByLabel('File', { exact: true }).setInputFiles({ name, mimeType, buffer });
  };
  await field.click();
  await page.keyboard.type('The new gate');

  await tenant.control({ fail: { method: 'PUT', path: '/media/uploads', status: 500 } });
  await choose('plan.txt', 'text/plain', Buffer.from('Gate 2'));
  await expect(page.getByText('Something went wrong. Please retry.')).toBeVisible();
  await expect(send).toBeDisabled();
  await page.keyboard.press('Enter');
  await remove.click();
  await expect(send).toBeEnabled();

  // Redrawing it takes a while, in which nothing shows yet.
  const create = { width: 4000, height: 3000, channels: 3, background: 'red' } as const;
  await choose('IMG_0001.jpg', 'image/jpeg', await sharp({ create }).jpeg().toBuffer());
  await expect(async () => {
    await page.keyboard.press('Enter');
    await expect(sent).toHaveCount(1, { timeout: 100 });
  }).toPass();
  await expect(sent).toContainText(/The new gate[\w-]{36}\.jpg/);

  await page.evaluate(async () => {
    const picture = await (await fetch('/assets/img/reactions/heart.png')).blob();
    await navigator.clipboard.write([new ClipboardItem({ 'image/png': picture })]);
  });
  await page.keyboard.press('Control+V');
  await expect(remove).toBeVisible();
  await expect(send).toBeEnabled();
  await send.press('Enter');
  await expect(sent.last()).toContainText(/Early shift: [\w-]{36}\./);
  await expect(field).toBeFocused();
});

test.describe('on a phone', () => {
  test.use({
    viewport: { width: 320, height: 800 },
    hasTouch: true,
    isMobile: true,
    userAgent: 'Mozilla/5.0 (Linux; Android 14) Chrome/140.0 Mobile',
  });

  test('Enter starts a line, and only the button sends', async ({ page }) => {
    const { field, lines, send, sent } = await openComposer(page);
    await expect(field).not.toBeFocused();
    await field.tap();
    await page.keyboard.type('one');
    await page.keyboard.press('Enter');
    await page.keyboard.type('two');
    await expect.poll(lines).toEqual(['one', 'two']);

    await page.getByRole('button', { name: 'Add', exact: true }).tap();
    await expect(page.getByText('Gallery')).toBeInViewport({ ratio: 1 });
    await expectAccessible(page);
    await page.mouse.click(160, 10);
    await expect(page.getByText('Gallery')).toBeHidden();

    await send.tap();
    await expect(sent).toContainText('one two');
  });
});

/** All that is kept of what was being written, as text. */
function readDrafts(page: Page): Promise<string> {
  return page.evaluate(
    () =>
      new Promise<string>((resolve) => {
        const opening = indexedDB.open('kavo-drafts');
        opening.onsuccess = () => {
          const reading = opening.result.transaction('drafts').objectStore('drafts').getAll();
          reading.onsuccess = () => {
            opening.result.close();
            resolve(JSON.stringify(reading.result));
          };
        };
      }),
  );
}

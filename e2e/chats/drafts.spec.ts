/*
 * Tests what becomes of a text, its mentions and its files until they are sent: when they are
 * refused, when the page is left or reloaded, and when two windows of one person show the same
 * chat. Every test signs in as ada. Two holds bring about the order of events that a test needs.
 * holdNext keeps one request waiting until the test answers it, and holdDrafts keeps the stored
 * drafts busy, so that a page has to start without them. A hold is set before the step it is to
 * catch and let go once the page has reached the state in question.
 */
import { type Page } from '@playwright/test';
import { type MessagesPageDTO } from '../../src/core-api/chats/chats.dto';
import { ask } from '../support/company';
import { holdNext } from '../support/hold-next';
import { picture } from '../support/picture';
import { expect, signIn, signOut, test } from '../support/tenant';

const fieldOn = (page: Page) => page.getByRole('combobox', { name: 'Write something' });

/**
 * Waits for the heading, so the next key goes to the chat that was asked for. The locator it gives
 * is looked up anew on each use, which is why the one from the first chat also serves after
 * another has been opened.
 */
async function openChat(page: Page, name = 'Ben Okafor') {
  await page.getByRole('link', { name }).click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
  return fieldOn(page);
}

const textFile = (name: string) => ({ name, mimeType: 'text/plain', buffer: Buffer.from(name) });

async function addFile(page: Page, file: ReturnType<typeof textFile>): Promise<void> {
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByLabel('File', { exact: true }).setInputFiles(file);
}

/** The drafts of all windows wait from now on; gives what lets them go on. */
async function holdDrafts(page: Page): Promise<() => Promise<unknown>> {
  const answer = await page.evaluateHandle(async () => {
    // No version is named, so the database is taken as it stands. It must already have its store,
    // or the transaction below throws. Callers therefore wait until the field of that page is
    // there.
    const opening = indexedDB.open('kavo-drafts');
    await new Promise((resolve) => (opening.onsuccess = resolve));
    // Transactions that write to the same store run one after the other, in all windows of one
    // origin. This one therefore blocks every later one.
    const drafts = opening.result.transaction('drafts', 'readwrite').objectStore('drafts');
    let isBusy = true;
    // Everybody else waits for a transaction that never runs out of requests.
    const goOn = () => isBusy && (drafts.count().onsuccess = goOn);
    goOn();
    // Once the flag falls, the next success asks for nothing more, the transaction completes by
    // itself and the waiting ones go on.
    return () => (isBusy = false);
  });
  // The hold lives in the page it was given and would end with it. The tests put it in a second
  // window and reload the first.
  return () => answer.evaluate((tell) => tell());
}

test('a refused text is named before somebody signs out, though it stands in its field again', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  const sent = holdNext(page, '**/messages');
  await field.fill('I will be late tomorrow');
  await field.press('Enter');
  const refused = await sent;
  // Signing out begins while the message has no answer yet, so it has to wait and say so.
  await signOut(page);
  await expect(page.getByText('Sending what you have written')).toBeVisible();
  await refused.fulfill({ status: 403, json: {} });
  // The refusal must lead to a question that names the text, because signing out would lose it.
  // Cancel keeps ada signed in.
  const question = page.getByRole('dialog', { name: '"I will be late tomorrow"' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toBeHidden();
  await page.keyboard.press('Escape');

  await expect(field).toHaveText('I will be late tomorrow');
  await field.press('Enter');
  await expect(field).toHaveText('');
  // Everything has been sent by now, so this time no question stands between her and the sign-in
  // page.
  await signOut(page);
  await expect(page.getByLabel('Username')).toBeVisible();
});

test('messages whose page ends right after they were written are sent by the next one, each once', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  const feed = page.locator('kavo-chat-feed');
  // Nothing is sent before it has its lock.
  await page.evaluate(() => {
    // Replaces the lock request by a promise that never settles, so both messages stay unsent. The
    // change lives in this page only, and the reload below brings back the real function.
    navigator.locks.request = () => new Promise<never>(() => undefined);
  });
  await field.fill('Gate 4 is open');
  await field.press('Enter');
  await expect(field).toHaveText('');
  // Typed without a click, as the caret has to remain in the field after the first message.
  await page.keyboard.type('And gate 5');
  await field.press('Enter');
  await page.reload();

  for (const text of ['Gate 4 is open', 'And gate 5']) {
    await expect(feed.getByText(text)).toHaveCount(1);
  }
  await expect(page.locator('kavo-message use[href$="#schedule"]')).toHaveCount(0);
  await expect(field).toHaveText('');
  // The second reload shows whether the messages were sent twice and whether a page would send
  // them again.
  await page.reload();
  await expect(feed.getByText('And gate 5')).toHaveCount(1);
  await expect(feed.getByText('Gate 4 is open')).toHaveCount(1);
  await expect(field).toHaveText('');
});

test('a message that a firewall refuses as if the server were down takes its writer away only once', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  // Only writing is refused. Reading the same address is passed on, so the chat itself can still
  // be loaded.
  await page.route('**/messages', (route) =>
    route.request().method() === 'POST' ? route.fulfill({ status: 503 }) : route.fallback(),
  );
  await field.fill('4111 1111 1111 1111');
  await field.press('Enter');
  const tryAgain = page.getByRole('link', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();
  // The wait starts before the click, so the second refusal cannot be missed. It has to be over
  // before the chat is opened again, because the point is that it does not take her away once
  // more.
  const refusedAgain = page.waitForResponse((answer) => answer.status() === 503);
  await tryAgain.click();
  await refusedAgain;
  await page.getByRole('link', { name: 'Chats' }).click();
  await openChat(page);
  await expect(page.locator('kavo-chat-feed').getByText('4111 1111 1111 1111')).toBeVisible();
});

test('on a full disk nobody leaves without a question what is neither sent nor kept', async ({
  page,
  tenant,
}) => {
  const devTools = await page.context().newCDPSession(page);
  // The limit is set before the app is loaded, so that it holds for whatever the app tries to
  // store. A thousand bytes leave no room for a draft.
  await devTools.send('Storage.overrideQuotaForOrigin', { origin: tenant.url, quotaSize: 1000 });
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  // dispatchEvent gives false when a handler has prevented the event, which is how a page asks for
  // the question before leaving. The ! turns that into true. Without cancelable, preventing would
  // have no effect and the answer would be false throughout.
  const isAsked = () => page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));
  await field.fill('Gate 4 is open');
  await expect.poll(isAsked).toBe(true);
  const sent = holdNext(page, '**/messages');
  await field.press('Enter');
  const message = await sent;
  await expect(field).toHaveText('');
  // The field is empty, but the message is still held and could not be stored, so leaving would
  // lose it.
  await expect.poll(isAsked).toBe(true);
  // Lets the held request go on to the server. Once it has arrived there is nothing left to ask
  // about.
  await message.fallback();
  await expect.poll(isAsked).toBe(false);
});

test('two windows of one person hold the same draft, wherever it is changed, left or sent', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const here = await openChat(page);
  await here.fill('Meeting at 9');
  const other = await page.context().newPage();
  await other.goto(page.url());
  const there = fieldOn(other);
  await expect(there).toHaveText('Meeting at 9');

  await here.fill('The meeting is at 10');
  await expect(there).toHaveText('The meeting is at 10');
  // Both windows leave the chat and come back, in different orders. Neither may return with the
  // older text or with none.
  await openChat(other, 'Early shift');
  await openChat(page, 'Early shift');
  await openChat(page);
  await openChat(other);
  await expect(here).toHaveText('The meeting is at 10');
  await expect(there).toHaveText('The meeting is at 10');

  const message = page.locator('kavo-chat-message').last();
  await message.hover();
  // The message is chosen in the first window, and the quote has to appear in the other, since it
  // belongs to the draft like the text.
  await message.getByRole('button', { name: 'Reply' }).click();
  const answered = other.locator('kavo-quoted-message');
  await expect(answered).toContainText('Ben Okafor');

  await there.press('Control+End');
  await other.keyboard.type('!');
  await there.press('Enter');
  await expect(here).toHaveText('');
  await expect(page.locator('kavo-quoted-message')).toHaveCount(0);
  await openChat(page, 'Early shift');
  await expect(page.getByRole('link', { name: 'Ben Okafor' })).toContainText('The meeting is at 10!');
  // The chat is opened once more after sending, as a draft that was only hidden would return here.
  await openChat(page);
  await expect(here).toHaveText('');
  await expect(there).toHaveText('');
});

test('an Enter key that comes while another chat opens sends nothing to that one', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  await field.fill('For you alone');
  await field.evaluate((editor) => {
    const { transaction } = IDBDatabase.prototype;
    // The path is remembered before the change of chats. The first transaction under another path
    // marks the moment at which the key has to come.
    const former = location.pathname;
    // When its drafts are looked for, the next chat has been opened, but no frame has been drawn.
    IDBDatabase.prototype.transaction = function (...tables) {
      if (location.pathname !== former) {
        // The original is put back before the key is sent, so the key is pressed just once and the
        // transactions it causes do not end up here again.
        IDBDatabase.prototype.transaction = transaction;
        editor.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
        // The mark proves that the key was pressed. Without it the test would also pass if this
        // branch had not run.
        editor.dataset['pressed'] = 'true';
      }
      return transaction.apply(this, tables);
    };
  });
  await openChat(page, 'Early shift');
  await expect(field).toHaveAttribute('data-pressed');
  await expect(field).toHaveText('');
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
  await expect(page.locator('kavo-chat-feed')).not.toContainText('For you alone');
  await openChat(page);
  // The text must be neither sent nor lost, but wait in the chat it was written for.
  await expect(field).toHaveText('For you alone');
});

test('a text that two windows send at the same moment arrives once', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  await field.fill('Gate 4 is open');
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(fieldOn(other)).toHaveText('Gate 4 is open');
  const windows = [page, other];
  // dispatchEvent clicks without waiting for the button to hold still or come into sight, which
  // brings the two clicks as close together as possible.
  await Promise.all(windows.map((each) => each.getByRole('button', { name: 'Send' }).dispatchEvent('click')));
  for (const each of windows) {
    await expect(fieldOn(each)).toHaveText('');
    await expect(each.locator('kavo-message use[href$="#schedule"]')).toHaveCount(0);
  }
  // The last part of the path is the chat: "/messages/7" splits into "", "messages" and "7".
  const chat = new URL(page.url()).pathname.split('/').at(-1);
  // The server is asked because a window might show two equal messages as one.
  const { messages } = await ask<MessagesPageDTO>(page, `/api/v1/chats/${chat}/messages?count=9`);
  expect(messages.filter(({ body }) => body === 'Gate 4 is open')).toHaveLength(1);
});

test('what is typed on two visits before the device has told of the draft joins it', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  await field.fill('Gate 4');
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(fieldOn(other)).toHaveText('Gate 4');
  // Held in the other window, since the first is reloaded next and has to start without hearing of
  // "Gate 4".
  const goOn = await holdDrafts(other);

  await page.reload();
  await field.pressSequentially('is ');
  await page.getByRole('link', { name: 'News' }).click();
  await expect(field).toBeHidden();
  await page.goBack();
  // The stored draft is still blocked, so what was typed on the first visit has to come from the
  // page itself.
  await expect(field).toHaveText('is ');
  await field.press('Control+End');
  await page.keyboard.type('open');
  await goOn();
  // The stored text comes first and what was typed follows, without a blank between them: "Gate 4"
  // and "is open" give "Gate 4is open".
  await expect(field).toHaveText('Gate 4is open');
  await page.reload();
  await expect(field).toHaveText('Gate 4is open');
});

test('a text that is refused before the device has told of the draft is there after a look at the news', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(fieldOn(other)).toBeVisible();
  const goOn = await holdDrafts(other);

  await page.reload();
  const sent = holdNext(page, '**/messages');
  await field.fill('Gate 4 is open');
  await field.press('Enter');
  await (await sent).fulfill({ status: 403, json: {} });
  // The message has to be gone from the feed before the chat is left, so the refusal has been
  // dealt with while the drafts are still blocked.
  await expect(page.locator('kavo-chat-feed').getByText('Gate 4 is open')).toHaveCount(0);
  await page.getByRole('link', { name: 'News' }).click();
  await expect(field).toBeHidden();
  await page.goBack();
  await expect(field).toHaveText('Gate 4 is open');
  await goOn();
  // Only a reload shows that the text has been stored, and not just kept in the page.
  await page.reload();
  await expect(field).toHaveText('Gate 4 is open');
});

test('who is named in a text that is refused after a reload is still mentioned', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page, 'Early shift');
  const sent = holdNext(page, '**/messages');
  await field.fill('Ask ');
  await field.press('Control+End');
  // Typed key by key, so the list of names opens as it does for a writer. The first Enter below
  // takes the chosen name, the second sends.
  await page.keyboard.type('@ben');
  await expect(page.getByRole('option', { name: 'Ben Okafor', selected: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
  await sent;
  // The reload breaks off the first request, and the new page sends the message again. This hold
  // has to be there before that, as it catches the second try.
  const again = holdNext(page, '**/messages');
  await page.reload();
  await (await again).fulfill({ status: 403, json: {} });
  await expect(field).toHaveText('Ask @Ben Okafor');
  // The name must be a mention again and not mere text that looks like one.
  await expect(field.locator('.kavo-mention')).toHaveText('@Ben Okafor');
});

test('a refused text that finds something else in its field returns once that is empty', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  const sent = holdNext(page, '**/messages');
  await field.fill('Gate 4 is open');
  await field.press('Enter');
  const message = await sent;
  await field.fill('And gate 5');
  await message.fulfill({ status: 403, json: {} });
  await expect(page.locator('kavo-chat-feed').getByText('Gate 4 is open')).toHaveCount(0);
  // The refused text must not replace or join what was written meanwhile. It waits until the field
  // is empty.
  await expect(field).toHaveText('And gate 5');
  await field.fill('');
  await expect(field).toHaveText('Gate 4 is open');
});

test('files wait with their text in all windows, also after a look at the news and a reload, and are sent once', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const here = await openChat(page);
  await addFile(page, await picture('gate.png', 'red'));
  const filesOn = (each: Page) => each.locator('kavo-upload-tile img, kavo-file-chip-upload');
  await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();
  await here.fill('The new gate');
  await openChat(page, 'Early shift');
  await expect(filesOn(page)).toHaveCount(0);
  await page.getByRole('link', { name: 'News' }).click();
  await expect(here).toBeHidden();
  await page.getByRole('link', { name: 'Chats' }).click();
  await openChat(page);
  await expect(filesOn(page)).toHaveCount(1);

  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(fieldOn(other)).toHaveText('The new gate');
  await expect(filesOn(other)).toHaveCount(1);
  await addFile(other, textFile('plan.txt'));
  // The picture stands last although it was added first. width below counts on that.
  await expect(filesOn(page)).toHaveText(['plan.txt', '']);
  await addFile(page, textFile('old.txt'));
  await expect(filesOn(other)).toHaveText(['plan.txt', 'old.txt', '']);
  // nth counts from zero, so 1 is the second button, that of old.txt between plan.txt and the
  // picture.
  await page.getByRole('button', { name: 'Remove' }).nth(1).click();
  await expect(filesOn(other)).toHaveText(['plan.txt', '']);
  await page.reload();
  await expect(filesOn(page)).toHaveText(['plan.txt', '']);
  const width = () =>
    filesOn(page)
      .last()
      .evaluate((image: HTMLImageElement) => image.naturalWidth);
  // An image that is broken or not loaded has a natural width of 0. More than that means the
  // picture itself has survived the reload, not just its tile.
  await expect.poll(width).toBeGreaterThan(0);

  await fieldOn(other).press('Enter');
  await expect(filesOn(page)).toHaveCount(0);
  await expect(filesOn(other)).toHaveCount(0);
  await page.reload();
  await expect(page.locator('kavo-chat-message', { hasText: 'plan.txt' })).toHaveCount(1);
  await expect(here).toHaveText('');
  await expect(filesOn(page)).toHaveCount(0);
});

test('no way leads out of a chat without a question while a file is on its way', async ({ page }) => {
  // She starts outside the chats and enters them by a link, so going back later stays within the
  // app and can be met with a question.
  await signIn(page, 'ada');
  await page.getByRole('link', { name: 'Chats' }).click();
  await openChat(page);
  const question = page.getByRole('dialog', { name: 'attachments that are not uploaded yet' });
  const sent = holdNext(page, '**/media/uploads/**');
  await addFile(page, textFile('plan.txt'));
  const upload = await sent;
  // The ways are functions so that each is taken only when its turn comes. One is a link in the
  // page, the other the browser's own history.
  const ways = [() => page.getByRole('link', { name: 'Early shift' }).click(), () => page.goBack()];
  for (const leave of ways) {
    await leave();
    await question.getByRole('button', { name: 'Cancel' }).click();
    await expect(question).toBeHidden();
    await expect(page.getByText('plan.txt')).toBeVisible();
  }
  await page.goBack();
  await question.getByRole('button', { name: 'Discard' }).click();
  await expect(page).toHaveURL(/newsfeed/);

  await page.goForward();
  await expect(fieldOn(page)).toBeVisible();
  await expect(page.getByText('plan.txt')).toHaveCount(0);
  // The held upload fails only now, long after its file was discarded. That must not disturb the
  // next file.
  await upload.abort();
  await addFile(page, textFile('roster.txt'));
  await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();
  // The upload is done, so the same way out is now free of any question.
  await page.goBack();
  await expect(page).toHaveURL(/newsfeed/);
});

test('a refused picture is still to be seen with its text after another chat and a reload', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  await addFile(page, await picture('gate.png', 'red'));
  await field.fill('The new gate');
  await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();
  const sent = holdNext(page, '**/messages');
  await field.press('Enter');
  await (await sent).fulfill({ status: 403, json: {} });
  await expect(field).toHaveText('The new gate');

  await openChat(page, 'Early shift');
  await expect(field).toHaveText('');
  await openChat(page);
  const shown = page.locator('kavo-upload-tile img');
  await expect(shown).toBeVisible();
  await page.reload();
  await expect(field).toHaveText('The new gate');
  const width = () => shown.evaluate((image: HTMLImageElement) => image.naturalWidth);
  await expect.poll(width).toBeGreaterThan(0);

  // Removing the picture must leave the text alone, and the picture may not return when the chat
  // is opened again.
  await page.getByRole('button', { name: 'Remove' }).click();
  await openChat(page, 'Early shift');
  await openChat(page);
  await expect(field).toHaveText('The new gate');
  await expect(shown).toHaveCount(0);
});

test('a word that an input method is showing when the draft comes is neither lost nor there twice', async ({
  page,
  context,
}) => {
  await signIn(page, 'ada', '/messages');
  const field = await openChat(page);
  await field.fill('Gate 4: ');
  const other = await context.newPage();
  await other.goto(page.url());
  // toHaveText trims white space at the ends, so the blank after the colon is in the draft but not
  // in this comparison.
  await expect(fieldOn(other)).toHaveText('Gate 4:');
  const goOn = await holdDrafts(other);

  await page.reload();
  await field.click();
  const input = await context.newCDPSession(page);
  // Shows a word as an input method does before it is settled. Each call replaces the unsettled
  // part, so "に" followed by "にほ" gives "にほ" and not "ににほ".
  const compose = (text: string) =>
    input.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  await compose('に');
  await compose('にほ');
  // The draft arrives in the middle of the unsettled word and has to be put before it.
  await goOn();
  await expect(field).toHaveText('Gate 4: にほ');
  // Expected as an addition: "にほ" counts as settled since the draft came, so "ん" begins a new
  // composition after it and does not replace it.
  await compose('ん');
  await expect(fieldOn(other)).toHaveText('Gate 4: にほん');
  await fieldOn(other).fill('Gate 5: にほん');
  await expect(field).toHaveText('Gate 5: にほん');
  // The same once more, after a change from the other window has replaced the whole text under an
  // unsettled word.
  await compose('ご');
  await expect(fieldOn(other)).toHaveText('Gate 5: にほんご');
  await expect(field).toHaveText('Gate 5: にほんご');
});

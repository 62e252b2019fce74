/*
 * Drives the chat pages in a real browser through Playwright and checks what two people, two tabs
 * or two devices get to see of the same chat. Every test signs in as ada and opens a chat by its
 * link or by its address. Other people come in by a second browser, a second tab by a new page of
 * the same context. Trouble is made in three places: page.route changes or holds answers,
 * setOffline cuts the network, and tenant.control gives orders to the server. Such a fault has to
 * be set before the step it is meant for, and checks that wait or repeat take the place of fixed
 * pauses.
 */
import { type Page, type Route } from '@playwright/test';
import { type ChatOverviewDTO, type MessagesPageDTO } from '../../src/core-api/chats/chats.dto';
import { type WriteAbsenceDTO } from '../../src/core-api/users/users.dto';
import { earlyShiftChat, gatesChat, handoverChat } from '../../tenant-server/company/chats/chats.demo';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { demoId } from '../../tenant-server/company/demo-id';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { ask, openSecondBrowser, request, write } from '../support/company';
import { holdNext } from '../support/hold-next';
import { actionsOf, recordActions } from '../support/store-actions';
import { expect, signIn, test } from '../support/tenant';

test('two people chat, each at their own place', async ({ browser, page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  await expect(page.getByRole('heading', { name: 'Chats' })).toBeVisible();
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await expectAccessibleInBothThemes(page);

  // Within this test the name means Ben's page and hides the imported demo user of the same name.
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/messages');
  await ben.getByRole('link', { name: 'Ada Byron' }).click();
  await field.fill('Is gate 4 open?');
  await field.press('Enter');
  // The empty field only tells that the text has left it. Whether it arrived is seen on Ben's page
  // in the next line.
  await expect(field).toHaveText('');
  await expect(ben.locator('kavo-chat-feed').getByText('Is gate 4 open?')).toBeVisible();
  await ben.getByRole('combobox', { name: 'Write something' }).fill('It is.');
  await ben.getByRole('button', { name: 'Send' }).click();
  await expect(page.locator('kavo-chat-feed').getByText('It is.')).toBeVisible();
  // The link in the list of chats has to show the newest text too, not only the feed.
  await expect(page.getByRole('link', { name: 'Ben Okafor' })).toContainText('It is.');
  // Only the eye sees on which side a message stands.
  const messages = page.locator('kavo-chat-message');
  // The author has to come first in the text of a message, after white space at most. The \b keeps
  // a word such as "Your" from passing for "You".
  await expect(messages.filter({ hasText: 'Is gate 4 open?' })).toContainText(/^\s*You\b/);
  await expect(messages.filter({ hasText: 'It is.' })).toContainText(/^\s*Ben Okafor/);
});

test('a refused message returns to its own chat, with its file; sent and deleted, both can be read', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  const plan = { name: 'plan.txt', mimeType: 'text/plain', buffer: Buffer.from('Gate 4') };
  await page.getByLabel('File', { exact: true }).setInputFiles(plan);
  await field.fill('For you');
  // The button is waited for, since an Enter right after the file was chosen could come before the
  // message can be sent.
  await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();

  // The executor of a promise runs at once, so after the next line this variable holds the real
  // resolver. The empty function only gives it a value until then.
  let refuse: () => void = () => undefined;
  const refusal = new Promise<void>((resolve) => (refuse = resolve));
  // With times: 1 the handler takes a single request, whatever its method, so it is set just
  // before Enter. The message to Ben waits in it until refuse() is called and then gets a 403. The
  // one to the other chat finds the handler used up and reaches the server.
  await page.route(
    (url) => url.pathname.endsWith('/messages'),
    async (route) => {
      await refusal;
      await route.fulfill({ status: 403, json: {} });
    },
    { times: 1 },
  );
  await field.press('Enter');
  await expect(field).toHaveText('');
  // The same words to somebody else, who gets them.
  await page.getByRole('link', { name: 'Early shift' }).click();
  await expect(page.getByRole('heading', { name: 'Early shift' })).toBeVisible();
  await field.fill('For you');
  await field.press('Enter');
  // The refusal comes only now, while the other chat is open and its field has just been emptied.
  // At this moment a text that returns to whatever field is in sight would land with the wrong
  // people.
  refuse();
  await expect(page.locator('kavo-snackbar')).toContainText(/\w/);
  await expect(field).toHaveText('');

  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await expect(field).toHaveText('For you');
  await expect(page.locator('kavo-footer-input').getByText('plan.txt')).toBeVisible();
  // The handler above is used up, so the same text and file go through this time.
  await field.press('Enter');
  const sent = page.locator('kavo-chat-message', { hasText: 'plan.txt' });
  await expect(sent).toBeVisible();
  await expectAccessibleInBothThemes(page);
  // Text and file show their time each, and it is heard once.
  await expect(sent.locator('time')).toHaveCount(2);
  // Without a network the file cannot be fetched, which has to be told to the reader. The network
  // must be back before the message is deleted below.
  await page.context().setOffline(true);
  await sent.getByRole('link', { name: 'plan.txt' }).click();
  await expect(page.locator('kavo-snackbar')).toContainText('check your internet connection');
  await page.context().setOffline(false);
  // The snapshot holds what a screen reader is given, so of the two times in the page just one may
  // be left in it. Without a hit match gives null, and the check fails on that as well.
  expect((await sent.ariaSnapshot()).match(/\d\d:\d\d/g)).toHaveLength(1);
  await sent.hover();
  await sent.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await expect(page.locator('kavo-chat-feed').getByText('This message has been deleted.')).toBeVisible();
  await expectAccessibleInBothThemes(page);
});

test('emoji can be searched on a phone that lies on its side', async ({ page }) => {
  await page.setViewportSize({ width: 740, height: 360 });
  await signIn(page, 'ada', `/messages/${gatesChat}`);
  await page.getByRole('button', { name: 'Emoji', exact: true }).click();
  const emoji = page.locator('emoji-picker');
  // Nothing lies over the field.
  await emoji.getByRole('combobox').click();
  await page.keyboard.type('cactus');
  await emoji.getByRole('option', { name: 'cactus' }).click();
  await expect(fieldOn(page)).toHaveText('🌵');
});

/**
 * The test above may use this constant although it stands further down, because test bodies run
 * only after the whole module has been loaded. It takes the page as an argument for the tests that
 * have two tabs.
 */
const fieldOn = (tab: Page) => tab.getByRole('combobox', { name: 'Write something' });

test('many lines leave the button in sight above the keyboard of a phone that lies on its side', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  // The chat is opened at the usual size and the window shrinks afterwards, as it does when a
  // keyboard comes up. A height of 180 is what is left above it.
  await page.setViewportSize({ width: 740, height: 180 });
  // Nine words with a break after each make ten lines, the last of them empty, which is more than
  // a height of 180 can show along with the button.
  await page.getByRole('combobox', { name: 'Write something' }).fill('Gate\n'.repeat(9));
  // A ratio of 1 asks for the whole button. Without it a single visible edge would do.
  await expect(page.getByRole('button', { name: 'Send' })).toBeInViewport({ ratio: 1 });
});

test('a draft that two tabs show is sent once', async ({ page }) => {
  await signIn(page, 'ada', `/messages/${gatesChat}`);
  await fieldOn(page).fill('Gate 4');
  // A page of the same context shares cookies and storage with the first one, so ada is signed in
  // there too, and both tabs have the same drafts to look at.
  const other = await page.context().newPage();
  // The second tab could be loaded before the first one has stored its draft, so it is loaded
  // again until the text is there. The limit of 5000 ms ends a round that came too early, and the
  // next one starts with a fresh load.
  await expect(async () => {
    await other.goto(page.url());
    await expect(fieldOn(other)).toBeVisible();
    await expect(fieldOn(other)).toHaveText('Gate 4', { timeout: 5000 });
  }).toPass();
  // The caret goes to the end first, because pressSequentially types where the caret stands,
  // whereas fill would replace the draft.
  await fieldOn(other).press('Control+End');
  await fieldOn(other).pressSequentially(' is free');
  await fieldOn(other).press('Enter');
  // Once the first tab is empty as well, it has nothing left that could be sent a second time.
  await expect(fieldOn(page)).toHaveText('');
});

test('what is left unsent in one tab is written on in the other', async ({ page }) => {
  await signIn(page, 'ada', `/messages/${gatesChat}`);
  const other = await page.context().newPage();
  await other.goto(page.url());
  // Pressing a key focuses the field, so this tab already has its caret in the empty field when
  // the draft of the other tab arrives.
  await fieldOn(page).press('End');
  await fieldOn(other).fill('Gate 4');
  // The other tab leaves the chat with its text unsent. The first one is not reloaded, so it has
  // to learn of the draft while it is open.
  await other.getByRole('link', { name: 'News' }).click();
  await expect(fieldOn(page)).toHaveText('Gate 4');
  await fieldOn(page).press('Control+End');
  await fieldOn(page).pressSequentially(' is free');
  await fieldOn(page).press('Enter');
  // With exact the whole text has to match. A draft that was put in twice, such as "Gate 4Gate 4
  // is free", would not pass.
  await expect(page.locator('kavo-chat-feed').getByText('Gate 4 is free', { exact: true })).toBeVisible();
});

test('a link may bring the first words', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  // The address is read in the next line, so it must already name the chat. Otherwise ?text= would
  // be hung on the list of chats.
  await expect(page).toHaveURL(/messages\/.+/);
  await page.goto(`${page.url()}?text=Hello`);
  const field = page.getByRole('combobox', { name: 'Write something' });
  await expect(field).toHaveText('Hello');
  await field.press('Control+End');
  await page.keyboard.type(' Ben');
  // After the reload the words typed since have to be there too, and Hello only once, whether or
  // not the address still brings it.
  await page.reload();
  await expect(field).toHaveText('Hello Ben');
});

test('a link that is clicked with a key held opens in a tab of its own', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await field.fill(`${tenant.url}/tasks`);
  await field.press('Enter');
  // The wait begins before the click, or the new tab could open unheard. It is not awaited here,
  // since it ends only through the click that follows.
  const tab = page.context().waitForEvent('page');
  await page
    .locator('kavo-chat-feed')
    .getByRole('link', { name: '/tasks' })
    .click({ modifiers: ['Control'] });
  await expect(await tab).toHaveURL(/\/tasks$/);
  // The first tab has to stay where it was. The dot after the slash asks for a chat in the
  // address, so the bare list would not pass.
  await expect(page).toHaveURL(/\/messages\/./);
});

test('a long chat can be read back to its beginning', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Hall 2: handover' }).click();
  const content = page.locator('kavo-chat kavo-content').first();
  await expect(content.locator('kavo-chat-message').first()).toBeVisible();
  // Texts are gathered over all rounds, because the page need not hold the whole chat at one time.
  // Equal texts count once, so the size is the number of different ones.
  const seen = new Set<string>();
  // Each round first collects what is there, then scrolls up by 600 and counts. toPass has no time
  // limit of its own, so a chat that stops loading ends in the timeout of the test. The single
  // interval keeps the pause at 20 ms instead of letting it grow.
  await expect(async () => {
    for (const text of await content.locator('kavo-chat-message').allInnerTexts()) {
      seen.add(text);
    }
    await content.hover();
    await page.mouse.wheel(0, -600);
    expect(seen.size).toBeGreaterThan(290);
  }).toPass({ intervals: [20] });
});

test('whoever looks at another chat on the way to the first new message finds its line again, once', async ({
  page,
}) => {
  // The real list is fetched and only its counts are changed: 38 for the handover chat and 0 for
  // the others. This holds for every later request of the list in this test too, so the page is
  // told of 38 unread messages again and again.
  await page.route('**/api/v1/chats', async (route) => {
    const answer = await route.fetch();
    const chats = (await answer.json()) as ChatOverviewDTO[];
    const unread = (id: string) => (id === handoverChat ? 38 : 0);
    await route.fulfill({
      json: chats.map((each) => ({ ...each, unread_count: unread(each.chat.chat_id) })),
    });
  });
  await signIn(page, 'ada', '/messages/' + earlyShiftChat);
  const messages = page.locator('kavo-chat-feed');
  // Opens a chat and waits until its newest message is in sight. Only then does scrolling start
  // from the end, and the chat counts as looked at.
  const open = async (name: string) => {
    await page.getByRole('link', { name }).click();
    await expect(page.locator('kavo-chat').getByRole('heading', { name })).toBeVisible();
    await expect(messages.locator('kavo-chat-message').last()).toBeInViewport();
  };
  const line = messages.getByText('38 new Messages');
  const readBack = () =>
    expect(async () => {
      await messages.hover();
      await page.mouse.wheel(0, -400);
      await expect(line).toBeInViewport({ timeout: 100 });
    }).toPass({ intervals: [20] });

  await open('Hall 2: handover');
  // The handover chat is left before its line has been in sight. On the next visit the line must
  // therefore still be found.
  await open('Early shift');
  await open('Hall 2: handover');
  await readBack();
  await open('Early shift');
  await open('Hall 2: handover');
  // By now the line has been seen, so it is gone at the third visit although the list still says
  // 38. It is looked for again after scrolling up by 1500, since older messages need not be in the
  // page at first.
  await expect(line).toHaveCount(0);
  await messages.hover();
  await page.mouse.wheel(0, -1500);
  await expect(line).toHaveCount(0);
});

test('one endless word freezes no chat', async ({ page }) => {
  // A check waits for a page that is busy, however long that takes.
  test.setTimeout(60_000);
  await page.route(/\/messages\b/, async (route) => {
    const answer = await route.fetch();
    // The sentence is replaced in the raw text of the answer. That leaves the JSON valid, because
    // the letter A needs no escaping. The result is a word of 120 000 letters without a place to
    // break it.
    const text = (await answer.text()).replace(/Gate 2 then\?/g, 'A'.repeat(120_000));
    await route.fulfill({ response: answer, body: text });
  });
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  // Part of the text is enough for getByText, so three letters find the endless word. The check
  // can only be answered once the page has finished its layout.
  await expect(page.locator('kavo-chat-feed').getByText('AAA')).toBeInViewport();
});

test('a file dropped on the field of a long chat, or pasted there with its name, is taken', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1280, height: 480 });
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Hall 2: handover' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  // A message is waited for first, so that the chat has its length before the place of the field
  // is measured.
  await expect(page.locator('kavo-chat-message').first()).toBeVisible();
  await expect(field).toBeVisible();
  // As the browser does it: whatever lies on top there gets the event.
  const drag = (name: string) =>
    field.evaluate((element, name) => {
      // The place is measured anew for each event, and the point lies 5 pixels inside the corner
      // of the field. If dragenter has laid a drop area over it, the drop goes to that area, as it
      // would with a real mouse.
      const { x, y } = element.getBoundingClientRect();
      const dataTransfer = new DataTransfer();
      dataTransfer.items.add(new File(['Gate 4'], 'plan.txt', { type: 'text/plain' }));
      document
        .elementFromPoint(x + 5, y + 5)
        ?.dispatchEvent(new DragEvent(name, { dataTransfer, bubbles: true, cancelable: true }));
    }, name);
  await drag('dragenter');
  await expect(page.getByText('Drop files here to upload.')).toBeInViewport({ ratio: 1 });
  await drag('drop');
  await expect(page.locator('kavo-footer-input').getByText('plan.txt')).toBeVisible();
  await field.evaluate((element) => {
    const clipboardData = new DataTransfer();
    clipboardData.items.add(new File(['Gate 5'], 'roster.txt', { type: 'text/plain' }));
    // The clipboard holds the file and also its name as plain text. The name must not end up as
    // text in the field, which the last check of this test looks at.
    clipboardData.setData('text/plain', 'roster.txt');
    const paste = new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true });
    element.dispatchEvent(paste);
  });
  // A count of one also rules out that the file is taken twice.
  await expect(page.locator('kavo-footer-input').getByText('roster.txt')).toHaveCount(1);
  await expect(field).toHaveText('');
});

test('an address opens a chat at one of its messages, and all later ones can be reached from there', async ({
  page,
}) => {
  await signIn(page, 'ada', `/messages/${gatesChat}?index=101`);
  const content = page.locator('kavo-chat kavo-content');
  const message = content.getByText('Lorry 50 has left, gate 2 is free');
  await expect(message).toBeInViewport({ ratio: 1 });
  // Gives the distance from the lower edge of the message to the lower edge of the area it stands
  // in. With an area from 60 that is 600 high and a message at 580 that is 50 high, this is 60 +
  // 600 - 580 - 50 = 30. boundingBox gives null for what is not visible, so the message has to be
  // in sight before this is called.
  const gap = async () => {
    const [box, area] = [await message.boundingBox(), await content.boundingBox()];
    return area!.y + area!.height - box!.y - box!.height;
  };
  // Asked again until the layout has settled. Less than 60 means that the message stands at the
  // lower end of the area, so there is little below it and the later ones have to come by
  // scrolling.
  await expect.poll(gap).toBeLessThan(60);
  await content.hover();
  await page.mouse.wheel(0, 600);
  await expect(content.getByText('Lorry 53 has left, gate 5 is free')).toBeVisible();
});

test('the way from an old message to the newest ones costs no step back', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  await signIn(page, 'ada', `/messages/${gatesChat}?index=101`);
  await page.getByRole('button', { name: 'To the latest message' }).click();
  await expect(page.locator('kavo-chat-feed').getByText('Lorry 5000 has left')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  // The $ asks for the list itself after one step back. Had the jump to the newest message added a
  // step of its own, Back would end in the chat.
  await expect(page).toHaveURL(/\/messages$/);
});

test('an answer to an old message is followed by the newest ones, and comes back with what it answers', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', `/messages/${gatesChat}?index=101`);
  const old = page.locator('kavo-chat-message', { hasText: 'Lorry 50 has left, gate 2 is free' });
  await old.hover();
  await old.getByRole('button', { name: 'Reply' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await expect(field).toBeFocused();
  // The server is told to fail only after the chat is open and the reply has been begun, so just
  // the POST of this message is meant.
  await tenant.control({
    fail: { method: 'POST', path: `/api/v1/chats/${gatesChat}/messages`, status: 400 },
  });
  await field.fill('This one is mine');
  await field.press('Enter');
  await expect(field).toHaveText('This one is mine');
  // The quote has to return along with the text, or a second try would send a plain message
  // instead of an answer.
  await expect(page.locator('kavo-quoted-message')).toContainText('Lorry 50 has left');
  await page.reload();
  // A reload opens whatever the address names now. Lorry 5000 in the feed shows that the chat is
  // no longer held at index 101.
  await expect(page.locator('kavo-chat-feed').getByText('Lorry 5000 has left')).toBeVisible();
});

test('the message that is being answered is shown with its picture, until it is deleted', async ({
  page,
}) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  const messages = page.locator('kavo-chat-message');
  for (const mood of ['happy', 'sad']) {
    await page.getByRole('button', { name: 'Add', exact: true }).click();
    await page.getByLabel('Gallery').setInputFiles(`src/assets/img/reactions/${mood}.png`);
    await field.fill(`I am ${mood}`);
    await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();
    await field.press('Enter');
    // Both marks are waited for, as one message holds a picture and a text here. Only then does
    // the next turn begin, and the messages answered below have arrived.
    await expect(messages.filter({ hasText: `I am ${mood}` }).locator('use[href$="#done_all"]')).toHaveCount(
      2,
    );
  }
  const preview = page.locator('kavo-quoted-message');
  // Leaves out a picture that is still loading, so its src is read only when the real one is
  // there.
  const picture = preview.locator('img:not(.image-is-loading)');
  // Begins an answer and gives the address of the picture in the preview. The text of the preview
  // is checked before the picture, because until it changes the picture of the former answer is
  // still in place.
  const answer = async (text: string) => {
    const message = messages.filter({ hasText: text });
    await message.hover();
    await message.getByRole('button', { name: 'Reply' }).click();
    await expect(preview).toContainText(text);
    await expect(picture).toBeVisible();
    return picture.getAttribute('src');
  };
  const happy = await answer('I am happy');
  // Different addresses prove that the picture has changed together with the text.
  expect(await answer('I am sad')).not.toBe(happy);

  const sad = messages.filter({ hasText: 'I am sad' });
  await sad.hover();
  await sad.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  // The answer stays begun when its message is deleted, but neither the words nor the picture of
  // that message may be left in the preview.
  await expect(preview).toContainText('Deleted message');
  await expect(preview).not.toContainText('I am sad');
  await expect(picture).toHaveCount(0);
});

test('a link from outside brings somebody’s chat with a text begun in it', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 844 });
  // The text is encoded: %26 is &, %23 is # and %25 is %. Unencoded, the first two would end the
  // value. Decoding it twice would fail on the %d that is left after the first time.
  await signIn(page, 'ada', `/messages/chatwithme/${ben.user_id}?text=a%26b%23c%25d`);
  await expect(page.getByRole('combobox', { name: 'Write something' })).toHaveText('a&b#c%d');
  // The chat was entered by its address, with no list before it in this tab, and Back must lead to
  // the list all the same.
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('heading', { name: 'Chats' })).toBeVisible();
});

test('a quoted message that is not loaded yet is loaded and shown', async ({ page, tenant }) => {
  await signIn(page, 'ada', `/messages/${gatesChat}`);
  const feed = page.locator('kavo-chat-feed');
  await expect(feed.getByText('Lorry 5000 has left')).toBeVisible();
  // Somebody answers an old message.
  await page.evaluate(async (address) => {
    // This runs inside the page, which knows none of the test's variables, so the address is
    // handed over as an argument. The token is stored as JSON and has to be parsed before it can
    // go into the header.
    const authorization = `Bearer ${JSON.parse(localStorage.getItem('token') ?? '""') as string}`;
    // One message before index 9901 is fetched to get its id. It is far from the newest ones, so
    // the feed has not loaded it yet.
    const answer = await fetch(`${address}?count=1&before=9901`, { headers: { authorization } });
    const { messages } = (await answer.json()) as { messages: { message_id: string }[] };
    await fetch(address, {
      method: 'POST',
      headers: { authorization, 'content-type': 'application/json' },
      body: JSON.stringify({
        client_content_id: crypto.randomUUID(),
        body: 'Too late',
        attachments: [],
        mentions: [],
        device_language: 'en',
        quoted_message_id: messages[0]?.message_id,
      }),
    });
  }, `${tenant.url}/api/v1/chats/${gatesChat}/messages`);

  const answer = feed.locator('kavo-chat-message', { hasText: 'Too late' });
  // The answer repeats it.
  const quoted = feed.getByText('Lorry 4950 has left, gate 6 is free').first();
  await answer.getByText('Lorry 4950 has left').click();
  // That the answer is out of sight shows that the feed has moved. Otherwise a match near the end
  // could be taken for the old message.
  await expect(answer).not.toBeInViewport();
  await expect(quoted).toBeInViewport({ ratio: 1 });
});

test('a quote has the name of its author, whom this device has not met before', async ({ page }) => {
  await page.route(`**/chats/${earlyShiftChat}/messages?*`, async (route) => {
    const response = await route.fetch();
    const { messages, cursor } = (await response.json()) as MessagesPageDTO;
    for (const { quoted_message: quoted } of messages) {
      // Changes the author of the quote only, not that of the message around it. A message without
      // a quote has its change put into an object that is thrown away.
      Object.assign(quoted ?? {}, { author_id: demoId('Hannah Weber') });
    }
    await route.fulfill({ response, json: { messages, cursor } });
  });
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  await expect(page.locator('kavo-body-with-quote').first()).toContainText('Hannah');
});

test('a chat that began while the live channel was lost opens from its push message', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/messages');
  await expect(page.getByRole('link', { name: 'Ben Okafor' })).toBeVisible();
  // Refusing stands before dropping. The other way round, the page could connect again in between
  // and hear of the new chat after all.
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  const emil = await openSecondBrowser(browser, tenant);
  await signIn(emil, 'emil', `/messages/chatwithme/${ada.user_id}`);
  const field = emil.getByRole('combobox', { name: 'Write something' });
  await field.fill('Are you there?');
  await field.press('Enter');
  await expect(emil.locator('kavo-chat-feed').getByText('Are you there?')).toBeVisible();

  // As the background worker has the page do it.
  await page.evaluate((path) => {
    history.pushState(null, '', path);
    // pushState changes the address without firing popstate, so the event is sent by hand for the
    // router to notice the new path.
    dispatchEvent(new PopStateEvent('popstate'));
  }, new URL(emil.url()).pathname);
  await expect(page.locator('kavo-chat-feed').getByText('Are you there?')).toBeVisible();
});

test('a leave message that was written while the live channel was lost stands in the open chat', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben');
  // The absence runs from now for two days, 2 * 24 * 60 * 60 * 1000 = 172 800 000 milliseconds.
  const absence: WriteAbsenceDTO = {
    start_date_time: new Date().toISOString(),
    end_date_time: new Date(Date.now() + 2 * 24 * 60 * 60 * 1000).toISOString(),
    description: null,
    mentions: [],
  };
  await request(ben, '/api/v2/users/@me/absences', { method: 'POST', body: JSON.stringify(absence) });
  // Connections are accepted again only after the absence has been written, so the open chat
  // missed the event and has to catch up on it without a reload.
  await tenant.control({ live: 'accept' });
  await expect(page.getByText(/^On leave until including/)).toBeVisible();
});

test('what one tab could not send does not stay in another one', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  // The hold is set up before Enter and awaited later, when the message is to be answered.
  const sent = holdNext(page, '**/messages');
  await field.fill('Is gate 4 open?');
  await field.press('Enter');
  await expect(page.locator('kavo-chat-feed').getByText('Is gate 4 open?')).toBeVisible();

  // The second tab is loaded while the message is still on its way, so it may take it over as a
  // pending one. After the refusal it must give it up, although another tab had sent it.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await expect(other.locator('kavo-chat-message').last()).toBeVisible();
  await (await sent).fulfill({ status: 403, json: {} });
  await expect(field).toHaveText('Is gate 4 open?');
  await expect(other.locator('kavo-chat-feed').getByText('Is gate 4 open?')).toHaveCount(0);
});

test('a chat of the last visit opens while the list of chats cannot be loaded', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const chat = page.getByRole('link', { name: 'Ben Okafor' });
  // Kept in a constant because unroute finds a route by the very same function.
  const isList = (url: URL) => url.pathname === '/api/v1/chats';
  // The list is stored a moment after it has come.
  await expect(async () => {
    // Takes away the block of the round before, so the list can be loaded and stored anew. In the
    // first round there is nothing to take away.
    await page.unroute(isList);
    await page.goto('/messages');
    await expect(chat).toBeVisible();
    await page.route(isList, (route) => route.abort());
    await page.reload();
    await expect(page.getByRole('heading', { name: 'Chats' })).toBeVisible();
    await expect(chat).toBeVisible({ timeout: 5000 });
  }).toPass();
  // The block is still in place here, so the chat has to open without a list from the server.
  await chat.click();
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
});

test('whoever reads at the end sees what came in while the live channel was lost', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/messages');
  await ben.getByRole('link', { name: 'Ada Byron' }).click();
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  const field = ben.getByRole('combobox', { name: 'Write something' });
  // The first text fills twenty lines and pushes the end far down. The second is in sight only if
  // the page has followed the chat to its end.
  for (const text of ['Gate 4 is shut.\n'.repeat(20), 'Come to gate 5.']) {
    await field.fill(text);
    await field.press('Enter');
    await expect(field).toHaveText('');
  }
  // No message of Ben's may still be waiting when the channel comes back, so both are there to be
  // caught up on.
  await expect(ben.locator('kavo-message use[href$="#schedule"]')).toHaveCount(0);
  await tenant.control({ live: 'accept' });
  await expect(page.locator('kavo-chat-feed').getByText('Come to gate 5.')).toBeInViewport();
});

test('new messages have a line where they begin, unless they have come before one’s eyes', async ({
  browser,
  page,
  tenant,
}) => {
  await recordActions(page);
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  const feed = page.locator('kavo-chat-feed');
  const chat = page.getByRole('link', { name: 'Early shift' });
  // Finds the message that directly follows a line with exactly this text, as the + takes the next
  // sibling only. A line in the wrong place therefore gives another message, and a missing one
  // gives none.
  const firstNew = (count: string) => feed.locator(`.unread:text-is("${count}") + kavo-chat-message`);
  const other = await openSecondBrowser(browser, tenant);
  await signIn(other, 'ben');
  // Writes the texts one after the other, so they arrive in the order given.
  const writeAll = async (...texts: string[]) => {
    for (const text of texts) {
      await write(other, earlyShiftChat, text);
    }
  };
  await expect(feed.locator('kavo-chat-message').last()).toBeInViewport();
  await expect(chat.locator('kavo-count-badge')).toHaveCount(0);

  // An own message that has waited for the network comes after some that its author has not seen.
  await page.context().setOffline(true);
  const field = page.getByRole('combobox', { name: 'Write something' });
  await field.fill('I am in the lift');
  await field.press('Enter');
  // ada leaves the chat before Ben writes, so his messages do not come before her eyes.
  await page.getByRole('link', { name: 'Hall 2: handover' }).click();
  await writeAll('Snow!', 'Ice!', 'Fog!');
  await page.context().setOffline(false);
  await expect(chat).toContainText('I am in the lift');
  // ada's own list may show the text before it was sent, so the server is asked as Ben.
  await expect
    .poll(async () => JSON.stringify(await ask(other, '/api/v1/chats')))
    .toContain('I am in the lift');
  // Three and not four, because her own message does not count as new.
  await expect(chat.locator('kavo-count-badge')).toContainText('3');
  await chat.click();
  await expect(firstNew('3 new Messages')).toContainText('Snow!');

  await writeAll('The gate is open.');
  await expect(feed.getByText('The gate is open.')).toBeInViewport();
  await expect(firstNew('New Message')).toHaveCount(0);

  // Somebody comes back to the page before the live channel is back.
  await page.evaluate(() => dispatchEvent(new Event('blur')));
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  await writeAll('Where are you?', 'We are waiting.');
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  // Counted while connections are still refused. One opening more can then only be the new
  // channel, and it is waited for below before the channel is dropped again.
  const openings = (await actionsOf(page, '[RealTime] Socket Opened')).length;
  await tenant.control({ live: 'accept' });
  await expect(firstNew('2 new Messages')).toContainText('Where are you?');
  await expect
    .poll(async () => (await actionsOf(page, '[RealTime] Socket Opened')).length)
    .toBeGreaterThan(openings);

  // The channel is lost and back while somebody looks at the chat.
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  await writeAll('Hello?');
  await tenant.control({ live: 'accept' });
  await expect(firstNew('New Message')).toContainText('Hello?');

  // What was read on another device meanwhile is not new, though the list that tells so comes last.
  const lists: Route[] = [];
  let isHeld = true;
  // A held request is put aside unanswered and the page waits for it. The void turns the number
  // that push gives into the undefined a handler may return.
  await page.route('**/api/v1/chats', (route) => (isHeld ? void lists.push(route) : route.fallback()));
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  await writeAll('Is', 'anybody', 'still', 'there?');
  const phone = await openSecondBrowser(browser, tenant);
  // The wait starts before the sign-in that causes the request. Once it has been answered, the
  // server knows that ada has seen the chat on her phone.
  const seen = phone.waitForResponse('**/last-seen');
  await signIn(phone, 'ada', `/messages/${earlyShiftChat}`);
  await seen;
  await tenant.control({ live: 'accept' });
  // The list is still held, so this device counts all four texts as new until it is let through.
  await expect(chat.locator('kavo-count-badge')).toContainText('4');
  // The flag falls before the held requests go on. A request that came later would otherwise be
  // put aside with nobody left to continue it.
  isHeld = false;
  await Promise.all(lists.map((list) => list.continue()));
  await expect(chat.locator('kavo-count-badge')).toHaveCount(0);
  await expect(firstNew('4 new Messages')).toHaveCount(0);
});

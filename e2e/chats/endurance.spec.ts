/*
 * Two people write to each other in two browsers while the live channel is dropped every four
 * seconds and answers come back out of order. Each writer returns the texts sent until a shared
 * end time. Afterwards both chats are scrolled to their end, read upwards to the first messages,
 * and compared with those texts and with each other.
 */
import { type Page } from '@playwright/test';
import { openSecondBrowser } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

/** By hand for longer: CHAT_MINUTES=10 npm run e2e -- endurance */
const MINUTES = Number(process.env['CHAT_MINUTES'] ?? 1);

const pause = (longest: number) => new Promise((done) => setTimeout(done, Math.random() * longest));

/** Every answer takes its own time, so that later ones come first. */
const shuffleAnswers = (page: Page) =>
  page.route('**/api/v1/chats/**', async (route) => {
    // The request goes out at once and its answer is held for up to 1.5 seconds, so a later
    // request with a shorter wait can overtake it.
    const answer = await route.fetch().catch(() => undefined);
    await pause(1500);
    // The page may be gone by now.
    await (answer ? route.fulfill({ response: answer }) : route.abort()).catch(() => undefined);
  });

async function write(page: Page, name: string, end: number): Promise<string[]> {
  const field = page.getByRole('combobox', { name: 'Write something' });
  const sent: string[] = [];
  while (Date.now() < end) {
    const text = `${name} ${sent.length + 1}.`;
    await field.fill(text);
    await field.press('Enter');
    // The empty field shows that the text was taken; filling it sooner could overwrite a message.
    await expect(field).toHaveText('');
    sent.push(text);
    await pause(2000);
  }
  return sent;
}

/** What a chat shows, from the first message of each to the last. */
async function readBack(page: Page): Promise<string[]> {
  const content = page.locator('kavo-chat kavo-content');
  const read: string[] = [];
  await expect(async () => {
    const shown = (await content.innerText()).match(/(ada|ben) \d+\./g) ?? [];
    const firstKnown = shown.findIndex((text) => read.includes(text));
    // With `ben 3.` already read and `ada 2.`, `ben 2.`, `ben 3.` shown, `firstKnown` is 2 and the
    // two before it go in front. If nothing shown is known, -1 would cut off the last text, hence
    // `undefined`.
    read.unshift(...shown.slice(0, firstKnown < 0 ? undefined : firstKnown));
    await content.hover();
    await page.mouse.wheel(0, -300);
    expect(read).toEqual(expect.arrayContaining(['ada 1.', 'ben 1.']));
  }).toPass({ intervals: [50], timeout: MINUTES * 30_000 });
  return read;
}

test('two people end with the same chat, however often the live channel drops', async ({
  browser,
  page,
  tenant,
}) => {
  test.setTimeout((2 * MINUTES + 2) * 60_000);
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(page, 'ada', '/messages');
  await signIn(ben, 'ben', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  await ben.getByRole('link', { name: 'Ada Byron' }).click();
  await Promise.all([shuffleAnswers(page), shuffleAnswers(ben)]);

  const end = Date.now() + MINUTES * 60_000;
  const drops = setInterval(() => void tenant.control({ live: 'drop' }), 4000);
  const sent = await Promise.all([write(page, 'ada', end), write(ben, 'ben', end)]);
  clearInterval(drops);

  const all = sent.flat().sort();
  await expect(async () => {
    for (const each of [page, ben]) {
      await each.getByRole('combobox', { name: 'Write something' }).press('End');
      await each.locator('kavo-chat kavo-content').evaluate((area) => area.scrollTo(0, area.scrollHeight));
      await expect(each.locator('kavo-chat-message use[href$="#schedule"]')).toHaveCount(0);
    }
    const [adas, bens] = [await readBack(page), await readBack(ben)];
    // Sorting finds texts lost or doubled; the next line compares the order itself.
    expect([...adas].sort()).toEqual(all);
    expect(bens).toEqual(adas);
  }).toPass({ timeout: MINUTES * 60_000 });
});

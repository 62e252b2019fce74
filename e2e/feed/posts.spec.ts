import { type Locator, type Page, type WebSocketRoute } from '@playwright/test';
import { type PostSeenDTO } from '../../src/core-api/groups/posts.dto';
import { management, warehouse } from '../../tenant-server/company/groups/groups.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser, publish } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

const RACKING = 'The new racking in hall 3 is open';

const card = (page: Page, title: string): Locator => page.getByRole('article', { name: title, exact: true });

test('a vote that is refused goes back to the one before, and the voter is told', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  const { post_id: id } = await publish(page, warehouse.group_id, {
    title: 'Which gate?',
    create_survey_choice_set_dto: { type: 'SINGLE_CHOICE', titles: ['North', 'South'] },
  });
  const vote = (choice: string) => card(page, 'Which gate?').getByRole('checkbox', { name: choice });
  await vote('North').click();
  await expect(vote('North')).toBeChecked();
  await expect(card(page, 'Which gate?').getByText('100')).toBeVisible();

  await tenant.control({
    fail: {
      method: 'PUT',
      path: `/api/v1/groups/${warehouse.group_id}/posts/${id}/surveys`,
      status: 403,
      delay: 3000,
    },
  });
  await vote('South').click();
  await expect(vote('South')).toBeChecked();
  await expect(page.getByText('You are not authorized')).toBeVisible();
  await expect(vote('North')).toBeChecked();
  await expect(vote('South')).not.toBeChecked();
});

test('two people who like a post at once both count, also who clicks twice, and its text stays as it is', async ({
  page,
  browser,
  tenant,
}) => {
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(page, 'ada');
  await signIn(ben, 'ben');
  const { post_id: id } = await publish(page, warehouse.group_id, {
    title: 'Which gate?',
    formatted_body: [{ insert: `${'word '.repeat(200)}\n` }],
  });
  const post = (reader: Page) => card(reader, 'Which gate?');
  const like = (reader: Page) => post(reader).getByRole('button', { name: 'Like', exact: true });
  const likes = (reader: Page) => post(reader).locator('.likes .total');
  await expect(post(ben)).toBeVisible();
  const text = await post(page).getByText('Show more').elementHandle();

  const path = `/api/v1/groups/${warehouse.group_id}/posts/${id}/reactions`;
  await tenant.control({ fail: { method: 'POST', path, delay: 5000 } });
  const arrived = page.waitForRequest((request) => request.url().includes(path));
  await like(page).click();
  await arrived;
  await like(ben).dblclick();
  await expect(likes(ben)).toHaveText('2');
  await expect(likes(page)).toHaveText('2');
  // Somebody may be marking something in it.
  expect(await text!.evaluate(({ isConnected }) => isConnected)).toBe(true);
});

test('a deleted post leaves everybody’s feed, and whoever reads it goes one page back', async ({
  page,
  browser,
  tenant,
}) => {
  const [reader, author] = [page, await openSecondBrowser(browser, tenant)];
  await signIn(reader, 'ada');
  await expect(card(reader, RACKING)).toBeVisible();
  // What is there can be read, though the server doesn't give it again.
  await tenant.control({
    fail: { method: 'GET', path: `/api/v1/groups/${warehouse.group_id}/posts/`, status: 400 },
  });
  await card(reader, RACKING).getByRole('heading').click();
  await expect(reader.getByText('Post could not be loaded.')).toBeVisible();

  await signIn(author, 'ben');
  await card(author, RACKING).getByRole('heading').click();
  await expect(author.getByRole('heading', { name: 'Post details' })).toBeVisible();
  await author.getByRole('button', { name: 'Options' }).first().click();
  await author.getByText('Delete post').click();
  await expect(reader.getByRole('heading', { name: 'Post details' })).toBeVisible();
  await author.getByRole('button', { name: 'Delete' }).click();

  for (const each of [reader, author]) {
    await expect(each.getByRole('heading', { name: 'News', exact: true })).toBeVisible();
    await expect(each.getByRole('article').first()).toBeVisible();
    await expect(card(each, RACKING)).toHaveCount(0);
  }
});

test('a link to what is not for the reader says so, but not because the server is in trouble', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ben', '/groups');
  const gone = page.getByText('The content is no longer available');
  const open = (groupId: string) => page.goto(`/groups/${groupId}/post/${crypto.randomUUID()}`);
  for (const { group_id: groupId } of [warehouse, management]) {
    await open(groupId);
    await expect(gone).toBeVisible();
    await expect(page).not.toHaveURL(/post/);
  }
  await page.goto(`/groups/${management.group_id}`);
  await expect(gone).toBeVisible();
  await expect(page).not.toHaveURL(/groups\/./);

  await tenant.control({ fail: { path: '/api/v2/users/@me/groups', status: 400, times: 9 } });
  await open(management.group_id);
  await expect(page).not.toHaveURL(/post/);
  await expect(gone).toBeHidden();
});

test('whoever reads a post learns what became of it before the live channel opened', async ({
  page,
  browser,
  tenant,
}) => {
  const author = await openSecondBrowser(browser, tenant);
  await signIn(author, 'ben');
  const { post_id: id } = await publish(author, warehouse.group_id, { title: 'Soup for all' });
  const channels: WebSocketRoute[] = [];
  await page.routeWebSocket('/api/update', (channel) => void channels.push(channel));
  await signIn(page, 'ada', `/groups/${warehouse.group_id}/post/${id}`);
  await expect(page.getByRole('heading', { name: 'Soup for all' })).toBeVisible();

  await card(author, 'Soup for all').getByRole('button', { name: 'Options' }).click();
  await author.getByText('Delete post').click();
  await author.getByRole('button', { name: 'Delete' }).click();
  await expect(card(author, 'Soup for all')).toHaveCount(0);
  channels.forEach((channel) => channel.connectToServer());
  await expect(page.getByRole('heading', { name: 'Soup for all' })).toBeHidden();
});

test('a post counts as seen after four seconds, and the server is told once within a minute', async ({
  page,
}) => {
  const seen: string[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/post-seens')) {
      const { postSeenDTOs } = request.postDataJSON() as { postSeenDTOs: { post_seens: PostSeenDTO[] } };
      seen.push(...postSeenDTOs.post_seens.map(({ post_id: id }) => id));
    }
  });
  await page.clock.install();
  await signIn(page, 'ben');
  const { post_id: id } = await publish(page, warehouse.group_id, { title: 'Short and to the point' });
  const post = card(page, 'Short and to the point');
  await expect(post).toBeVisible();

  const minutePasses = () => page.clock.runFor(60_000);
  await page.clock.runFor(4000);
  await expect.poll(() => minutePasses().then(() => seen)).toContain(id);
  await post.getByRole('heading').click();
  await expect(page.getByRole('heading', { name: 'Post details' })).toBeVisible();
  await minutePasses();
  expect(seen.filter((each) => each === id)).toHaveLength(1);
});

test('an administrator reads how often a post was seen that is higher than the window', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 500 });
  await signIn(page, 'ada');
  await card(page, RACKING).getByRole('heading').click();
  await expect(page.getByText(/^\s*Seen \d+ times/)).toBeAttached();
});

test('a long text ends in a feed after three and a half lines', async ({ page }) => {
  // The text is 400 px wide.
  await page.setViewportSize({ width: 456, height: 900 });
  await signIn(page, 'ada');
  await publish(page, warehouse.group_id, {
    title: 'Words',
    body: 'word '.repeat(60),
    formatted_body: [{ insert: `${'word '.repeat(60)}\n` }],
  });
  const body = card(page, 'Words').locator('.body');
  await expect(body).toHaveText(`${'word '.repeat(35).trimEnd()}...Show more`);
  await body.click();
  await expect(page.locator('.body').last()).toContainText('word '.repeat(60).trimEnd());
});

test('whoever reads the 26th post finds it at the top of the feed again', async ({ page }) => {
  await signIn(page, 'ada');
  const feed = page.locator('kavo-post-feed kavo-content');
  const titles = new Set<string>();
  await expect(async () => {
    (await feed.locator('kavo-post h2').allInnerTexts()).forEach((title) => titles.add(title));
    await feed.hover();
    await page.mouse.wheel(0, 400);
    expect(titles.size).toBeGreaterThan(27);
  }).toPass({ intervals: [50] });
  const title = [...titles][25]!;
  await card(page, title).getByRole('heading').click();
  await expect(page).toHaveURL(/\/posts?\//);
  await page.goBack();
  const distance = async () => {
    const [post, list] = [await card(page, title).boundingBox(), await feed.boundingBox()];
    const bar = await feed.evaluate((element) => parseFloat(getComputedStyle(element).paddingTop));
    return post && Math.round(post.y - list!.y - bar);
  };
  await expect.poll(distance).toBe(20);
});

test('a tap on "News" leads to the new posts from far below', async ({ page }) => {
  await signIn(page, 'ada');
  const feed = page.locator('kavo-post-feed kavo-content');
  const read = (what: 'scrollTop' | 'scrollHeight') => feed.evaluate((element, name) => element[name], what);
  await expect(async () => {
    await feed.hover();
    await page.mouse.wheel(0, 1000);
    expect(await read('scrollTop')).toBeGreaterThan(7000);
  }).toPass({ intervals: [50] });
  const height = await read('scrollHeight');
  await publish(page, warehouse.group_id, { title: 'Soup for all' });
  await expect.poll(() => read('scrollHeight')).toBeGreaterThan(height);

  await page.getByRole('link', { name: 'News' }).click();
  await expect(card(page, 'Soup for all')).toBeInViewport();
  await expect.poll(() => read('scrollTop')).toBe(0);
});

test('a post begins at its title, also one that another post leads to from its end', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada');
  const lines = 'One more line\n'.repeat(100);
  const next = await publish(page, warehouse.group_id, {
    title: 'The next plan',
    formatted_body: [{ insert: lines }],
  });
  await publish(page, warehouse.group_id, {
    title: 'The last plan',
    formatted_body: [
      { insert: lines },
      {
        insert: 'See the next one',
        attributes: { link: `${tenant.url}/groups/${next.group_id}/post/${next.post_id}` },
      },
      { insert: '\n' },
    ],
  });
  await card(page, 'The last plan').getByRole('heading').click();
  await page.getByRole('link', { name: 'See the next one' }).click();
  await expect(page.getByRole('heading', { name: 'The next plan' })).toBeInViewport();
});

test('a German post is read in English, and in German again without asking', async ({ page, tenant }) => {
  const answers: number[] = [];
  const errors: string[] = [];
  page.on('console', (message) => {
    if (message.text().startsWith('Error')) {
      errors.push(message.text());
    }
  });
  page.on('response', (response) => {
    if (response.url().endsWith('/translations')) {
      answers.push(response.status());
    }
  });
  await signIn(page, 'ada');
  const { post_id: id } = await publish(page, warehouse.group_id, {
    title: 'Die Halle ist heute und morgen geschlossen',
    body: 'Der Boden wird neu gemacht und die Tore sind zu.',
    formatted_body: [{ insert: 'Der Boden wird neu gemacht und die Tore sind zu.\n' }],
  });
  const post = card(page, 'Die Halle ist heute und morgen geschlossen');
  const path = `/api/v1/groups/${warehouse.group_id}/posts/${id}/translations`;
  await tenant.control({ fail: { path, delay: 3000 } });
  await post.getByRole('button', { name: 'Show translation' }).click();
  await expect(post.locator('.translating kavo-skeleton').last()).toBeVisible();
  await expect(post.getByRole('heading')).toContainText('[EN_US] Die Halle');
  expect(errors).toEqual([]);
  await expect(post.getByText('[EN_US] Der Boden')).toBeVisible();
  expect(answers.slice(0, -1)).toContain(202);
  const asked = answers.length;
  await post.getByRole('button', { name: 'Show original' }).click();
  await expect(post.getByRole('heading')).toHaveText('Die Halle ist heute und morgen geschlossen');
  await post.getByRole('button', { name: 'Show translation' }).click();
  await expect(post.getByRole('heading')).toContainText('[EN_US]');
  expect(answers).toHaveLength(asked);
});

test('the news can be read by everybody', async ({ page }) => {
  await signIn(page, 'ada');
  await expect(card(page, RACKING)).toBeVisible();
  await expectAccessibleInBothThemes(page);
});

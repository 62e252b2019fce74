import { devices, type Page } from '@playwright/test';
import { type PostDTO } from '../../src/core-api/groups/posts.dto';
import { demoAttachments } from '../../tenant-server/company/files/files.demo';
import { warehouse } from '../../tenant-server/company/groups/groups.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser, publish, request } from '../support/company';
import { picture } from '../support/picture';
import { expect, signIn, test } from '../support/tenant';

const card = (page: Page) => page.getByRole('article', { name: 'Where do we meet?' });
const composer = (page: Page) => page.getByRole('textbox', { name: 'Comment' });
const postPage = ({ post_id: id }: { post_id: string }) => `/groups/${warehouse.group_id}/post/${id}`;

async function comment(page: Page, text: string): Promise<void> {
  await composer(page).pressSequentially(text);
  await page.getByRole('button', { name: 'Send' }).click();
}

/** Without the page of the post. */
function say(page: Page, post: PostDTO, text: string): Promise<unknown> {
  const body = { client_content_id: crypto.randomUUID(), body: text, attachments: [], device_language: 'EN' };
  const path = `/api/v1${postPage(post).replace('/post/', '/posts/')}/comments`;
  return request(page, path, { method: 'POST', body: JSON.stringify(body) });
}

test('two people read, vote, comment and react, and see each other do it', async ({
  page,
  browser,
  tenant,
}) => {
  const [ben, deniz] = [page, await openSecondBrowser(browser, tenant)];
  await signIn(ben, 'ben');
  await signIn(deniz, 'deniz');
  await expect(deniz.getByRole('article').first()).toBeVisible();
  const { racks, warehouse: hall, forklift } = demoAttachments;
  await publish(ben, warehouse.group_id, {
    title: 'Where do we meet?',
    body: 'Before the <b>tour</b>',
    attachments: [racks, hall, forklift],
    create_survey_choice_set_dto: { type: 'SINGLE_CHOICE', titles: ['Gate 1', 'Gate 2'] },
  });

  await expect(card(deniz)).toContainText('Before the <b>tour</b>');
  await expect(card(deniz).getByRole('img')).not.toHaveCount(0);
  await card(deniz).getByRole('checkbox', { name: 'Gate 2' }).click();
  await expect(card(ben).getByText('100')).toBeVisible();
  await card(deniz).getByRole('button', { name: 'Like', exact: true }).click();
  await expect(card(ben).getByText('0 Likes')).toBeHidden();

  await card(deniz).getByRole('button', { name: 'Comment', exact: true }).click();
  await comment(deniz, 'I bring the helmets');
  await expect(card(ben).getByRole('button', { name: '1 Comment' })).toBeVisible();
  await card(ben).getByRole('button', { name: '1 Comment' }).click();
  const said = ben.locator('kavo-comment', { hasText: 'I bring the helmets' });
  await expect(said).toBeVisible();
  await said.hover();
  await said.getByRole('button', { name: 'React' }).click();
  await said.getByRole('button', { name: 'Applause' }).click();
  await expect(deniz.locator('kavo-comment kavo-reactions-preview')).toBeVisible();

  await comment(ben, 'And I the coffee');
  await expect(deniz.locator('kavo-comment').getByText('And I the coffee')).toBeVisible();
  await expectAccessibleInBothThemes(ben);
});

test.describe('on a phone', () => {
  const { userAgent, viewport, isMobile, hasTouch } = devices['Pixel 7'];
  test.use({ userAgent, viewport, isMobile, hasTouch });

  test('one’s own comment is seen to its end, also while others write, and a tap on it shows no button', async ({
    page,
    browser,
    tenant,
  }) => {
    await page.emulateMedia({ reducedMotion: 'reduce' });
    const deniz = await openSecondBrowser(browser, tenant);
    await signIn(deniz, 'deniz');
    const post = await publish(deniz, warehouse.group_id, { title: 'Where?', body: 'Gate\n'.repeat(60) });
    await deniz.goto(postPage(post));
    await signIn(page, 'ben', `${postPage(post)}/comments`);
    const comments = `/api/v1/groups/${warehouse.group_id}/posts/${post.post_id}/comments`;
    const said = (text: string) => page.locator('kavo-comment', { hasText: text });

    const isSaved = page.waitForResponse((answer) => answer.url().endsWith(comments) && answer.ok());
    await composer(page).fill('Here\nor\nthere?');
    await page.getByRole('button', { name: 'Send' }).tap();
    await isSaved;
    await expect(composer(page)).toHaveText('');
    await expect(said('there?').locator('time')).toBeInViewport({ ratio: 1 });
    await said('there?').tap();
    await expect(said('there?').locator('.options')).toHaveCSS('opacity', '0');

    await tenant.control({ fail: { method: 'POST', path: comments, delay: 4000 } });
    await composer(page).fill('At the gate');
    await page.getByRole('button', { name: 'Send' }).tap();
    await expect(said('At the gate')).toBeVisible();
    for (const text of ['I am late', 'Gate 4?', 'Or 5?']) {
      await comment(deniz, text);
      await expect(said(text)).toBeAttached();
      // Her phone puts its keyboard away, and what is typed in that moment goes nowhere.
      await expect(composer(deniz)).not.toBeFocused();
    }
    await expect(said('At the gate').locator('time')).toBeInViewport({ ratio: 1 });
  });
});

test('a long thread opens at its end, follows what comes in there, and leaves in place what one reads', async ({
  page,
  browser,
  tenant,
}) => {
  const deniz = await openSecondBrowser(browser, tenant);
  await signIn(deniz, 'deniz');
  const farewell = { title: 'Farewell', body: 'Thank you!\n'.repeat(100), attachments: [] };
  const post = await publish(deniz, warehouse.group_id, farewell);
  const title = page.getByRole('heading', { name: 'Farewell' });
  await signIn(page, 'ben', postPage(post));
  await title.hover();
  await page.mouse.wheel(0, 600);
  await expect(title).not.toBeInViewport();
  const begin = await title.boundingBox();
  await say(deniz, post, 'Number 1.');
  await expect(page.getByRole('button', { name: '1 Comment' })).toBeAttached();
  expect(await title.boundingBox()).toEqual(begin);

  const said = (text: string) => page.locator('kavo-comment', { hasText: text });
  await said('Number 1.').scrollIntoViewIfNeeded();
  const end = await title.boundingBox();
  await say(deniz, post, `Number 2.${'\nAll the best!'.repeat(9)}`);
  await expect(said('Number 2.')).toBeAttached();
  expect(await title.boundingBox()).toEqual(end);

  for (let place = 3; place <= 60; place++) {
    await say(deniz, post, `Number ${place}.${' All the best!'.repeat((place * 7) % 30)}`);
  }
  await page.goto(`${postPage(post)}/comments`);
  await expect(said('Number 60.').locator('time')).toBeInViewport({ ratio: 1 });
  await expect(said('Number 1.')).toHaveCount(0);
  await say(deniz, post, 'I am late');
  await expect(said('I am late').locator('time')).toBeInViewport({ ratio: 1 });

  await said('I am late').hover();
  await expect(async () => {
    await page.mouse.wheel(0, -400);
    await expect(said('Number 40.')).toBeInViewport({ ratio: 1, timeout: 500 });
  }).toPass();
  await expect(said('I am late')).toHaveCount(0);
  const place = await said('Number 40.').boundingBox();
  await say(deniz, post, 'Me too');
  await expect(page.getByRole('button', { name: '62 Comments' })).toBeAttached();
  const longer = { ...farewell, body: `${farewell.body}${'Bye!\n'.repeat(20)}` };
  const path = `/api/v1${postPage(post).replace('/post/', '/posts/')}`;
  await request(deniz, path, { method: 'PUT', body: JSON.stringify(longer) });
  await expect(page.getByRole('article', { name: 'Farewell' })).toContainText('Bye!');
  expect(await said('Number 40.').boundingBox()).toEqual(place);
  // The click on a push message about it.
  await page.evaluate(
    (data) => navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data })),
    { type: 'OPEN_CHANNEL', path: new URL(page.url()).pathname },
  );
  await expect(said('Me too').locator('time')).toBeInViewport({ ratio: 1 });

  await page.getByRole('button', { name: 'To the top' }).press('Enter');
  await expect(title).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('heading', { level: 1 }).last()).toBeFocused();
});

test('the only comment stays in view while pictures come in above it, the end of the post while others write', async ({
  page,
}) => {
  await page.clock.install();
  await signIn(page, 'ben');
  const { racks } = demoAttachments;
  const picture = { insert: { image: { id: racks.file_id } } };
  const post = await publish(page, warehouse.group_id, {
    title: 'Racks',
    body: 'Here',
    formatted_body: [{ insert: 'Here\n' }, picture, { insert: '\n' }, picture, { insert: '\n' }],
    attachments: [racks],
  });
  await say(page, post, 'Which of them?');
  const said = (text: string) => page.locator('kavo-comment', { hasText: text });
  let deliver: (() => void) | undefined;
  const isDelivered = new Promise<void>((resolve) => (deliver = resolve));
  await page.route(/\/media\/groups\//, async (route) => {
    await isDelivered;
    await route.fallback();
  });
  await page.goto(`${postPage(post)}/comments`);
  await expect(said('Which').locator('time')).toBeInViewport({ ratio: 1 });
  await page.clock.runFor(2000);
  deliver?.();
  const last = page.locator('kavo-commented-page .ql-image').last();
  await expect.poll(() => last.evaluate((image: HTMLImageElement) => image.height)).toBeGreaterThan(100);
  await expect(said('Which').locator('time')).toBeInViewport({ ratio: 1 });

  await comment(page, 'The left one');
  await expect(said('The left one').locator('time')).toBeInViewport({ ratio: 1 });
  await last.hover();
  const end = await last.boundingBox();
  await page.mouse.wheel(0, -40);
  await expect.poll(async () => (await last.boundingBox())?.y).toBe((end?.y ?? 0) + 40);
  await page.clock.runFor(2000);
  const place = await last.boundingBox();
  await say(page, post, `Thank you!${'\nSee you there!'.repeat(9)}`);
  await expect(said('Thank you!')).toBeAttached();
  expect(await last.boundingBox()).toEqual(place);
});

test('a comment that is refused returns to its field, also for somebody who has gone on', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ben');
  const address = postPage(await publish(page, warehouse.group_id, { title: 'Where do we meet?' }));
  const refuse = (delay: number) =>
    tenant.control({
      fail: {
        method: 'POST',
        path: `/api/v1${address.replace('/post/', '/posts/')}/comments`,
        status: 403,
        delay,
      },
    });
  await card(page).getByRole('heading').click();
  await refuse(0);
  await comment(page, 'At the fire extinguisher');
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(page.locator('kavo-comment')).toHaveCount(0);
  await expect(composer(page)).toHaveText('At the fire extinguisher');

  await refuse(1500);
  const refusal = page.waitForResponse((answer) => answer.status() === 403);
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.locator('kavo-comment')).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(composer(page)).toBeHidden();
  await refusal;
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await card(page).getByRole('heading').click();
  await expect(composer(page)).toHaveText('At the fire extinguisher');
});

test('a photo waits with its half-written comment', async ({ page }) => {
  await signIn(page, 'ben');
  await publish(page, warehouse.group_id, { title: 'Where do we meet?' });
  await card(page).getByRole('heading').click();
  await composer(page).pressSequentially('Here');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByLabel('File', { exact: true }).setInputFiles(await picture('gate.png', 'red'));
  await expect(page.getByRole('button', { name: 'Send' })).toBeEnabled();
  const photo = page.locator('kavo-upload-tile img');
  await expect(photo).toBeVisible();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(photo).toBeHidden();
  await card(page).getByRole('heading').click();
  await expect(photo).toBeVisible();
  await page.reload();
  await expect(composer(page)).toHaveText('Here');
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0);
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.locator('kavo-comment').getByRole('img')).not.toHaveCount(0);
  await expect(photo).toHaveCount(0);
});

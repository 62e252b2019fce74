/*
 * Checks the strip of highlights and the posts below it, on the page that opens after signing in
 * without a path, and then how planned posts become highlights. The first tests are about place:
 * which card is in view, and that posts do not jump when the strip fills or a new post arrives.
 * The last one reads the server's answers instead, comparing when a post comes out with when its
 * highlight ends.
 */
import { type Page } from '@playwright/test';
import { type PostDTO } from '../../src/core-api/groups/posts.dto';
import { canteen, warehouse } from '../../tenant-server/company/groups/groups.demo';
import { publish } from '../support/company';
import { beginPost } from '../support/editors';
import { holdNext } from '../support/hold-next';
import { tabTo } from '../support/keyboard';
import { holdCode } from '../support/slow-code';
import { expect, signIn, test } from '../support/tenant';

const strip = (page: Page) => page.getByRole('region', { name: 'Highlights' });
/**
 * Searching within the region keeps a post of the same title further down from matching.
 */
const highlight = (page: Page, title: string) => strip(page).getByRole('link', { name: title });

test('the highlights open at the one that was read last, and show a new one first', async ({ page }) => {
  await signIn(page, 'carla');
  // At the width of a phone, a card that shows to nine tenths leaves little room for its
  // neighbours, so the ratio tells which one the strip has stopped at.
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(highlight(page, 'Safety week')).toBeInViewport({ ratio: 0.9 });
  const inAnHour = new Date(Date.now() + 3_600_000).toISOString();
  await publish(page, canteen.group_id, { title: 'Soup for all', highlighted_until: inAnHour });
  await expect(highlight(page, 'Soup for all')).toBeInViewport({ ratio: 0.9 });

  // One stop for each, where the whole card shows.
  await tabTo(page, 'link', 'Soup for all');
  await page.keyboard.press('Tab');
  await expect(highlight(page, 'Safety week')).toBeFocused();
  await page.keyboard.press('Tab');
  await expect(highlight(page, 'Breakfast from 05:30')).toBeFocused();
  await expect(highlight(page, 'Breakfast from 05:30')).toBeInViewport({ ratio: 0.98 });
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/post\//);
  await page.goBack();
  await expect(highlight(page, 'Breakfast from 05:30')).toBeInViewport({ ratio: 0.98 });
  // Going back has to restore the place in the strip: less than a fifth of the earlier card may
  // show.
  await expect(highlight(page, 'Safety week')).not.toBeInViewport({ ratio: 0.2 });
});

test('the news keep their place while the highlights are on their way', async ({ page }) => {
  // Set up before signing in, as the code could otherwise have arrived already. Until `release` is
  // called the region is there, but without its cards.
  const release = await holdCode(page, 'carousel__strip');
  await signIn(page, 'ada');
  await expect(strip(page)).toBeVisible();
  // The line about planned posts has to be there before measuring, or its arrival could shift the
  // post and be mistaken for the strip's doing.
  await expect(page.getByText('3 planned posts')).toBeVisible();
  const post = page.locator('kavo-post').first();
  await expect(post).toBeVisible();
  const place = await post.boundingBox();
  await expect(highlight(page, 'Safety week')).toBeHidden();
  release();
  await expect(highlight(page, 'Safety week')).toBeVisible();
  // Compares position and size, so the strip must have reserved its full height from the start.
  expect(await post.boundingBox()).toEqual(place);

  // Until they are counted anew, there are as many as at the last visit.
  const counted = holdNext(page, '**/*published=false*');
  await page.reload();
  await counted;
  await expect(page.getByText('3 planned posts')).toBeVisible();
});

test('new posts come in above the one that is read below the highlights', async ({ page }) => {
  await signIn(page, 'ada');
  await expect(highlight(page, 'Safety week')).toBeVisible();
  await expect(page.getByText('3 planned posts')).toBeVisible();
  // The post is pinned down by its title, because the first place will belong to the new post
  // later on.
  const title = await page.locator('kavo-post').getByRole('heading').first().innerText();
  const post = page
    .locator('kavo-post')
    .filter({ has: page.getByRole('heading', { name: title, exact: true }) });
  const top = async () => (await post.boundingBox())?.y;
  const atStart = (await top())!;
  // Hovering over the post would bring it into view first.
  await page.mouse.move(640, 500);
  await page.mouse.wheel(0, 150);
  // Scrolling down by 150 moves the post up by as much, say from 600 to 450. Waiting for it makes
  // sure that scrolling is over before the new post comes in.
  await expect.poll(top).toBe(atStart - 150);
  await publish(page, warehouse.group_id, { title: 'Soup for all' });
  // Only asks that the post is in the document, since it comes in above and may well be out of
  // view. The post being read must then still be at the same height.
  await expect(page.getByRole('heading', { name: 'Soup for all' })).toBeAttached();
  expect(await top()).toBe(atStart - 150);
});

test('a planned post is a highlight when it comes out, however late that is planned', async ({ page }) => {
  const done = page.getByRole('button', { name: 'Done' });
  const sendsHighlight = async (method: string, send: () => Promise<void>) => {
    // Waiting starts before `send`, or a quick answer could be missed. The method tells the saving
    // of a new post, POST, from that of a changed one, PUT.
    const answer = page.waitForResponse(
      (response) => response.request().method() === method && response.url().includes('/posts'),
    );
    await send();
    const { scheduled_at, highlighted_until } = (await (await answer).json()) as PostDTO;
    expect(Date.parse(highlighted_until ?? '')).toBeGreaterThan(Date.parse(scheduled_at ?? ''));
  };
  await signIn(page, 'ada');
  const { title, button } = await beginPost(page, 'Warehouse North');
  await title.fill('We count the racks');
  await button('Post as highlight').click();
  await done.click();
  await button('Schedule').click();
  await page.getByRole('combobox', { name: 'Date' }).press('Enter');
  // The arrow key works only once a day in the calendar has the focus. One row down is the same
  // weekday a week later.
  await expect(page.getByRole('gridcell').locator(':focus')).toBeVisible();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await done.click();
  await sendsHighlight('POST', () => button('Schedule').click());

  await page.goto('/newsfeed/scheduled');
  const post = page.locator('kavo-post').last();
  await post.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Highlight post' }).click();
  await sendsHighlight('PUT', () => done.click());

  // Another client has put it off, and left the end of its highlight.
  const inDays = (days: number) => new Date(Date.now() + days * 24 * 60 * 60 * 1000).toISOString();
  // This highlight would end on day three, two days before the post comes out on day five.
  // Although only the title is edited, saving has to send an end that lies after day five.
  await publish(page, warehouse.group_id, {
    title: 'We count again',
    scheduled_at: inDays(5),
    highlighted_until: inDays(3),
  });
  await page.reload();
  const putOff = page.getByRole('article', { name: 'We count again' });
  await putOff.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  await title.fill('We count once more');
  await sendsHighlight('PUT', () => button('Schedule').click());
});

/*
 * Drives the group pages in a real browser, in several tests with two people at once: the `page`
 * fixture acts for one, and a page from `openAs` shows what reaches the other without a reload.
 * `tenant.control` tells the server beforehand to fail or delay a request or to cut the live
 * channel, so it has to come before the click it is meant for. Rows are looked up by group name
 * through `rowOf`, and `openFromPush` stands in for a click on a notification. What the tests look
 * for is mostly what goes wrong in between: late answers, second clicks, a lost channel and unread
 * marks.
 */
import { type Browser, type Page } from '@playwright/test';
import {
  cycling as cyclingGroup,
  forkliftLicence,
  lostAndFound,
  summerParty,
  warehouse,
} from '../../tenant-server/company/groups/groups.demo';
import { carla } from '../../tenant-server/company/users/users.demo';
import { WorkerMessage } from '../../src/platform/worker-contract';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { publish, request } from '../support/company';
import { expect, signIn, type Tenant, test } from '../support/tenant';

/**
 * A context of its own keeps cookies and storage apart, so the second person can sign in without
 * signing out the first. The base URL lets paths such as `/groups` resolve against this tenant,
 * and the locale fits the English texts that the tests look for.
 */
async function openAs(browser: Browser, tenant: Tenant, userName: string, path: string): Promise<Page> {
  const page = await (await browser.newContext({ baseURL: tenant.url, locale: 'en-US' })).newPage();
  await signIn(page, userName, path);
  return page;
}

/**
 * Matches a row of either kind, so the same locator still finds a group after it was joined or
 * left. It is evaluated anew at each use, and the name matches as a part of the row's text.
 */
const rowOf = (page: Page, name: string) =>
  page.locator('kavo-group-list-item, kavo-open-group-list-item').filter({ hasText: name });

/** Brings an open page to a place as the background worker does when somebody clicks on a notification. */
const openFromPush = (page: Page, path: string) =>
  page.evaluate((data) => navigator.serviceWorker.dispatchEvent(new MessageEvent('message', { data })), {
    type: WorkerMessage.openChannel,
    path,
  });

test('an open group is joined and left, also while the live channel is lost', async ({
  page,
  browser,
  tenant,
}) => {
  // Ben's page is open before Ada joins and is never reloaded, so its count has to go from 16 to
  // 17, back to 16 and to 17 again by itself.
  const other = await openAs(browser, tenant, 'ben', '/groups');
  await expect(rowOf(other, 'Cycling to work')).toContainText('16 Members');

  // Somebody has passed on a link to it.
  const cycling = rowOf(page, 'Cycling to work');
  await signIn(page, 'ada', `/groups/${cyclingGroup.group_id}`);
  await expect(cycling.getByRole('button', { name: 'Join' })).toBeVisible();

  await page.goto('/groups');
  await expect(rowOf(page, 'Warehouse North')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  // Makes the first attempt to list the open groups fail, which brings up the button to try again.
  // No further control call is needed before that click, as the second attempt gets through.
  await tenant.control({ fail: { path: '/api/v1/groups/open', status: 404 } });
  await page.getByRole('button', { name: 'Open groups' }).click();
  await page.getByRole('button', { name: 'Try again' }).click();
  await cycling.getByText('Cycling to work').click();
  const info = page.getByRole('dialog', { name: 'Group info' });
  await expect(info.getByText('Routes, repairs')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await info.getByRole('button', { name: 'Join group' }).click();
  await expect(cycling.getByRole('button', { name: 'Leave' })).toBeVisible();
  await expect(rowOf(other, 'Cycling to work')).toContainText('17 Members');

  // Collects the last part of each join or leave address in the order of sending. For `/join` the
  // match without its first entry is `['join']`, and any other address adds nothing.
  const sent: string[] = [];
  page.on('request', (each) => sent.push(...(/\/(join|leave)$/.exec(each.url())?.slice(1) ?? [])));
  /** The second click comes just as the server answers, and is not meant for what the button says then. */
  const clickTwice = async (name: string) => {
    const button = cycling.getByRole('button', { name });
    // The observer runs inside the page as soon as the button's text changes, which is sooner than
    // a second click from the test could arrive. It has to be in place before the first click. It
    // stays connected, so it would click again at later changes of the same element's text.
    await button.evaluate((element: HTMLElement) =>
      new MutationObserver(() => element.click()).observe(element, { characterData: true, subtree: true }),
    );
    await button.click();
  };
  // Refusing comes before dropping: the other way round, a client could connect again in between
  // and the channel would not stay lost.
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  await clickTwice('Leave');
  await expect(cycling.getByRole('button', { name: 'Join' })).toBeVisible();
  await tenant.control({ live: 'accept' });
  // Checked only after connections are accepted again, so Ben's page has to catch up with a change
  // made while the channel was down.
  await expect(rowOf(other, 'Cycling to work')).toContainText('16 Members');

  await page.getByRole('button', { name: 'My groups' }).click();
  await page.getByRole('button', { name: 'Open groups' }).click();
  await clickTwice('Join');
  await expect(cycling.getByRole('button', { name: 'Leave' })).toBeVisible();
  await expect(rowOf(other, 'Cycling to work')).toContainText('17 Members');
  // One request for each pair of clicks. If the second click on Leave had counted for the Join
  // button that took its place, there would be a further `join` in the list.
  expect(sent).toEqual(['leave', 'join']);
});

test('members are added, given rights and removed, which they notice at once', async ({
  page,
  browser,
  tenant,
}) => {
  const path = `/groups/${forkliftLicence.group_id}`;
  // Ben keeps this dialog open while Ada works, so each change has to show up in it as it stands.
  // The Change button, hidden for now, tells later whether he got his new rights.
  const other = await openAs(browser, tenant, 'ben', path);
  await other.getByRole('button', { name: 'Group info' }).click();
  const info = other.getByRole('dialog', { name: 'Group info' });
  await expect(info.getByText('3 Members')).toBeVisible();
  await expect(info.getByRole('button', { name: 'Change' })).toBeHidden();

  await signIn(page, 'ada', path);
  await page.getByRole('button', { name: 'Group info' }).click();
  await expect(page.getByRole('switch', { name: 'Mute group' })).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await page.getByRole('dialog').getByRole('button', { name: '3 Members' }).click();
  // Also while a question lies on top of it.
  const members = page.getByRole('dialog', { name: 'Members', includeHidden: true });
  await members.getByRole('button', { name: 'Add', exact: true }).click();
  // The picker lies on top of the other dialogs, and is taken as the last one in the document.
  const picker = page.getByRole('dialog').last();
  await picker.getByRole('option', { name: 'Carla Jensen' }).click();
  await picker.getByRole('option', { name: 'Emil Novák' }).click();
  await expect(picker.getByText('2 Selected')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await picker.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(members.getByText('Carla Jensen')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  // Three members and the two chosen ones make five, seen here on Ben's page.
  await expect(info.getByText('5 Members')).toBeVisible();

  // Opens the menu and picks an entry, but leaves the question that follows to the caller. The
  // entry is looked up on the whole page, as it need not lie within the dialog.
  const choose = async (name: string, action: string) => {
    await members.getByRole('button', { name: `Options: ${name}` }).click();
    await page.getByRole('menuitem', { name: action }).click();
  };
  await choose('Ben Okafor', 'Make group admin');
  await page.getByRole('button', { name: 'Appoint' }).click();
  await expect(members.getByText('Ben Okafor - Admin')).toBeVisible();
  await expect(info.getByRole('button', { name: 'Change' })).toBeVisible();

  // The first answer is late, and comes while the second question is open.
  await tenant.control({ fail: { method: 'PATCH', path: '/api/v1/groups', delay: 3000 } });
  await choose('Emil Novák', 'Remove from group');
  await page.getByRole('button', { name: 'Remove', exact: true }).click();
  // Closes the question while its request is still held back for three seconds. The removal goes
  // on all the same, as Emil disappears further down.
  await page.getByRole('button', { name: 'Cancel' }).click();
  await choose('Ben Okafor', 'Remove from group');
  await expect(members.getByText('Emil Novák')).toBeHidden();
  // Emil's late answer may neither take Ben out nor close the question about him: the next click
  // needs its Remove button.
  await expect(members.getByText('Ben Okafor')).toBeVisible();
  await page.getByRole('button', { name: 'Remove', exact: true }).click();
  await expect(other.getByText('You are no longer a member of this group.')).toBeVisible();
  await expect(members.getByText('Ben Okafor')).toBeHidden();

  // Losing the membership closes Ben's dialog, leads him to the list and takes the group out of
  // it, all without a click of his.
  await expect(other.getByRole('dialog')).toBeHidden();
  await expect(other).toHaveURL(/\/groups$/);
  await expect(rowOf(other, 'Forklift licence')).toBeHidden();
  await members.getByRole('button', { name: 'Back' }).click();
  // Five members less Emil and Ben are three again.
  await expect(page.getByRole('dialog').getByText('3 Members')).toBeVisible();
});

test('whoever leaves one group after the other is not sent back into a lost one', async ({ page }) => {
  await signIn(page, 'ben', `/groups/${summerParty.group_id}`);
  // Leaves the summer party behind as the place visited before, which is where leaving the second
  // group should lead.
  await rowOf(page, lostAndFound.name).click();
  // Listening starts only after both groups were opened, so just the requests made from here on
  // count.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  // The order is that of the way back. Leaving the group on screen has to lead to the summer party
  // without a click on its row, and leaving that one must not lead back to the first.
  for (const { group_id: id, name } of [lostAndFound, summerParty]) {
    await expect(page).toHaveURL(`/groups/${id}`);
    await page.getByRole('button', { name: 'Group info' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
    await expect(rowOf(page, name)).toBeHidden();
  }
  await expect(page).toHaveURL('/groups');
  // Such a way back would look for the group among the open ones, and show those.
  expect(asked.filter((url) => url.endsWith('/groups/open'))).toEqual([]);
});

test('a push message leads into a group that came while the live channel was lost', async ({
  page,
  browser,
  tenant,
}) => {
  const ada = await openAs(browser, tenant, 'ada', '/');
  await signIn(page, 'carla', '/groups');
  // Shows that the list was loaded before the channel is cut, so the group Carla is added to next
  // cannot have come with it.
  await expect(rowOf(page, summerParty.name)).toBeVisible();
  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  const path = `/groups/${forkliftLicence.group_id}`;
  const change = [{ user_id: carla.user_id, key: 'ADD', role: 'MEMBER' }];
  // Ada adds Carla by a direct request, as only the outcome on Carla's page matters here.
  await request(ada, `/api/v1${path}/members`, { method: 'PATCH', body: JSON.stringify(change) });
  // The channel is not accepted again in this test, so the page has to get hold of the new group
  // by other means.
  await openFromPush(page, path);
  await expect(page.getByRole('heading', { name: forkliftLicence.name, level: 1 })).toBeVisible();
});

test('news stay new for whoever is led past them by a push message', async ({ page, browser, tenant }) => {
  const ben = await openAs(browser, tenant, 'ben', '/');
  // Has to be registered before signing in, so that it runs ahead of the page's own scripts. The
  // page then takes itself for hidden, although the test can still see the post in it.
  await page.addInitScript(() => Object.defineProperty(document, 'visibilityState', { value: 'hidden' }));
  await signIn(page, 'ada', '/newsfeed');
  await publish(ben, warehouse.group_id, { title: 'Gate 4 is open' });
  await expect(page.getByRole('article').filter({ hasText: 'Gate 4 is open' })).toBeVisible();
  await openFromPush(page, '/messages');
  await expect(page).toHaveURL(/messages/);
  // The post was on screen and the news were left for the messages, yet neither may clear the
  // badge.
  await expect(page.getByRole('link', { name: 'News' }).locator('kavo-count-badge')).toBeVisible();
});

test('a refused mute turns the switch back, and two groups are muted at once', async ({ page, tenant }) => {
  const settings = `/api/v1/groups/${warehouse.group_id}/member-settings`;
  await signIn(page, 'ada', `/groups/${warehouse.group_id}`);
  await page.getByRole('button', { name: 'Group info' }).click();
  const mute = page.getByRole('switch', { name: 'Mute group' });
  await tenant.control({ fail: { path: settings, status: 403, delay: 500 } });
  // On a slow machine the refusal may be there before one could see the switch turned.
  await mute.click();
  await expect(page.getByText('You are not authorized to perform the requested action')).toBeVisible();
  await expect(mute).not.toBeChecked();

  // With no status given, the request is merely late. It is still under way when the second group
  // is muted, and neither change may undo the other.
  await tenant.control({ fail: { path: settings, delay: 2000 } });
  await mute.check();
  await page.getByRole('dialog').getByRole('button', { name: 'Back' }).click();
  await rowOf(page, 'Early shift').hover();
  await page.getByRole('button', { name: 'Options: Early shift' }).click();
  await page.getByRole('menuitemcheckbox', { name: 'Mute group' }).click();
  for (const name of ['Early shift', 'Warehouse North']) {
    await expect(rowOf(page, name).locator('kavo-icon[name=notifications_off]')).toBeVisible();
  }
});

test('a post that comes while nobody looks at its group stays unread until somebody does', async ({
  page,
  browser,
  tenant,
}) => {
  const ben = await openAs(browser, tenant, 'ben', '/');
  await signIn(page, 'ada', `/groups/${warehouse.group_id}`);
  // Waits for the posts first, since a badge that is missing before anything has loaded would
  // prove little.
  await expect(page.getByRole('article').first()).toBeVisible();
  const unread = rowOf(page, 'Warehouse North').locator('kavo-count-badge');
  await expect(unread).toBeHidden();
  await page.evaluate(() => {
    dispatchEvent(new Event('blur'));
    // Nothing comes into view in a tab that nobody sees.
    IntersectionObserver.prototype.observe = () => undefined;
  });
  await publish(ben, warehouse.group_id, { title: 'Gate 4 is open' });
  await expect(unread).toContainText('1');
  // Observing is still switched off, so coming back to the window has to be enough to mark the
  // post as read.
  await page.evaluate(() => dispatchEvent(new Event('focus')));
  await expect(unread).toBeHidden();
});

test('the next group opens at its newest post, however far one has read in the last one', async ({
  page,
}) => {
  const feed = page.locator('kavo-post-feed kavo-content');
  const open = async (name: string) => {
    await rowOf(page, name).click();
    await expect(page.getByRole('main').getByRole('heading', { name, level: 1 })).toBeVisible();
    await expect(feed.locator('kavo-post').first()).toBeVisible();
  };
  await signIn(page, 'ada', '/groups');
  await open('All of Acme');
  await open('Warehouse North');
  const scrollTop = () => feed.evaluate((element) => element.scrollTop);
  // Each turn of the wheel adds up to 500 pixels, so at least three are needed to get past 1000.
  // The pointer has to be over the feed, because the wheel scrolls what lies under it.
  await expect(async () => {
    await feed.hover();
    await page.mouse.wheel(0, 500);
    expect(await scrollTop()).toBeGreaterThan(1000);
  }).toPass({ intervals: [50] });
  await open('All of Acme');
  // Read once and without waiting: the feed has to be at the top by the time its first post shows.
  expect(await scrollTop()).toBe(0);
});

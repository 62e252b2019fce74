import { type Page } from '@playwright/test';
import { hoursFromNow } from '../../src/platform/time/local-time';
import { warehouse } from '../../tenant-server/company/groups/groups.demo';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { giveTask, makeAppointment, publish } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

const title = 'Sweep the yard';

/** What people delete: each gives the page on which that is done. */
const things = {
  post: async (page: Page) => {
    const { post_id: id } = await publish(page, warehouse.group_id, { title });
    return `/groups/${warehouse.group_id}/post/${id}`;
  },
  task: async (page: Page) => {
    const { information } = await giveTask(page, title, ben.user_id);
    return `/tasks/shared/${information.task_id}`;
  },
  appointment: async (page: Page) => {
    const [start, end] = [new Date(), hoursFromNow()].map((date) => date.toISOString()) as [string, string];
    const slot = { all_day: false, start, end, time_zone: 'UTC' };
    return `/calendar/event/${(await makeAppointment(page, ada.user_id, title, slot)).event_id}`;
  },
};
const lists = { post: '/newsfeed', task: '/tasks/shared', appointment: '/calendar' };

for (const thing of ['post', 'task', 'appointment'] as const) {
  test(`a deletion without a connection counts at once and over a reload, unless it is refused (${thing})`, async ({
    page,
    tenant,
  }) => {
    await signIn(page, 'ada', lists[thing]);
    const address = await things[thing](page);
    const shown = page.getByText(title, { exact: true });
    const remove = async () => {
      await page.goto(address);
      await expect(shown.first()).toBeVisible();
      await page.getByRole('button', { name: 'Options', exact: true }).first().click();
      await page.getByRole('menuitem', { name: /^Delete/ }).click();
      await page.getByRole('button', { name: 'Delete', exact: true }).click();
      await expect(shown).toHaveCount(0);
    };
    await tenant.control({ fail: { method: 'DELETE', path: '/api', status: 403, delay: 1000 } });
    await remove();
    await expect(page.getByText(/not authorized|could not be deleted/)).toBeVisible();

    let isAway = true;
    await page.route('**/api/**', (route) =>
      isAway && route.request().method() === 'DELETE' ? route.abort() : route.fallback(),
    );
    await remove();
    const isLoaded = page.waitForResponse(/newsfeed|tasks$|calendars/);
    await page.goto(lists[thing]);
    await (await isLoaded).finished();
    await expect(page.getByRole('main')).toBeVisible();
    await expect(shown).toHaveCount(0);
    await page.goto(address);
    await expect(page).not.toHaveURL(address);

    const sent = page.waitForResponse((response) => response.request().method() === 'DELETE');
    isAway = false;
    expect((await sent).ok()).toBe(true);
    await expect(shown).toHaveCount(0);
  });
}

import { devices, type Page } from '@playwright/test';
import { ada } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { makeAppointment } from '../support/company';
import { fingersOn } from '../support/fingers';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

/** In March 2024; whole days are those of Moscow, and noon is that of wherever the test runs. */
const fair = {
  all_day: true,
  start: '2024-03-08T21:00:00Z',
  end: '2024-03-12T21:00:00Z',
  time_zone: 'Europe/Moscow',
};
const noon = {
  all_day: false,
  start: new Date(2024, 2, 14, 12).toISOString(),
  end: new Date(2024, 2, 14, 13).toISOString(),
  time_zone: 'Europe/Berlin',
};

/** The calendar of that month, with more on its 14th than a month has room for. */
async function openMarch(page: Page) {
  await page.clock.setFixedTime(new Date(2024, 2, 1, 12));
  await signIn(page, 'ada', '/calendar');
  await expect(page.getByRole('heading', { name: 'March 2024' })).toBeVisible();
  await makeAppointment(page, ada.user_id, 'Fair', fair);
  for (let visit = 1; visit <= 7; visit++) {
    await makeAppointment(page, ada.user_id, `Visit ${visit}`, noon);
  }
}

test('a month, a week, a day and its agenda are read by keys alone', async ({ page }) => {
  await openMarch(page);
  const day = (name: string) => page.getByRole('button', { name });
  const appointments = page.getByRole('listitem');
  // Nobody has loaded the page again.
  await expect(page.getByRole('link', { name: 'Fair' })).toHaveCount(2);
  await expect(day('Thursday, March 14, 2024')).toHaveText(/\+\d/);
  await expect(
    page.getByRole('link', { name: /^Visit \d Thursday, March 14, 2024\D+\d\d:\d\d/ }).first(),
  ).toBeVisible();
  await expectAccessibleInBothThemes(page);

  await tabTo(page, 'button', 'Friday, March 1, 2024');
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowLeft', 'Enter']) {
    await page.keyboard.press(key);
  }
  await expect(page.getByRole('heading', { name: 'Thursday, March 14' })).toBeVisible();
  await expect(appointments).toHaveCount(7);
  await tabTo(page, 'button', 'Monday, March 11, 2024', 'Shift+Tab');
  await page.keyboard.press('Space');
  await expect(appointments).toHaveText([/^\s*All day\s*Fair\s*$/]);
  await expectAccessibleInBothThemes(page);

  await tabTo(page, 'radio', 'agenda', 'Shift+Tab');
  await page.keyboard.press('ArrowLeft');
  const columns = page.getByRole('group', { name: /March/ });
  await expect(columns).toHaveCount(1);
  await page.keyboard.press('ArrowLeft');
  await expect(columns).toHaveCount(7);
  await expect(page.getByRole('link', { name: 'Fair' })).toHaveCount(1);
  await expect(columns.nth(4).getByRole('link', { name: /Visit/ })).toHaveCount(7);
  await expectAccessibleInBothThemes(page);
  await tabTo(page, 'button', /^Monday, March 18/);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('group', { name: 'Saturday, March 23, 2024' })).toBeVisible();
});

test('what lasts over midnight has its name and the hours of the day on each of its days', async ({
  page,
}) => {
  await page.clock.setFixedTime(new Date(2024, 2, 13, 12));
  await signIn(page, 'ada', '/calendar');
  await makeAppointment(page, ada.user_id, 'Stand-by', {
    ...noon,
    start: new Date(2024, 2, 13, 22).toISOString(),
    end: new Date(2024, 2, 14, 6).toISOString(),
  });
  await page.getByRole('radio', { name: 'week' }).check();
  const parts = page.getByRole('link', { name: 'Stand-by' });
  await expect(parts).toHaveText([/22:00 - 24:00/, /00:00 - 06:00/]);
  await expect(parts.last().getByText('Stand-by')).toBeInViewport();

  // From its second day one comes back there.
  await page.getByRole('button', { name: 'Thursday, March 14, 2024' }).click();
  await page.getByRole('listitem').getByText('Stand-by').click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('heading', { name: 'Thursday, March 14' })).toBeVisible();

  // So one does when that is today.
  await page.clock.setFixedTime(new Date(2024, 2, 14, 12));
  await page.getByRole('button', { name: 'today' }).click();
  await page.getByRole('listitem').getByText('Stand-by').click();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('heading', { name: 'Thursday, March 14' })).toBeVisible();
});

test('the calendar goes on with the days, and stays where somebody has turned to', async ({ page }) => {
  const month = (name: string) => page.getByRole('heading', { name });
  await page.clock.setFixedTime(new Date(2024, 1, 29, 23, 59, 59));
  await signIn(page, 'ada', '/calendar');
  await expect(page.getByRole('button', { name: 'Thursday, February 29, 2024' })).toBeVisible();
  await page.clock.setFixedTime(new Date(2024, 2, 1));
  await expect(month('March 2024')).toBeVisible();
  // An appointment of another day leads to no other month.
  await makeAppointment(page, ada.user_id, 'Fair', fair);
  await page.getByRole('link', { name: 'Fair' }).first().click();
  await expect(page).toHaveURL(/event/);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(month('March 2024')).toBeVisible();

  const comeBackOn = async (day: Date) => {
    await page.getByRole('link', { name: 'News' }).click();
    await expect(page).toHaveURL(/newsfeed/);
    await page.clock.setFixedTime(day);
    await page.goBack();
  };
  await comeBackOn(new Date(2024, 3, 1));
  await expect(month('April 2024')).toBeVisible();
  await page.getByRole('button', { name: 'May 2024' }).click();
  await comeBackOn(new Date(2024, 5, 1));
  await expect(month('May 2024')).toBeVisible();
});

test('the calendar opens on today, not on a day that is over, nor where an appointment alone has led it', async ({
  page,
}) => {
  const title = (name: string) => page.getByRole('heading', { name });
  const comeBackOn = async (day: Date) => {
    await page.getByRole('link', { name: 'News' }).click();
    await expect(page.getByRole('feed')).toBeVisible();
    await page.clock.setFixedTime(day);
    await page.getByRole('link', { name: 'Calendar', exact: true }).click();
  };
  await page.clock.setFixedTime(new Date(2024, 0, 5, 12));
  await signIn(page, 'ada');
  const { event_id } = await makeAppointment(page, ada.user_id, 'Fair', fair);
  // As from a notification.
  await page.goto(`/calendar/event/${event_id}`);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(title('March 2024')).toBeVisible();
  await page.getByRole('button', { name: /^Menu/ }).click();
  await comeBackOn(new Date(2024, 0, 8, 12));
  await expect(title('January 2024')).toBeVisible();

  await page.getByRole('button', { name: 'February 2024' }).click();
  await comeBackOn(new Date(2024, 1, 1, 12));
  await expect(title('February 2024')).toBeVisible();
  await page.getByRole('radio', { name: 'week' }).check();
  await expect(page.getByRole('group', { name: 'Thursday, February 1, 2024' })).toBeVisible();

  await page.getByRole('button', { name: 'Wednesday, January 31, 2024' }).click();
  await expect(title('Wednesday, January 31')).toBeVisible();
  await comeBackOn(new Date(2024, 1, 1, 23, 59, 59));
  await expect(title('Wednesday, January 31')).toBeVisible();
  await page.clock.setFixedTime(new Date(2024, 1, 2));
  await expect(title('Friday, February 2')).toBeVisible();

  await page.getByRole('button', { name: 'Wednesday, January 31, 2024' }).click();
  await comeBackOn(new Date(2024, 1, 20, 12));
  await expect(title('Tuesday, February 20')).toBeVisible();

  // Whoever looks more closely at the day of an appointment has turned to it.
  await page.goto(`/calendar/event/${event_id}`);
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(title('Saturday, March 9')).toBeVisible();
  await page.getByRole('radio', { name: 'day' }).check();
  await page.getByRole('button', { name: /^Menu/ }).click();
  await comeBackOn(new Date(2024, 1, 21, 12));
  await expect(page.getByRole('group', { name: 'Saturday, March 9, 2024' })).toBeVisible();
});

test('a week tells when short appointments begin, and has long ones above its hours', async ({ page }) => {
  await page.clock.setFixedTime(new Date(2024, 2, 13, 12));
  await signIn(page, 'ada', '/calendar');
  const make = (title: string, start: Date, end: Date) =>
    makeAppointment(page, ada.user_id, title, {
      ...noon,
      start: start.toISOString(),
      end: end.toISOString(),
    });
  await make('Call', new Date(2024, 2, 13, 14), new Date(2024, 2, 13, 14, 10));
  await make('Fair', new Date(2024, 2, 12, 9), new Date(2024, 2, 14, 17));
  await page.getByRole('radio', { name: 'week' }).check();
  const start = page.getByRole('link', { name: /^Call/ }).getByText(/^\s*14:00/);
  expect((await start.boundingBox())!.width).toBeGreaterThan(20);
  const fair = page.getByRole('link', { name: /^Fair/ });
  await expect(fair).toHaveCount(1);
  await expect(fair.getByText('09:00 - 17:00')).toBeVisible();
});

test('a name that is read from the right begins there, where nothing cuts it off', async ({ page }) => {
  await page.clock.setFixedTime(new Date(2024, 2, 13, 12));
  await signIn(page, 'ada', '/calendar');
  await makeAppointment(page, ada.user_id, 'اجتماع', noon);
  for (const view of ['month', 'week']) {
    await page.getByRole('radio', { name: view }).check();
    await expect(page.getByText('اجتماع')).toHaveCSS('direction', 'rtl');
  }
});

test('where several take place at once, no name runs under the next one', async ({ page }) => {
  await openMarch(page);
  await page.getByRole('button', { name: 'Thursday, March 14, 2024' }).click({ position: { x: 5, y: 5 } });
  await page.getByRole('radio', { name: 'week' }).check();
  const visits = page.getByRole('link', { name: /^Visit/ });
  await expect(visits).toHaveCount(7);
  const places = await visits.evaluateAll((links) =>
    links
      .map((link) => [
        link.getBoundingClientRect().left,
        link.querySelector('b')!.getBoundingClientRect().right,
      ])
      .sort(([one = 0], [other = 0]) => one - other),
  );
  places.slice(1).forEach(([left], index) => expect(places[index]![1]).toBeLessThanOrEqual(left! + 1));

  // Whoever points at one reads it whole.
  await visits.first().hover({ position: { x: 3, y: 5 } });
  const name = visits.first().getByText('Visit');
  expect((await name.boundingBox())!.width).toBeGreaterThan(40);
});

test('a double click on a day opens its agenda, and nothing in that', async ({ page }) => {
  await openMarch(page);
  const day = page.getByRole('button', { name: 'Thursday, March 14, 2024' });
  await expect(day).toHaveText(/\+\d/);
  await day.dblclick({ position: { x: 20, y: 10 } });
  await expect(page.getByRole('listitem')).toHaveCount(7);
  await page.getByRole('radio', { name: 'month' }).check();
  await expect(page.getByRole('heading', { name: 'March 2024' })).toBeVisible();
});

test('a day is not said to be free while its appointments cannot be loaded', async ({ page, tenant }) => {
  // Its opening would be another try.
  await tenant.control(
    { live: 'refuse' },
    { fail: { method: 'GET', path: '/api/v1/calendars/', status: 400 } },
  );
  await signIn(page, 'ada', '/calendar');
  const retry = page.getByRole('main').getByRole('status').getByRole('button');
  await expect(retry).toBeVisible();
  await page.getByRole('radio', { name: 'agenda' }).check();
  await expect(retry).toBeVisible();
  await expect(page.getByText('No appointments')).toBeHidden();
  await retry.click();
  await expect(retry).toBeHidden();
  await expect(page.getByRole('listitem').first()).toBeVisible();
});

test('in a small window, where no view can be chosen, the way back leads to the month', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 640 });
  await signIn(page, 'ada', '/calendar');
  const day = (number: number) => page.getByRole('button', { name: new RegExp(`\\b${number}, `) });
  await day(8).press('Enter');
  await expect(day(21)).toBeHidden();
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(day(21)).toBeVisible();
});

test.describe('in German', () => {
  test.use({ locale: 'de-DE' });

  test('a long word in place of the hours leaves room for the names', async ({ page }) => {
    await page.clock.setFixedTime(new Date(2024, 2, 11, 12));
    await signIn(page, 'ada', '/calendar');
    await makeAppointment(page, ada.user_id, 'Fair', fair);
    await page.getByRole('radio', { name: 'Agenda' }).check();
    const hours = page.getByRole('listitem').getByText('Ganztägig');
    expect(await hours.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
  });
});

test.describe('on a phone', () => {
  const { userAgent, viewport, isMobile, hasTouch } = devices['Pixel 7'];
  test.use({ userAgent, viewport, isMobile, hasTouch });

  test('a tap leads to the agenda of a day, a step back to the month, a swipe to the next one', async ({
    page,
  }) => {
    await openMarch(page);
    const fairs = page.getByRole('link', { name: 'Fair' });
    await expect(fairs).toHaveCount(2);
    const box = (await fairs.last().boundingBox())!;
    await page.touchscreen.tap(box.x + 5, box.y + box.height / 2);
    await expect(page.getByRole('heading', { name: 'Sunday, March 10' })).toBeVisible();
    await expect(page).toHaveURL(/view=agenda/);
    await page.goBack();
    // The agenda has buttons for the same days.
    await expect(fairs).toHaveCount(2);

    const touch = await fingersOn(page);
    // In one go: a swipe that takes a second is none.
    await Promise.all([
      touch('touchStart', 300),
      touch('touchMove', 200),
      touch('touchMove', 100),
      touch('touchEnd'),
    ]);
    await expect(page.getByRole('heading', { name: 'April 2024' })).toBeVisible();
  });
});

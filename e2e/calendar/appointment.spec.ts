import { type Page } from '@playwright/test';
import { type CalendarEventDetailsDTO } from '../../src/core-api/calendars/calendars.dto';
import { forkliftLicence } from '../../tenant-server/company/groups/groups.demo';
import { ada } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { makeAppointment, openSecondBrowser, request } from '../support/company';
import { editorOf } from '../support/editors';
import { forgetGroups } from '../support/forget-groups';
import { expect, signIn, test } from '../support/tenant';

const path = '/api/v1/calendars/';

async function begin(page: Page) {
  await page.getByRole('button', { name: 'Appointment', exact: true }).click();
  const editor = editorOf(page);
  await expect(editor.title).toBeFocused();
  return editor;
}

/** On the page of an appointment. */
async function choose(page: Page, option: string) {
  await page.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: option }).click();
}

/** Gives the address of the new appointment. */
async function create(page: Page): Promise<string> {
  const answer = page.waitForResponse(
    (response) => response.request().method() === 'POST' && response.url().includes(path),
  );
  await page.getByRole('button', { name: 'Create', exact: true }).click();
  const { event_id: id } = (await (await answer).json()) as CalendarEventDetailsDTO;
  await expect(page.getByText('created successfully')).toBeVisible();
  return `/calendar/event/${id}`;
}

test('an appointment reaches those who are invited, changes with its organizer and leaves them again', async ({
  browser,
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/calendar');

  const { text, button } = await begin(page);
  await expect(button('Create')).toBeDisabled();
  await page.keyboard.type('Q&A');
  await text.click();
  await page.keyboard.type('Bring your questions');
  await button('Invite people').click();
  await page.getByRole('option', { name: /Ben Okafor/ }).click();
  await button('Done').click();
  await expect(button('2 People')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  const address = await create(page);

  const colleague = await openSecondBrowser(browser, tenant);
  await signIn(colleague, 'ben', address);
  const title = colleague.getByRole('heading', { name: 'Q&A', exact: true });
  await expect(title).toBeVisible();
  await expect(colleague.getByText('Bring your questions')).toBeVisible();
  await expect(colleague.getByRole('button', { name: 'Options' })).toBeHidden();

  await page.goto(address);
  for (const words of ['Bring your answers', 'Bring both']) {
    await choose(page, 'Edit appointment');
    await expect(text).toHaveText(/Bring/);
    await text.press('ControlOrMeta+a');
    await page.keyboard.type(words);
    await button('Save').click();
    await expect(colleague.getByText(words)).toBeVisible();
    await expect(title).toBeVisible();
  }
  await expectAccessibleInBothThemes(colleague);

  await button('2 Participants').click();
  await button('Add participants').click();
  await expect(page.getByRole('heading', { name: 'Invite' })).toBeVisible();
  await expect(page.getByRole('option', { name: /Ben Okafor/ })).toBeDisabled();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Options: Ben Okafor' }).click();
  await page.getByRole('menuitem', { name: 'Remove participant' }).click();
  await button('Remove').click();
  await expect(colleague).toHaveURL(/calendar$/);
  await button('Back').click();

  await choose(page, 'Delete');
  await button('Delete').click();
  await expect(page).toHaveURL(/calendar$/);
});

test('a begun appointment comes back at the time that somebody has chosen, until that is over', async ({
  page,
}) => {
  const day = (date: number, hour = 9) => page.clock.setFixedTime(new Date(2024, 2, date, hour, 20));
  await day(14);
  await signIn(page, 'ada', '/calendar');
  const start = page.getByRole('combobox', { name: 'Start date' });
  const end = page.getByRole('combobox', { name: 'End date' });
  const { title } = await begin(page);
  await page.keyboard.type('Team lunch');
  await expect(start).toHaveValue('3/14/2024');
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  // The calendar still shows the 14th.
  await day(15);
  await begin(page);
  await expect(title).toHaveValue('Team lunch');
  await expect(start).toHaveValue('3/15/2024');
  await day(15, 11);
  await page.evaluate(() => ['blur', 'focus'].forEach((type) => window.dispatchEvent(new Event(type))));
  await expect(page.getByRole('combobox', { name: 'Start time' })).toHaveValue('12:00');
  await start.click();
  await page.getByRole('button', { name: /March 20/ }).click();
  await expect(end).toHaveValue('3/20/2024');
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  await day(16);
  await begin(page);
  await expect(start).toHaveValue('3/20/2024');
  await expect(end).toHaveValue('3/20/2024');
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  await day(21);
  await begin(page);
  await expect(start).toHaveValue('3/21/2024');
  await page.getByRole('combobox', { name: 'End time' }).click();
  await page.getByRole('radiogroup', { name: 'hour' }).getByRole('radio', { name: '00' }).check();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect(end).toHaveValue('3/22/2024');
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  // That was over at midnight.
  await day(22);
  await begin(page);
  await expect(start).toHaveValue('3/22/2024');
});

test('an appointment moves to an earlier hour as a whole, until somebody has chosen its end', async ({
  page,
}) => {
  await page.clock.setFixedTime(new Date(2024, 2, 14, 9, 20));
  await signIn(page, 'ada', '/calendar');
  await begin(page);
  const field = (name: string) => page.getByRole('combobox', { name });
  const choose = async (name: string, time: string) => {
    await field(name).click();
    const [hour = '', minute = ''] = time.split(':');
    await page.getByRole('radiogroup', { name: 'hour' }).getByText(hour).click();
    await page.getByRole('radiogroup', { name: 'minute' }).getByText(minute).click();
    // A click beside the panel keeps what was picked in it.
    await page.locator('.cdk-overlay-transparent-backdrop').click({ position: { x: 2, y: 2 } });
    await expect(field(name)).toHaveValue(time);
  };
  await expect(field('End time')).toHaveValue('11:00');
  await choose('Start time', '09:30');
  await expect(field('End time')).toHaveValue('10:30');
  await choose('Start time', '10:00');
  await expect(field('End time')).toHaveValue('11:00');

  await choose('End time', '17:00');
  await choose('Start time', '07:00');
  await expect(field('End time')).toHaveValue('17:00');
  await field('End date').click();
  await page.getByRole('button', { name: /March 16/ }).click();
  // The second day is a mistake, and put right.
  for (const [day, end] of [
    [15, 16],
    [18, 18],
    [15, 16],
  ]) {
    await field('Start date').click();
    await page.getByRole('button', { name: new RegExp(`March ${day}`) }).click();
    await expect(field('Start date')).toHaveValue(`3/${day}/2024`);
    await expect(field('End date')).toHaveValue(`3/${end}/2024`);
  }
});

test('an appointment that was begun for a group is still for it while no group is known', async ({
  page,
}) => {
  await signIn(page, 'ada', '/calendar');
  const { title, button } = await begin(page);
  await page.keyboard.type('Team lunch');
  await button('Invite groups').click();
  await page.getByRole('checkbox', { name: /Forklift licence/ }).click();
  // Who has been picked is not lost unasked.
  await page.keyboard.press('Escape');
  const question = page.getByRole('dialog', { name: 'All changes will be lost' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(question).toBeHidden();
  await button('Done').click();
  await expect(button('1 Group')).toBeVisible();
  await button('Close').click();
  await expect(title).toBeHidden();

  await forgetGroups(page);
  await page.route('**/users/@me/groups*', () => undefined);
  await page.reload();
  await begin(page);
  await expect(button('1 Group')).toBeVisible();
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().includes(path));
  await button('Create').click();
  expect((await sent).postDataJSON()).toMatchObject({ group_ids: [forkliftLicence.group_id] });
});

test('what the server refuses of an appointment is there again', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/calendar');
  const { title, text, button } = await begin(page);
  await page.keyboard.type('Fire drill');
  await button('Invite people').click();
  await page.getByRole('option', { name: /Ben Okafor/ }).click();
  await button('Done').click();
  await page.getByRole('switch', { name: 'All day' }).check();
  await tenant.control({ fail: { method: 'POST', path, status: 400 } });
  await button('Create').click();
  await expect(page.getByText('Something went wrong')).toBeVisible();

  await begin(page);
  await expect(title).toHaveValue('Fire drill');
  await expect(button('2 People')).toBeVisible();
  await expect(page.getByRole('switch', { name: 'All day' })).toBeChecked();
  await page.goto(await create(page));
  await expect(page.getByText('All day')).toBeVisible();

  await tenant.control({ fail: { method: 'PATCH', path, status: 403 } });
  await choose(page, 'Edit appointment');
  await text.click();
  await page.keyboard.type('Use the stairs');
  await button('Save').click();
  await expect(page.getByText('You are not authorized')).toBeVisible();
  await choose(page, 'Edit appointment');
  await expect(text).toHaveText('Use the stairs');
  await button('Save').click();
  await expect(page.getByText('Use the stairs')).toBeVisible();

  await button('2 Participants').click();
  const participant = page.getByRole('button', { name: 'Options: Ben Okafor' });
  await participant.click();
  await tenant.control({ fail: { method: 'PATCH', path, status: 400, delay: 500 } });
  await page.getByRole('menuitem', { name: 'Remove participant' }).click();
  await button('Remove').click();
  await expect(participant).toBeHidden();
  await expect(participant).toBeVisible();
  await button('Back').click();

  await choose(page, 'Edit appointment');
  await text.click();
  await page.keyboard.type('Out of the building. ');
  await request(page, `${path}${ada.user_id}/${page.url().split('/').at(-1)}`, { method: 'DELETE' });
  await expect(page.locator('kavo-calendar-event-detail')).not.toContainText('Fire drill');
  await button('Save').click();
  await expect(page.getByText('no longer available')).toBeVisible();
  await expect(text).toHaveText(/Out of the building/);
});

test('after a trip an appointment has its day of there', async ({ page, tenant }) => {
  const browser = await page.context().newCDPSession(page);
  const travelTo = (timezoneId: string) => browser.send('Emulation.setTimezoneOverride', { timezoneId });
  await travelTo('Europe/London');
  await page.clock.setFixedTime(new Date('2024-03-14T09:20:00Z'));
  await signIn(page, 'ada', '/calendar');
  await makeAppointment(page, ada.user_id, 'Call', {
    ...{ all_day: false, time_zone: 'Europe/London' },
    ...{ start: '2024-03-14T15:00:00Z', end: '2024-03-14T16:00:00Z' },
  });
  await page.getByRole('link', { name: 'Call' }).click();
  await expect(page.getByText(/14\.03\.24\s+15:00 - 16:00/)).toBeVisible();
  await travelTo('Asia/Tokyo');
  await tenant.control({ live: 'drop' });
  await expect(page.getByText(/15\.03\.24\s+00:00 - 01:00/)).toBeVisible();
});

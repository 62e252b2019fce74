/*
 * Follows groups through the admin area: creating them, deleting several at once, changing their
 * settings and signing out right after a change. The tests use tenant.control to refuse or hold up
 * single requests, so that they can act while a save is still under way. What has been kept is
 * then read from the page again, often after a reload or after leaving and coming back. Rows are
 * found by the text they contain.
 */
import { type Page } from '@playwright/test';
import { canteen, earlyShift, office } from '../../tenant-server/company/groups/groups.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

const GROUPS = '/admin-dashboard/groups';
const FAILURE = 'Something went wrong, please try again';

const rowOf = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name });
const settingsOf = (group: { group_id: string }) => `${GROUPS}/${group.group_id}`;

test('a new group opens with its settings, and stands in the list', async ({ page, tenant }) => {
  await signIn(page, 'ada', GROUPS);
  await tabTo(page, 'button', 'New group');
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name: 'New group' });
  const name = dialog.getByLabel('Name');
  const create = dialog.getByRole('button', { name: 'Create' });
  await expectAccessibleInBothThemes(page);
  // Waits for running transitions to end before it reads the colour, because a value taken midway
  // would match neither state. It is called before and after hovering, while no name has been
  // entered.
  const backgroundAtRest = () =>
    create.evaluate(async (button) => {
      await Promise.all(button.getAnimations().map(({ finished }) => finished));
      return getComputedStyle(button).backgroundColor;
    });
  const background = await backgroundAtRest();
  await create.hover();
  expect(await backgroundAtRest()).toBe(background);

  // Each of these emoji is one visible character made of five UTF-16 units, so 52 of them have a
  // length of 260. The field keeps 51, one more than the 50 allowed, and that one is enough to
  // bring up the message and disable the button.
  await name.fill('👩‍🚒'.repeat(52));
  await expect(name).toHaveValue('👩‍🚒'.repeat(51));
  await expect(dialog.getByText('Max Length is 50 chars')).toBeVisible();
  await expect(create).toBeDisabled();
  await name.fill('');
  await expect(dialog.getByText('You must enter a name')).toBeVisible();
  await name.fill('Forklift school');
  // Without a status the request is merely held up, and the group is still created. The delay
  // leaves time to see that no second group can be started meanwhile.
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/groups', delay: 1500 } });
  await name.press('Enter');
  await expect(page.getByRole('button', { name: 'New group' })).toBeDisabled();

  await expect(page.getByRole('heading', { name: 'Forklift school' })).toBeVisible();
  await expect(page).toHaveURL(/\/configuration$/);
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(rowOf(page, 'Forklift school')).toContainText('1');
});

test('groups are deleted after a question that names them, and those that cannot be stay', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', GROUPS);
  await expectAccessibleInBothThemes(page);
  for (const { name } of [canteen, office]) {
    await rowOf(page, name).getByRole('checkbox').check();
  }
  // The menu of a row means that one alone, and nothing comes of it.
  await rowOf(page, earlyShift.name).getByRole('button', { name: 'Select action' }).click();
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await expect(page.getByRole('dialog')).toContainText(earlyShift.name);
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
  // The combobox for the whole selection and the button in each row share this label, so the role
  // has to tell them apart.
  await page.getByRole('combobox', { name: 'Select action' }).selectOption('Delete');
  // Each group is deleted by a request of its own. This one fails for office alone, and canteen
  // has to disappear all the same.
  await tenant.control({
    fail: { method: 'DELETE', path: `/api/v1/groups/${office.group_id}`, status: 500 },
  });
  await page.getByRole('button', { name: 'Confirm' }).click();
  const question = page.getByRole('dialog');
  await expect(question).toContainText(canteen.name);
  await expect(question).toContainText(office.name);
  await expect(question).not.toContainText(earlyShift.name);
  await question.getByRole('button', { name: 'Delete' }).click();
  await expect(page.getByText(FAILURE)).toBeVisible();
  await expect(rowOf(page, canteen.name)).toHaveCount(0);
  await expect(rowOf(page, office.name)).toBeVisible();

  // Held up for a second this time, not refused, so that the list is opened again before the
  // deletion has been answered.
  await tenant.control({
    fail: { method: 'DELETE', path: `/api/v1/groups/${office.group_id}`, delay: 1000 },
  });
  await rowOf(page, office.name).getByRole('button', { name: 'Select action' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Delete' }).press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).press('Enter');
  // Whoever leaves and comes back meanwhile does not find it again.
  await page.getByRole('link', { name: 'Configurations' }).click();
  await page.getByRole('link', { name: 'Groups' }).click();
  // Waits for a row that must be there first. On a list that has not loaded yet, the absence of
  // office would prove nothing.
  await expect(rowOf(page, earlyShift.name)).toBeVisible();
  await expect(rowOf(page, office.name)).toHaveCount(0);

  const all = page.getByRole('checkbox', { name: 'all' });
  await page.getByRole('searchbox').fill('Nobody');
  await expect(rowOf(page, earlyShift.name)).toHaveCount(0);
  // A plain click, because check() throws when the box does not end up ticked, and with no row to
  // select it must stay empty.
  await all.click();
  await expect(all).not.toBeChecked();
});

test('two settings that are changed quickly are both kept', async ({ page, tenant }) => {
  await signIn(page, 'ada', settingsOf(earlyShift));
  const likes = page.getByRole('switch', { name: 'Allow likes and comments' });
  const news = page.getByRole('switch', { name: 'Show posts in newsfeed' });
  await expect(likes).toBeChecked();
  await expectAccessibleInBothThemes(page);
  // The first save takes a second, so the other two changes are made while it is under way. A save
  // carries more than the field that was changed, as the next test shows for the name, so one
  // built on old values would undo another.
  await tenant.control({ fail: { method: 'PUT', path: '/api/v1/groups', delay: 1000 } });
  await likes.click();
  await news.click();
  await page.getByRole('radio', { name: 'Only group admins' }).check();
  // Whoever leaves and comes back meanwhile sees all of it.
  await page.getByRole('link', { name: 'Back' }).click();
  await page.getByRole('link', { name: earlyShift.name }).press('Enter');
  // The first round sees what the page shows on coming back, the second what the server has
  // stored.
  for (const opened of ['again', 'after a reload']) {
    await test.step(opened, async () => {
      await expect(likes).not.toBeChecked();
      await expect(news).not.toBeChecked();
      await expect(page.getByRole('radio', { name: 'Only group admins' })).toBeChecked();
      // Nobody touched this one, so no save may have changed it.
      await expect(page.getByRole('switch', { name: 'Show group members' })).toBeChecked();
      await expect(page.getByRole('button', { name: 'LOGOUT' })).not.toBeFocused();
    });
    await page.reload();
  }
});

test('what cannot be saved is told and stays in its field, and a failure that passes troubles nobody', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', settingsOf(earlyShift));
  const name = page.getByLabel('Name');
  const sent: unknown[] = [];
  page.on('request', (request) => request.method() === 'PUT' && sent.push(request.postDataJSON().name));

  await name.fill('');
  await name.blur();
  await expect(page.getByText('You must enter a name')).toBeVisible();
  const answered = page.waitForResponse((response) => response.request().method() === 'PUT');
  await page.getByRole('switch', { name: 'Open group' }).click();
  await answered;
  // Exactly one request: the empty name caused none, and the switch was saved with the last valid
  // name instead of the empty field.
  expect(sent).toEqual([earlyShift.name]);

  await tenant.control({ fail: { method: 'PUT', path: '/api/v1/groups', status: 403 } });
  await name.fill('Late shift');
  await name.blur();
  await expect(page.getByText(FAILURE)).toBeVisible();
  await expect(page.getByRole('heading', { name: earlyShift.name })).toBeVisible();
  // The heading keeps the saved name while the field keeps what was typed, so that it can be sent
  // again without typing.
  await expect(name).toHaveValue('Late shift');
  await tenant.control({ fail: { method: 'PUT', path: '/api/v1/groups', status: 502 } });
  // Passes over the 502 and waits for a PUT that succeeds. The field is left just once, so the
  // second attempt has to come without the user.
  const saved = page.waitForResponse((response) => response.request().method() === 'PUT' && response.ok());
  await name.focus();
  await name.blur();
  await expect(page.getByRole('heading', { name: 'Late shift' })).toBeVisible();
  await saved;
  await page.reload();
  await expect(name).toHaveValue('Late shift');
  await expect(page.getByRole('switch', { name: 'Open group' })).toBeChecked();

  const description = page.getByLabel('Description');
  // Too long to be saved, so leaving the page raises a question. Cancel has to bring back all 201
  // characters, not a shortened text.
  await description.fill('a'.repeat(201));
  await page.getByRole('link', { name: 'Members' }).click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(description).toHaveValue(/^a{201}$/);
});

test('whoever signs out at once after a change does not lose it', async ({ page, tenant }) => {
  await signIn(page, 'ada', settingsOf(earlyShift));
  const news = page.getByRole('switch', { name: 'Show posts in newsfeed' });
  await expect(news).toBeChecked();
  // Set after the page has loaded, as the first read of the group would otherwise use up the
  // delay.
  await tenant.control({
    fail: { method: 'GET', path: `/api/v1/groups/${earlyShift.group_id}`, delay: 1000 },
  });
  await news.click();
  await page.getByRole('button', { name: 'LOGOUT' }).click();
  await expect(page.getByLabel('Username')).toBeVisible();
  await signIn(page, 'ada', settingsOf(earlyShift));
  await expect(news).not.toBeChecked();
});

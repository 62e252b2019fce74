/*
 * Checks how the members of a group are appointed, removed and added, first with a few people and
 * then with thousands. Changes go out in batches, and the server answers each with the number it
 * has done; some tests put answers of their own in its place to stop halfway. The row counts of
 * the tables include the header, so they are one higher than the number of people. The large
 * company needs a restart of the server's data before each of its tests.
 */
import { type Page } from '@playwright/test';
import { type UpdateGroupMemberDTO } from '../../src/core-api/groups/groups.dto';
import { allOfAcme, forkliftLicence, office } from '../../tenant-server/company/groups/groups.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

const membersOf = (group: { group_id: string }) => `/admin-dashboard/groups/${group.group_id}/members`;
const rowOf = (page: Page, name: string) => page.getByRole('row').filter({ hasText: name });

test('members get a role and lose it, are removed and added', async ({ page }) => {
  await signIn(page, 'ada', membersOf(forkliftLicence));
  await expect(rowOf(page, 'Deniz')).toContainText('member');
  await expectAccessibleInBothThemes(page);
  // Ticks everybody and then takes Ada out, which leaves Ben and Deniz for the new role.
  await page.getByRole('checkbox', { name: 'select all' }).check();
  await rowOf(page, 'Ada').getByRole('checkbox').uncheck();
  await page.getByRole('combobox', { name: 'Select action' }).selectOption('Appoint as group admin');
  await page.getByRole('button', { name: 'Confirm' }).press('Enter');
  for (const name of ['Ben', 'Deniz']) {
    await expect(rowOf(page, name)).toContainText('group admin');
  }
  const confirm = page.getByRole('button', { name: 'Confirm' });
  // Nothing is selected any more once the action is done, so it cannot be repeated by accident.
  await expect(confirm).toBeDisabled();
  // The search hides one of them.
  await rowOf(page, 'Ben').getByRole('checkbox').check();
  await page.getByRole('searchbox').fill('Deniz');
  await expect(rowOf(page, 'Ben')).toHaveCount(0);
  await rowOf(page, 'Deniz').getByRole('checkbox').check();
  // Ben is hidden by the search but still counts: he and Deniz make 2.
  await expect(confirm).toHaveAccessibleDescription('2 selected');
  await page.getByRole('searchbox').fill('');
  await rowOf(page, 'Deniz').getByRole('button', { name: 'Select action' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Remove from group' }).press('Enter');
  await expect(rowOf(page, 'Deniz')).toHaveCount(0);
  // The menu has left the other one alone.
  await expect(rowOf(page, 'Ben').getByRole('checkbox')).toBeChecked();

  await page.getByRole('button', { name: 'Add member' }).press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByRole('searchbox')).toBeFocused();
  await expect(dialog.getByRole('row').filter({ hasText: 'Deniz' })).toBeVisible();
  await expect(dialog.getByRole('row').filter({ hasText: 'Okafor' })).toHaveCount(0);
  await expectAccessibleInBothThemes(page);
  // Those who are chosen stay chosen from one search to the next.
  for (const name of ['Deniz', 'Carla']) {
    await dialog.getByRole('searchbox').fill(name);
    // The header and the one person found. Below, with both chosen people listed, it is 3.
    await expect(dialog.getByRole('row')).toHaveCount(2);
    await dialog.getByRole('row').filter({ hasText: name }).getByRole('checkbox').check();
  }
  await dialog.getByRole('tab', { name: '2 selected' }).click();
  await expect(dialog.getByRole('row')).toHaveCount(3);
  await dialog.getByRole('searchbox').fill('Carla');
  await expect(dialog.getByRole('row')).toHaveCount(2);
  // Nor are they lost by a wrong click.
  await dialog.getByRole('button', { name: 'Close' }).click();
  // Answers the question that Close has raised, and the dialog still holds both people afterwards.
  await page.getByRole('button', { name: 'Cancel' }).click();
  await dialog.getByRole('button', { name: 'Add member' }).click();
  await expect(rowOf(page, 'Carla')).toContainText('member');
  await expect(rowOf(page, 'Deniz')).toContainText('member');
});

test('how many are done is told also where the server goes down for maintenance in between', async ({
  page,
}) => {
  await signIn(page, 'ada', membersOf(forkliftLicence));
  // The browser asks before the page is left.
  page.on('dialog', (question) => void question.accept());
  // Taken off one at a time. The first request hears that 1 change is done, so the other 2 of the
  // 3 are sent again, and that request meets the 503.
  const answers = [{ json: 1 }, { status: 503 }];
  // Set after the sign-in, because the address of the page itself ends in /members and would
  // otherwise get one of these answers.
  await page.route('**/members', (route) => route.fulfill(answers.shift()));
  await expect(rowOf(page, 'Deniz')).toBeVisible();
  await page.getByRole('checkbox', { name: 'select all' }).check();
  await page.getByRole('combobox', { name: 'Select action' }).selectOption('Remove from group');
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page).toHaveURL(/\/maintenance\.html$/);
  // The result could not be read on the maintenance page, so it has to be told when the admin area
  // is opened again.
  await page.goto('/admin-dashboard');
  await expect(page.getByRole('dialog')).toContainText('only 1 of 3 people');
});

test.describe('in a large company', () => {
  test.beforeEach(async ({ tenant }) => {
    // The server runs in this process, and reads it when it starts anew.
    process.env['DEMO_PEOPLE'] = '2505';
    await tenant.control({ reset: true });
  });
  // Otherwise the variable would stay set for later tests in the same process.
  test.afterEach(() => delete process.env['DEMO_PEOPLE']);

  test('thousands join a group in several requests, and one hears how many when something goes wrong', async ({
    page,
  }) => {
    await signIn(page, 'ada', membersOf(office));
    await page.getByRole('button', { name: 'Add member' }).click();
    const dialog = page.getByRole('dialog');
    const table = dialog.getByRole('table');
    // The first 2000 people and the header. Scrolling to the end loads the remaining 500, which
    // makes 2501.
    await expect(table).toHaveAttribute('aria-rowcount', '2001');
    // Selecting all is not offered until everybody is loaded, since it would miss those who are
    // not.
    await expect(dialog.getByRole('checkbox', { name: 'select all' })).toBeHidden();
    await table.evaluate((element) => element.scrollTo(0, element.scrollHeight));
    await expect(table).toHaveAttribute('aria-rowcount', '2501');
    await dialog.getByRole('checkbox', { name: 'select all' }).check();

    // For each request the first person and the number of people, enough to see where a batch
    // starts.
    const sent: [first: string | undefined, count: number][] = [];
    // A promise runs its executor at once, so goOn already is the resolve function when the route
    // uses it.
    let goOn = (): void => undefined;
    const isSeen = new Promise<void>((resolve) => (goOn = resolve));
    await page.route('**/members', async (route) => {
      const changes = route.request().postDataJSON() as UpdateGroupMemberDTO[];
      sent.push([changes[0]?.user_id, changes.length]);
      if (sent.length === 1) {
        // Fewer than the 1000 that were sent, so the next batch has to start at the 601st person,
        // not at the 1001st.
        await route.fulfill({ json: 600 });
      } else {
        // Holds back the second answer until the progress of the first has been seen, or the text
        // could be replaced too soon.
        await isSeen;
        await route.fulfill(sent.length === 2 ? { json: 1000 } : { status: 403 });
      }
    });
    const request = page.waitForRequest('**/members');
    await dialog.getByRole('button', { name: 'Add member' }).click();
    const ids = ((await request).postDataJSON() as UpdateGroupMemberDTO[]).map(({ user_id: id }) => id);
    await expect(page.getByText('600 of 2,500')).toBeVisible();
    goOn();
    // 600 and 1000 are confirmed, the third request is refused: 1,600 of 2,500.
    await expect(page.getByRole('dialog')).toContainText('only 1,600 of 2,500 people');
    // The ids come from the first request alone, which holds 1000 people. Number 600 is among
    // them, but the third batch starts at 1600, beyond its end, so any string will do there.
    expect(sent).toEqual([
      [ids[0], 1000],
      [ids[600], 1000],
      [expect.any(String), 900],
    ]);
    // Nobody has to find the others again.
    await page.keyboard.press('Escape');
    await page.getByRole('button', { name: 'Add member' }).click();
    await expect(dialog.getByRole('tab', { name: '900 selected' })).toBeVisible();
  });

  test('the members are loaded as one scrolls, and all of them before they are sorted', async ({ page }) => {
    await signIn(page, 'ada', membersOf(allOfAcme));
    const table = page.getByRole('table');
    await expect(table).toHaveAttribute('aria-rowcount', '2001');
    // The header tells the full number from the start, although 2000 rows are loaded so far.
    await expect(page.getByRole('columnheader').first()).toHaveText('2,503');
    // Nor can they be selected by a click on their number.
    await expect(page.getByLabel('select all')).toBeDisabled();
    await page.getByRole('button', { name: 'Last Name' }).press('Enter');
    await expect(page.getByRole('columnheader', { name: 'Last Name' })).toHaveAttribute(
      'aria-sort',
      'ascending',
    );
    // Sorting a part of the list would give a wrong order, so the rest is fetched first: 2503
    // people and the header.
    await expect(table).toHaveAttribute('aria-rowcount', '2504');
    await expect(table.getByRole('row').nth(1)).toContainText('Abbas');

    // Whoever removes somebody far down stays there, and so does who brings them back.
    await table.evaluate((element) => element.scrollTo(0, element.scrollHeight / 2));
    // A neighbour of the person who is removed serves as a mark: while it is in view, the table
    // has not jumped.
    const next = table.getByRole('row', { name: 'Leon Krüger' });
    await expect(next).toBeInViewport();
    await table
      .getByRole('row', { name: 'Lea Krüger' })
      .getByRole('button', { name: 'Select action' })
      .click();
    await page.getByRole('menuitem', { name: 'Remove from group' }).click();
    await expect(table).toHaveAttribute('aria-rowcount', '2503');
    await expect(next).toBeInViewport();
    await page.getByRole('button', { name: 'Add member' }).click();
    const dialog = page.getByRole('dialog');
    await dialog.getByRole('row', { name: 'Lea Krüger' }).getByRole('checkbox').check();
    await dialog.getByRole('button', { name: 'Add member' }).click();
    await expect(table).toHaveAttribute('aria-rowcount', '2504');
    await expect(next).toBeInViewport();
  });
});

import { type Page } from '@playwright/test';
import { type WriteAbsenceDTO } from '../../src/core-api/users/users.dto';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { ada, ben } from '../../tenant-server/company/users/users.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { holdNext } from '../support/hold-next';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

const PROFILE = '/api/v2/users/@me/profile';

async function openProfile(page: Page, user: string, name: string): Promise<void> {
  await signIn(page, user, '/widgets');
  await page.getByRole('link', { name: 'profiles' }).click();
  await page.getByText(name, { exact: true }).click();
}

test('what somebody changes shows on the open profile in another browser', async ({
  page,
  browser,
  tenant,
}) => {
  const other = await (await browser.newContext({ baseURL: tenant.url, locale: 'en-US' })).newPage();
  await openProfile(other, 'ben', 'Ada Byron');
  const seen = other.getByRole('dialog', { name: 'Profile' });
  await expect(seen.getByRole('link', { name: 'Call' })).toHaveAttribute('href', 'tel:+49 40 5550101');
  const picture = seen.locator('kavo-user-avatar img');
  const before = await picture.getAttribute('src');

  await openProfile(page, 'ada', 'Ada Byron');
  const own = page.getByRole('dialog', { name: 'Your profile' });
  await own.locator('input[type=file]').setInputFiles('src/assets/img/reactions/happy.png');
  await expect(page.getByText('Your profile picture has been updated successfully')).toBeVisible();
  await expect(picture).not.toHaveAttribute('src', before ?? '');
  await expect(own.getByRole('button', { name: 'Save' })).toBeDisabled();

  await own.getByLabel('Location').fill('Roof garden');
  await own.getByRole('button', { name: 'Save' }).click();
  await expect(own).toBeHidden();
  await expect(seen.getByText('Roof garden')).toBeVisible();

  await page.getByRole('button', { name: 'On leave' }).click();
  const note = page.getByRole('dialog', { name: 'On leave message' });
  await note.getByLabel('On leave message (optional)').pressSequentially('At the sea. Ask @Carl');
  await note.getByRole('option', { name: 'Carla Jensen' }).click();
  const written = page.waitForRequest(
    (request) => request.method() === 'POST' && /absences$/.test(request.url()),
  );
  await note.getByRole('button', { name: 'Save' }).click();
  const { start_date_time: start, end_date_time: end } = (await written).postDataJSON() as WriteAbsenceDTO;
  expect([start, end].map((time) => new Date(time ?? '').toTimeString().slice(0, 8))).toEqual([
    '00:00:00',
    '23:59:59',
  ]);
  await expect(seen.getByText(/^On leave until including/)).toBeVisible();
  await expect(seen.getByText('At the sea')).toBeVisible();
  await expectAccessibleInBothThemes(other);
  await seen.getByRole('button', { name: '@Carla Jensen' }).click();
  await expect(other.getByRole('heading', { name: 'Carla Jensen' })).toBeVisible();
  await other.getByRole('button', { name: 'Back' }).last().click();

  await tenant.control({
    publish: {
      to: ben.user_id,
      update: {
        type: 'UserDTO',
        action: 'UPDATE',
        entity: { ...ada, first_name: 'Augusta', last_modified: '2100-01-01T00:00:00Z' },
      },
    },
  });
  await expect(seen.getByRole('heading', { name: 'Augusta Byron' })).toBeVisible();
});

test('the profile of a stranger that cannot be loaded says so and can be tried again', async ({ page }) => {
  let isDown = true;
  await page.route('**/api/v2/users/short-profiles', (route) => route.abort());
  await page.route(/\/api\/v2\/users\/[\da-f-]{36}$/, (route) =>
    isDown ? route.fulfill({ status: 502 }) : route.continue(),
  );
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  const message = page.locator('kavo-chat-message', { hasText: 'I open the store for you.' });
  await message.getByRole('button', { name: /^@/ }).click();
  const profile = page.getByRole('dialog', { name: 'Profile' });
  const tryAgain = profile.getByRole('button', { name: 'Try again' });
  await expect(tryAgain).toBeVisible();
  isDown = false;
  await tryAgain.click();
  await expect(profile.getByRole('heading', { name: 'Γιώργος Παπαδόπουλος' })).toBeVisible();
});

test('a refused save keeps the editor with its edits, and nothing is left unsaved unasked', async ({
  page,
  tenant,
}) => {
  await tenant.control({ fail: { method: 'PUT', path: PROFILE, status: 400 } });
  await openProfile(page, 'ada', 'Ada Byron');
  const own = page.getByRole('dialog', { name: 'Your profile' });
  const department = own.getByLabel('Department');
  const question = page.getByRole('dialog').filter({ hasText: 'Discard changes?' });
  await department.fill('Analytical engines');

  await own.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Something went wrong')).toBeVisible();
  await expect(department).toHaveValue('Analytical engines');
  await expect(department).toBeEnabled();

  await page.keyboard.press('Escape');
  await question.getByRole('button', { name: 'Cancel' }).click();
  await page.goBack();
  await question.getByRole('button', { name: 'Cancel' }).click();
  await expect(department).toHaveValue('Analytical engines');

  await own.getByRole('button', { name: 'Save' }).click();
  await expect(own).toBeHidden();
  await expect(page.getByText('Your profile has been successfully updated')).toBeVisible();
});

test('an absence moves with its start, is not lost unasked, and goes when it is deleted', async ({
  page,
}) => {
  await signIn(page, 'ada', '/widgets/profiles');
  const note = page.getByRole('dialog', { name: 'On leave message' });
  const start = note.getByRole('combobox', { name: 'Start date' });
  const end = note.getByRole('combobox', { name: 'End date' });
  const remove = note.getByRole('button', { name: 'Delete' });
  const answer = (name: string) =>
    page
      .getByRole('dialog')
      .filter({ hasText: /^(Do you want to discard|Delete on leave message\?)/ })
      .getByRole('button', { name });

  await page.getByText('On leave', { exact: true }).click();
  await expect(start).toBeEnabled();
  await expect(remove).toBeDisabled();
  const today = await end.inputValue();
  const calendar = page.locator('kavo-calendar-popup');
  const beginNextMonth = async () => {
    await start.press('Enter');
    await expect(calendar.getByRole('button', { pressed: true })).toBeFocused();
    await page.keyboard.press('PageDown');
    await expect(calendar.getByRole('button', { pressed: true })).toBeHidden();
    await expect(calendar.locator('[tabindex="0"]')).toBeFocused();
    await page.keyboard.press('Enter');
  };
  await beginNextMonth();
  await expect(end).not.toHaveValue(today);
  const nextMonth = await end.inputValue();
  await expect(start).toHaveValue(nextMonth);

  await page.keyboard.press('Escape');
  await answer('Cancel').click();
  await note.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('On leave message successfully saved')).toBeVisible();

  const moveToToday = async () => {
    await page.getByText('On leave', { exact: true }).click();
    await expect(end).toHaveValue(nextMonth);
    for (const field of [start, end]) {
      await field.press('Enter');
      await expect(calendar.getByRole('button', { pressed: true })).toBeFocused();
      await page.keyboard.press('PageUp');
      await calendar.locator('[aria-current=date]').click();
    }
    await expect(end).toHaveValue(today);
  };
  // Whoever is ill before that is away twice.
  const fallIll = async (words: string) => {
    await moveToToday();
    await note.getByLabel('On leave message (optional)').fill(words);
    await note.getByRole('button', { name: 'Save' }).click();
    await expect(page.getByText('On leave message successfully saved')).toBeVisible();
    await page.getByText('On leave', { exact: true }).click();
    await expect(end).toHaveValue(today);
    await remove.click();
    await answer('Delete').click();
    await expect(page.getByText('On leave message successfully deleted')).toBeVisible();
  };
  await fallIll('');
  await fallIll('Ill');

  // Nobody can change it while it is on its way.
  await page.getByText('On leave', { exact: true }).click();
  await expect(end).toHaveValue(nextMonth);
  await note.getByLabel('On leave message (optional)').fill('At the sea');
  const saving = holdNext(page, '**/absences/*');
  await note.getByRole('button', { name: 'Save' }).click();
  await expect(note).toBeHidden();
  await page.getByText('On leave', { exact: true }).click();
  await expect(note.getByRole('button', { name: 'Save' })).toBeVisible();
  await expect(end).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(note).toBeHidden();
  await (await saving).continue();
  await expect(page.getByText('On leave message successfully saved')).toBeVisible();

  await fallIll('At the sea');

  // In the same words it is the same one, on another day to come.
  await page.getByText('On leave', { exact: true }).click();
  await expect(end).toHaveValue(nextMonth);
  for (const field of [start, end]) {
    await field.press('Enter');
    await expect(calendar.getByRole('button', { pressed: true })).toBeFocused();
    await page.keyboard.press('ArrowLeft');
    await expect(calendar.locator('button:focus')).toHaveAttribute('aria-pressed', 'false');
    await page.keyboard.press('Enter');
    await expect(field).not.toHaveValue(nextMonth);
  }
  const dayBefore = await end.inputValue();
  await note.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('On leave message successfully saved')).toBeVisible();
  await page.getByText('On leave', { exact: true }).click();
  await expect(end).toHaveValue(dayBefore);
  await remove.click();
  await answer('Delete').click();
  await expect(page.getByText('On leave message successfully deleted')).toBeVisible();
  await page.getByText('On leave', { exact: true }).click();
  await expect(start).toBeEnabled();
  await expect(remove).toBeDisabled();

  // Whoever enters the next leave while they are away has both.
  await note.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('On leave message successfully saved')).toBeVisible();
  await page.getByText('On leave', { exact: true }).click();
  await expect(remove).toBeEnabled();
  await expect(end).toHaveValue(today);
  await beginNextMonth();
  await expect(end).toHaveValue(nextMonth);
  await note.getByRole('button', { name: 'Save' }).click();
  await expect(note).toBeHidden();
  for (const day of [today, nextMonth]) {
    await page.getByText('On leave', { exact: true }).click();
    await expect(end).toHaveValue(day);
    await remove.click();
    await answer('Delete').click();
    await expect(note).toBeHidden();
  }
});

test('reactions are listed by kind and by name', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/profiles');
  await page.getByRole('button', { name: 'Reactions' }).click();
  const list = page.getByRole('dialog', { name: 'Reactions' });
  const chips = list.getByRole('button', { name: /\d$/ });
  const people = list.getByRole('listitem');
  await expect(chips).toHaveText(['All 12', '5', '5', '2']);
  await expect(list.getByText('You', { exact: true })).toBeVisible();
  // Pages hold three: the list goes on until it has filled the screen.
  await expect.poll(() => people.count()).toBeGreaterThan(6);

  await list.getByRole('button', { name: 'Applause 2' }).click();
  await expect(people).toHaveCount(2);
  await expect(list.getByText('You', { exact: true })).toBeHidden();

  await list.getByRole('button', { name: 'All 12' }).click();
  await list.getByRole('button', { name: 'Search' }).click();
  await list.getByRole('searchbox').fill('ben');
  await expect(people).toHaveCount(1);
  await people.getByText('Ben Okafor').click();
  const profile = page.getByRole('dialog', { name: 'Profile' });
  await expect(profile.getByText('Shift leader')).toBeVisible();
  await profile.getByRole('button', { name: 'Back' }).click();
  await expect(people).toHaveCount(1);
});

for (const width of [390, 1440]) {
  test(`every page about people can be read and reached, ${width} px wide`, async ({ page }) => {
    await page.setViewportSize({ width, height: 900 });
    await signIn(page, 'ada', '/widgets/profiles');
    for (const name of ['Reactions', 'On leave', 'Ada Byron', 'Amara Diallo']) {
      await page.getByText(name, { exact: true }).click();
      const dialog = page.getByRole('dialog');
      await expect(dialog.getByRole('heading').first()).toBeVisible();
      await test.step(name, () => expectAccessibleInBothThemes(page));
      await dialog.getByRole('button', { name: 'Back' }).click();
      await expect(dialog).toBeHidden();
    }
  });
}

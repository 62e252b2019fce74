import { type Page } from '@playwright/test';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

async function openSurvey(page: Page, name: string) {
  await signIn(page, 'ada', '/widgets');
  await page.getByRole('link', { name: 'surveys' }).click();
  return page.locator('kavo-example', { has: page.getByRole('heading', { name, exact: true }) });
}

test('a vote shows the results, and can be changed by keys', async ({ page }) => {
  const survey = await openSurvey(page, 'Not voted yet');
  const choice = (name: string) => survey.getByRole('checkbox', { name });
  await expect(survey).toContainText('Anonymous survey');
  await expect(survey).not.toContainText('%');

  await survey.getByText('Fish').click();
  await expect(survey).toContainText('37 votes');
  await expect(survey).toContainText('46 %');
  await expect(choice('Fish')).toBeChecked();

  await expect(choice('Halloumi')).toBeEnabled();
  await choice('Halloumi').press('Space');
  await expect(choice('Halloumi')).toBeChecked();
  await expect(choice('Halloumi')).toBeFocused();
  await expect(choice('Fish')).not.toBeChecked();
  await choice('Halloumi').press('Space');
  await expect(choice('Halloumi')).toBeChecked();
});

test('a refused vote returns the earlier choice', async ({ page }) => {
  const survey = await openSurvey(page, 'Voted; a new vote can be refused');
  const choice = (name: string) => survey.getByRole('checkbox', { name });
  await survey.getByText('Fish').click();
  await expect(choice('Fish')).toBeChecked();
  await expect(choice('Halloumi')).not.toBeChecked();
  await survey.getByRole('button', { name: 'Refuse' }).click();
  await expect(choice('Halloumi')).toBeChecked();
  await expect(choice('Fish')).not.toBeChecked();
});

test('a survey is written without a mouse', async ({ page }) => {
  const survey = await openSurvey(page, 'Being written');
  const fields = survey.getByRole('textbox', { name: 'Option' });
  const add = survey.getByRole('button', { name: 'Add' });
  await expect(fields.first()).toBeFocused();

  await page.keyboard.type('By bus');
  await page.keyboard.press('Enter');
  await expect(fields.last()).toBeFocused();
  await expect(fields.first()).toHaveValue('By bus');
  await fields.first().fill('');
  await expect(survey).toContainText('Cannot be sent');
  await fields.first().fill('By\nbus ');
  await expect(survey).toContainText('Can be sent');

  for (const count of [3, 4, 5]) {
    await add.press('Enter');
    await expect(fields).toHaveCount(count);
    await expect(fields.last()).toBeFocused();
  }
  await expect(add).toBeHidden();
  await expect(fields.first()).toHaveValue('By bus');

  await page.keyboard.insertText('👩‍🚒'.repeat(60));
  await expect(survey).toContainText('Maximum length of 50 characters reached');
  await expect(fields.last()).toHaveValue('👩‍🚒'.repeat(50));

  await survey.getByRole('button', { name: 'Remove By bus' }).press('Enter');
  await expect(fields).toHaveCount(4);
  await expect(fields.first()).toHaveValue('');
  await expect(fields.last()).toBeFocused();
  await expect(add).toBeVisible();
});

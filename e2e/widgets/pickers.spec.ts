import { type Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

/** On January 10, 2024, a Wednesday. */
async function openPickers(page: Page): Promise<void> {
  await signIn(page, 'ada', '/widgets');
  await page.clock.setFixedTime(new Date(2024, 0, 10, 15, 20));
  await page.getByRole('link', { name: 'pickers' }).click();
}

test('a day is picked by keys, within its bounds', async ({ page }) => {
  await openPickers(page);
  const field = page.getByRole('combobox', { name: 'End date' });
  const button = (name: string) => page.getByRole('dialog').getByRole('button', { name });
  await expect(field).toHaveValue('1/9/2024');

  await field.press('Enter');
  await expect(button('Wednesday, January 10, 2024')).toBeFocused();
  await expect(button('Tuesday, January 9, 2024')).toBeDisabled();
  await expect(button('December 2023')).toBeDisabled();
  await expectAccessible(page);

  await page.keyboard.press('PageDown');
  await expect(button('Saturday, February 10, 2024')).toBeFocused();
  await expect(button('March 2024')).toBeDisabled();
  await page.keyboard.press('ArrowDown');
  await expect(button('Wednesday, February 14, 2024')).toBeFocused();
  await page.keyboard.press('Home');
  await expect(button('Monday, February 12, 2024')).toBeFocused();
  await page.keyboard.press('Enter');

  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('2/12/2024');
});

test('a date outside its bounds is told once the field has been left', async ({ page }) => {
  await openPickers(page);
  const error = page.getByText('The selected date is not valid');

  await page.getByRole('combobox', { name: 'End date' }).click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(error).toBeHidden();
  await page.keyboard.press('Tab');
  await expect(error).toBeVisible();
});

test('a time is chosen, kept and reset', async ({ page }) => {
  await openPickers(page);
  const field = page.getByRole('combobox', { name: 'Time', exact: true });
  const hour = (name: string) => page.getByRole('radiogroup', { name: 'hour' }).getByText(name);
  const minute = (name: string) => page.getByRole('radiogroup', { name: 'minute' }).getByText(name);
  await expect(field).toHaveValue('');

  const leave = async () => {
    await page.locator('.cdk-overlay-backdrop').click({ position: { x: 2, y: 2 } });
    await expect(page.getByRole('dialog')).toBeHidden();
  };
  await field.click();
  await leave();
  await expect(field).toHaveValue('');
  // Midnight stands there already; whoever picks it means it all the same.
  await field.click();
  await hour('00').click();
  await leave();
  await expect(field).toHaveValue('00:00');

  await field.click();
  await hour('17').click();
  await minute('45').click();
  await page.keyboard.press('Enter');
  await expect(field).toHaveValue('17:45');

  await field.click();
  await expect(hour('17')).toBeInViewport();
  await expect(minute('45')).toBeInViewport();
  await expectAccessible(page);
  await hour('18').click();
  await page.keyboard.press('Escape');
  await expect(field).toHaveValue('17:45');

  await field.click();
  await page.getByRole('button', { name: 'Reset' }).click();
  await expect(field).toHaveValue('');
});

test.describe('in a language without texts', () => {
  test.use({ locale: 'ja-JP' });

  test('the calendar still speaks it, and begins its weeks on Monday', async ({ page }) => {
    await openPickers(page);
    await page.getByRole('combobox', { name: 'Date', exact: true }).click();
    await expect(page.getByRole('dialog')).toContainText('2024年1月');
    await expect(page.getByRole('columnheader').first()).toHaveText(/月曜日/);
  });
});

import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('a form of the design system is filled by keys alone, and from outside', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/design-system');
  const saved = page.getByRole('status', { name: 'Saved' });
  const option = (name: string) => page.getByRole('option', { name });
  const press = async (...keys: string[]) => {
    for (const key of keys) {
      await page.keyboard.press(key);
    }
  };

  await page.getByRole('textbox', { name: 'Name', exact: true }).focus();
  await page.keyboard.type('Ada');
  // The button that empties the field comes next.
  await expect(page.getByRole('button', { name: 'Clear input' })).toBeVisible();
  await press('Tab', 'Tab');
  await page.keyboard.type('12');
  await press('Tab');
  await page.keyboard.type('Two pallets');
  await press('Tab', 'Enter');
  await expect(option('Gate 1')).toBeFocused();
  await press('End', 'Enter');
  await expect(page.getByRole('combobox', { name: 'Gate' })).toBeFocused();
  await press('Tab', 'Space');
  await expect(option('Monday')).toBeFocused();
  await press('Space', 'ArrowDown', 'Space', 'Escape');
  await expect(page.getByRole('combobox', { name: 'Days' })).toBeFocused();
  await press('Tab');
  await page.keyboard.type('Ber');
  const suggestions = page.getByRole('listbox', { name: 'Suggestions' });
  await expect(suggestions.getByRole('option')).toHaveText(['Berlin', 'Bern']);
  await press('ArrowDown');
  await expect(option('Berlin')).toBeFocused();
  await press('Enter');
  await expect(page.getByRole('combobox', { name: 'Town' })).toHaveValue('Berlin');
  await press('Tab', 'Tab');
  await page.keyboard.type('20240305');
  await press('Tab', 'Tab', 'Space', 'Tab', 'Space', 'Tab', 'Space', 'Tab');
  await expect(option('Forklift')).toBeFocused();
  await press('ArrowDown', 'Space', 'Tab');
  await page.keyboard.type('Ben');
  await expect(page.getByRole('button', { name: 'Clear search term' })).toBeVisible();
  await press('Tab', 'Tab', 'Tab', 'Enter');
  await expect(saved).toContainText('Berlin');
  expect(JSON.parse(await saved.innerText())).toEqual({
    name: 'Ada',
    weight: '12',
    remarks: 'Two pallets',
    gate: ['4'],
    days: ['Monday', 'Tuesday'],
    town: 'Berlin',
    firstDay: '2024-03-05',
    gloves: true,
    sound: true,
    shift: 'Early',
    tools: ['Ladder'],
    colleague: 'Ben',
  });

  const gate = page.getByRole('combobox', { name: 'Gate' });
  await page.getByRole('button', { name: 'Empty' }).click();
  await expect(gate).toHaveValue('');
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await expect(page.getByRole('switch', { name: 'Sound' })).toHaveAttribute('aria-checked', 'false');
  await page.getByRole('button', { name: 'Fill in' }).click();
  await expect(gate).toBeVisible();
  await expect(gate).toHaveValue('Gate 4');
  await expect(page.getByLabel('First day')).toHaveValue('2024-03-05');
  await expect(page.getByRole('radio', { name: 'Late' })).toBeChecked();
  await expect(option('Ladder')).toHaveAttribute('aria-selected', 'true');
});

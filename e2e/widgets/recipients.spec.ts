import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('people and groups are picked from long lists', async ({ page }) => {
  await signIn(page, 'ada', '/widgets/recipients');
  const people = page.locator('kavo-recipient-selection');
  const search = people.getByRole('searchbox');
  const anh = people.getByRole('option', { name: 'Anh Trần' });
  await expect(people.getByText('You', { exact: true })).toBeVisible();
  await search.fill('ada');
  await expect(anh).toBeHidden();
  await expect(people.getByRole('option', { name: 'Ada Byron' })).toHaveCount(0);
  await search.fill('anh');
  // The second click of a double click means nobody who stands there by then.
  await anh.dblclick();
  await expect(search).toHaveValue('');
  await expect(anh).toHaveAttribute('aria-selected', 'true');
  await people.getByRole('option', { name: 'Ben Okafor' }).click();
  await people.getByRole('button', { name: 'Anh', exact: true }).click();
  await expect(anh).toHaveAttribute('aria-selected', 'false');
  await expect(people.getByRole('button', { name: 'Ben', exact: true })).toBeVisible();

  const groups = page.locator('kavo-group-selection');
  const rows = groups.getByRole('checkbox');
  // Ada is in it, but does not lead it.
  await expect(groups.getByText('Early shift')).toHaveCount(0);
  // Phones put a blank after the words that they suggest.
  await groups.getByRole('searchbox').fill('OFFICE ');
  await expect(rows).toHaveCount(1);
  await expect(groups.getByText('Office')).toBeVisible();
  await groups.getByRole('searchbox').fill('WAREHOUSE ');
  await expect(groups.getByText('Office')).toBeHidden();
  await expect(rows).toHaveCount(1);
  await rows.dblclick();
  await expect(groups.getByRole('searchbox')).toHaveValue('');
  await expect(groups.getByRole('checkbox', { name: 'Warehouse North' })).toBeChecked();
  await expect(groups.getByRole('checkbox', { checked: true })).toHaveCount(1);
});

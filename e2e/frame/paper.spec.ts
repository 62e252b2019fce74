import { type Page } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { warehouse } from '../../tenant-server/company/groups/groups.demo';
import { publish } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

/** What stands on the sheets. */
async function print(page: Page): Promise<string> {
  const data = new Uint8Array(await page.pdf({ format: 'A4', margin: { left: '1cm', right: '1cm' } }));
  const pdf = await getDocument({ data }).promise;
  const sheets = Array.from({ length: pdf.numPages }, async (_, index) => {
    const { items } = await (await pdf.getPage(index + 1)).getTextContent();
    return items.map((item) => ('str' in item ? item.str : '')).join('');
  });
  return (await Promise.all(sheets)).join('\n');
}

test('a post is printed to its end, a dialog without what lies behind it', async ({ page }) => {
  await signIn(page, 'ada');
  const meals = Array.from({ length: 90 }, (_, index) => `Meal ${index + 1}.`).join('\n');
  const { post_id: id } = await publish(page, warehouse.group_id, { title: 'Menu', body: meals });
  await page.goto(`/groups/${warehouse.group_id}/post/${id}`);
  await expect(page.getByText('Meal 1.')).toBeVisible();
  expect(await print(page)).toMatch(/Menu.*Meal 1\..*Meal 90\./s);

  await page.goto('/messages');
  await expect(page.getByRole('link', { name: 'Hall 2: handover' })).toBeVisible();
  await page.getByRole('button', { name: 'New chat' }).click();
  await expect(page.getByRole('dialog').getByText('Amara Diallo')).toBeVisible();
  const dialog = await print(page);
  expect(dialog).toContain('Amara Diallo');
  expect(dialog).not.toContain('handover');
});

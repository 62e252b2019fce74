import { type Page } from '@playwright/test';
import { openSecondBrowser } from '../support/company';
import { expect, signIn, test } from '../support/tenant';

/** A screen reader hears each once, and nothing of it stays. */
async function listen(page: Page): Promise<() => Promise<string[]>> {
  await page.addInitScript(() => {
    const told: string[] = [];
    Object.assign(window, { told });
    new MutationObserver((changes) =>
      changes
        .flatMap(({ addedNodes }) => [...addedNodes])
        .filter((node) => node.parentElement?.matches('body > [role=status]'))
        .forEach(({ textContent }) => textContent && told.push(textContent)),
    ).observe(document, { childList: true, subtree: true });
  });
  return () => page.evaluate(() => (window as unknown as { told: string[] }).told);
}

test('what others write, what is found and what was uploaded is told once', async ({
  browser,
  page,
  tenant,
}) => {
  const told = await listen(page);
  await signIn(page, 'ada', '/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await field.fill('Is gate 4 open?');
  await field.press('Enter');
  await expect(page.locator('kavo-chat-feed')).toContainText('Is gate 4 open?');

  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/messages');
  await ben.getByRole('link', { name: 'Ada Byron' }).click();
  for (const text of ['It is.', 'Since nine']) {
    await ben.getByRole('combobox', { name: 'Write something' }).fill(text);
    await ben.getByRole('button', { name: 'Send' }).click();
  }
  await expect.poll(told).toEqual(['Ben Okafor: It is.', 'Ben Okafor: Since nine']);

  await page.getByRole('button', { name: 'Add', exact: true }).click();
  const plan = { name: 'plan.txt', mimeType: 'text/plain', buffer: Buffer.from('Gate 4') };
  await page.getByLabel('File', { exact: true }).setInputFiles(plan);
  await expect.poll(async () => (await told()).slice(2)).toEqual(['plan.txt uploaded']);

  await page.goto('/home/employees');
  const search = page.getByRole('searchbox');
  await search.fill('Ben');
  await expect.poll(told).toEqual(['1 result']);
  await search.fill('nobody');
  await expect.poll(told).toEqual(['1 result', '0 results']);
});

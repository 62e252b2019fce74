import { type Page } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { canteen } from '../../tenant-server/company/groups/groups.demo';
import { palletCount } from '../../tenant-server/company/tasks/tasks.demo';
import { openSecondBrowser, request } from '../support/company';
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
  // Otherwise the window has a scrollbar of its own, which tests don't show.
  expect(await page.evaluate(() => document.documentElement.scrollHeight - innerHeight)).toBe(0);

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

  for (const [place, term] of [
    ['/home/employees', 'Ben'],
    ['/admin-dashboard/groups', 'Canteen'],
    [`/admin-dashboard/groups/${canteen.group_id}/members`, 'Carla'],
  ] as const) {
    await page.goto(place);
    const search = page.getByRole('searchbox');
    await search.fill(term);
    await expect.poll(told).toEqual(['1 result']);
    await search.fill('nobody');
    await expect.poll(told).toEqual(['1 result', '0 results']);
  }
});

for (const [what, path, records, countText] of [
  ['messages', `/messages/${earlyShiftChat}`, `/api/v1/chats/${earlyShiftChat}/messages`, '4 new Messages'],
  ['comments', `/tasks/actor/${palletCount}`, `/api/v1/tasks/${palletCount}/comments`, '4 new comments'],
] as const) {
  test(`${what} missed while the live channel was lost are told once it is back, those from before the visit never`, async ({
    browser,
    page,
    tenant,
  }) => {
    const told = await listen(page);
    const ben = await openSecondBrowser(browser, tenant);
    await signIn(ben, 'ben');
    await signIn(page, 'ada', path);
    const shown = page.locator('kavo-message');
    await expect(shown.first()).toBeVisible();

    const write = async (...texts: string[]) => {
      for (const body of texts) {
        const id = crypto.randomUUID();
        const message = { body, client_content_id: id, device_language: 'en', attachments: [], mentions: [] };
        await request(ben, records, { method: 'POST', body: JSON.stringify(message) });
      }
    };
    const miss = async (...texts: string[]) => {
      const isLost = page.waitForEvent('console', (message) => message.text().includes('no connection'));
      await tenant.control({ live: 'refuse' }, { live: 'drop' });
      await isLost;
      await write(...texts);
      await tenant.control({ live: 'accept' });
    };
    await page.goto('about:blank');
    await write('Bring a coat');
    const isLoaded = page.waitForResponse((answer) => answer.url().includes(records));
    await page.goto(path);
    await isLoaded;
    await expect(shown.filter({ hasText: 'Bring a coat' })).toBeVisible();
    await miss('Gate 4 is open');
    await expect.poll(told).toEqual(['Ben Okafor: Gate 4 is open']);
    // Nobody wants to listen to a whole night.
    await miss('One', 'Two', 'Three', 'Four');
    await expect.poll(told).toEqual(['Ben Okafor: Gate 4 is open', countText]);
  });
}

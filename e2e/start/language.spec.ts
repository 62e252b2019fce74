import { expect, signIn, test } from '../support/tenant';

const titles = {
  'de-AT': 'Aufgaben',
  'fr-CA': 'Tâches',
  'pt-BR': 'Tarefas',
  'sr-Cyrl-RS': 'Zadaci',
  'zh-TW': '任务',
  // These are no languages of the app.
  'ja-JP': 'Tasks',
  ku: 'Tasks',
};

for (const [locale, title] of Object.entries(titles)) {
  test.describe(`a browser set to ${locale}`, () => {
    // A blocked background worker is reported on the console.
    test.use({ locale, serviceWorkers: 'allow' });

    test(`calls the tasks "${title}"`, async ({ page }) => {
      const complaints: string[] = [];
      page.on('pageerror', (error) => complaints.push(error.message));
      page.on('console', (message) => {
        if (['error', 'warning'].includes(message.type())) {
          complaints.push(message.text());
        }
      });

      await signIn(page, 'ada', '/tasks');
      await expect(page.getByRole('heading', { name: title })).toBeVisible();
      expect(complaints).toEqual([]);
    });
  });
}

test('texts that get lost on the way are fetched once more, and then missed aloud', async ({ page }) => {
  let losses = 1;
  await page.route(/\.js$/, async (route) => {
    const code = await route.fetch();
    const areTexts = (await code.text()).includes('Do you really want to cancel the request?');
    await (areTexts && losses-- > 0 ? route.abort() : route.fulfill({ response: code }));
  });
  await signIn(page, 'ada', '/tasks');
  await expect(page.getByRole('heading', { name: 'Tasks' })).toBeVisible();

  losses = Infinity;
  await page.reload();
  await expect(page.getByRole('alert')).toContainText('Something went wrong');
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
});

import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('whoever reads near the end of a list sees it while the composer grows, others keep their place', async ({
  page,
}) => {
  await signIn(page, 'ada', '/widgets/composer');
  const field = page.getByRole('combobox', { name: 'Write something...' });
  const list = page.locator('kavo-content');
  await expect(field).toBeFocused();
  // As long as many messages.
  await page.getByRole('list', { name: 'Sent' }).evaluate((sent) => (sent.style.height = '3000px'));

  for (const [distance, expected] of [
    [200, 0],
    [500, 500],
  ] as const) {
    const height = await list.evaluate((element, distance) => {
      element.scrollTop = element.scrollHeight - element.clientHeight - distance;
      return element.clientHeight;
    }, distance);
    await field.press('Shift+Enter');
    await expect
      .poll(() =>
        list.evaluate(({ clientHeight, scrollHeight, scrollTop }, height) => {
          const hasGrown = clientHeight < height;
          return hasGrown && Math.round(scrollHeight - clientHeight - scrollTop);
        }, height),
      )
      .toBe(expected);
  }
});

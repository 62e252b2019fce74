/*
 * Checks two admin pages in a real browser: the quiet times and the embedded figures. Both tests
 * use tenant.control to make one chosen request fail, and then look at what the page makes of it.
 * The first also records the body of each PATCH, which tells what was sent apart from what is
 * merely displayed.
 */
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { expect, signIn, test } from '../support/tenant';

test('a company without quiet times gets its first, and each change is kept or taken back', async ({
  page,
  tenant,
}) => {
  const sent: unknown[] = [];
  // Has to listen before the sign-in, because opening the page already sends one PATCH, which is
  // counted below.
  page.on('request', (request) => request.method() === 'PATCH' && sent.push(request.postDataJSON()));
  await signIn(page, 'ada', '/admin-dashboard/configuration');
  const days = page.getByRole('combobox', { name: 'Days' });
  const quietHours = page.getByRole('switch', { name: 'Quiet hours' });
  await expect(days).toHaveValue('Saturday, Sunday');
  await expect(days).toBeDisabled();
  expect(sent).toHaveLength(1);
  await expectAccessibleInBothThemes(page);

  await page.getByRole('switch', { name: 'Quiet days' }).click();
  // Opened before Monday is added, so this tab starts out with the old days.
  const other = await page.context().newPage();
  await other.goto('/admin-dashboard/configuration');
  const sameDays = other.getByRole('combobox', { name: 'Days' });
  await expect(sameDays).toHaveValue('Saturday, Sunday');
  await days.press('Enter');
  await page.getByRole('checkbox', { name: 'Monday' }).check();
  await expectAccessibleInBothThemes(page);
  // Set up before Escape closes the list, since an answer that comes before the wait begins would
  // be missed.
  const saved = page.waitForResponse((response) => !!response.request().postData()?.includes('MONDAY'));
  await page.keyboard.press('Escape');
  await expect(days).toHaveValue('Monday, Saturday, Sunday');
  await expect.poll(() => sent.at(-1)).toEqual({ quiet_weekdays: ['MONDAY', 'SATURDAY', 'SUNDAY'] });
  // Who only looks at the list changes nothing.
  await saved;
  await sameDays.press('Enter');
  await expect(other.getByRole('checkbox', { name: 'Monday' })).toBeVisible();
  // If closing the list wrote back the days this tab began with, Monday would be gone again.
  await other.keyboard.press('Escape');
  await expect(sameDays).toHaveValue('Monday, Saturday, Sunday');

  await quietHours.click();
  await page.getByRole('combobox', { name: 'from' }).click();
  // The expected 21:00 shows that the first match is the hour.
  await page.getByText('21', { exact: true }).first().click();
  await page.getByRole('button', { name: 'Done' }).click();
  await expect.poll(() => sent.at(-1)).toEqual({ quiet_hours_start_time: '21:00' });

  await tenant.control({
    fail: { method: 'PATCH', path: '/api/v1/settings/notification/quiet-time', status: 403 },
  });
  // The refused change has to be taken back on the page, and the reload then shows that the server
  // kept the old state too.
  await quietHours.click();
  await expect(page.getByText('Something went wrong, please try again')).toBeVisible();
  await expect(quietHours).toBeChecked();
  await page.reload();
  await expect(quietHours).toBeChecked();
  await expect(page.getByRole('combobox', { name: 'from' })).toHaveValue('21:00');
  await expect(days).toHaveValue('Monday, Saturday, Sunday');
});

test('the figures stand in a frame that is as high as they are', async ({ page, tenant }) => {
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/metabase', status: 403 } });
  await signIn(page, 'ada', '/admin-dashboard/analytics');
  await expect(page.getByRole('button', { name: 'Try again' })).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
  await page.getByRole('button', { name: 'Try again' }).click();

  const figures = page.frameLocator('iframe').locator('main');
  await expect(figures).toContainText('Early shift');
  const heightOfFrame = async () => (await page.locator('iframe').boundingBox())?.height;
  await expect.poll(heightOfFrame).toBe((await figures.boundingBox())?.height);
  // Nobody else has a say in it.
  await page.evaluate(() => postMessage({ height: 4000 }, '*'));
  // The content is made higher, not the frame, which can reach 3000 only by following it.
  await figures.evaluate((element) => (element.style.height = '3000px'));
  await expect.poll(heightOfFrame).toBe(3000);
});

import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

test('a mouse without a sideways wheel reaches every highlight', async ({ page }) => {
  // All of the strip is in sight, also when what stands above it gets its height late.
  await page.setViewportSize({ width: 1280, height: 1000 });
  await signIn(page, 'ada', '/widgets/lists');
  const strip = page.getByRole('region', { name: 'Highlights' });
  const button = (name: string) => strip.getByRole('button', { name });
  const slide = (name: string) => strip.getByRole('link', { name });
  await strip.hover();
  await expect(button('Previous')).toBeHidden();

  await button('Next').click();
  await expect(slide('27 years')).toBeInViewport({ ratio: 0.98 });
  await expect(slide('Helmets')).not.toBeInViewport({ ratio: 0.1 });
  await button('Next').click();
  await expect(slide('Canteen')).toBeInViewport({ ratio: 0.98 });
  await button('Next').click();
  await expect(slide('Lift 3')).toBeInViewport({ ratio: 0.98 });
  await expect(button('Next')).toBeHidden();
  await button('Previous').click();
  await expect(button('Next')).toBeVisible();
});

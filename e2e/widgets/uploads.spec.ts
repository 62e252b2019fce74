import { type Page } from '@playwright/test';
import sharp from 'sharp';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });
test.slow();

type Files = Parameters<ReturnType<Page['locator']>['setInputFiles']>[0];

async function openUploads(page: Page) {
  await signIn(page, 'ada', '/widgets');
  await page.getByRole('link', { name: 'uploads' }).click();
  const adding = page.locator('kavo-example', { hasText: 'Adding files' });
  return {
    adding,
    send: adding.getByRole('button', { name: 'Send' }),
    remove: adding.getByRole('button', { name: 'Remove' }),
    choose: (files: Files) => adding.getByLabel('Choose files').setInputFiles(files),
  };
}

test('a photo is stored upright, smaller and without what the camera wrote into it', async ({ page }) => {
  const { adding, send, choose } = await openUploads(page);
  // Its upper half is red. Orientation 6 means that this is the right side of what the camera saw.
  const red = { create: { width: 4000, height: 1500, channels: 3, background: 'red' } } as const;
  const photo = await sharp({ create: { ...red.create, height: 3000, background: 'blue' } })
    .composite([{ input: red, gravity: 'north' }])
    .withExif({ IFD0: { Artist: 'Ada Byron' } })
    .withMetadata({ orientation: 6 })
    .jpeg()
    .toBuffer();

  await choose({ name: 'IMG_0001.jpg', mimeType: 'image/jpeg', buffer: photo });
  await expect(adding.locator('kavo-media-upload-preview img')).toBeVisible();
  await send.click();
  const { attachments } = JSON.parse((await adding.locator('pre').textContent()) ?? '');
  expect(attachments).toEqual([
    expect.objectContaining({ width: 1500, height: 2000, mimeType: 'image/jpeg' }),
  ]);

  const answer = await page.request.get(`/media/general/${attachments[0].id}`);
  const stored = sharp(await answer.body());
  const { width, height, exif, orientation } = await stored.metadata();
  expect({ width, height, exif, orientation }).toEqual({ width: 1500, height: 2000 });
  const { data } = await stored
    .resize(2, 1, { kernel: 'nearest' })
    .raw()
    .toBuffer({ resolveWithObject: true });
  expect(Array.from(data, (value) => Math.round(value / 255))).toEqual([0, 0, 1, 1, 0, 0]);
});

test('a failed upload is marked and holds up the text until it is tried again or removed', async ({
  page,
  tenant,
}) => {
  const { adding, send, remove, choose } = await openUploads(page);
  const plan = { name: 'plan.txt', mimeType: 'text/plain', buffer: Buffer.from('Gate 2') };

  await tenant.control({ fail: { method: 'PUT', path: '/media/uploads', status: 500 } });
  await choose(plan);
  await expect(page.getByText('Something went wrong. Please retry.')).toBeVisible();
  await expect(send).toBeDisabled();
  await adding.getByRole('button', { name: 'Try again plan.txt' }).click();
  await expect(send).toBeEnabled();
  await expect(remove).toBeFocused();
  await send.click();
  await expect(adding.locator('pre')).toContainText('"name": "plan.txt"');
  await remove.click();

  await tenant.control({ fail: { method: 'PUT', path: '/media/uploads', status: 500 } });
  await choose('tenant-server/company/files/demo/lift.gif');
  const retry = adding.getByRole('button', { name: 'Try again Image 1' });
  await expect(retry).toBeVisible();
  await expect(send).toBeDisabled();
  await retry.click();
  await expect(send).toBeEnabled();
  await expect(retry).toBeHidden();
  await remove.click();
  await expect(remove).toHaveCount(0);
});

test('whoever has looked at a picture that they add is back at it', async ({ page }) => {
  const { adding, choose } = await openUploads(page);
  await choose('tenant-server/company/files/demo/lift.gif');
  const tile = adding.getByRole('button', { name: 'Image 1' });
  await expect(tile).toBeVisible();
  await tile.click();
  const gallery = page.getByRole('dialog', { name: 'Image 1' });
  await expect(gallery).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(gallery).toBeHidden();
  await expect(tile).toBeFocused();
});

test('a new picture of somebody shows at once', async ({ page }) => {
  await openUploads(page);
  const change = page.locator('kavo-example', { hasText: 'Changing a picture' });
  const stored = page.waitForResponse((answer) => answer.url().includes('/media/uploads/'));
  await change.locator('input').setInputFiles('tenant-server/company/files/demo/lift.gif');
  await expect(change.locator('img')).toHaveAttribute('src', /^data:image\/jpeg/);
  expect((await stored).request().headers()['content-type']).toBe('image/jpeg');
  await expect(change.getByRole('button', { name: 'Change' })).toBeVisible();
});

test('a video waits for its conversion, and can be cancelled meanwhile', async ({ page, tenant }) => {
  const { adding, send, remove, choose } = await openUploads(page);
  const film = 'tenant-server/company/files/demo/tour.mp4';
  const polls: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'GET' && request.url().includes('/video-conversions/')) {
      polls.push(request.url());
    }
  });

  await choose([film, film]);
  await expect(adding.getByText(/^\d:\d\d$/)).toHaveCount(2);
  await expect(adding.getByRole('progressbar')).toHaveCount(2);
  await expect.poll(() => new Set(polls).size).toBe(2);
  await expect(send).toBeDisabled();
  await remove.first().click();
  await expect(remove).toHaveCount(1);
  await tenant.control({ forward: 10 });
  await expect(adding.getByRole('progressbar')).toHaveCount(0);
  await send.click();
  await expect(adding.locator('pre')).toContainText('"streamableVideo": true');
});

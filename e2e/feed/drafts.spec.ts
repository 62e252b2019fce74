import { type PostsPageDTO } from '../../src/core-api/groups/posts.dto';
import { ask } from '../support/company';
import { beginPost, editorOf } from '../support/editors';
import { picture } from '../support/picture';
import { expect, signIn, test } from '../support/tenant';

test('editors of one draft in two windows follow each other, and an untouched one deletes nothing', async ({
  page,
}) => {
  await signIn(page, 'ada', '/newsfeed');
  const other = await page.context().newPage();
  await other.goto('/newsfeed');
  const forgotten = await beginPost(page, 'Warehouse North');
  const { title, text, button } = await beginPost(other, 'Warehouse North');
  await title.fill('Safety week');
  await text.click();
  await other.keyboard.type('From Monday we all wear a helmet');
  await expect(forgotten.text).toHaveText('From Monday we all wear a helmet');
  await page.keyboard.press('Escape');
  await expect(forgotten.title).toBeHidden();
  await other.keyboard.press('Escape');
  await expect(title).toBeHidden();

  for (const each of [page, other]) {
    await each.getByRole('button', { name: 'Warehouse North' }).click();
    await expect(editorOf(each).title).toHaveValue('Safety week');
    await expect(editorOf(each).text).toHaveText('From Monday we all wear a helmet');
  }
  await button('Create').click();
  await expect(title).toBeHidden();
  await expect(forgotten.title).toHaveValue('');
  await expect(forgotten.text).toHaveText('');
  await expect(forgotten.button('Create')).toBeDisabled();
});

test('a picture in the text of one window takes back no words of the other', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const other = await page.context().newPage();
  await other.goto('/newsfeed');
  const here = await beginPost(page, 'Warehouse North');
  await here.text.click();
  await page.keyboard.type('Safety week');
  const chooser = page.waitForEvent('filechooser');
  await here.button('Image').click();
  await (await chooser).setFiles(await picture('helmet.png', 'red'));
  await expect(here.text.locator('img[data-uploading="no"]')).toBeVisible();

  const there = await beginPost(other, 'Warehouse North');
  await expect(there.text).toHaveText('Safety week');
  await there.text.press('Control+Home');
  await other.keyboard.type('The ');
  await expect(here.text).toHaveText('The Safety week');
  await expect(there.text).toHaveText('The Safety week');
  await expect(here.pictures).toBeVisible();
});

test('a post that two windows create at the same moment is there once', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const other = await page.context().newPage();
  await other.goto('/newsfeed');
  const windows = [await beginPost(page, 'Warehouse North'), await beginPost(other, 'Warehouse North')];
  await windows[0]!.title.fill('Safety week');
  await windows[0]!.text.click();
  await page.keyboard.type('From Monday we all wear a helmet');
  await expect(windows[1]!.text).toHaveText('From Monday we all wear a helmet');
  await Promise.all(windows.map(({ button }) => button('Create').dispatchEvent('click')));
  for (const { title } of windows) {
    // A window that hears of the post before its own click keeps its editor, which is empty then.
    const leftIn = (fields: HTMLTextAreaElement[]) => fields.map(({ value }) => value).join('');
    await expect.poll(() => title.evaluateAll(leftIn)).toBe('');
  }
  const { posts } = await ask<PostsPageDTO>(page, '/api/v1/content/newsfeed?count=20');
  expect(posts.filter((post) => post.title === 'Safety week')).toHaveLength(1);
});

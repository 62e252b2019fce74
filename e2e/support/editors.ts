/*
 * Gives tests the fields and buttons of the post editor as locators, which look up their elements
 * only when used, and opens that editor for a chosen group.
 */
import { type Page } from '@playwright/test';

/** What one does in the editor of a post. */
export const editorOf = (page: Page) => ({
  title: page.getByRole('textbox', { name: 'Title' }),
  text: page.getByRole('textbox', { name: 'Description' }),
  choices: page.getByRole('textbox', { name: 'Option' }),
  pictures: page.locator('kavo-upload-tile img'),
  addMedia: page.getByLabel('Add media'),
  addSurvey: page.getByRole('button', { name: 'Add survey' }),
  button: (name: string) => page.getByRole('button', { name, exact: true }),
});

/** From the news. */
export async function beginPost(page: Page, group: string) {
  await page.getByRole('button', { name: 'Post', exact: true }).click();
  // Searching for " EARLY SHIFT " must still find "Early shift".
  await page.getByRole('searchbox').fill(` ${group.toUpperCase()} `);
  await page.getByRole('button', { name: group }).click();
  return editorOf(page);
}

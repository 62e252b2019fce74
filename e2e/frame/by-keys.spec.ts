import { type Page } from '@playwright/test';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

const press = async (page: Page, ...keys: string[]) => {
  for (const key of keys) {
    await page.keyboard.press(key);
  }
};

test('the news are used by keys alone, and nobody loses their place', async ({ page }) => {
  const item = (name: string) => page.getByRole('menuitem', { name, exact: true });
  const title = 'The new racking in hall 3 is open';
  const post = page.getByRole('article', { name: title });
  await signIn(page, 'ada', '/newsfeed');

  await tabTo(page, 'article', title);
  await tabTo(page, 'button', 'Options');
  await press(page, 'Enter');
  await expect(item('Save post')).toBeFocused();
  await press(page, 'ArrowUp', 'Home', 'c');
  await expect(item('Copy link to post')).toBeFocused();
  await press(page, 'Tab');
  await expect(item('Save post')).toBeHidden();
  await press(page, 'Enter');
  await expect(item('Save post')).toBeFocused();
  await press(page, 'Enter');
  await expect(post.getByRole('button', { name: 'Options' })).toBeFocused();

  await tabTo(page, 'button', /^Like$/);
  await press(page, 'ArrowUp');
  await tabTo(page, 'button', /^Applause$/, 'Shift+Tab');
  await press(page, 'Enter');
  await expect(post.getByRole('button', { name: 'Applause', exact: true })).toBeFocused();

  await tabTo(page, 'button', /Comments$/);
  await press(page, 'Enter');
  await tabTo(page, 'textbox', 'Comment');
  await page.keyboard.type('By keys');
  await press(page, 'Enter');
  await expect(page.locator('kavo-comments-feed').getByText('By keys')).toBeVisible();

  // First the key only closes the reactions.
  await tabTo(page, 'button', /^Applause$/, 'Shift+Tab');
  await press(page, 'ArrowUp');
  const reactions = page.locator('kavo-reactions-selector');
  await expect(reactions).toBeVisible();
  await press(page, 'Escape');
  await expect(reactions).toBeHidden();
  await expect(page).toHaveURL(/\/post\//);
  await press(page, 'Escape');
  await expect(post).toBeFocused();
});

test('a new page begins with its title, and whoever comes back is where they left it', async ({ page }) => {
  const title = (name: string) => page.getByRole('heading', { name, level: 1 });
  const activity = page.locator('kavo-activity-items').getByRole('button').nth(2);
  const ways = [
    ['/home', page.getByRole('link', { name: 'Tasks' }), title('Tasks')],
    ['/home', page.getByRole('button', { name: 'What’s for lunch' }), title('What’s for lunch')],
    ['/tasks/actor', page.getByRole('link', { name: 'Delegated' }), title('Delegated')],
    // Nothing is new there afterwards.
    ['/newsfeed', page.getByRole('button', { name: /^Activities/ }), title('Activities')],
    ['/activities', activity, page.getByRole('textbox', { name: 'Comment' })],
    ['/admin-dashboard/groups', page.getByRole('link', { name: 'Office' }), title('Office')],
  ] as const;
  await signIn(page, 'ada');
  for (const [start, opener, beginning] of ways) {
    await page.goto(start);
    await opener.press('Enter');
    await expect(beginning).toBeFocused();
    await page.goBack();
    await expect(opener).toBeFocused();
  }

  // The entry in the menu now leads to the chat that was opened last.
  await page.goto('/newsfeed');
  const chats = page.getByRole('navigation').getByRole('link', { name: 'Chats' });
  await chats.press('Enter');
  const field = page.getByRole('combobox', { name: 'Write something' });
  await page.getByRole('link', { name: 'Ben Okafor' }).press('Enter');
  await expect(field).toBeFocused();
  await page.goBack();
  await expect(chats).toBeFocused();

  // In a narrow window the chat takes the place of the list.
  await page.setViewportSize({ width: 640, height: 800 });
  await page.goto('/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).press('Enter');
  await expect(field).toBeFocused();
});

test('chats and groups are used by keys alone', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await tabTo(page, 'link', /Ben Okafor/);
  await press(page, 'Enter');
  await tabTo(page, 'combobox', 'Write something');
  await page.keyboard.type('On my way');
  await press(page, 'Enter');
  await expect(page.locator('kavo-chat-feed').getByText('On my way')).toBeVisible();

  await tabTo(page, 'button', 'React', 'Shift+Tab');
  await press(page, 'Enter');
  const reactions = page.locator('kavo-reactions-selector');
  await expect(reactions).toBeVisible();
  await press(page, 'Tab', 'Escape');
  await expect(reactions).toBeHidden();
  await expect(page.getByRole('button', { name: 'React' }).last()).toBeFocused();
  await tabTo(page, 'link', /Ben Okafor/, 'Shift+Tab');
  await press(page, 'Enter');
  await expect(page.getByRole('combobox', { name: 'Write something' })).toBeFocused();

  const hidden = page.getByRole('link', { name: /Gates 1 to 8/ });
  await tabTo(page, 'button', 'Options: Gates 1 to 8', 'Shift+Tab');
  await press(page, 'Enter');
  await expect(page.getByRole('menuitemcheckbox', { name: 'Mute chat' })).toBeFocused();
  await press(page, 'h');
  await expect(page.getByRole('menuitem', { name: 'Hide chat' })).toBeFocused();
  await press(page, 'Enter');
  await expect(hidden).toBeHidden();
  // What follows the chat has the focus now.
  await expect(page.locator('kavo-chat-list :focus')).toBeVisible();

  await tabTo(page, 'link', 'Groups', 'Shift+Tab');
  await press(page, 'Enter');
  await tabTo(page, 'link', /Warehouse North/);
  await press(page, 'Enter');
  await tabTo(page, 'button', 'Group info');
  await press(page, 'Enter');
  const info = page.getByRole('dialog', { name: 'Group info' });
  await expect(info).toBeVisible();
  await press(page, 'Escape');
  await expect(info).toBeHidden();
  await expect(page.getByRole('button', { name: 'Group info' })).toBeFocused();
  await press(page, 'Escape');
  await expect(page).toHaveURL(/\/groups\/./);
});

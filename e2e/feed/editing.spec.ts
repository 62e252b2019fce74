import { type Browser, type Page } from '@playwright/test';
import { type PostCreateDTO, type PostUpdateDTO } from '../../src/core-api/groups/posts.dto';
import { warehouse } from '../../tenant-server/company/groups/groups.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser, publish } from '../support/company';
import { beginPost, editorOf } from '../support/editors';
import { enterShell, signInByInAppBrowser } from '../support/fake-shell';
import { holdNext } from '../support/hold-next';
import { picture } from '../support/picture';
import { holdCode } from '../support/slow-code';
import { expect, signIn, type Tenant, test } from '../support/tenant';

/** Somebody else, in a browser of their own. */
async function openNewsOf(userName: string, browser: Browser, tenant: Tenant): Promise<Page> {
  const page = await openSecondBrowser(browser, tenant);
  await signIn(page, userName, '/newsfeed');
  await expect(page.getByRole('feed').getByRole('heading').first()).toBeVisible();
  return page;
}

test('a post with pictures and a survey reaches colleagues at once, also after a refusal', async ({
  browser,
  page,
  tenant,
}) => {
  const colleague = await openNewsOf('ben', browser, tenant);
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, choices, pictures, addMedia, addSurvey, button } = await beginPost(
    page,
    'Warehouse North',
  );
  await expect(title).toBeFocused();
  await expect(button('Create')).toBeDisabled();
  await page.keyboard.type('Safety week');
  await text.click();
  await page.keyboard.type('From Monday we all wear a ');
  await page.getByRole('toolbar', { name: 'Format' }).getByRole('button', { name: 'Bold' }).click();
  await page.keyboard.type('helmet');
  await addMedia.setInputFiles(
    await Promise.all(['red', 'green', 'blue'].map((color) => picture(`${color}.png`, color))),
  );
  await addSurvey.click();
  await expect(choices.first()).toBeFocused();
  await page.keyboard.type('Small');
  await page.keyboard.press('Tab');
  await page.keyboard.type('Large');
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(pictures).toHaveCount(3);
  await expect(button('Create')).toBeEnabled();
  await expectAccessibleInBothThemes(page);

  await tenant.control({ fail: { method: 'POST', path: '/api/v1/groups/', status: 403 } });
  const requests: PostCreateDTO[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/posts')) {
      requests.push(request.postDataJSON() as PostCreateDTO);
    }
  });
  await text.click();
  await page.keyboard.press('Control+Enter');
  await expect(page.getByText('You are not authorized to create a Post')).toBeVisible();
  await expect(text).toBeFocused();
  await page.keyboard.press('Control+End');
  await page.keyboard.type('!');
  await choices.nth(1).press('End');
  await page.keyboard.type('r');
  await page.keyboard.press('Control+Enter');
  await expect(title).toBeHidden();

  const post = colleague.getByRole('article', { name: 'Safety week', exact: true });
  await expect(post).toContainText('From Monday we all wear a helmet!');
  await expect(post.locator('strong')).toHaveText('helmet!');
  await expect(post.locator('kavo-post-media img')).toHaveCount(3);
  await expect(post.getByRole('group', { name: 'Survey' })).toContainText(/Small.*Larger/s);
  expect(requests.map(({ client_content_id: id }) => id)).toEqual(
    Array(2).fill(requests[0]?.client_content_id),
  );
  expect(requests[1]?.create_survey_choice_set_dto?.titles).toEqual(['Small', 'Larger']);
});

test('what was being written is there again, but for its pictures', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const first = await beginPost(page, 'Warehouse North');
  await first.title.fill('Safety week');
  await page.getByRole('button', { name: 'Schedule' }).click();
  await page.getByRole('button', { name: 'Done' }).click();
  await first.addSurvey.click();
  await first.choices.first().fill('Small');
  await first.text.click();
  await first.addMedia.setInputFiles(await picture('red.png', 'red'));
  await expect(first.pictures).toHaveCount(1);
  await page.keyboard.type('From Monday we all wear a helmet');
  // First the key only gives up the selection.
  await page.keyboard.press('Shift+Home');
  await page.keyboard.press('Escape');
  await page.keyboard.type('.');
  await page.keyboard.press('Escape');
  await expect(page.getByText('your current attachments will be discarded')).toBeVisible();
  await first.button('Discard').click();
  await expect(first.title).toBeHidden();

  await page.reload();
  // Ada does not lead this group, and can't plan its posts.
  const second = await beginPost(page, 'Early shift');
  await expect(second.text).toHaveText('From Monday we all wear a helmet.');
  await expect(second.title).toHaveValue('Safety week');
  await expect(second.choices.first()).toHaveValue('Small');
  await expect(second.pictures).toHaveCount(0);
  // Without a word it would be out at once.
  await expect(second.button('Schedule')).toBeDisabled();
  await second.button('Remove: Schedule').click();
  await expect(second.button('Create')).toBeEnabled();
  await expect(page.getByRole('button', { name: 'Schedule' })).toBeHidden();

  await page.getByRole('button', { name: 'Remove Survey' }).click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await expect(second.choices).toHaveCount(0);
  await second.button('Create').click();
  await expect(page.getByRole('article', { name: 'Safety week', exact: true })).toBeVisible();
  await expect((await beginPost(page, 'Early shift')).title).toHaveValue('');
});

test('a picture that is deleted from a text is not sent, and one step brings it back', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, pictures, button } = await beginPost(page, 'Warehouse North');
  const insert = async (color: string) => {
    const chooser = page.waitForEvent('filechooser');
    await button('Image').click();
    await (await chooser).setFiles(await picture(`${color}.png`, color));
  };
  await title.fill('New gate');
  await text.fill('Seen from both sides');
  await insert('red');
  await expect(pictures).toHaveCount(1);
  await text.press('Backspace');
  await expect(pictures).toHaveCount(0);
  await insert('green');
  await expect(pictures).toHaveCount(1);
  await insert('blue');
  await expect(pictures).toHaveCount(2);
  await button('Create').click();
  const post = page.getByRole('article', { name: 'New gate' });
  const shown = post.getByRole('img');
  await expect(shown).toHaveCount(2);

  await post.getByRole('button', { name: 'Options' }).click();
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  await expect(pictures).toHaveCount(2);
  await text.press('Control+End');
  for (const [key, count] of [
    ['Backspace', 1],
    ['Control+z', 2],
    ['Control+End', 2],
    ['Backspace', 1],
  ] as const) {
    await text.press(key);
    await expect(pictures).toHaveCount(count);
  }
  await button('Save').click();
  await expect(shown).toHaveCount(1);
});

test('words get their link, whatever comes between, and however its address is saved', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, pictures, button } = await beginPost(page, 'Warehouse North');
  await title.fill('Shifts');
  await text.fill('Plan, map');
  const upload = holdNext(page, '**/media/uploads/**');
  const chooser = page.waitForEvent('filechooser');
  await button('Image').click();
  await (await chooser).setFiles(await picture('red.png', 'red'));
  const uploading = text.locator('[data-uploading=yes]');
  await expect(uploading).toBeVisible();

  await text.press('Control+Home');
  await text.press('Control+Shift+ArrowRight');
  await button('Link').dblclick();
  const address = page.getByRole('textbox', { name: 'Link address' });
  await expect(address).toBeFocused();
  await page.keyboard.type('kavo.app');
  await (await upload).continue();
  await expect(uploading).toHaveCount(0);
  // Somebody fetches the rest from another window.
  await address.evaluate((field) => {
    document.hasFocus = () => false;
    field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    document.hasFocus = () => true;
  });
  await page.keyboard.type('/plan');
  await button('Link').click();
  await expect(address).toBeHidden();

  await text.press('Control+Home');
  await text.press('End');
  await text.press('Control+Shift+ArrowLeft');
  await button('Link').click();
  await expect(address).toBeFocused();
  await page.keyboard.type('kavo.app/map');
  await expect(pictures).toHaveCount(1);
  await expect(button('Create')).toBeEnabled();
  await page.keyboard.press('Control+Enter');
  const post = page.getByRole('article', { name: 'Shifts' });
  for (const word of ['Plan', 'map']) {
    const link = post.getByRole('link', { name: word, exact: true });
    await expect(link).toHaveAttribute('href', `http://kavo.app/${word.toLowerCase()}`);
  }
});

test('colleagues read the numbers and links that somebody has written', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, button } = await beginPost(page, 'Warehouse North');
  const { keyboard } = page;
  await title.fill('Holidays');
  await text.click();
  await keyboard.type('24. December: closed\n1. Register here');
  await keyboard.press('Control+Shift+ArrowLeft');
  await button('Link').click();
  await expect(page.getByRole('textbox', { name: 'Link address' })).toBeFocused();
  await keyboard.type('kavo.app/register');
  // It saves the address, too.
  await button('Link').click();
  await expect(text).toBeFocused();
  await keyboard.type(' by Friday\n2. See kavo.app/plna ');
  for (const key of ['Backspace', 'Backspace', 'Backspace', 'a', 'n']) {
    await keyboard.press(key);
  }
  await button('Create').click();

  const post = page.getByRole('article', { name: 'Holidays' });
  await expect(post.getByText('24. December: closed', { exact: true })).toBeVisible();
  await expect(post.locator('ol > li')).toHaveText(['Register here by Friday', 'See kavo.app/plan']);
  for (const [words, address] of [
    ['here', 'http://kavo.app/register'],
    ['kavo.app/plan', 'http://kavo.app/plan'],
  ] as const) {
    await expect(post.getByRole('link', { name: words, exact: true })).toHaveAttribute('href', address);
  }
});

test('pasted files are kept: photos in the text, all others beside it', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const { text, pictures } = await beginPost(page, 'Warehouse North');
  const photo = await picture('image.png', 'red');
  const paste = (name: string, type: string, markup: string, plainText: string) =>
    text.evaluate(
      (field, { bytes, name, type, markup, plainText }) => {
        const clipboardData = new DataTransfer();
        clipboardData.items.add(new File([new Uint8Array(bytes)], name, { type }));
        clipboardData.setData('text/html', markup);
        clipboardData.setData('text/plain', plainText);
        field.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
      },
      { bytes: [...photo.buffer], name, type, markup, plainText },
    );
  // As word processors do it.
  await paste('image.png', 'image/png', '<p><span><img src="file:///C:/Temp/1.png"></span></p>', '\r\n');
  await expect(text.locator('img')).toHaveCount(1);
  await expect(pictures).toHaveCount(1);
  // As a Mac does it.
  await paste('plan.dwg', '', '', 'plan.dwg');
  await expect(page.locator('kavo-file-chip-upload')).toHaveText('plan.dwg');
  await expect(text).toHaveText('');
});

test('a post whose dialog is left while it is on its way is neither lost nor posted twice', async ({
  page,
}) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, pictures, addMedia, button } = await beginPost(page, 'Warehouse North');
  await title.fill('Forklift course');
  await text.click();
  await page.keyboard.type('Places for six');
  await addMedia.setInputFiles(await picture('red.png', 'red'));
  await expect(pictures).toHaveCount(1);
  const sent = holdNext(page, '**/posts');
  await button('Create').click();
  const refused = await sent;
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  await page.getByRole('button', { name: 'Warehouse North' }).click();
  await expect(text).toHaveText('Places for six');
  await expect(title).toHaveValue('Forklift course');
  await expect(title).not.toBeEditable();
  await expect(pictures).toHaveCount(1);
  await refused.fulfill({ status: 403 });
  await expect(title).toBeEditable();

  // The server takes it, but its answer finds nobody.
  const taken = holdNext(page, '**/posts');
  await button('Create').click();
  await (await taken).fetch();
  await page.reload();
  const post = page.getByRole('article', { name: 'Forklift course' });
  await expect(post).toHaveCount(1);

  // Now the first answer closes the dialog that shows the post again.
  await beginPost(page, 'Warehouse North');
  await expect(text).toHaveText('');
  await expect(title).toHaveValue('');
  await title.fill('Crane course');
  const late = holdNext(page, '**/posts');
  await button('Create').click();
  await late;
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();
  await page.getByRole('button', { name: 'Warehouse North' }).click();
  await expect(title).toHaveValue('Crane course');
  await (await late).continue();
  await expect(page.getByRole('article', { name: 'Crane course' })).toHaveCount(1);
  await expect((await beginPost(page, 'Warehouse North')).title).toHaveValue('');
});

test('a post that nobody can see yet is corrected, one that can be seen stays beside the next one', async ({
  page,
  tenant,
}) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, button } = await beginPost(page, 'Warehouse North');
  const createWithoutAnswer = async (text: string) => {
    await title.fill(text);
    const path = `/api/v1/groups/${warehouse.group_id}/posts`;
    await tenant.control({ fail: { method: 'POST', path, status: 502, isDone: true } });
    const answer = page.waitForResponse(`**${path}`);
    await button('Create').click();
    await answer;
    await expect(page.getByText('Something went wrong')).toBeVisible();
    await expect(title).toBeEditable();
  };
  const goOnWith = async (text: string, begun: string) => {
    await page.keyboard.press('Escape');
    await expect(title).toBeHidden();
    await page.getByRole('button', { name: 'Warehouse North' }).click();
    await expect(title).toHaveValue(begun);
    await title.fill(text);
    await button('Create').click();
    await expect(title).toBeHidden();
  };
  const posts = page.getByRole('article', { name: /Meeting|Cake/, includeHidden: true });

  await tenant.control({ live: 'refuse' }, { live: 'drop' });
  await createWithoutAnswer('Meeting at 9');
  await goOnWith('Meeting at 10', 'Meeting at 9');
  await tenant.control({ live: 'accept' });
  await page.reload();
  await expect(posts.getByRole('heading')).toHaveText(['Meeting at 10']);

  await beginPost(page, 'Warehouse North');
  await createWithoutAnswer('Meeting at 11');
  await expect(posts).toHaveCount(2);
  await createWithoutAnswer('Meeting at 11');
  await goOnWith('Cake', '');
  await expect(posts).toHaveCount(3);
});

test('a change whose dialog is left while it is on its way is there again', async ({ page }) => {
  await signIn(page, 'ada', '/newsfeed');
  const { title, text, pictures, button } = editorOf(page);
  const edit = async () => {
    const post = page.getByRole('article', { name: /racking/ }).first();
    await post.getByRole('button', { name: 'Options' }).click();
    await page.getByRole('menuitem', { name: 'Edit post' }).click();
    await expect(text).toContainText('Rows A to F');
  };
  await edit();
  await expect(pictures).toHaveCount(2);
  await title.fill('The racking is open');
  await page.getByRole('button', { name: 'Remove' }).first().click();
  const sent = holdNext(page, '**/posts/*');
  await button('Save').click();
  const refused = await sent;
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();

  await edit();
  await expect(title).toHaveValue('The racking is open');
  await expect(title).not.toBeEditable();
  await expect(pictures).toHaveCount(1);
  await refused.fulfill({ status: 404 });
  await expect(page.getByText('The content is no longer available')).toBeVisible();
  await expect(title).toBeEditable();
  await button('Save').click();
  await expect(page.getByRole('article', { name: 'The racking is open' })).toBeVisible();
});

test('a post is changed, and keeps what nobody touched', async ({ browser, page, tenant }) => {
  const colleague = await openNewsOf('ben', browser, tenant);
  await signIn(page, 'ada', '/newsfeed');
  const post = page.getByRole('article', { name: 'The new racking in hall 3 is open' });
  await post.getByRole('button', { name: 'Options' }).click();

  const deliver = await holdCode(page, 'ql-editor');
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  const { title, text, choices, pictures, addMedia, addSurvey, button } = editorOf(page);
  await expect(title).toHaveValue(/racking/);
  await expect(button('Save')).toBeDisabled();
  deliver();
  await expect(button('Save')).toBeEnabled();
  await expect(text).toContainText('Rows A to F are loaded from the left aisle only');
  await expect(pictures).toHaveCount(2);
  await expectAccessibleInBothThemes(page);

  await title.fill('The racking is open');
  await page.getByRole('button', { name: 'Remove' }).first().click();
  await addMedia.setInputFiles(await picture('red.png', 'red'));
  await expect(pictures).toHaveCount(2);
  await addSurvey.click();
  await expect(button('Save')).toBeDisabled();
  await expect(choices.first()).toBeFocused();
  await page.keyboard.type('I have seen it');
  const sent = page.waitForRequest(
    (request) => request.method() === 'PUT' && request.url().includes('/posts/'),
  );
  await button('Save').click();

  const changed = colleague.getByRole('article', { name: 'The racking is open' });
  await expect(changed.locator('kavo-post-media img')).toHaveCount(2);
  await expect(changed).toContainText('I have seen it');
  await expect(changed.locator('strong')).toHaveText('left aisle only');
  const { attachments, scheduled_at: scheduledAt } = (await sent).postDataJSON() as PostUpdateDTO;
  const [kept = 0, added = 0] = attachments.map(({ order_number: number }) => number ?? 0);
  expect(added).toBeGreaterThan(kept);
  expect(scheduledAt).toBeUndefined();

  // Now that people may have voted, the survey can only go as a whole.
  const editAgain = async () => {
    await page
      .getByRole('article', { name: 'The racking is open' })
      .getByRole('button', { name: 'Options' })
      .click();
    await page.getByRole('menuitem', { name: 'Edit post' }).click();
    await expect(pictures).toHaveCount(2);
  };
  await editAgain();
  await expect(page.getByRole('button', { name: 'Remove Survey' })).toBeVisible();
  await expect(editorOf(page).choices).toHaveCount(0);

  // Only what has been changed is worth a question.
  await page.keyboard.press('Escape');
  await expect(title).toBeHidden();
  await editAgain();
  await page.getByRole('button', { name: 'Remove', exact: true }).first().click();
  await page.goBack();
  await expect(page.getByText('Discard changes?')).toBeVisible();
  await button('Discard').click();
  await expect(title).toBeHidden();
});

test('two people change a post at once, and each sees what the other has changed', async ({
  browser,
  page,
  tenant,
}) => {
  const colleague = await openNewsOf('ben', browser, tenant);
  await signIn(page, 'ada', '/newsfeed');
  const text = 'The lorry comes at 8.';
  await publish(page, warehouse.group_id, { title: 'Lorry', body: text });
  const edit = async (each: Page) => {
    const post = each.getByRole('article', { name: 'Lorry', exact: true });
    await post.getByRole('button', { name: 'Options' }).click();
    await each.getByRole('menuitem', { name: 'Edit post' }).click();
    await expect(editorOf(each).text).toHaveText(text);
    return editorOf(each);
  };
  const ada = await edit(page);
  const ben = await edit(colleague);
  await ada.title.fill('The lorry is late');
  await ben.text.press('Control+End');
  await colleague.keyboard.type(' Gate 4 is free.');
  await ben.addMedia.setInputFiles(await picture('gate.png', 'red'));
  await expect(ben.pictures).toHaveCount(1);
  await ben.button('Save').click();

  await expect(ada.text).toHaveText(`${text} Gate 4 is free.`);
  await expect(ada.pictures).toHaveCount(1);
  await expect(ada.title).toHaveValue('The lorry is late');
  await ada.button('Save').click();
  for (const each of [page, colleague]) {
    const post = each.getByRole('article', { name: 'The lorry is late', exact: true });
    await expect(post).toContainText('Gate 4 is free.');
    await expect(post.locator('kavo-post-media img')).toHaveCount(1);
  }
});

test('a planned post appears when its time has come', async ({ browser, page, tenant }) => {
  const colleague = await openNewsOf('ben', browser, tenant);
  await signIn(page, 'ada', '/newsfeed');
  const { title, button } = await beginPost(page, 'Warehouse North');
  const family = '👨‍👩‍👧‍👦';
  await title.fill(family.repeat(101));
  await expect(title).toHaveValue(family.repeat(100));
  await expect(page.getByRole('dialog').getByText('0', { exact: true })).toBeVisible();
  await expect(button('Create')).toBeEnabled();
  await title.fill('Tomorrow we count');
  await button('Schedule').click();
  await expect(page.getByText('Publish this post at a time in the future.')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await page.getByRole('button', { name: 'Done' }).click();
  await button('Schedule').click();

  await expect(page.getByText('Scheduled for')).toBeVisible();
  await expect(page).toHaveURL(/\/groups\/.*\/post\//);
  await page.goBack();
  await expect(page).toHaveURL(/\/newsfeed\/scheduled$/);
  await page
    .getByRole('article', { name: 'Tomorrow we count' })
    .getByRole('button', { name: 'Options' })
    .click();
  await page.getByRole('menuitem', { name: 'Edit post' }).click();
  await title.fill('Tomorrow we count it all');

  const post = colleague.getByRole('article', { name: 'Tomorrow we count' });
  await expect(post).toBeHidden();
  await tenant.control({ forward: 60 * 60 });
  await expect(post).toBeVisible();
  // Now it can't be planned any more, but still be changed.
  await button('Save').click();
  await expect(post).toHaveAccessibleName('Tomorrow we count it all');
});

test('a photo finds its post again after Android has ended the app', async ({ page, tenant }) => {
  const { host } = new URL(tenant.url);
  await page.addInitScript(
    `sessionStorage.setItem('shell preferences', JSON.stringify({ system_url: '${host}', verified_system_url: '${host}' }))`,
  );
  const restored = { action: 'CREATE_POST', groupId: warehouse.group_id, photos: [] };
  await page.addInitScript(
    (data) => localStorage.setItem('cap_camera_restore_data', data),
    JSON.stringify(restored),
  );
  const shell = await enterShell(page, 'android');
  await page.goto('/newsfeed');
  await signInByInAppBrowser(page, shell);
  await expect
    .poll(async () => (await shell.calls()).map(({ options }) => options['eventName']))
    .toContain('appRestoredResult');
  const { buffer } = await picture('red.png', 'red');
  await shell.emit('App', 'appRestoredResult', {
    ...{ pluginId: 'Camera', methodName: 'getPhoto', success: true },
    data: { format: 'png', dataUrl: `data:image/png;base64,${buffer.toString('base64')}` },
  });
  await expect(editorOf(page).title).toBeVisible();
  await expect(page.getByText('Warehouse North').last()).toBeVisible();
  await expect(editorOf(page).pictures).toHaveCount(1);
});

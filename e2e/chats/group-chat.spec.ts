/*
 * Drives group chats through the browser, from choosing members and naming the chat to changing,
 * leaving and deleting it. Where a change has to reach somebody else, a second browser stays
 * signed in and is checked without a reload. Refusals and delays are ordered through
 * `tenant.control` just before the action they are meant for, and the same action is then repeated
 * to show that people can go on after a failure. The last two tests check the dialogs for
 * accessibility.
 */
import { type Page } from '@playwright/test';
import { earlyShiftChat } from '../../tenant-server/company/chats/chats.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { openSecondBrowser } from '../support/company';
import { holdNext } from '../support/hold-next';
import { expect, signIn, test } from '../support/tenant';

const PICTURE = 'src/assets/img/reactions/happy.png';

/**
 * The exact match matters: by default Playwright ignores case and accepts parts of a name, so `New
 * chat`, where people are picked, and `New Chat`, where the group is named, would be the same
 * dialog.
 */
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });

/**
 * Starts from the list of chats with no dialog open, and leaves the picker open with the members
 * selected. Pressing `Continue` is left to the caller, who may want to change the selection first.
 */
async function startGroupChat(page: Page, ...members: string[]) {
  await page.getByRole('button', { name: 'New chat' }).click();
  await page.getByRole('button', { name: 'New group chat' }).click();
  const picker = dialog(page, 'Edit participants');
  for (const name of members) {
    await picker.getByRole('option', { name }).click();
  }
  return picker;
}

test('people make a group chat with a picture, and its members have it at once', async ({
  browser,
  page,
  tenant,
}) => {
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', '/messages');
  await signIn(page, 'ada', '/messages');
  const picker = await startGroupChat(page, 'Ben Okafor', 'Anh Trần');
  await picker.getByRole('searchbox').fill('Carla');
  await picker.getByRole('option', { name: 'Carla Jensen' }).click();
  // Choosing somebody found by a search empties the search, so that the whole list is back for the
  // next choice.
  await expect(picker.getByRole('searchbox')).toHaveValue('');
  await picker.getByRole('button', { name: 'Continue' }).click();

  const naming = dialog(page, 'New Chat');
  const create = naming.getByRole('button', { name: 'Create' });
  // Ada counts as well: with Ben, Anh and Carla that makes 4. Clicking Carla here takes her out
  // again, which leaves 3.
  await expect(naming.getByText('4 Members')).toBeVisible();
  await naming.getByRole('button', { name: 'Carla' }).click();
  await expect(naming.getByText('3 Members')).toBeVisible();
  await page.keyboard.press('Escape');
  // Going back keeps the selection as it was changed in the naming step: Ben and Anh remain,
  // without Carla.
  await expect(picker.getByRole('option', { selected: true })).toHaveCount(2);
  await picker.getByRole('button', { name: 'Continue' }).click();

  const name = naming.getByRole('textbox', { name: 'Chat name' });
  await expect(name).toBeFocused();
  // Each of these emoji is several code points joined into one visible character. The counter has
  // to show -1 for 51 of them, so it counts what people see, with room for 50.
  await name.fill('👩‍🚒'.repeat(51));
  await expect(naming.getByText('-1')).toBeVisible();
  await expect(create).toBeDisabled();
  await name.fill('Fire drill');
  await naming.getByLabel('Select photo').setInputFiles(PICTURE);
  // The preview comes from the browser itself, before anything about the chat has been sent.
  await expect(naming.locator('img[src^="blob:"], img[src^="data:"]')).toBeVisible();

  await tenant.control({ fail: { method: 'POST', path: '/api/v1/chats', status: 502 } });
  await create.click();
  await expect(page.getByText('Something went wrong. Please retry')).toBeVisible();
  // The second attempt fills in nothing again, so name and picture have to survive the failed one.
  await create.click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'Fire drill' })).toBeVisible();
  await expect(page.locator('kavo-chat kavo-group-chat-avatar img')).toBeVisible();
  await expect(ben.getByRole('link', { name: 'Fire drill' })).toBeVisible();
});

test('whoever goes back while their group chat is being made does not make it twice', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  const picker = await startGroupChat(page, 'Ben Okafor');
  const goOn = () => picker.getByRole('button', { name: 'Continue' }).click();
  await goOn();
  const naming = dialog(page, 'New Chat');
  const name = naming.getByRole('textbox', { name: 'Chat name' });
  await name.fill('Fire drill');
  await naming.getByLabel('Select photo').setInputFiles(PICTURE);
  // The hold has to be in place before the click, or the request could slip past it. It is not
  // awaited here, because it settles when the request arrives, and that needs the click.
  const sent = holdNext(page, '**/api/v1/chats');
  await naming.locator('.btn.primary').click();
  const refused = await sent;
  // The request is still unanswered while Ada goes back to the picker and on again.
  await page.keyboard.press('Escape');
  await goOn();
  await expect(name).toHaveValue('Fire drill');
  await expect(naming.locator('label img')).toBeVisible();
  // The button stays disabled for as long as the first request is open, even in a naming step that
  // was left and entered anew. A click now would ask for a second chat.
  await expect(naming.locator('.btn.primary')).toBeDisabled();
  await refused.fulfill({ status: 502 });
  // Playwright waits until the button is enabled, which happens after the 502 has arrived. The
  // chat is then made from the name and picture that were kept.
  await naming.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('heading', { name: 'Fire drill' })).toBeVisible();
});

test('a chat with somebody opens, unless they take no messages', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('button', { name: 'New chat' }).click();
  const people = dialog(page, 'New chat');
  await people.getByRole('searchbox').fill('nobody');
  await expect(people.getByText("we couldn't find anything")).toBeVisible();
  // Emptying the search brings everybody back; otherwise there would be no Anh to choose.
  await people.getByRole('searchbox').fill('');
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/chats', status: 403 } });
  await people.getByRole('button', { name: 'Anh Trần' }).press('Enter');
  await expect(page.getByText('You do not have permission to write to this user')).toBeVisible();
  // The refusal leaves the dialog open, so the same person can be chosen again, this time with
  // success.
  await people.getByRole('button', { name: 'Anh Trần' }).press('Enter');
  await expect(people).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Anh Trần' })).toBeVisible();
});

test('a chat that opens late leaves whoever is making a group there', async ({ page, tenant }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('button', { name: 'New chat' }).click();
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/chats', delay: 30_000 } });
  // Listening starts before the request is made, as the event could otherwise pass unheard.
  // Playwright also reports a request that the page aborts as `requestfailed`.
  const isGivenUp = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/api/v1/chats'));
  await dialog(page, 'New chat').getByRole('button', { name: 'Anh Trần' }).press('Enter');
  await page.getByRole('button', { name: 'New group chat' }).click();
  // Turning to the group chat has to abort the slow request. If it were answered after all, the
  // opening chat would take the picker away from whoever is using it.
  await isGivenUp;
  await dialog(page, 'Edit participants').getByRole('option', { name: 'Ben Okafor' }).click();
});

test('a new picture leaves the name that somebody else has given meanwhile', async ({
  browser,
  page,
  tenant,
}) => {
  const other = await openSecondBrowser(browser, tenant);
  // Both browsers are signed in as Ben, and both have the editor open before either of them
  // changes anything.
  const edit = async (each: Page) => {
    await signIn(each, 'ben', `/messages/${earlyShiftChat}`);
    await each.getByRole('button', { name: 'Chat info' }).click();
    await each.getByRole('button', { name: 'Edit' }).click();
    return dialog(each, 'Edit chat');
  };
  const picture = await edit(page);
  const name = await edit(other);
  await name.getByRole('textbox').fill('Very early shift');
  // Escape must not throw away an unsaved name. After `Cancel` the editor is still there, with the
  // text ready to be saved.
  await other.keyboard.press('Escape');
  await other.getByRole('button', { name: 'Cancel' }).click();
  await name.getByRole('button', { name: 'Save' }).click();
  // The untouched field in the first browser takes over the new name while its editor is open.
  // Waiting for this makes sure that the picture is saved after the name has arrived.
  await expect(picture.getByRole('textbox')).toHaveValue('Very early shift');
  await picture.locator('input[type=file]').setInputFiles(PICTURE);
  await picture.getByRole('button', { name: 'Save' }).click();
  await expect(dialog(other, 'Chat info').locator('img')).toBeVisible();
  await expect(dialog(other, 'Chat info').getByRole('heading', { name: 'Very early shift' })).toBeVisible();
});

test('an administrator looks after a group chat, and hands it on before leaving', async ({
  browser,
  page,
  tenant,
}) => {
  const ada = await openSecondBrowser(browser, tenant);
  await signIn(ada, 'ada', `/messages/${earlyShiftChat}`);
  await ada.getByRole('button', { name: 'Chat info' }).click();
  // Ada keeps this dialog open to the end of the test, so each check on `seen` shows that a change
  // by Ben reached her live.
  const seen = dialog(ada, 'Chat info');
  // Ada is an ordinary member at first and may not edit. The last line of the test expects the
  // same button to be visible, once she is an administrator.
  await expect(seen.getByRole('button', { name: 'Edit' })).toBeHidden();

  await signIn(page, 'ben', `/messages/${earlyShiftChat}`);
  await page.getByRole('button', { name: 'Chat info' }).click();
  const info = dialog(page, 'Chat info');
  await info.getByRole('button', { name: 'Edit' }).click();
  const editor = dialog(page, 'Edit chat');
  const save = editor.getByRole('button', { name: 'Save' });
  // There is nothing to save until something differs from the stored chat.
  await expect(save).toBeDisabled();
  await editor.getByRole('textbox').fill('Very early shift');
  await tenant.control({ fail: { method: 'PUT', path: '/api/v1/chats', status: 403 } });
  await save.click();
  await expect(page.getByText('You are not authorized')).toBeVisible();
  // After the refusal the editor stays open with the new name, so saving again is enough.
  await save.click();
  await expect(editor).toBeHidden();
  await expect(seen.getByRole('heading', { name: 'Very early shift' })).toBeVisible();

  // The picture can also be changed right in the info dialog, without the editor and its `Save`.
  await info.locator('input[type=file]').setInputFiles(PICTURE);
  await expect(seen.locator('kavo-group-chat-avatar img')).toBeVisible();

  await info.getByRole('switch', { name: 'Mute chat' }).click();
  await expect(info.getByRole('switch', { name: 'Mute chat' })).toBeChecked();
  await info.getByRole('button', { name: 'Leave Chat' }).click();
  // As the one administrator, Ben gets a notice to acknowledge in place of the question whether to
  // leave. That question comes once Ada has been appointed.
  await page.getByRole('button', { name: 'Understood!' }).click();

  await info.getByRole('button', { name: '6 Participants' }).click();
  const members = dialog(page, 'Members');
  await members.getByRole('button', { name: 'Add', exact: true }).click();
  const picker = dialog(page, 'Change members');
  // Members who are already in the chat are listed but cannot be picked a second time.
  await expect(picker.getByRole('option', { name: 'Ada Byron' })).toBeDisabled();
  await picker.getByRole('option', { name: 'Anh Trần' }).click();
  await picker.getByRole('button', { name: 'Add', exact: true }).click();
  await expect(members.getByText('Anh Trần')).toBeVisible();
  // The 6 participants and Anh make 7. Removing Anh brings it back to 6, and when Ben leaves at
  // the end, Ada sees 5.
  await expect(seen.getByText('7 Participants')).toBeVisible();
  // The member's options are opened inside the members dialog, while the menu and the question
  // that follows are looked up on the whole page. `answer` is the label of the button that
  // confirms.
  const manage = async (name: string, action: string, answer: string) => {
    await members.getByRole('button', { name: `Options: ${name}` }).click();
    await page.getByRole('menuitem', { name: action }).click();
    await page.getByRole('button', { name: answer }).click();
  };
  await manage('Anh Trần', 'Remove from group chat', 'Remove');
  await expect(members.getByText('Anh Trần')).toBeHidden();
  await tenant.control({ fail: { method: 'PATCH', path: '/api/v1/chats', status: 403 } });
  await manage('Ada Byron', 'Make chat admin', 'Appoint');
  await expect(page.getByText('You are not authorized')).toBeVisible();
  // The refused appointment changed nothing, so the whole way through menu and question is taken
  // again.
  await manage('Ada Byron', 'Make chat admin', 'Appoint');
  await expect(members.getByText('Ada Byron - Admin')).toBeVisible();
  await members.getByRole('button', { name: 'Back' }).click();

  await tenant.control({ fail: { method: 'DELETE', path: '/api/v1/chats', status: 502 } });
  const leave = async () => {
    await info.getByRole('button', { name: 'Leave Chat' }).click();
    // Without `exact`, `Leave` would also match the `Leave Chat` button.
    await page.getByRole('button', { name: 'Leave', exact: true }).click();
    // The info dialog closes whether or not leaving succeeds, which is why this check can stand in
    // the shared helper.
    await expect(info).toBeHidden();
  };
  await leave();
  await expect(page.getByText('Something went wrong. Please retry')).toBeVisible();
  // The failed attempt leaves the chat in the list, from where Ben opens it again for the second
  // one.
  await page.getByRole('link', { name: 'Very early shift' }).click();
  await page.getByRole('button', { name: 'Chat info' }).click();
  await leave();
  await expect(page.getByRole('link', { name: 'Very early shift' })).toBeHidden();
  await expect(seen.getByText('5 Participants')).toBeVisible();
  await expect(seen.getByRole('button', { name: 'Edit' })).toBeVisible();
});

test('a deleted group chat is gone for everybody, whatever they have open', async ({
  browser,
  page,
  tenant,
}) => {
  const ada = await openSecondBrowser(browser, tenant);
  await signIn(ada, 'ada', `/messages/${earlyShiftChat}`);
  const upload = holdNext(ada, '**/media/uploads/**');
  await ada.getByRole('button', { name: 'Add', exact: true }).click();
  await ada.getByLabel('File', { exact: true }).setInputFiles(PICTURE);
  // Waits until the upload is under way. It is not let through afterwards, so Ada still has an
  // unfinished file, besides two opened dialogs, when the chat disappears.
  await upload;
  await ada.getByRole('button', { name: 'Chat info' }).click();
  await dialog(ada, 'Chat info').getByRole('button', { name: '6 Participants' }).click();
  await expect(dialog(ada, 'Members').getByText('Ben Okafor - Admin')).toBeVisible();

  await signIn(page, 'ben', `/messages/${earlyShiftChat}`);
  await page.getByRole('button', { name: 'Chat info' }).click();
  const remove = async () => {
    await page.getByRole('button', { name: 'Delete Chat' }).click();
    await page.getByRole('button', { name: 'Delete', exact: true }).click();
  };
  await tenant.control({ fail: { method: 'DELETE', path: '/api/v1/chats', status: 403 } });
  await remove();
  await expect(page.getByText('You are not authorized')).toBeVisible();
  // After the refusal the chat is still listed, and opening it again leads back to the same
  // button.
  await page.getByRole('link', { name: 'Early shift' }).click();
  await page.getByRole('button', { name: 'Chat info' }).click();
  await remove();
  await expect(ada.getByText('You are no longer a member of this group.')).toBeVisible();
  for (const each of [page, ada]) {
    await expect(each.getByRole('link', { name: 'Early shift' })).toBeHidden();
    // Nobody closes anything here, so the dialogs Ada had open must go by themselves, and her
    // notice must not remain as a dialog either.
    await expect(each.getByRole('dialog')).toHaveCount(0);
    // The pattern ends after `messages`, so an address that still names the deleted chat does not
    // match.
    await expect(each).toHaveURL(/\/messages$/);
  }
});

test('whoever is removed from a group chat is told, and reads once what could not be sent', async ({
  browser,
  page,
  tenant,
}) => {
  // Set before anybody signs in, so that the page starts with tracking on and there is something
  // to look at later.
  await tenant.control({ set: { runtimeConfig: { clientTrackingEnabled: true } } });
  const ben = await openSecondBrowser(browser, tenant);
  await signIn(ben, 'ben', `/messages/${earlyShiftChat}`);
  await signIn(page, 'ada', `/messages/${earlyShiftChat}`);
  const field = page.getByRole('combobox', { name: 'Write something' });
  // The chat has to be loaded before the connection is cut, since it could not be fetched
  // afterwards.
  await expect(page.locator('kavo-chat-message').last()).toBeVisible();
  await expect(field).toBeVisible();
  await page.context().setOffline(true);
  const texts = ['Gate 4 is shut', 'I take gate 5'];
  for (const text of texts) {
    await field.fill(text);
    await field.press('Enter');
    // The texts appear in the feed although they cannot be sent yet.
    await expect(page.locator('kavo-chat-feed').getByText(text)).toBeVisible();
  }

  await ben.getByRole('button', { name: 'Chat info' }).click();
  await dialog(ben, 'Chat info').getByRole('button', { name: '6 Participants' }).click();
  await ben.getByRole('button', { name: 'Options: Ada Byron' }).click();
  await ben.getByRole('menuitem', { name: 'Remove from group chat' }).click();
  await ben.getByRole('button', { name: 'Remove', exact: true }).click();
  // The removal has to be complete before Ada is back online. Otherwise her waiting texts could
  // still be accepted, and there would be nothing to give back.
  await expect(dialog(ben, 'Members').getByText('Ada Byron')).toBeHidden();

  await page.context().setOffline(false);
  const notice = page.getByRole('dialog').filter({ hasText: 'You are no longer a member of this group.' });
  for (const text of texts) {
    // Both texts are expected in the same dialog, so that Ada can still read what was not
    // delivered.
    await expect(notice).toContainText(text);
  }
  await expect(page).toHaveURL(/\/messages$/);
  // Which screens are opened is told to others, but not what was written.
  const tracked = await page.evaluate(() => JSON.stringify((window as Window & { emos3?: unknown }).emos3));
  // The quotation mark closes the string in the JSON right after the key, so an entry with the
  // unsent text appended would not match.
  expect(tracked).toContain('info-dialog GROUP.memberNoLonger"');
  await notice.getByRole('button').click();
  await expect(notice).toBeHidden();

  // Whoever leaves by themselves knows it.
  const said = page.getByText('You are no longer a member of this group.');
  // The earlier notice has to be gone first, or it would be mistaken for a new one at the end.
  await expect(said).toHaveCount(0);
  await page.getByRole('link', { name: 'Summer party' }).click();
  await expect(page.getByRole('heading', { name: 'Summer party' })).toBeVisible();
  await page.getByRole('button', { name: 'Options: Summer party' }).click();
  await page.getByRole('menuitem', { name: 'Leave Chat' }).click();
  await page.getByRole('button', { name: 'Leave', exact: true }).click();
  // Leaving is finished once the address has changed; looking for the notice any sooner would
  // prove nothing.
  await expect(page).toHaveURL(/\/messages$/);
  await expect(said).toHaveCount(0);
});

test('the dialogs for a new chat are accessible', async ({ page }) => {
  await signIn(page, 'ada', '/messages');
  await page.getByRole('button', { name: 'New chat' }).click();
  // Waiting for a person in the list makes sure that the filled dialog is checked, not one that is
  // still loading.
  await expect(dialog(page, 'New chat').getByText('Ben Okafor')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  // The helper begins with the `New chat` button on the page, so this dialog is closed first.
  await dialog(page, 'New chat').getByRole('button', { name: 'Close' }).click();
  const picker = await startGroupChat(page, 'Ben Okafor');
  await expectAccessibleInBothThemes(page);
  await picker.getByRole('button', { name: 'Continue' }).click();
  await dialog(page, 'New Chat').getByRole('textbox').fill('Fire drill');
  await expectAccessibleInBothThemes(page);
});

test('the dialogs about a group chat are accessible', async ({ page }) => {
  // Ben is an administrator of this chat, so the dialogs are checked with the buttons for editing
  // and adding that Ada would not get.
  await signIn(page, 'ben', `/messages/${earlyShiftChat}`);
  await page.getByRole('button', { name: 'Chat info' }).click();
  const info = dialog(page, 'Chat info');
  await expect(info.getByRole('button', { name: 'Edit' })).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await info.getByRole('button', { name: '6 Participants' }).click();
  await expect(dialog(page, 'Members').getByText('Ada Byron')).toBeVisible();
  await expectAccessibleInBothThemes(page);
  await dialog(page, 'Members').getByRole('button', { name: 'Add', exact: true }).click();
  await expect(dialog(page, 'Change members').getByText('Ada Byron')).toBeVisible();
  await expectAccessibleInBothThemes(page);
});

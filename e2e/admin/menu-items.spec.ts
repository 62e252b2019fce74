/*
 * Checks the entries of the menu in the admin area: their order, how they are created, who sees
 * them and how their settings are saved. Pages left open elsewhere, slow or refused requests and
 * quick steps through the history are used to find out whether a change gets lost or lands in the
 * wrong place. Links are checked by requests to outside addresses, which the tests answer
 * themselves through page.route. The advent calendar uses the same list with fewer choices.
 */
import { type Locator, type Page } from '@playwright/test';
import { earlyShift, office } from '../../tenant-server/company/groups/groups.demo';
import { demoMenuItems } from '../../tenant-server/company/menu-items/menu-items.demo';
import { expectAccessibleInBothThemes } from '../support/accessibility';
import { tabTo } from '../support/keyboard';
import { expect, signIn, test } from '../support/tenant';

const MENU_ITEMS = '/admin-dashboard/menu-item';
const FAILURE = 'Something went wrong, please try again';
/**
 * The first three entries of the demo data, in the order in which the list first shows them. Their
 * types may include undefined, hence the exclamation marks further down.
 */
const [lunch, shifts, damage] = demoMenuItems(new Date()).map(({ menu_item_id: id, name }) => ({ id, name }));

const rows = (page: Page) => page.getByRole('listitem');
const handleOf = (page: Page, name: string) => page.getByRole('button', { name: `Move ${name}` });
/** What is wrong with a field is read with its name. */
const fieldOf = (page: Page, name: string) => page.getByRole('textbox', { name: new RegExp(`^${name}`) });

async function drag(page: Page, from: Locator, to: Locator): Promise<void> {
  // Both places are measured before the button is pressed, because rows may move during the drag.
  const [start, end] = await Promise.all([from.boundingBox(), to.boundingBox()]);
  await page.mouse.move(start!.x + 20, start!.y + 20);
  await page.mouse.down();
  // A short way first, then the long one, each in several steps so that the page gets a series of
  // mouse moves. With a handle at 300 and a target at 100, the mouse is pressed at 320, goes up to
  // 300 and is let go at 108, near the upper edge of the target.
  await page.mouse.move(start!.x + 20, start!.y, { steps: 3 });
  await page.mouse.move(end!.x + 20, end!.y + 8, { steps: 5 });
  await page.mouse.up();
}

test('a new order, by mouse and by keys, is there at once on every open home page', async ({
  page,
  browser,
  tenant,
}) => {
  // A context of its own, so that ben can be signed in next to ada. The base URL and the language
  // have to be given by hand here.
  const other = await browser.newContext({ baseURL: tenant.url, locale: 'en-US' });
  const home = await other.newPage();
  await signIn(home, 'ben', '/home');
  const cards = home.locator('kavo-menu-items').getByRole('button');
  await expect(cards.first()).toHaveText(lunch!.name);

  await signIn(page, 'ada', MENU_ITEMS);
  // Collects what is sent as the new order, to be compared with what both pages show.
  const orders: Record<string, number>[] = [];
  page.on('request', (request) => request.url().endsWith('/order') && orders.push(request.postDataJSON()));
  await expect(rows(page).nth(2)).toContainText(damage!.name);
  await expectAccessibleInBothThemes(page);
  await drag(page, handleOf(page, damage!.name), rows(page).first());
  await expect(rows(page).first()).toContainText(damage!.name);
  await expect(cards.first()).toHaveText(damage!.name);
  // One request for the whole drag, however many rows it has passed.
  expect(orders).toHaveLength(1);
  // Positions count from 1. Lunch, shifts, damage has become damage, lunch, shifts; further
  // entries may be in the body as well.
  expect(orders[0]).toMatchObject({ [damage!.id]: 1, [lunch!.id]: 2, [shifts!.id]: 3 });

  await handleOf(page, shifts!.name).focus();
  await page.keyboard.press('Home');
  await expect(rows(page).first()).toContainText(shifts!.name);
  // The row has moved in the page, and without the focus on its handle the next key would go
  // nowhere.
  await expect(handleOf(page, shifts!.name)).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await expect(rows(page).nth(1)).toContainText(shifts!.name);
  await expect(handleOf(page, shifts!.name)).toBeFocused();
  await expect(cards.nth(1)).toHaveText(shifts!.name);

  await page.keyboard.press('End');
  await expect(rows(page).last()).toContainText(shifts!.name);
  // The last place may lie outside the window, so the list has to scroll along with the handle.
  await expect(handleOf(page, shifts!.name)).toBeInViewport();
  await expect(cards.last()).toHaveText(shifts!.name);

  // For whoever can neither drag nor use these keys.
  const choose = async (way: string) => {
    await rows(page).filter({ hasText: shifts!.name }).getByRole('button', { name: 'Options' }).click();
    // Starts waiting before the click and ends with the answer, so that the next move begins from
    // a saved order.
    const isSaved = page.waitForResponse('**/api/v1/menu-items/order');
    await page.getByRole('menuitem', { name: way }).click();
    await isSaved;
  };
  await choose('Up');
  // Last but one, as the entry stood last before it went up.
  await expect(rows(page).nth(-2)).toContainText(shifts!.name);
  await choose('Down');
  await expect(rows(page).last()).toContainText(shifts!.name);

  // The refused move has to be undone: after Home the entry must stand last again, where it was
  // before.
  await tenant.control({ fail: { method: 'POST', path: '/api/v1/menu-items/order', status: 500 } });
  await handleOf(page, shifts!.name).press('Home');
  await expect(page.getByText(FAILURE)).toBeVisible();
  await expect(rows(page).last()).toContainText(shifts!.name);
  await other.close();
});

test('a new entry waits for a link that can be reached, and opens with the question who sees it', async ({
  page,
  tenant,
}) => {
  // Any answer shows that a link can be reached, even a 404. The aborted request below stands for
  // an address that cannot.
  await page.route('https://intranet.example/**', (route) => route.fulfill({ status: 404 }));
  await page.route('https://nowhere.example/**', (route) => route.abort());
  await signIn(page, 'ada', MENU_ITEMS);
  await tabTo(page, 'button', 'New menu item');
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name: 'New menu item' });
  const link = dialog.getByLabel('URL or mail');
  const create = dialog.getByRole('button', { name: 'Create' });
  await expect(dialog.getByLabel('Title')).toBeFocused();
  await page.keyboard.type('Handbook');
  await page.keyboard.press('Tab');
  await page.keyboard.type('st');
  // Two steps down in the suggestions for these letters lead to the star.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('combobox', { name: 'Icon' })).toHaveValue('star');

  // Blanks count as no entry, and the next two are refused for their kind. A word without a dot is
  // no address, while nowhere.example/x is one and fails at the aborted request. A plain http
  // address cannot be checked, which keeps the button disabled here too.
  for (const [typed, fault] of [
    ['  ', 'A URL must be stored'],
    ['javascript:alert(1)', 'Linktype is prohibited'],
    ['\\\\server\\plans', 'Linktype is prohibited'],
    ['nowhere', 'This URL is invalid'],
    ['nowhere.example/x', 'URL is invalid or only accessible via an internal network.'],
    ['http://intranet', 'URL cannot be checked'],
  ] as const) {
    await test.step(typed, async () => {
      await link.fill(typed);
      await link.blur();
      await expect(dialog.getByText(fault)).toBeVisible();
      await expect(create).toBeDisabled();
    });
  }
  await expectAccessibleInBothThemes(page);
  await link.fill('intranet.example/handbook');
  // Enter in this field completes and checks the address but does not create the entry, so the
  // dialog is still open.
  await link.press('Enter');
  await expect(link).toHaveValue('https://intranet.example/handbook');
  await tenant.control({ fail: { method: 'POST', path: '/api/v2/menu-items', status: 500 } });
  // The field is left by this very click.
  await create.click({ delay: 100 });
  await expect(page.getByText('Something went wrong when creating the menu item')).toBeVisible();
  await expect(dialog.getByLabel('Title')).toHaveValue('Handbook');
  await expect(link).toHaveValue('https://intranet.example/handbook');
  // Escape asks before it throws the input away, and Cancel returns to the dialog with everything
  // filled in. The failure has been used up by then, so the second attempt succeeds.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await create.click();

  await expect(page.getByRole('heading', { name: 'Handbook' })).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Only members of certain groups' })).toBeChecked();
  await page.getByRole('button', { name: 'Assign group' }).click();
  const groups = page.getByRole('dialog');
  for (const { name } of [office, earlyShift]) {
    await groups.getByRole('row').filter({ hasText: name }).getByRole('checkbox').check();
  }
  // Registered before the click that sends it.
  const assigned = page.waitForRequest((request) => request.method() === 'POST');
  await groups.getByRole('button', { name: 'Add member' }).click();
  // One body for both groups, in the order in which they were ticked.
  expect((await assigned).postDataJSON()).toEqual(
    [office, earlyShift].map(({ group_id }) => ({ group_id, key: 'ADD' })),
  );
  const table = page.getByRole('table');
  await table.getByRole('row').filter({ hasText: office.name }).getByRole('button').click();
  await page.getByRole('menuitem', { name: 'Remove' }).click();
  await expect(table.getByText(office.name)).toHaveCount(0);
  await page.reload();
  // Waits for the group that stays, since an empty table would also lack the one that was removed.
  await expect(table.getByText(earlyShift.name)).toBeVisible();
  await expect(table.getByText(office.name)).toHaveCount(0);
  await expectAccessibleInBothThemes(page);

  await page.getByRole('button', { name: 'Delete menu item' }).click();
  await expect(page.getByRole('dialog')).toContainText('Handbook');
  // The deletion takes a second, so the list is opened while it is still under way and must not
  // show the entry even then.
  await tenant.control({ fail: { method: 'DELETE', path: '/api/v2/menu-items', delay: 1000 } });
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(rows(page).first()).toContainText(lunch!.name);
  await expect(page.getByText('Handbook')).toHaveCount(0);
  // Its page is still there behind this one.
  await page.goBack();
  await expect(page.getByText('The content is no longer available')).toBeVisible();
  await expect(rows(page).first()).toContainText(lunch!.name);
});

test('settings are saved one after another, and return when that fails', async ({ page, tenant }) => {
  await signIn(page, 'ada', `${MENU_ITEMS}/${shifts!.id}`);
  const title = fieldOf(page, 'Title');
  const icon = page.getByRole('combobox', { name: 'Icon' });
  const inFrame = page.getByRole('radio', { name: 'Display in the app (iframe)' });
  await expect(title).toHaveValue(shifts!.name);
  await expectAccessibleInBothThemes(page);
  // Names alone are enough to see which title each save carries.
  const names: string[] = [];
  page.on('request', (request) => request.method() === 'PUT' && names.push(request.postDataJSON().name));

  // One character over the limit: the text stays in the field but must not be saved.
  await title.fill('x'.repeat(31));
  await expect(page.getByText('31 / 30')).toBeVisible();
  await tenant.control({ fail: { method: 'PUT', path: '/api/v2/menu-items', delay: 500 } });
  await icon.fill('wor');
  await icon.fill('work');
  await inFrame.check();
  // Two requests for three inputs, and both carry the saved title instead of the one that is too
  // long.
  await expect.poll(() => names).toEqual([shifts!.name, shifts!.name]);
  await title.fill('Shifts');
  await title.blur();
  await expect(page.getByRole('heading', { name: 'Shifts' })).toBeVisible();
  // Once the title is valid it is sent as well, after the saves that were held up.
  await expect.poll(() => names.at(-1)).toBe('Shifts');

  await tenant.control({ fail: { method: 'PUT', path: '/api/v2/menu-items', status: 403 } });
  await fieldOf(page, 'URL or mail').fill('shifts@acme.example');
  await fieldOf(page, 'URL or mail').blur();
  await expect(page.getByText(FAILURE)).toBeVisible();
  // The field keeps the new address, already completed with mailto, although the server has
  // refused it.
  await expect(fieldOf(page, 'URL or mail')).toHaveValue('mailto:shifts@acme.example');
  // It is sent again from there, once the server's state has returned.
  const answers: number[] = [];
  // Listens after the refusal has been shown, so the 403 is not in this list.
  page.on('response', (response) => response.request().method() === 'PUT' && answers.push(response.status()));
  // Leaves the field again and again until a save goes out. The list must hold exactly one 200, so
  // a refusal or a second save would keep this from passing.
  await expect(async () => {
    await fieldOf(page, 'URL or mail').focus();
    await fieldOf(page, 'URL or mail').blur();
    expect(answers).toEqual([200]);
  }).toPass();
  await page.reload();
  await expect(fieldOf(page, 'URL or mail')).toHaveValue('mailto:shifts@acme.example');
  await expect(title).toHaveValue('Shifts');
  await expect(icon).toHaveValue('work');
  await expect(inFrame).toBeChecked();
});

test('nothing is lost between two who change one entry, nor on the way out of a field', async ({ page }) => {
  // Neither answered nor aborted, so a request to this host stays open.
  await page.route('https://shifts.example/**', () => undefined);
  await signIn(page, 'ada', `${MENU_ITEMS}/${shifts!.id}`);
  const title = fieldOf(page, 'Title');
  const link = fieldOf(page, 'URL or mail');
  await expect(title).toHaveValue(shifts!.name);

  // Shares the sign-in with the first tab, which already holds the old title.
  const other = await page.context().newPage();
  await other.goto(`${MENU_ITEMS}/${shifts!.id}`);
  const saved = other.waitForResponse((response) => response.request().method() === 'PUT');
  await fieldOf(other, 'Title').fill('Shifts');
  await fieldOf(other, 'Title').blur();
  await saved;

  // Passing through a field without typing must not send its old title. Nor may the choice below,
  // whose save has to leave the title from the other tab in place.
  await title.focus();
  await page.keyboard.press('Tab');
  await page.getByRole('radio', { name: 'Display in the app (iframe)' }).check();
  await expect(page.getByRole('heading', { name: 'Shifts' })).toBeVisible();

  // Changed during its check, and back again.
  const rota = 'https://rota.example/';
  await page.route(`${rota}**`, (route) => route.fulfill());
  const checked = page.waitForResponse(rota);
  // The check of a link has no body, hence the question mark. What counts is the save that carries
  // this very address.
  const sent = page.waitForRequest((request) => request.postDataJSON()?.url === rota);
  await link.fill(rota);
  await link.press('Enter');
  // The answer to the first check now finds another address in the field. Going back to the
  // checked one must still lead to a save.
  await link.fill(`${rota}today`);
  await checked;
  await link.fill(rota);
  await link.blur();
  await sent;

  // Refused, but not before a click on what stands below has met it.
  await link.fill('http://intranet.example/rota');
  const inFrame = page.getByRole('radio', { name: 'Display in the app (iframe)' });
  const place = await inFrame.boundingBox();
  await page.getByRole('radio', { name: 'Display in default browser' }).click();
  await expect(page.getByText('URL cannot be checked')).toBeVisible();
  // The message has taken no room from what stands below it. Had the radios moved while the field
  // was being left, the click would have missed.
  expect(await inFrame.boundingBox()).toEqual(place);
  await link.fill('http://intranet.example/shifts');
  // Leaves the page straight from the field. The address cannot be checked, yet it must still be
  // there on return.
  await page.getByRole('link', { name: 'Visibility' }).click();
  await page.getByRole('link', { name: 'Settings' }).click();
  await expect(link).toHaveValue('http://intranet.example/shifts');

  // Its check never ends.
  await link.fill('shifts.example/today');
  await page.getByRole('link', { name: 'Visibility' }).click();
  await page.getByRole('link', { name: 'Settings' }).click();
  await expect(link).toHaveValue('https://shifts.example/today');
  await title.fill('Who works when');
  // One step back leads to the visibility of the same entry, and its heading shows that the title
  // was taken along without leaving the field first.
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Who works when' })).toBeVisible();
  await page.getByRole('link', { name: 'Settings' }).click();
  await title.fill('Rota');
  // The next entry is opened right after this change, so the title just typed must not turn up
  // there.
  await page.getByRole('link', { name: 'Back' }).click();
  await rows(page).getByRole('link', { name: damage!.name }).click();
  await expect(title).toHaveValue(damage!.name);

  // Two steps at once, from one entry to another.
  await title.fill('Something is broken');
  // Jumps over the list, back to the settings of the first entry. The text typed for the second
  // must be saved there and must not land in this one, which the list confirms for both at the
  // end.
  await page.evaluate(() => history.go(-2));
  await expect(title).toHaveValue('Rota');
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(rows(page).filter({ hasText: 'Rota' })).toBeVisible();
  await expect(rows(page).filter({ hasText: 'Something is broken' })).toBeVisible();
});

test('doors of the advent calendar have an order and settings, and nothing else', async ({
  page,
  tenant,
}) => {
  // Has to be switched on before the sign-in; where it is off, the navigation has no link to the
  // calendar.
  await tenant.control({ set: { runtimeConfig: { adventCalendarEnabled: true } } });
  await signIn(page, 'ada', '/admin-dashboard/advent');
  await expect(rows(page)).toHaveCount(24);
  await expect(page.getByRole('button', { name: 'New menu item' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Options 24' }).click();
  // The list must match in full and in order. Door 24 is the last, so it cannot go down, and
  // deleting is not offered.
  await expect(page.getByRole('menuitem')).toHaveText(['Settings', 'Up']);
  await page.getByRole('menuitem', { name: 'Settings' }).click();
  await expect(page.getByRole('heading', { name: 'Link' })).toBeVisible();
  // The address is changed by hand, as no link leads there, and ends at the settings again.
  await page.goto(page.url().replace('configuration', 'visibility'));
  await expect(page.getByRole('heading', { name: 'Link' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Visibility' })).toHaveCount(0);
  await expect(fieldOf(page, 'Title')).toHaveCount(0);
  await page.getByRole('link', { name: 'Back' }).click();
  await expect(rows(page)).toHaveCount(24);
});

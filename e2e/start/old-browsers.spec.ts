import { warehouse } from '../../tenant-server/company/groups/groups.demo';
import { ada } from '../../tenant-server/company/users/users.demo';
import { giveTask, publish } from '../support/company';
import { expect, openAccount, signIn, test } from '../support/tenant';

test('the app works without what Chrome 109, Firefox 115 and Safari 16.4 lack', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  page.on('console', (message) => {
    if (/is not a (function|constructor)/.test(message.text())) {
      errors.push(message.text());
    }
  });
  await page.addInitScript(becomeOld);
  await signIn(page, 'ada', '/newsfeed');
  await publish(page, warehouse.group_id, {
    title: 'Where to park',
    formatted_body: [
      { insert: 'The new plan', attributes: { link: 'https://intranet.example/plan' } },
      { insert: '\n' },
    ],
  });
  await expect(page.getByRole('link', { name: 'The new plan' })).toBeVisible();

  const { information: task } = await giveTask(page, 'Sweep the yard', ada.user_id);
  await page.goto(`/tasks/actor/${task.task_id}`);
  const box = page.getByRole('checkbox', { name: 'Done' });
  await box.click();
  await expect(box).toBeChecked();
  await page.reload();
  await expect(box).toBeChecked();

  await page.goto('/messages');
  await page.getByRole('link', { name: 'Ben Okafor' }).click();
  const field = page.getByRole('combobox', { name: 'Write something' });
  await field.fill('Family day 👩‍👩‍👧');
  await field.press('Enter');
  const message = page.locator('kavo-chat-feed').getByText('Family day');
  await expect(message).toBeVisible();
  await page.reload();
  await expect(message).toBeVisible();
  await expect(field).toHaveText('');

  await page.goto('/home');
  await page.getByRole('button', { name: 'What’s for lunch' }).click();
  await expect(page.frameLocator('iframe').getByText('Lentil soup')).toBeVisible();

  await page.goto('/home');
  await openAccount(page);
  await page.getByRole('button', { name: 'Edit profile' }).click();
  await page.getByLabel('Department').fill('Analytical engines');
  const asked = page.waitForEvent('dialog');
  await page.close({ runBeforeUnload: true });
  await (await asked).dismiss();
  expect(errors).toEqual([]);
});

/** Runs in the page, before its own code. */
function becomeOld(): void {
  const lacking: [object, string[]][] = [
    [window, ['Iterator', 'navigation', 'requestIdleCallback', 'scheduler']],
    [AbortSignal, ['any']],
    [Array, ['fromAsync']],
    [Array.prototype, ['toReversed', 'toSorted', 'toSpliced', 'with']],
    [
      Element.prototype,
      [
        'checkVisibility',
        'role',
        ...Object.keys(Element.prototype).filter((name) => name.startsWith('aria')),
      ],
    ],
    [HTMLElement.prototype, ['hidePopover', 'popover', 'showPopover', 'togglePopover']],
    [IDBFactory.prototype, ['databases']],
    [Intl, ['Segmenter']],
    [Intl.Locale.prototype, ['getWeekInfo']],
    [Map, ['groupBy']],
    [Object, ['groupBy']],
    [Promise, ['try', 'withResolvers']],
    [Set.prototype, ['difference', 'intersection', 'isSubsetOf', 'union']],
    [URL, ['canParse', 'parse']],
  ];
  lacking.forEach(([owner, names]) => names.forEach((name) => Reflect.deleteProperty(owner, name)));

  // Chrome before 119 asks for another reason.
  BeforeUnloadEvent.prototype.preventDefault = () => undefined;

  const commit = IDBTransaction.prototype.commit;
  IDBTransaction.prototype.commit = function () {
    if (this.mode === 'readonly') {
      reportError(new Error('Chrome 115 never ends a transaction that only reads and is told to end'));
    }
    commit.call(this);
  };
}

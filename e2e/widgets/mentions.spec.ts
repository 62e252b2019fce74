import { type Locator, type Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

async function openMentions(page: Page): Promise<Locator> {
  await signIn(page, 'ada', '/widgets/mentions');
  return page.getByRole('combobox', { name: 'Write something...' });
}

async function mention(page: Page, name: string): Promise<void> {
  await page.keyboard.type(`@${name.slice(0, 3)}`);
  await expect(page.getByRole('option', { name, selected: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('listbox')).toBeHidden();
}

test('somebody is mentioned by keys alone, and one Backspace takes the whole mention back', async ({
  page,
}) => {
  await page.setViewportSize({ width: 320, height: 568 });
  const editor = await openMentions(page);
  const list = page.getByRole('listbox', { name: 'People' });

  await editor.focus();
  await page.keyboard.type('mail a@b, @');
  await expect(list).toBeInViewport({ ratio: 1 });
  await expect(editor).toHaveAttribute('aria-expanded', 'true');
  await expectAccessible(page);

  await page.keyboard.type('be');
  const second = page.getByRole('option').nth(1);
  await expect(second).toContainText('Ben Okafor');
  await page.keyboard.press('ArrowDown');
  await expect(second).toHaveAttribute('aria-selected', 'true');
  await expect(editor).toHaveAttribute('aria-activedescendant', (await second.getAttribute('id')) ?? '');
  await page.keyboard.press('Enter');
  await expect(list).toBeHidden();
  await expect(editor).toHaveText('mail a@b, @Ben Okafor ');

  await page.keyboard.press('Backspace');
  await expect(editor).toHaveText('mail a@b, ');

  await page.keyboard.type('@');
  await expect(list).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(list).toBeHidden();
  await page.keyboard.type('be');
  await expect(editor).toHaveText('mail a@b, @be');
  await expect(list).toBeHidden();
});

test('a mention stays whole or becomes text, whatever is typed into it', async ({ page }) => {
  const editor = await openMentions(page);
  const mentions = editor.locator('.kavo-mention');
  const moveTo = async (position: number) => {
    await page.keyboard.press('Home');
    for (let i = 0; i < position; i++) {
      await page.keyboard.press('ArrowRight');
    }
  };
  await editor.focus();
  await mention(page, 'Ben Okafor');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.type(', hi');
  await moveTo(0);
  await page.keyboard.type('(');
  await expect(editor).toHaveText('(@Ben Okafor, hi ');
  await expect(mentions).toHaveText('@Ben Okafor');

  await moveTo(4);
  await page.keyboard.press('Shift+ArrowRight');
  await page.keyboard.press('Shift+ArrowRight');
  await page.keyboard.type('x');
  await expect(editor).toHaveText('(x, hi ');

  await moveTo(0);
  await mention(page, 'Ben Okafor');
  await moveTo(3);
  await page.keyboard.type('x');
  await expect(editor).toHaveText('@Bexn Okafor (x, hi ');
  await expect(mentions).toHaveCount(0);
});

test('text is kept to the letter, however it comes', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const editor = await openMentions(page);
  const paste = async (text: string, html: string) => {
    await page.evaluate(
      ([text, html]) =>
        navigator.clipboard.write([new ClipboardItem({ 'text/plain': text!, 'text/html': html! })]),
      [text, html],
    );
    await page.keyboard.press('Control+V');
  };
  const lines = () => editor.locator('p').evaluateAll((all) => all.map((line) => line.textContent));
  await editor.focus();

  await paste('a  b 👩‍👩‍👧\n\n\t<b>שלום</b>', '<h1>a b</h1><img src="x">');
  await expect.poll(lines).toEqual(['a  b 👩‍👩‍👧', '', '\t<b>שלום</b>']);
  await page.keyboard.press('Control+A');
  await paste('the plan', '<p>the <a href="https://a.example/x"><b>plan</b></a></p>');
  await expect.poll(lines).toEqual(['the https://a.example/x']);
  await page.keyboard.press('Control+A');
  // A mail program marks where an answer begins, and what was copied before.
  await paste(
    'See gate 7:\n\n1.\tLock it\n2.\tRead the map/plan\nUntil 5',
    `<p>See <a name="x">gate 7</a>:</p><p>Lock it</p><p>Read the <a href="https://a.example/x">map</a>/<a href="https://a.example/y">plan</a></p>
    <p>Until <a href="calendar:5">5</a></p>`,
  );
  await expect
    .poll(lines)
    .toEqual([
      'See gate 7:',
      '',
      '1.\tLock it',
      '2.\tRead the https://a.example/x /https://a.example/y',
      'Until 5',
    ]);
  await page.keyboard.press('Control+A');
  // A mail whose links lead through a check, but for what is cut off.
  await paste(
    'See https://a.example/plan and https://a.example/.../ros',
    `<p>See <a href="https://check.example/?${'x'.repeat(200)}">https://a.example/plan</a> and
    <a href="https://a.example/roster">https://a.example/.../ros</a></p>`,
  );
  await expect.poll(lines).toEqual(['See https://a.example/plan and https://a.example/roster']);
  await page.keyboard.press('Control+A');
  // A message that is passed on from one chat to another.
  await paste(
    'Mon  5:00\na.example\nMon.pdf',
    '<p>Mon  5:00\n<a href="http://a.example">a.example</a>\n<a href="http://a.example/Mon.pdf">Mon.pdf</a></p>',
  );
  await expect.poll(lines).toEqual(['Mon  5:00', 'a.example', 'http://a.example/Mon.pdf']);
  await page.keyboard.press('Control+A');
  await paste('Ada\t\tlate', '<table><tr><td>Ada</td><td></td><td>late</td></tr></table>');
  await expect.poll(lines).toEqual(['Ada |  | late']);

  // An input method, which shows a word before it is there. Safari selects it meanwhile.
  const input = await context.newCDPSession(page);
  await page.keyboard.press('Control+A');
  await page.keyboard.type('@');
  await input.send('Input.imeSetComposition', { text: 'am', selectionStart: 0, selectionEnd: 2 });
  await expect(page.getByRole('option')).toHaveCount(1);
  await page.getByRole('option', { name: 'Amara Diallo' }).click();
  await expect(editor).toHaveText('@Amara Diallo ');
  await input.send('Input.imeSetComposition', { text: 'にほ', selectionStart: 2, selectionEnd: 2 });
  await input.send('Input.insertText', { text: '日本' });
  await expect(editor).toHaveText('@Amara Diallo 日本');

  await page.keyboard.press('Control+A');
  await page.keyboard.press('Control+X');
  await expect(editor).toHaveText('');
  await page.keyboard.press('Control+V');
  await expect(editor.locator('.kavo-mention')).toHaveText('@Amara Diallo');
});

test('a field of a form shows a stored text, keeps to its limit and tells what to store', async ({
  page,
}) => {
  await openMentions(page);
  const field = page.getByRole('combobox', { name: 'On leave message' });
  const stored = page.locator('kavo-rich-text-editor-form small');
  const storedText =
    'Ask @0a1b2c3d-0000-4000-8000-00000000000a, or @0a1b2c3d-0000-4000-8000-00000000000b as before';
  await expect(field).toContainText('Ask @محمد العلي, or @Emil Novák as before');
  await expect(stored).toContainText(storedText);

  await field.focus();
  await page.keyboard.press('PageDown');
  await page.keyboard.insertText('👩‍👩‍👧'.repeat(200));
  await expect
    .poll(async () => [...new Intl.Segmenter().segment((await field.textContent()) ?? '')].length)
    .toBe(199);
  await page.keyboard.press('Enter');
  await expect(field.locator('p')).toHaveCount(1);
  await page.keyboard.press('PageUp');
  await page.keyboard.press('Delete');
  await expect(stored).toContainText(storedText.slice(1));

  const disabled = page.getByRole('textbox', { name: 'People' });
  await expect(disabled).toHaveAttribute('contenteditable', 'false');
});

test('what is pasted beyond the limit is cut at its end, and the caret stays behind it', async ({ page }) => {
  await openMentions(page);
  const field = page.getByRole('combobox', { name: 'On leave message' });
  await field.fill('Ask Ben.');
  await page.keyboard.press('PageUp');
  await page.keyboard.type('Back on Monday. ');
  await field.evaluate((editor, text) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', text);
    editor.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, 'x'.repeat(201));
  // The line break at the end counts too.
  const kept = 'x'.repeat(199 - 'Back on Monday. Ask Ben.'.length);
  await expect(field).toHaveText(`Back on Monday. ${kept}Ask Ben.`);
  await page.keyboard.press('Backspace');
  await page.keyboard.type('.');
  await expect(field).toHaveText(`Back on Monday. ${kept.slice(1)}.Ask Ben.`);
});

test('an editor whose code got lost on its way is there after all', async ({ page }) => {
  let isLost = false;
  await page.route('**/chunk-*.js', async (route) => {
    const file = await route.fetch();
    if (!isLost && (await file.text()).includes('ql-container')) {
      isLost = true;
      await route.abort();
    } else {
      await route.fulfill({ response: file });
    }
  });
  const editor = await openMentions(page);
  await editor.fill('Soup?');
  await expect(editor).toHaveText('Soup?');
  expect(isLost).toBe(true);
});

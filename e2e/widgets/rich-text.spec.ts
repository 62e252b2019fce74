import { type Locator, type Page } from '@playwright/test';
import { expectAccessible } from '../support/accessibility';
import { expect, signIn, test, WIDGETS_BUILD } from '../support/tenant';

test.use({ clientFolder: WIDGETS_BUILD });

/** An empty editor, and the same document as others read it. */
async function openEditor(page: Page): Promise<{ text: Locator; read: Locator }> {
  await signIn(page, 'ada', '/widgets/rich-text');
  const text = page.getByRole('textbox', { name: 'Description' });
  await text.press('ControlOrMeta+a');
  await text.press('Delete');
  // An emptied list stays one until it is left.
  await text.press('Backspace');
  return { text, read: page.locator('#written') };
}

/** What somebody does before the photo is chosen comes first. */
async function addPhoto(page: Page, before?: () => Promise<unknown>): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Image' }).click();
  const files = await chooser;
  await before?.();
  await files.setFiles('tenant-server/company/files/demo/party.jpg');
}

test('a document is written with all its formats by keys alone', async ({ page }) => {
  const { text, read } = await openEditor(page);
  const { keyboard } = page;
  /** Goes to a button by its arrows, presses it, and is back in the text. */
  const press = async (name: string) => {
    await keyboard.press('Alt+F10');
    const button = page.getByRole('toolbar').getByRole('button', { name, exact: true });
    while (!(await button.evaluate((element) => element === document.activeElement))) {
      await keyboard.press('ArrowRight');
    }
    await keyboard.press('Enter');
  };

  await press('Heading');
  await keyboard.type('Lunch');
  await keyboard.press('Enter');
  await press('Bold');
  await keyboard.type('Today');
  await press('Bold');
  await keyboard.type(' soup');
  await keyboard.press('Shift+Control+ArrowLeft');

  await press('Link');
  const address = page.getByRole('textbox', { name: 'Link address' });
  await expect(address).toBeFocused();
  await keyboard.press('Escape');
  await expect(text).toBeFocused();
  await press('Link');
  await expect(address).toBeFocused();
  await expectAccessible(page);
  const refusal = page.getByRole('alert');
  await keyboard.type('soup');
  await keyboard.press('Enter');
  await expect(refusal).toHaveText('This address cannot be used. Please check it.');
  await keyboard.press('ControlOrMeta+a');
  await keyboard.type('kavo.app/soup');
  await keyboard.press('Enter');
  await expect(read.getByRole('link', { name: 'soup' })).toHaveAttribute('href', 'http://kavo.app/soup');
  await keyboard.press('Shift+Control+ArrowLeft');
  await keyboard.type('stew');

  await keyboard.press('End');
  await keyboard.press('Enter');
  await expect(read.getByRole('link', { name: 'stew' })).toHaveAttribute('href', 'http://kavo.app/soup');
  await keyboard.type('- one');
  await keyboard.press('Enter');
  await keyboard.press('Tab');
  await keyboard.type('two');
  await expect(read.locator('ul ul li')).toHaveText('two');
  await keyboard.press('Enter');
  await keyboard.press('Enter');
  await keyboard.press('Enter');

  await press('Video');
  await expect(page.locator('kavo-address-prompt input')).toBeFocused();
  await keyboard.type('https://a.example/film');
  await keyboard.press('Enter');
  await expect(refusal).toBeVisible();
  await keyboard.press('ControlOrMeta+a');
  await keyboard.type('https://vimeo.com/4711');
  await keyboard.press('Enter');
  await expect(read.locator('iframe')).toHaveAttribute('src', /vimeo\.com\/video\/4711/);

  await expect(read.getByRole('heading', { name: 'Lunch' })).toBeVisible();
  await expect(read.locator('strong')).toHaveText('Today');
  await expect(text).toBeFocused();
  await keyboard.press('Tab');
  await expect(text).not.toBeFocused();
});

test('numbers are read as they were typed, also those of dates and of steps below a photo', async ({
  page,
}) => {
  const { text, read } = await openEditor(page);
  await text.pressSequentially('24. December\n1. January\n6. January\n1. Open the gate\n');
  await addPhoto(page);
  await expect(read.locator('img')).toBeVisible();
  await text.pressSequentially('2. Drive in\n1. Lamp\nDates\n1. 24. December\n26. December\n\n');
  await text.pressSequentially('Agenda\n1. Welcome\nReport\n24. December: party\n\n');
  await text.pressSequentially('Holidays\n1. 1. 2027: New Year\n6. 1. 2027: Epiphany\nClosed on');
  await addPhoto(page);
  await expect(read.locator('img')).toHaveCount(2);
  await page.getByRole('button', { name: 'Numbered list' }).click();
  await text.pressSequentially('31. December');

  const lines = read.locator('p, li');
  await expect(lines).toHaveText([
    '24. December',
    'January',
    '6. January',
    'Open the gate',
    'Drive in',
    '1. Lamp',
    'Dates',
    '24. December',
    '26. December',
    'Agenda',
    'Welcome',
    'Report',
    '24. December: party',
    'Holidays',
    '1. 2027: New Year',
    '6. 1. 2027: Epiphany',
    'Closed on',
    '31. December',
  ]);
  await expect(read.locator('ol')).toHaveText([
    'January',
    'Open the gate',
    'Drive in',
    '24. December26. December',
    'WelcomeReport24. December: party',
    '1. 2027: New Year',
    '31. December',
  ]);
});

test('a link is changed and taken away where the caret is', async ({ page }) => {
  const { text, read } = await openEditor(page);
  await text.pressSequentially('see kavo.app ');
  const link = read.getByRole('link');
  await expect(link).toHaveAttribute('href', 'http://kavo.app');

  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('Tab');
  const address = page.getByRole('textbox', { name: 'Link address' });
  await expect(address).toHaveValue('http://kavo.app');
  await address.fill('https://kavo.app/new');
  await address.press('Enter');
  await expect(link).toHaveAttribute('href', 'https://kavo.app/new');

  await text.getByRole('link').click();
  await page.getByRole('button', { name: 'Delete' }).click();
  await expect(link).toHaveCount(0);
  await expect(read).toHaveText('see kavo.app ');
});

test('a photo is put into the text once, and stays after its upload', async ({ page }) => {
  const { text, read } = await openEditor(page);
  await text.pressSequentially('before');
  await addPhoto(page);

  await expect(read.locator('img')).toHaveAttribute('data-uploading', 'yes');
  await text.pressSequentially('after');
  await expect(read.locator('img[data-uploading="no"]#file-0')).toHaveCount(1);
  await expect(read).toHaveText('beforeafter');
});

test('markup in a plain text is shown as it was typed, and its address leads where it says', async ({
  page,
}) => {
  await signIn(page, 'ada', '/widgets/rich-text');
  const typed = page.locator('kavo-example', { hasText: 'Plain texts' }).locator('p').first();
  await expect(typed.getByRole('link')).toHaveAttribute('href', 'http://a.example/x');
  await expect(typed).toHaveText('<b>hi</b> "http://a.example/x"');
});

test('a page of a word processor leaves clean text', async ({ page }) => {
  const { text, read } = await openEditor(page);
  const html = `<html xmlns:o="urn:schemas-microsoft-com:office:office" xmlns:w="urn:schemas-microsoft-com:office:word">
    <head><style><!-- @list l0:level1 { mso-level-number-format:bullet; } --></style></head><body lang=EN-US><!--StartFragment-->
    <h1><span style='color:#2F5496'>Fire drill<o:p></o:p></span></h1>
    <p class=MsoNormal>Leave by <b style='mso-bidi-font-weight:normal'>gate 2</b>, as
    always.<o:p></o:p></p>
    <p class=MsoListParagraph style='margin-left:36.0pt;text-indent:-18.0pt;mso-list:l0 level1 lfo1'><![if !supportLists]><span
    style='font-family:Symbol'><span style='mso-list:Ignore'>·<span style='font:7.0pt "Times New Roman"'>&nbsp;&nbsp;
    </span></span></span><![endif]>Helmet<o:p></o:p></p>
    <img src="file:///C:/Temp/clip_image001.png"><!--EndFragment--></body></html>`;
  await text.evaluate((editor, html) => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/html', html);
    editor.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  }, html);
  await expect(read).toContainText('Helmet');
  const markup = await read.evaluate(({ innerHTML }) => innerHTML.replace(/ (dir|style)="[^"]*"/g, ''));
  expect(markup).toBe(
    '<h3>Fire drill</h3><p>Leave by <strong>gate 2</strong>, as always.</p><ul><li>Helmet</li></ul>',
  );
});

test('paragraphs that were copied from a page bring no line break along, and make items among items', async ({
  page,
  context,
}) => {
  const { text, read } = await openEditor(page);
  const source = await context.newPage();
  await source.setContent('<p>Soup is back.</p><p>Hall 2</p><p>See you!</p>');
  await source.getByText('Soup').click({ clickCount: 3 });
  await source.keyboard.press('ControlOrMeta+c');

  await page.bringToFront();
  await text.pressSequentially('- News: ');
  await page.keyboard.press('ControlOrMeta+v');
  await expect(read).toHaveText('News: Soup is back.');
  await page.keyboard.type(' Today');
  await expect(read.locator('li')).toHaveText('News: Soup is back. Today');

  await source.bringToFront();
  await source.keyboard.press('ControlOrMeta+a');
  await source.keyboard.press('ControlOrMeta+c');
  await page.bringToFront();
  await text.press('Home');
  await page.keyboard.press('ControlOrMeta+v');
  await expect(read.locator('li')).toHaveText([
    'Soup is back.',
    'Hall 2',
    'See you!News: Soup is back. Today',
  ]);
});

test("the word that a phone's keyboard still shows takes part in all that is done to the text", async ({
  page,
  context,
}) => {
  const { text, read } = await openEditor(page);
  const input = await context.newCDPSession(page);
  const compose = (word: string) =>
    input.send('Input.imeSetComposition', {
      text: word,
      selectionStart: word.length,
      selectionEnd: word.length,
    });
  const press = (name: string) =>
    page.getByRole('toolbar').getByRole('button', { name, exact: true }).click();
  const greyText = () => text.evaluate((element) => getComputedStyle(element, '::before').display);

  await expect.poll(greyText).toBe('block');
  await compose('Milk');
  await expect.poll(greyText).toBe('none');
  await press('List');
  await expect(read.locator('li')).toHaveText('Milk');

  await page.keyboard.type(' and ');
  await press('Bold');
  await compose('tea');
  await press('Bold');
  await expect(page.getByRole('button', { name: 'Bold' })).toHaveAttribute('aria-pressed', 'false');
  await page.keyboard.type(', see kavo.app/');
  await addPhoto(page, () => compose('tea'));
  await expect(read.locator('img')).toBeVisible();
  await page.keyboard.type('Thanks');
  await expect(read.locator('li')).toHaveText(['Milk and tea, see kavo.app/tea', 'Thanks']);
  await expect(read.locator('strong')).toHaveText('tea');
  await expect(read.getByRole('link')).toHaveAttribute('href', 'http://kavo.app/tea');
});

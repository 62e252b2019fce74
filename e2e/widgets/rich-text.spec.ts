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

  await keyboard.press('End');
  await keyboard.press('Enter');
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
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Image' }).click();
  await (await chooser).setFiles('tenant-server/company/files/demo/party.jpg');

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

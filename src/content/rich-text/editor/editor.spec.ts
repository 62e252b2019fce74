import { type FormattedBody, insertOp } from '@kavo/model/rich-text/formatted-body';
import { type UploadItem, type UploadState } from '@kavo/model/uploads/upload-item';
import { type Op } from 'quill/core';
import { BodyImageUploads, createEditor } from './create-editor';

const WORD = `<html xmlns:o="urn:schemas-microsoft-com:office:office"
xmlns:w="urn:schemas-microsoft-com:office:word" xmlns="http://www.w3.org/TR/REC-html40">
<head><meta name=Generator content="Microsoft Word 15"><style><!--
 /* Font Definitions */ @font-face {font-family:Calibri;}
 @list l0:level1 {mso-level-number-format:bullet; mso-level-text:\\F0B7;}
 @list l0:level2 {mso-level-number-format:bullet; mso-level-text:o;}
--></style></head>
<body lang=EN-US link="#0563C1" style='tab-interval:35.4pt'><!--StartFragment-->
<h1><span lang=EN-US style='color:#2F5496;mso-ansi-language:EN-US'>Safety week<o:p></o:p></span></h1>
<p class=MsoNormal style='margin-bottom:8.0pt;line-height:107%'><span style='font-size:11.0pt;color:black'>Wear
a <b style='mso-bidi-font-weight:normal'>helmet</b>, see <a href="https://a.example/rules?x=1"><span
style='color:#0563C1'>the rules</span></a><a href="#_ftn1" name="_ftnref1"><sup>[1]</sup></a>.<o:p></o:p></span></p>
<p class=MsoNormal><o:p>&nbsp;</o:p></p>
<p class=MsoListParagraphCxSpFirst style='text-indent:-18.0pt;mso-list:l0 level1 lfo1'><![if !supportLists]><span
style='font-family:Symbol'><span style='mso-list:Ignore'>·<span style='font:7.0pt "Times New Roman"'>&nbsp;&nbsp;&nbsp;
</span></span></span><![endif]>Halls<o:p></o:p></p>
<p class=MsoListParagraphCxSpLast style='margin-left:72.0pt;text-indent:-18.0pt;mso-list:l0 level2 lfo1'><![if !supportLists]><span
style='mso-list:Ignore'>o<span>&nbsp;&nbsp; </span></span><![endif]>1 to 4<o:p></o:p></p>
<p class=MsoNormal><img width=60 height=40 src="file:///C:/Users/ada/AppData/Local/Temp/clip_image002.jpg" v:shapes="x"></p>
<!--EndFragment--></body></html>`;

const ONLINE_DOCUMENT = `<meta charset='utf-8'><b style="font-weight:normal;" id="docs-internal-guid-4f8f6a5c-7fff">
<p dir="ltr" style="line-height:1.38;margin-top:0pt;"><span style="font-size:11pt;font-family:Arial,sans-serif;color:#000000;background-color:transparent;font-weight:700;white-space:pre-wrap;">Early</span><span style="color:#000000;font-weight:400;white-space:pre-wrap;"> shift, see </span><a href="https://a.example/plan" style="text-decoration:none;"><span style="color:#1155cc;text-decoration:underline;white-space:pre-wrap;">the plan</span></a></p>
<ol style="margin-top:0;padding-inline-start:48px;"><li dir="ltr" style="list-style-type:decimal;color:#000000;" aria-level="1"><p dir="ltr" role="presentation"><span style="color:#000000;font-style:italic;">Gate 4</span></p></li></ol></b>`;

const FREE_OFFICE = `<!DOCTYPE html><html><head><title></title><meta name="generator" content="LibreOffice 7.4 (Linux)"/>
<style type="text/css">p { line-height: 115%; margin-bottom: 0.25cm; background: transparent }</style></head>
<body lang="de-DE" dir="ltr"><p style="line-height: 100%; margin-bottom: 0cm"><font face="Liberation Serif, serif"><font size="3" style="font-size: 12pt"><u>Kantine</u> heute auf</font></font> kavo.app</p>
<table width="100%" cellpadding="4"><tr valign="top"><td width="50%"><p>Suppe</p></td><td><p>3 €</p></td></tr></table>
<script>track('copy')</script></body></html>`;

const bullet = { list: 'bullet' };

describe('the editor of documents', () => {
  const chosen = vi.fn();
  const open = () => createEditor(document.body.appendChild(document.createElement('div')), chosen);
  const written = (ops: Op[]) => {
    const editor = open();
    editor.setContents(ops);
    return editor.getContents().ops;
  };

  it.each([
    {
      from: 'a word processor',
      html: WORD,
      ops: [
        insertOp('Safety week'),
        insertOp('\n', { header: 1 }),
        insertOp('Wear a '),
        insertOp('helmet', { bold: true }),
        insertOp(', see '),
        insertOp('the rules', { link: 'https://a.example/rules?x=1' }),
        insertOp('[1]', { script: 'super' }),
        insertOp('.\n\nHalls'),
        insertOp('\n', bullet),
        insertOp('1 to 4'),
        insertOp('\n', { ...bullet, indent: 1 }),
      ],
    },
    {
      from: 'a document on the web',
      html: ONLINE_DOCUMENT,
      ops: [
        insertOp('Early', { bold: true }),
        insertOp(' shift, see '),
        insertOp('the plan', { link: 'https://a.example/plan' }),
        insertOp('\n'),
        insertOp('Gate 4', { italic: true }),
        insertOp('\n', { list: 'ordered' }),
      ],
    },
    {
      from: 'a free office',
      html: FREE_OFFICE,
      ops: [
        insertOp('Kantine', { underline: true }),
        insertOp(' heute auf '),
        insertOp('kavo.app', { link: 'http://kavo.app' }),
        insertOp('\nSuppe | 3 €'),
      ],
    },
    {
      from: 'a spreadsheet',
      html: `<table><tr><th>Name</th><th colspan=2>Shift</th></tr>
        <tr>
          <td rowspan=2><b>Ada</b></td>
          <td></td>
          <td><p>late</p><p>hall 2</p></td>
        </tr>
        <tr><td>early</td></tr></table>`,
      ops: [
        insertOp('Name | Shift\n'),
        insertOp('Ada', { bold: true }),
        insertOp(' |  | late hall 2\n | early'),
      ],
    },
    {
      from: 'a mail',
      html: '<table><tr><td><p>Hello,</p><ul><li>gate 4</li></ul></td></tr><tr><td>Ben</td></tr></table><p>Acme</p>',
      ops: [insertOp('Hello,\ngate 4'), insertOp('\n', bullet), insertOp('Ben\nAcme')],
    },
    {
      from: 'a message, whose lines are seen as they are',
      html: '<meta charset="utf-8"><p>Ben\nOkafor</p><div><span>Gates:\n  4\n\n  5</span><b>!</b></div>',
      text: 'Ben Okafor\r\nGates:\r\n  4\r\n\r\n  5!',
      ops: [insertOp('Ben Okafor\nGates:\n  4\n\n  5'), insertOp('!', { bold: true })],
    },
    {
      from: 'a signature',
      html: '<p class=MsoNormal>Ada<br>\nHall 2</p>',
      text: 'Ada\r\nHall 2',
      ops: [insertOp('Ada\nHall 2')],
    },
    {
      from: 'a plain text',
      html: '',
      text: 'see kavo.app now',
      ops: [insertOp('see '), insertOp('kavo.app', { link: 'http://kavo.app' }), insertOp(' now')],
    },
  ])('keeps clean text of $from', ({ html, text, ops }) => {
    expect(written(open().clipboard.convert({ html, text }).ops)).toEqual(written(ops));
  });

  it('counts pasted lines of Windows as it writes them: the caret goes behind them', () => {
    expect(open().clipboard.convert({ text: 'one\r\ntwo\r\n' }).length()).toBe('one\ntwo\n'.length);
  });

  it('gives back every document as it was', () => {
    const image = { id: '7f', url: '/media/7f?width=500', uploading: 'no' as const };
    const body: FormattedBody = [
      { insert: 'Plan', attributes: { bold: true, color: '#F00', link: 'http://a.example/' } },
      { insert: '\n', attributes: { header: 1 } },
      { insert: '@Ada', attributes: { link: '7c1d2e3f-0000-4000-8000-00000000zzzz' } },
      { insert: ' H' },
      { insert: '2', attributes: { script: 'sub', italic: true, underline: true, strike: true } },
      { insert: '\n', attributes: { list: 'ordered', indent: 2 } },
      { insert: { image } },
      { insert: '\n\tend 👩‍🚒\n' },
    ];

    // As the store hands it out.
    body.forEach(Object.freeze);

    expect(written(Object.freeze(body) as FormattedBody)).toEqual(body);
  });

  it('lets no other kind of address into a link', () => {
    const editor = open();
    editor.setContents([{ insert: 'x', attributes: { link: 'javascript:alert(1)' } }, { insert: '\n' }]);
    expect(editor.root.querySelector('a')?.getAttribute('href')).toBe('about:blank');
  });

  it.each([
    { typed: ' ', links: ['http://kavo.app/x'] },
    { typed: '\n', links: ['http://kavo.app/x'] },
    { typed: 'y', links: [] },
  ])('links an address once it is complete: $typed', ({ typed, links }) => {
    const editor = open();
    Array.from(`see kavo.app/x${typed}`).forEach((character, index) => {
      editor.insertText(index, character, 'user');
    });

    expect(Array.from(editor.root.querySelectorAll('a'), ({ href }) => href)).toEqual(links);
  });

  it.each([
    { at: 4, length: 3, typed: 'hr', links: ['mailto:hr@kavo.app'] },
    { at: 13, length: 3, typed: 'com', links: ['mailto:ben@kavo.com'] },
    { at: 4, length: 12, typed: 'her', links: [] },
  ])('lets a corrected address lead where it says: $links', ({ at, length, typed, links }) => {
    const editor = open();
    editor.insertText(0, 'Ask ben@kavo.app ', 'user');
    // As browsers do: what replaces a word is formatted as its first letter was.
    const formats = editor.getFormat(at, 1);
    editor.deleteText(at, length, 'user');
    editor.insertText(at, typed, formats, 'user');
    editor.insertText(editor.getLength() - 1, ' ', 'user');

    expect(Array.from(editor.root.querySelectorAll('a'), ({ href }) => href)).toEqual(links);
  });

  it('keeps the pictures in a text in step with their uploads', async () => {
    const editor = open();
    const images = new BodyImageUploads(editor);
    const upload = (uploadId: number, state: UploadState) =>
      ({ uploadId, previewUrl: `blob:${uploadId}`, ...state }) as UploadItem;
    const shown = () =>
      editor
        .getContents()
        .ops.map(({ insert }) => (insert as { image?: object } | undefined)?.image)
        .filter(Boolean);
    const loading: UploadState = { status: 'Loading', progress: 1 };

    const title = document.body.appendChild(document.createElement('textarea'));
    title.focus();
    images.sync([upload(0, { status: 'NotAsked' }), upload(1, loading)]);
    expect(document.activeElement).toBe(title);
    images.sync([upload(0, loading), upload(1, loading)]);
    expect(shown()).toEqual([
      { id: '0', url: 'blob:0', uploading: 'yes' },
      { id: '1', url: 'blob:1', uploading: 'yes' },
    ]);

    images.sync([upload(0, { status: 'Done', data: { fileId: 'f' } }), upload(1, { status: 'Error' })]);
    expect(shown()).toEqual([{ id: 'f', url: 'blob:0', uploading: 'no' }]);

    // Cut out while it was on its way, and pasted now; then one of another document.
    const paste = async (image: object) => {
      editor.setContents([]);
      editor.insertEmbed(0, 'image', image, 'user');
      await Promise.resolve();
      return shown();
    };
    expect(await paste({ id: '0', url: 'blob:0', uploading: 'yes' })).toEqual([
      { id: 'f', url: 'blob:0', uploading: 'no' },
    ]);
    expect(await paste({ id: 'other', url: '/media/other' })).toEqual([]);
    expect(await paste({ id: 'f', url: 'blob:0' })).toHaveLength(1);

    images.sync([]);
    expect(shown()).toEqual([]);
  });

  it.each([
    { what: 'behind the last words, where one goes on below it', at: 7, shown: 'one\ntwo\n[]|' },
    { what: 'behind an item of a finished list, which gets no other one', at: 3, shown: 'one\n[]|two' },
    {
      what: 'where it was chosen, though one has typed on',
      at: 7,
      typed: ' more',
      shown: 'one\ntwo\n[] more|',
    },
    {
      what: 'below its step, though one has begun the next',
      at: 7,
      typed: '\nnext',
      shown: 'one\ntwo\n[]next|',
    },
  ])('puts a picture $what', ({ at, typed = '', shown }) => {
    const editor = open();
    const images = new BodyImageUploads(editor);
    // Nothing has a place on the page here.
    editor.scrollSelectionIntoView = () => undefined;
    const item = insertOp('\n', { list: 'ordered' });
    editor.setContents([insertOp('one'), item, insertOp('two'), item]);
    editor.setSelection(at, 'silent');
    images.keepPlace();
    editor.insertText(at, typed, 'user');
    editor.setSelection(at + typed.length, 'silent');
    images.sync([{ uploadId: 0, status: 'NotAsked' } as UploadItem]);

    editor.insertText(editor.getSelection()!.index, '|');
    const lines = editor.getContents().ops.map(({ insert }) => (typeof insert === 'string' ? insert : '[]'));
    expect(lines.join('').trimEnd()).toBe(shown);
  });

  it('takes back a picture with one step, also when its upload is done', () => {
    const editor = open();
    const images = new BodyImageUploads(editor);
    const upload = (state: UploadState) => ({ uploadId: 0, previewUrl: 'blob:0', ...state }) as UploadItem;
    const count = () => editor.root.querySelectorAll('img').length;
    images.sync([upload({ status: 'NotAsked' })]);
    images.sync([upload({ status: 'Done', data: { fileId: 'f' } })]);
    expect(count()).toBe(1);
    editor.history.undo();
    expect([count(), images.deleted()]).toEqual([0, ['f']]);
    editor.history.redo();
    expect([count(), images.deleted()]).toEqual([1, []]);
  });

  it('keeps a picture whose upload ends while a word is unfinished', async () => {
    const editor = open();
    const images = new BodyImageUploads(editor);
    const upload = (state: UploadState) => ({ uploadId: 0, previewUrl: 'blob:0', ...state }) as UploadItem;
    images.sync([upload({ status: 'NotAsked' })]);
    editor.root.dispatchEvent(new CompositionEvent('compositionstart'));
    images.sync([upload({ status: 'Done', data: { fileId: 'f' } })]);
    editor.root.dispatchEvent(new CompositionEvent('compositionend'));
    await Promise.resolve();
    expect(editor.getContents().ops[0]?.insert).toMatchObject({ image: { id: 'f' } });
    expect(images.deleted()).toEqual([]);
  });

  it('knows which pictures somebody has deleted, also before they are uploaded, and which only a draft lacks', async () => {
    const editor = open();
    const images = new BodyImageUploads(editor);
    const upload = (state: UploadState) => ({ uploadId: 0, previewUrl: 'blob:0', ...state }) as UploadItem;
    images.sync([upload({ status: 'NotAsked' })]);
    editor.history.cutoff();
    editor.deleteText(0, 1, 'user');
    expect(images.deleted()).toEqual(['0']);
    images.sync([upload({ status: 'Done', data: { fileId: 'f' } })]);
    editor.history.undo();
    await Promise.resolve();
    expect(editor.root.querySelector('img')?.id).toBe('f');
    expect(images.deleted()).toEqual([]);

    editor.setContents([{ insert: 'From another tab\n' }], 'api');
    expect(images.deleted()).toEqual([]);
  });
});

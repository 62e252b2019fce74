import { ContentProcessorService } from './content-processor.service';
import { SyntaxHighlightingContentProcessor } from './syntax-highlighting-content-processor';

const processor = new SyntaxHighlightingContentProcessor(new ContentProcessorService(), 'Copy');
const block = (markup: string) =>
  `<code class="kavo-codeblock"><pre>${markup}</pre>` +
  '<span class="kavo-code__copy" role="button" tabindex="0" aria-label="Copy"></span></code>';
const inline = (markup: string) => `<code class="kavo-codeblock--inline"><span>${markup}</span></code>`;
const PYTHON = 'def f():\n\treturn "<b>"';
const PLAIN = 'def f():\n    return &quot;&lt;b&gt;&quot;';

describe('code in a message', () => {
  it.each([
    ['a word', 'run `a<b>.example\t` & wait', `run ${inline('a&lt;b&gt;.example    ')} &amp; wait`],
    ['no word', 'two `` here', 'two `` here'],
    ['apostrophes', 'hab`s gesehen, geht`s?', 'hab`s gesehen, geht`s?'],
    ['a block', `see\n\`\`\`\n${PYTHON}\n\`\`\` now\n<i>`, `see\n${block(PLAIN)} now\n&lt;i&gt;`],
    ['a block that begins at once', '```let a\nlet b\n```', block('let a\nlet b')],
    ['an alias', `\`\`\`py\n${PYTHON}\n\`\`\``, block(PLAIN)],
    ['another case', `\`\`\`Python\n${PYTHON}\n\`\`\``, block(PLAIN)],
    ['an empty block', 'a```\n\n```', 'a'],
    ['two blocks', `\`\`\`\n1\n\`\`\`\n\`\`\`\n2\n\`\`\``, `${block('1')}\n${block('2')}`],
    ['an open fence', '```\nlet `a` = 1', '```\nlet ' + inline('a') + ' = 1'],
  ])('is shown for %s', (_, text, markup) => {
    expect(processor.processContent(text)).toBe(markup);
  });

  it('gets colours in a known language once these have arrived', async () => {
    const markup = () => processor.processContent(`\`\`\`python\n${PYTHON}\n\`\`\``);
    expect(markup()).toBe(block(PLAIN));
    await vi.waitFor(() => expect(markup()).toContain('<span class="hljs-keyword">def</span>'));
    expect(markup()).toContain('&lt;b&gt;');
  });

  it('gets colours up to a length only, all blocks together', async () => {
    const block = `\`\`\`python\n${'def '.repeat(300)}\n\`\`\`\n`;
    const coloured = () => processor.processContent(block + block + block).match(/<pre><span/g)?.length;
    await vi.waitFor(() => expect(coloured()).toBe(1));
  });

  it('is looked for once in a text of nothing but backticks', () => {
    // Begun anew at each of them, the search would take minutes.
    const text = '`'.repeat(500_000) + '\n' + '`\n'.repeat(250_000);
    expect(processor.processContent(text)).toBe(text);
  }, 20_000);
});

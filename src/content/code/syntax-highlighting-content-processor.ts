import { escapeHtml } from '@kavo/platform/text/escape-html';
import { tabsToSpaces } from '@kavo/platform/text/tabs-to-spaces';
import { lateLibrary } from '../late-library';
import { markText } from '../marked-text';
import { type ContentProcessorService } from './content-processor.service';
import { type HighlightLanguage, highlightLanguages } from './highlight-languages';

const highlighter = lateLibrary(async () => (await import('./highlighter')).highlighter);

/** In "so geht`s" the sign is an apostrophe. Chinese has no blanks between words and code. */
const INLINE_CODE = /(?<![\p{Script=Latin}\p{Script=Cyrillic}\p{Script=Greek}\p{N}])`([^`\n]+)`/gu;

/** For the blocks of one text together. Some code takes a highlighter a time that grows with the square of its length. */
const MOST_COLOURED = 1500;

/** Shows what stands between backticks as code; another processor shows the rest. */
export class SyntaxHighlightingContentProcessor implements ContentProcessorService {
  readonly copyButtonClass = 'kavo-code__copy';
  readonly codeBlockClass = 'kavo-codeblock';

  constructor(
    private readonly base: ContentProcessorService,
    /** What a screen reader calls the copy button. */
    private readonly copyLabel: string,
  ) {}

  processContent<Value>(value: Value): Value | string {
    return typeof value === 'string' ? this.processSyntaxHighlighting(value) : value;
  }

  private processSyntaxHighlighting(text: string): string {
    let length = 0;
    const blocks = findCodeBlocks(text).map(({ index, lastIndex, language, code }) => {
      length += code.length;
      const markup = this.processCodeBlock(length > MOST_COLOURED ? 'plaintext' : language, code);
      return { index, lastIndex, markup };
    });
    return markText(text, blocks, (rest) => this.processNonCodeBlock(rest));
  }

  private processNonCodeBlock(text: string): string {
    const pieces = Array.from(text.matchAll(INLINE_CODE), ({ index, 0: whole, 1: code = '' }) => ({
      index,
      lastIndex: index + whole.length,
      markup: this.processInlineCode(code),
    }));
    return markText(text, pieces, (rest) => this.base.processContent(rest));
  }

  private processCodeBlock(word: string, code: string): string {
    // The highlighter itself would also take other names, such as "js" and "Python".
    const language = highlightLanguages.find((name) => name === word) ?? 'plaintext';
    const copyButton = `<span class="${this.copyButtonClass}" role="button" tabindex="0" aria-label="${escapeHtml(this.copyLabel)}"></span>`;
    return (
      code &&
      this.highlight(
        code,
        language,
        (markup) => `<code class="${this.codeBlockClass}"><pre>${markup}</pre>${copyButton}</code>`,
      )
    );
  }

  private processInlineCode(code: string): string {
    return this.highlight(
      code,
      'plaintext',
      (markup) => `<code class="${this.codeBlockClass}--inline"><span>${markup}</span></code>`,
    );
  }

  private highlight(code: string, language: HighlightLanguage, wrap: (markup: string) => string): string {
    const text = tabsToSpaces(code, 4);
    const plain = escapeHtml(text);
    if (language === 'plaintext') {
      return wrap(plain);
    }
    try {
      return wrap(highlighter()?.highlight(text, { language, ignoreIllegals: true }).value ?? plain);
    } catch {
      return plain;
    }
  }
}

interface CodeBlock {
  index: number;
  lastIndex: number;
  language: string;
  code: string;
}

/**
 * Three backticks with a language, lines of code, three backticks. No pattern: it would begin anew at each of a hostile
 * text's many backticks.
 */
function findCodeBlocks(text: string): CodeBlock[] {
  const blocks: CodeBlock[] = [];
  let index = text.indexOf('```');
  while (index >= 0) {
    const lineEnd = text.indexOf('\n', index);
    const codeEnd = lineEnd < 0 ? -1 : text.indexOf('\n```', lineEnd + 1);
    if (codeEnd < 0) {
      break;
    }
    const lastIndex = codeEnd + '\n```'.length;
    const language = text.slice(index + 3, lineEnd);
    // Some people begin with the code right there.
    const codeStart = /^[\w#+-]*\s*$/.test(language) ? lineEnd + 1 : index + 3;
    blocks.push({ index, lastIndex, language, code: text.slice(codeStart, codeEnd) });
    index = text.indexOf('```', lastIndex);
  }
  return blocks;
}

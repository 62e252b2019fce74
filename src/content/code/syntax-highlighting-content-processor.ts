import { escapeHtml } from '@kavo/platform/text/escape-html';
import { tabsToSpaces } from '@kavo/platform/text/tabs-to-spaces';
import { lateLibrary } from '../late-library';
import { markText } from '../marked-text';
import { type ContentProcessorService } from './content-processor.service';
import { type HighlightLanguage, highlightLanguages } from './highlight-languages';

const highlighter = lateLibrary(async () => (await import('./highlighter')).highlighter);

/** Three backticks with a language, lines of code, three backticks; what follows on the last line is dropped. */
const CODE_BLOCK = /```([^\n]*)\n([^]*?)\n```[^\n]*/g;
const INLINE_CODE = /`([^`\n]+)`/g;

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
    return markMatches(
      text,
      CODE_BLOCK,
      (language, code) => this.processCodeBlock(language, code),
      (rest) => this.processNonCodeBlock(rest),
    );
  }

  private processNonCodeBlock(text: string): string {
    return markMatches(
      text,
      INLINE_CODE,
      (code) => this.processInlineCode(code),
      (rest) => this.base.processContent(rest),
    );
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

function markMatches(
  text: string,
  pattern: RegExp,
  write: (...groups: string[]) => string,
  rest: (text: string) => string,
): string {
  const parts = Array.from(text.matchAll(pattern), (match) => ({
    index: match.index,
    lastIndex: match.index + match[0].length,
    markup: write(...match.slice(1)),
  }));
  return markText(text, parts, rest);
}

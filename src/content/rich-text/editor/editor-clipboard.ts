import { getFilesFromEvent, hasOnlyFiles } from '@kavo/platform/page/files-from-event';
import type Quill from 'quill/core';
import { Delta } from 'quill/core';
import { type Range } from 'quill/core/selection';
import Clipboard from 'quill/modules/clipboard';
import { cleanPaste } from './clean-paste';
import { EditorLink } from './editor-link';

/** Brings into a document what was copied elsewhere, and the other way round. */
export class EditorClipboard extends Clipboard {
  /** What is being pasted, as it was seen. */
  private plainText = '';

  constructor(quill: Quill, options: ConstructorParameters<typeof Clipboard>[1]) {
    super(quill, options);
    this.addMatcher(Node.TEXT_NODE, (node, pasted) => this.keepLines(node, pasted));
  }

  /** Word processors wrap a copied picture in markup, which says nothing. */
  override onCapturePaste(event: ClipboardEvent): void {
    const files = getFilesFromEvent(event);
    const isFolder = !files.length && !!event.clipboardData?.files.length;
    if (isFolder) {
      event.preventDefault();
    } else if (this.quill.isEnabled() && hasOnlyFiles(event)) {
      event.preventDefault();
      this.quill.uploader.upload(this.quill.getSelection(true), files);
    } else {
      super.onCapturePaste(event);
    }
  }

  override onPaste(range: Range, pasted: { text?: string; html?: string }): void {
    const { quill } = this;
    const { header = null, indent = null, list = null } = quill.getFormat(range.index);
    // One step back takes out what was pasted, and nothing that was typed just before.
    quill.history.cutoff();
    super.onPaste(range, pasted);

    const end = quill.getSelection(true).index;
    const [line, offset] = quill.getLine(end);
    const isNewLine = offset > 0 && end - offset > range.index;
    if (pasted.html && isNewLine) {
      const isLineEnd = line?.length() === offset + 1;
      // The heading or item that it was pasted into goes on in its first line. The editor has made one of the last line.
      // Where words of an item follow there, the lines between are items, too, or its numbers would begin anew.
      for (const pastedLine of quill.getLines(range.index, list && !isLineEnd ? end - range.index : 1)) {
        if (pastedLine.domNode.matches('p')) {
          quill.formatLine(quill.getIndex(pastedLine), 0, { header, indent, list }, 'user');
        }
      }
      if (isLineEnd) {
        quill.formatLine(end, 0, { header: null, indent: null, list: null }, 'user');
      }
    }
  }

  override convert(
    { html, text }: { html?: string; text?: string },
    formats?: Record<string, unknown>,
  ): Delta {
    // Windows ends lines with two characters, and the caret would be put too far behind them.
    this.plainText = text?.replace(/\r\n?/g, '\n') ?? '';
    const pasted = super.convert(
      { html, text: this.plainText },
      this.isBesideLink() ? { ...formats, link: undefined } : formats,
    );
    return html ? pasted : cleanPaste(pasted);
  }

  /** Words before or behind a link are none of its own. A single one may complete its address. */
  private isBesideLink(): boolean {
    const range = this.quill.getSelection();
    const link = range && this.quill.getLeaf(range.index)[0]?.parent;
    return (
      !!range &&
      link instanceof EditorLink &&
      !range.length &&
      /\s/.test(this.plainText) &&
      [0, link.length()].includes(range.index - this.quill.getIndex(link))
    );
  }

  /** Cleaned at once: the last line break, which is left out next, would stay if it had a colour. */
  protected override convertHTML(html: string): Delta {
    return cleanPaste(super.convertHTML(html));
  }

  /** Elsewhere no line could end between the words, since all blanks are unbreakable, and empty lines had no height. */
  override onCopy(range: Range, isCut: boolean): { html: string; text: string } {
    const { html, text } = super.onCopy(range, isCut);
    const breakable = html.replace(/([^;>]|<\/\w+>)&nbsp;(?=[^&<]|<\w)/g, '$1 ');
    return { text, html: breakable.replaceAll('<p></p>', '<p><br></p>') };
  }

  /** Line breaks of markup are only spaces, unless they were seen as such: those of messages are. */
  private keepLines(node: Node, pasted: Delta): Delta {
    const text = node.textContent ?? '';
    // Between the items of a list there is no text.
    const style = node.parentElement?.matches(':not(ol, ul)') ? node.parentElement.style.whiteSpace : '';
    // Some browsers copy no styles.
    const isSeen =
      /^(pre|break)/.test(style) || (text.trim().includes('\n') && this.plainText.includes(text));
    if (!text.includes('\n') || !isSeen) {
      // Office programs also end the line of their markup behind a break.
      const isWrapped = node.previousSibling?.nodeName === 'BR' && /^[^\S\n]*\n/.test(text);
      return isWrapped && String(pasted.ops[0]?.insert).startsWith(' ') ? pasted.slice(1) : pasted;
    }
    const endsLine = String(pasted.ops.at(-1)?.insert).endsWith('\n') && !text.endsWith('\n');
    return new Delta().insert(endsLine ? `${text}\n` : text);
  }
}

import type Quill from 'quill/core';
import { Delta, Module } from 'quill/core';
import TextBlot from 'quill/blots/text';
import { linkifier } from '../../links/linkifier';
import { cleanPaste } from './clean-paste';

/** Makes links of the addresses that people type or paste. */
export class EditorLinkHandler extends Module {
  constructor(quill: Quill, options: object) {
    super(quill, options);
    this.registerPasteListener();
    this.registerWriteLinker();
  }

  /** The clipboard's own matchers see marked-up text only, never plain text. */
  private registerPasteListener(): void {
    const { clipboard } = this.quill;
    const convert = clipboard.convert.bind(clipboard);
    clipboard.convert = ({ html, text }, formats) =>
      // Windows ends lines with two characters, and the caret would be put too far behind them.
      cleanPaste(convert({ html, text: text?.replace(/\r\n?/g, '\n') }, formats));
  }

  /** An address is complete when a space or a line break follows it. */
  private registerWriteLinker(): void {
    this.quill.on('text-change', ({ ops }: Delta, _before: Delta, source: string) => {
      const typed = ops.at(-1)?.insert;
      if (source === 'user' && ops.length <= 2 && typeof typed === 'string' && /\s/.test(typed)) {
        this.checkTextForUrl(typeof ops[0]?.retain === 'number' ? ops[0].retain : 0);
      }
    });
  }

  private checkTextForUrl(position: number): void {
    const [leaf] = this.quill.getLeaf(position);
    if (!(leaf instanceof TextBlot) || leaf.domNode.parentElement?.tagName === 'A') {
      return;
    }
    const link = linkifier.match(leaf.value())?.[0];
    if (link) {
      const start = this.quill.getIndex(leaf) + link.index;
      this.quill.updateContents(textToUrl(start, link.url, link.text), 'silent');
    }
  }
}

function textToUrl(position: number, address: string, text: string): Delta {
  return new Delta().retain(position).retain(text.length, { link: address });
}

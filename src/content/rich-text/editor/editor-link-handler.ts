import type Quill from 'quill/core';
import { type Delta, Module } from 'quill/core';
import { linkifier } from '../../links/linkifier';
import { EditorLink, toLinkAddress } from './editor-link';

/** Turns the addresses that somebody types into links, and has them lead where they say. */
export class EditorLinkHandler extends Module {
  /** Where letters have last been typed or deleted, until one goes on elsewhere. */
  private writtenAt?: number;
  /** What has just been deleted. The editor gives its link to the first letter that is typed in its place. */
  private replaced = '';
  private isLinkReplaced = false;
  /** The word that is being written takes the place of a link's. */
  private isRewritten = false;

  constructor(quill: Quill, options: object) {
    super(quill, options);
    quill.on('text-change', (change, before, source) => {
      const { attributes = {}, insert = '', retain } = change.ops.at(-1) ?? {};
      // Whoever takes a link off, or gives one, has decided.
      const isDecided = 'link' in attributes;
      this.writtenAt = isDecided
        ? undefined
        : this.writtenAt && change.transformPosition(this.writtenAt, true);
      if (source === 'user' && change.ops.length <= 2 && !retain && typeof insert === 'string') {
        const { retain: position } = change.ops[0] ?? {};
        this.onWritten(typeof position === 'number' ? position : 0, insert, before);
      }
    });
    quill.on('selection-change', (range) => {
      // A change would turn round what somebody is selecting backwards.
      if (!range?.length) {
        this.finish(range?.index);
      }
    });
    quill.root.addEventListener('keydown', ({ key, isComposing }) => {
      // They may send or close everything, or lead to the next field.
      if (!isComposing && /^(Enter|Escape|Tab)$/.test(key)) {
        this.finish();
      }
    });
    quill.root.addEventListener('blur', () => {
      // Whoever only looks at another window comes back to this place, and `finishWord` does at once.
      if (document.hasFocus() && !quill.composition.isComposing) {
        this.finish();
      }
    });
  }

  private onWritten(position: number, typed: string, before: Delta): void {
    // Words that somebody selected elsewhere and replaces: the caret has never stood there.
    this.finish(position);
    this.isRewritten ||= !!typed && this.isLinkReplaced;
    this.followWords(position, before);
    const word = typed.trimEnd();
    if (word || !typed) {
      this.writtenAt = position + word.length;
    }
    if (word !== typed) {
      this.finish();
    }
  }

  /** When the words of a link were its address, they still are once they have been corrected. */
  private followWords(position: number, before: Delta): void {
    const { quill } = this;
    const grown = quill.getLength() - before.length();
    // At the start of a link, the words before it are found.
    const link = [position, position + 1]
      .map((index) => quill.getLeaf(index)[0]?.parent)
      .find((parent) => parent instanceof EditorLink);
    if (link) {
      const start = quill.getIndex(link);
      const end = start + link.length();
      const words = textOf(before.slice(start, end - grown)) || this.replaced;
      const address = linkifier.match(words)?.[0];
      if (address?.text === words && address.url === link.domNode.getAttribute('href')) {
        const corrected = toLinkAddress(quill.getText(start, link.length()));
        quill.formatText(start, link.length(), 'link', corrected ?? false, 'api');
      }
    }
    const deleted = before.slice(position, position - grown);
    this.replaced = textOf(deleted);
    this.isLinkReplaced = !!this.replaced && deleted.ops.every(({ attributes }) => attributes?.['link']);
  }

  /** An address is complete when the caret has left it. Elsewhere somebody may have taken a link off. */
  private finish(caret = -1): void {
    if (this.writtenAt === undefined) {
      return;
    }
    const { quill, writtenAt } = this;
    const [line, offset] = quill.getLine(writtenAt);
    const text = quill.getText(writtenAt - offset, line?.length());
    const start = text.slice(0, offset).search(/\S*$/);
    const [word = ''] = text.slice(start).split(/\s/, 1);
    const index = writtenAt - offset + start;
    if (caret >= index && caret <= index + word.length) {
      return;
    }
    this.writtenAt = undefined;
    const address = linkifier.match(word)?.[0] ?? (this.isRewritten && this.rewrittenLink(index, word));
    this.isRewritten = false;
    if (address && !quill.getFormat(index + address.index, address.text.length)['link']) {
      if (!quill.hasFocus()) {
        // To keep its selection, the editor would take the focus back.
        getSelection()?.removeAllRanges();
      }
      quill.formatText(index + address.index, address.text.length, 'link', address.url, 'api');
    }
  }

  /** Whoever replaces the words of a link writes only the first letter into it: browsers put the others behind it. */
  private rewrittenLink(at: number, word: string): { index: number; text: string; url: unknown } | undefined {
    const words = /[\p{L}\p{N}].*[\p{L}\p{N}]/u.exec(word);
    if (!words) {
      return undefined;
    }
    const { index, 0: text } = words;
    const [url, next] = [0, 1].map((letter) => this.quill.getFormat(at + index + letter, 1)['link']);
    return url && !next ? { index, text, url } : undefined;
  }
}

const textOf = ({ ops }: Delta) =>
  ops.map(({ insert }) => (typeof insert === 'string' ? insert : '')).join('');

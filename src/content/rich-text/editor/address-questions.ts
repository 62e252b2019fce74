import { signal } from '@angular/core';
import { videoPlayerUrl } from '@kavo/model/rich-text/video-player-url';
import { isUuid } from '@kavo/platform/text/uuid';
import type Quill from 'quill/core';
import { EditorLink, toLinkAddress } from './editor-link';

/** What is being asked for, for which part of the text, and where on the page. */
export interface AddressQuestion {
  kind: 'link' | 'video';
  range: { index: number; length: number };
  /** Where the link leads now. */
  address: string;
  isRefused: boolean;
  top: number;
  left: number;
}

/** Asks for the addresses of links and videos, one at a time, beside the words that they are for. */
export class AddressQuestions {
  private readonly question = signal<AddressQuestion | undefined>(undefined);
  readonly open = this.question.asReadonly();

  constructor(private readonly quill: Quill) {
    quill.on('text-change', (change, _before, source) => {
      const { index = 0, length = 0 } = this.open()?.range ?? {};
      // A picture whose upload ends changes the text, too, while somebody types an address, perhaps for the line before it.
      if (source === 'user' || change.transformPosition(index + length, true) !== index + length) {
        this.close();
      }
    });
    quill.on('selection-change', (range, _before, source) => {
      if (range && source === 'user') {
        this.showLinkAt(range);
      }
    });
  }

  ask(kind: AddressQuestion['kind'], range: AddressQuestion['range'], address = ''): void {
    const { bottom = 0, left = 0 } = this.quill.getBounds(range.index, range.length) ?? {};
    const top = this.quill.container.offsetTop + bottom + 8;
    this.question.set({ kind, range, address, isRefused: false, top, left });
  }

  /** False for an address that cannot be used. Without one, the link is taken off. */
  answer({ kind, range }: AddressQuestion, address: string): boolean {
    const { quill } = this;
    const isKnown = kind === 'video' ? videoPlayerUrl(address) : !address || toLinkAddress(address);
    if (!isKnown) {
      return false;
    }
    const rest = quill.getLength() - range.index - range.length;
    if (kind === 'video') {
      quill.insertEmbed(range.index, 'video', address, 'user');
    } else {
      quill.formatText(range.index, range.length, 'link', address || false, 'user');
    }
    // One goes on behind it: the next letter would take the place of words that are still selected.
    quill.selection.savedRange = { index: quill.getLength() - rest, length: 0 };
    return true;
  }

  refuse(question: AddressQuestion): void {
    this.question.set({ ...question, isRefused: true });
  }

  close(): void {
    this.question.set(undefined);
  }

  /** Offers to change the link that the caret has been put into. */
  private showLinkAt({ index, length }: AddressQuestion['range']): void {
    this.close();
    const link = length || !this.quill.isEnabled() ? undefined : this.quill.getLeaf(index)[0]?.parent;
    const address = link instanceof EditorLink && link.domNode.getAttribute('href');
    if (address && !isUuid(address)) {
      this.ask('link', { index: this.quill.getIndex(link), length: link.length() }, address);
    }
  }
}

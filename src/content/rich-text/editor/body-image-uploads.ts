import { signal } from '@angular/core';
import { embedOf, type RichTextOp } from '@kavo/model/rich-text/formatted-body';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import type Quill from 'quill/core';
import { type Delta } from 'quill/core';
import { finishWord } from '../../mentions/finish-word';
import { BodyImageEmbed } from './body-embeds';

/** Its own fields ask for addresses. They close as the text changes. */
const EDITOR = 'kavo-rich-text-editor';

/**
 * Keeps the pictures inside a text in step with their uploads. Pictures of other documents, which would not be sent
 * along, are taken out at once.
 */
export class BodyImageUploads {
  /** The ids of the stored files, once there are any, by upload: what somebody took out does not come back. */
  private readonly files = new Map<string, string | undefined>();
  /** The ids of the files that belong to the document. */
  private readonly own = new Set<string>();
  /** The ids of those that somebody has deleted in this editor, and not brought back. Drafts and other tabs only lack them. */
  readonly deleted = signal<readonly string[]>([], { equal: deepEqual });
  /** Where the next picture goes: it takes a moment to be redrawn, and somebody may be typing on. */
  private nextAt?: number;

  constructor(private readonly quill: Quill) {
    quill.on('text-change', (change: Delta, before: Delta, source: string) => {
      this.nextAt = this.nextAt && change.transformPosition(this.nextAt, true);
      // A picture that got the id of its file while a word was unfinished comes with that word, as if it were another one.
      const toFile = (id: string) => this.files.get(id) ?? id;
      const shown = this.images().map(({ id }) => toFile(id));
      const deleted = source === 'user' ? idsOf(before) : [];
      this.deleted.update((ids) =>
        [...new Set([...ids, ...deleted].map(toFile))].filter((id) => !shown.includes(id)),
      );
      if (source === 'user') {
        // Pasting and undoing bring pictures back as they once were. The editor may be in the midst of more changes.
        queueMicrotask(() => this.settle());
        return;
      }
      idsOf(change).forEach((id) => this.own.add(id));
    });
  }

  sync(uploads: readonly UploadItem[]): void {
    const present = uploads.filter(({ status }) => status !== 'Error' && status !== 'Aborted');
    for (const upload of present) {
      const id = String(upload.uploadId);
      if (!this.files.has(id)) {
        this.files.set(id, undefined);
        this.place(id, upload.previewUrl);
      }
      if (upload.status === 'Done') {
        this.files.set(id, upload.data.fileId);
        this.own.add(upload.data.fileId);
      }
    }
    for (const [id, fileId = ''] of this.files) {
      if (!present.some(({ uploadId }) => String(uploadId) === id)) {
        this.files.delete(id);
        this.own.delete(fileId);
      }
    }
    this.settle();
  }

  remove(imageId: string): void {
    // Not by a selector: the numbers of uploads are none.
    this.images()
      .filter(({ id }) => id === imageId)
      .forEach((image) => this.takeOut(image));
  }

  /** The pictures that have just been chosen go where the caret is. */
  keepPlace(): void {
    finishWord(this.quill);
    this.nextAt = this.quill.getSelection(true).index;
  }

  private place(id: string, url: string | undefined): void {
    const focused = document.activeElement;
    finishWord(this.quill);
    const { index: caret } = this.quill.getSelection(true);
    // Another window may have replaced the whole text meanwhile.
    const wanted = Math.min(this.nextAt ?? caret, this.quill.getLength() - 1);
    const index = this.placeFrom(wanted, caret);
    this.quill.history.cutoff();
    this.quill.insertEmbed(index, 'image', { id, url, uploading: 'yes' }, 'user');
    const [next] = this.quill.getLeaf(index + 1);
    this.nextAt = index + (next instanceof BodyImageEmbed ? 2 : 1);
    if (caret === wanted || caret === index) {
      this.quill.setSelection(this.nextAt, 'silent');
    }
    // A photo takes a moment to be redrawn. Somebody may be writing the title by now, or looking for people in a dialog.
    if (focused instanceof HTMLElement && focused.matches('input, textarea') && !focused.closest(EDITOR)) {
      // The text below a dialog takes only the caret: a field that has the focus already would not get it back.
      focused.blur();
      focused.focus();
    }
  }

  /**
   * Behind the words of a line a picture makes another line, in which one goes on. Where one has gone on already, or a list
   * does, it goes below that line instead.
   */
  private placeFrom(index: number, caret: number): number {
    const [line, offset] = this.quill.getLine(index);
    let below = index + 1;
    while (this.quill.getLine(below)[0]?.domNode.matches('img, iframe')) {
      below++;
    }
    const [next] = this.quill.getLine(below);
    // Behind the last line, the editor finds that one again.
    const isBetweenLines = !!next && next !== line && offset > 0 && line?.length() === offset + 1;
    const isInList = !!line?.domNode.matches('li') && !!next?.domNode.matches('li');
    return isBetweenLines && (caret !== index || isInList) ? below : index;
  }

  private settle(): void {
    for (const image of this.images()) {
      const isUploading = image.dataset['uploading'] === 'yes';
      const fileId = isUploading ? this.files.get(image.id) : undefined;
      if (!(isUploading ? this.files : this.own).has(image.id)) {
        this.takeOut(image);
      } else if (fileId) {
        image.id = fileId;
        image.dataset['uploading'] = 'no';
        // The document would only learn of it a moment later, and take it for something that was typed. It is the same
        // picture, which one step back still takes out.
        this.quill.history.ignoreChange = true;
        this.quill.update('api');
        this.quill.history.ignoreChange = false;
      }
    }
  }

  private images(): HTMLImageElement[] {
    return Array.from(this.quill.root.querySelectorAll('img'));
  }

  private takeOut(image: HTMLImageElement): void {
    const blot = this.quill.scroll.find(image);
    if (blot) {
      this.quill.deleteText(this.quill.getIndex(blot), 1, 'api');
    }
  }
}

const idsOf = ({ ops }: Pick<Delta, 'ops'>) =>
  ops.flatMap((op) => (op.insert && embedOf(op as RichTextOp)?.image?.id) || []);

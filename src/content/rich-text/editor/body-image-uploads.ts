import { type UploadItem } from '@kavo/model/uploads/upload-item';
import type Quill from 'quill/core';
import { BodyImageEmbed } from './body-embeds';

/** Keeps the pictures inside a text in step with their uploads. */
export class BodyImageUploads {
  /** The ids of the pictures, by upload. One that somebody took out of the text does not come back. */
  private readonly placed = new Map<number, string>();

  constructor(private readonly quill: Quill) {}

  sync(uploads: readonly UploadItem[]): void {
    for (const upload of uploads) {
      if (upload.status === 'Error' || upload.status === 'Aborted') {
        this.drop(upload.uploadId);
        continue;
      }
      if (!this.placed.has(upload.uploadId)) {
        this.place(upload);
      }
      if (upload.status === 'Done') {
        this.finish(upload.uploadId, upload.data.fileId);
      }
    }
    const present = new Set(uploads.map(({ uploadId }) => uploadId));
    [...this.placed.keys()].filter((uploadId) => !present.has(uploadId)).forEach((id) => this.drop(id));
  }

  remove(imageId: string): void {
    const image = this.find(imageId);
    const blot = image && this.quill.scroll.find(image);
    if (blot) {
      this.quill.deleteText(this.quill.getIndex(blot), 1, 'api');
    }
  }

  private place({ uploadId, previewUrl }: UploadItem): void {
    const id = String(uploadId);
    this.placed.set(uploadId, id);
    const { index } = this.quill.getSelection(true);
    this.quill.insertEmbed(index, 'image', { id, url: previewUrl, uploading: 'yes' }, 'user');
    const [next] = this.quill.getLeaf(index + 1);
    this.quill.setSelection(index + (next instanceof BodyImageEmbed ? 2 : 1), 'silent');
  }

  private finish(uploadId: number, fileId: string): void {
    const image = this.find(this.placed.get(uploadId));
    this.placed.set(uploadId, fileId);
    if (image && image.id !== fileId) {
      image.id = fileId;
      image.dataset['uploading'] = 'no';
      // The document would only learn of it a moment later, and take it for something that was typed.
      this.quill.update('api');
    }
  }

  private drop(uploadId: number): void {
    const imageId = this.placed.get(uploadId);
    this.placed.delete(uploadId);
    if (imageId !== undefined) {
      this.remove(imageId);
    }
  }

  /** Not by a selector: the numbers of uploads are none. */
  private find(imageId: string | undefined): HTMLImageElement | undefined {
    return Array.from(this.quill.root.querySelectorAll('img')).find(({ id }) => id === imageId);
  }
}

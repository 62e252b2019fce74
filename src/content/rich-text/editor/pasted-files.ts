import { Module } from 'quill/core';

interface Options {
  onFiles(files: File[]): void;
}

/** Hands over the files that are pasted. Those that are dropped belong to the screen around the editor. */
export class PastedFiles extends Module<Options> {
  upload(_range: unknown, files: Iterable<File>): void {
    this.options.onFiles?.([...files]);
  }
}

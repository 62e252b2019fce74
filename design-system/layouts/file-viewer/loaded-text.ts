import { forceUpdate } from '@stencil/core';
import { loadFile } from './load-file';
import { readText } from './read-text';

/** The text that an element shows, or what is made of it. The last one that could be read stays until another one has come. */
export class LoadedText<Content> {
  content?: Content;
  loading = false;
  error = false;
  private latest?: AbortController;

  constructor(
    private readonly host: HTMLElement,
    /** Fails for a text of another kind. */
    private readonly read: (text: string) => Content,
  ) {}

  /** A load that another one has replaced tells nothing any more. */
  async load(address: string | undefined): Promise<void> {
    this.cancel();
    const { signal } = (this.latest = new AbortController());
    if (!address) {
      this.change({ loading: false, error: false, content: undefined });
      return;
    }
    this.change({ loading: true, error: false });
    try {
      const response = await loadFile(address, signal);
      const content = this.read(await readText(response));
      if (!signal.aborted) {
        this.change({ loading: false, content });
      }
    } catch {
      if (!signal.aborted) {
        this.change({ loading: false, error: true });
      }
    }
  }

  cancel() {
    this.latest?.abort();
  }

  private change(state: Partial<Pick<this, 'content' | 'loading' | 'error'>>) {
    Object.assign(this, state);
    forceUpdate(this.host);
  }
}

/** An answer that is no success holds no file. */
export async function loadFile(address: string, signal?: AbortSignal): Promise<Response> {
  const response = await fetch(address, { signal });
  if (!response.ok) {
    throw new Error(`${address} was answered with ${response.status}`);
  }
  return response;
}

interface LoadState<Content> {
  loading: boolean;
  error: boolean;
  /** Left out where what was shown before stays. */
  content?: Content;
}

/** Loads the content of a file for an element that shows it. A load that another one has replaced tells nothing any more. */
export class ContentLoader<Content> {
  private latest?: AbortController;

  constructor(
    private readonly read: (text: string) => Content,
    private readonly onChange: (state: LoadState<Content>) => void,
  ) {}

  async load(address: string | undefined): Promise<void> {
    this.cancel();
    if (!address) {
      return;
    }
    const { signal } = (this.latest = new AbortController());
    this.onChange({ loading: true, error: false });
    try {
      const response = await loadFile(address, signal);
      const content = this.read(await response.text());
      if (!signal.aborted) {
        this.onChange({ loading: false, error: false, content });
      }
    } catch {
      if (!signal.aborted) {
        this.onChange({ loading: false, error: true });
      }
    }
  }

  cancel() {
    this.latest?.abort();
  }
}

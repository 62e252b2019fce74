/** `null` leaves a parameter out of the address; a missing value is written as an empty one. */
type QueryParams = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** Puts addresses together. Nothing is percent-encoded: callers hand in what may stand in an address. */
export class UrlBuilder {
  private domain = '';
  private path = '';
  private extension = '';
  private readonly params = new Map<string, QueryParams[string]>();

  static new(): UrlBuilder {
    return new UrlBuilder();
  }

  /** An empty or missing query comes back as it was given. */
  static parseQueryParams(query: string | null | undefined): Record<string, string> | '' | null | undefined {
    if (query == null || query === '') {
      return query;
    }
    const pairs = query.split('&').filter(Boolean);
    return Object.fromEntries(pairs.map((pair) => splitAtFirst(pair, '=')));
  }

  /** A query at the end of the domain or of a path joins the parameters. */
  withDomain(text: string | null | undefined): this {
    if (text) {
      const [domain, query] = splitAtFirst(text, '?');
      this.domain = domain.replace(/\/+$/, '');
      this.withParams(UrlBuilder.parseQueryParams(query) || {});
    }
    return this;
  }

  /** Goes on from the path built so far. */
  withPath(text: string | null | undefined): this {
    if (text) {
      const [path, query] = splitAtFirst(text, '?');
      this.path += path.replace(/^\/*/, '/');
      this.withParams(UrlBuilder.parseQueryParams(query) || {});
    }
    return this;
  }

  withParams(params: QueryParams | null | undefined): this {
    for (const [key, value] of Object.entries(params ?? {})) {
      this.params.set(key, value);
    }
    return this;
  }

  removeParams(...keys: string[]): this {
    keys.forEach((key) => this.params.delete(key));
    return this;
  }

  /** The extension with its dot. */
  withFileExtension(extension: string | null | undefined): this {
    this.extension = extension ?? this.extension;
    return this;
  }

  build(): string {
    const query = [...this.params]
      .filter(([, value]) => value !== null)
      .map(([key, value]) => `${key}=${value ?? ''}`)
      .join('&');
    return this.domain + this.path + this.extension + (query && `?${query}`);
  }
}

function splitAtFirst(text: string, separator: string): [string, string] {
  const index = text.indexOf(separator);
  return index < 0 ? [text, ''] : [text.slice(0, index), text.slice(index + 1)];
}

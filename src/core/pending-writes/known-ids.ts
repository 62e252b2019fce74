/** The ids that the server gave to records which the client had named before. */
export class KnownIds {
  private readonly ids = new Map<string, string | undefined>();

  set(clientId: string, id: string | undefined): void {
    this.ids.set(clientId, id);
  }

  /** A refused text keeps the client's id, and is sent under it once more. */
  delete(clientId: string): void {
    this.ids.delete(clientId);
  }

  /** A payload with the server's ids in all places, however deep; itself if there is nothing to change. */
  putInto<Value>(value: Value): Value {
    if (typeof value === 'string') {
      return (this.ids.has(value) ? this.ids.get(value) : value) as Value;
    }
    if (Array.isArray(value)) {
      const entries = value.map((entry: unknown) => this.putInto(entry));
      return entries.some((entry, index) => entry !== value[index]) ? (entries as Value) : value;
    }
    if (value && Object.getPrototypeOf(value) === Object.prototype) {
      const changed = Object.entries(value)
        .map(([key, field]: [string, unknown]) => [key, field, this.putInto(field)] as const)
        .filter(([, field, known]) => field !== known);
      return changed.length
        ? { ...value, ...Object.fromEntries(changed.map(([key, , known]) => [key, known])) }
        : value;
    }
    return value;
  }
}

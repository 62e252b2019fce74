import { refuseUnless } from '../http/answer';

/** The things of one kind, by id. */
export class Records<Entry extends object> {
  private readonly entries = new Map<string, Entry>();
  private readonly firstWrites = new Map<string, Entry>();

  /** Copies what it starts with, so that every company has its own. */
  constructor(
    /** As it is called in a refusal: "There is no chat 7". */
    private readonly name: string,
    private readonly idOf: (entry: Entry) => string,
    start: readonly Entry[] = [],
  ) {
    structuredClone(start).forEach((entry) => this.add(entry));
  }

  all(): Entry[] {
    return [...this.entries.values()];
  }

  find(id: string): Entry | undefined {
    return this.entries.get(id);
  }

  /** Refuses the request with 404 where there is none. */
  get(id: string): Entry {
    const entry = this.find(id);
    refuseUnless(entry, 404, `There is no ${this.name} ${id}`);
    return entry;
  }

  add(entry: Entry): Entry {
    this.entries.set(this.idOf(entry), entry);
    return entry;
  }

  delete(id: string): void {
    this.entries.delete(id);
  }

  /** A client that got no answer writes again, under the same `client_content_id`: that gives the first record. */
  once(clientContentId: string, write: () => Entry): Entry {
    const entry = this.firstWrites.get(clientContentId) ?? write();
    this.firstWrites.set(clientContentId, entry);
    return entry;
  }
}

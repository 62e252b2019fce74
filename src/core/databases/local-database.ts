/** One of the browser's databases, opened when it is first used. */
export class LocalDatabase {
  private opening?: Promise<IDBDatabase>;

  constructor(
    private readonly name: string,
    private readonly version: number,
    /** Brings the tables of an earlier version, or none, to this one's. */
    private readonly upgrade: (database: IDBDatabase) => void,
  ) {}

  /** One request in a transaction of its own; ends when its outcome is kept. */
  async run<Result>(
    table: string,
    mode: IDBTransactionMode,
    request: (table: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result> {
    const transaction = (await this.open()).transaction(table, mode);
    const { result } = await new Promise<IDBRequest<Result>>((resolve, reject) => {
      const sent = request(transaction.objectStore(table));
      transaction.oncomplete = () => resolve(sent);
      transaction.onabort = () => reject(transaction.error);
      // At once, for a page that is being left does not live to end it by itself.
      transaction.commit();
    });
    return result;
  }

  private open(): Promise<IDBDatabase> {
    this.opening ??= new Promise<IDBDatabase>((resolve, reject) => {
      const request = indexedDB.open(this.name, this.version);
      request.onupgradeneeded = () => this.upgrade(request.result);
      request.onsuccess = () => {
        const database = request.result;
        const forget = () => (this.opening = undefined);
        database.onclose = forget;
        // Another tab wants to upgrade it, and waits for us.
        database.onversionchange = () => {
          forget();
          database.close();
        };
        resolve(database);
      };
      request.onerror = () => {
        this.opening = undefined;
        reject(request.error);
      };
    });
    return this.opening;
  }
}

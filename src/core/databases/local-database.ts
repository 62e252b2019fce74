/**
 * Some browsers never answer, neither an opening nor a request. They get three seconds, counted in short steps of so many
 * milliseconds and not by the clock: that goes on while a computer sleeps, and its database has done nothing wrong.
 */
const STEP = 100;
const MOST_STEPS = 30;

/** One of the browser's databases, opened when it is first used. */
export class LocalDatabase {
  private opening?: Promise<IDBDatabase>;
  private waiting = 0;
  /** The steps since the last answer. */
  private silence = 0;
  /** Everybody who waits for an answer also waits for this: it fails after three seconds in which none has come. */
  private patience?: Promise<never>;

  constructor(
    private readonly name: string,
    private readonly version: number,
    /** Brings the tables of an earlier version, or none, to this one's. */
    private readonly upgrade: (database: IDBDatabase) => void,
  ) {}

  /**
   * One request in a transaction of its own; ends when its outcome is kept. A database that hangs fails whoever waits for
   * it, but what is written is kept as soon as it goes on.
   */
  async run<Result>(
    table: string,
    mode: IDBTransactionMode,
    request: (table: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result> {
    const answer = this.request(table, mode, request);
    this.patience ??= this.losePatience();
    return Promise.race([answer, this.patience]);
  }

  /** Waits as long as the database hangs: the next user must not go on while the last one's data are there. */
  async empty(table: string): Promise<void> {
    await this.request(table, 'readwrite', (each) => each.clear());
  }

  /** Like `run`, but waits as long as the database hangs. */
  async request<Result>(
    table: string,
    mode: IDBTransactionMode,
    request: (table: IDBObjectStore) => IDBRequest<Result>,
  ): Promise<Result> {
    this.waiting++;
    try {
      const transaction = (await this.open()).transaction(table, mode);
      const { result } = await new Promise<IDBRequest<Result>>((resolve, reject) => {
        const sent = request(transaction.objectStore(table));
        transaction.oncomplete = () => resolve(sent);
        transaction.onabort = () => reject(transaction.error);
        // At once, for a page that is being left does not live to end it by itself. One that only reads would never end so in
        // Chrome 115.
        if (mode === 'readwrite') {
          transaction.commit();
        }
      });
      return result;
    } finally {
      this.waiting--;
      if (this.silence === MOST_STEPS) {
        this.patience = undefined;
      }
      this.silence = 0;
    }
  }

  private async losePatience(): Promise<never> {
    for (this.silence = 0; this.silence < MOST_STEPS && this.waiting > 0; this.silence++) {
      await new Promise((resolve) => setTimeout(resolve, STEP));
    }
    if (this.waiting === 0) {
      this.patience = undefined;
    }
    throw new Error(`The database ${this.name} does not answer`);
  }

  private open(): Promise<IDBDatabase> {
    this.opening ??= this.begin();
    return this.opening;
  }

  private begin(): Promise<IDBDatabase> {
    return new Promise<IDBDatabase>((resolve, reject) => {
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
  }
}

import { pendingActionsTable, type PendingAction } from '../databases/pending-actions-table';
import { KnownIds } from './known-ids';
import { type FailedTries } from './next-step';
import { type ChangedRecord, type OptimisticHandler } from './optimistic-handler';

/** One write that this tab is to send. */
export class Write {
  tries: FailedTries = {};
  /** Nothing older about its subject is left in any tab: it may be sent. */
  isNext = false;
  /** How often a gateway had refused it when another one got through, the first time and the latest. */
  passedOver?: { first: number; latest: number };
  /** Ends the write, also while it waits for an answer or another try. */
  end!: () => void;
  readonly isOver = new Promise<void>((resolve) => (this.end = resolve));

  constructor(
    public action: PendingAction,
    readonly handler: OptimisticHandler,
    /** Resolves once it is stored and claimed by this tab, with what releases the claim. */
    public held: Promise<(() => void) | undefined>,
  ) {}

  get subject(): string {
    return this.handler.subject(this.action.actionPayload);
  }

  get changes(): ChangedRecord | undefined {
    return this.handler.changes?.(this.action.actionPayload);
  }

  isOlderThan({ action }: Write): boolean {
    return this.action.timestamp < action.timestamp;
  }
}

/** What this tab is to send, by subject, the oldest first. */
export class OwnWrites {
  private readonly ids = new KnownIds();
  /** By subject. A record that was created here is two of them, by the client's id and by the server's, with one queue. */
  private readonly queues = new Map<string, Write[]>();

  list(): Write[] {
    return [...new Set([...this.queues.values()].flat())];
  }

  /** A payload that means all records by the ids that the server gave them. */
  translate<Payload extends object>(payload: Payload): Payload {
    return this.ids.putInto(payload);
  }

  /** Gives the queue of its subject if that is a new one, which nobody sends yet. */
  add(write: Write): Write[] | undefined {
    const queue = this.queues.get(write.subject);
    if (!queue) {
      const first = [write];
      this.queues.set(write.subject, first);
      return first;
    }
    const place = queue.findIndex((other) => write.isOlderThan(other));
    queue.splice(place < 0 ? queue.length : place, 0, write);
    return undefined;
  }

  delete(write: Write): void {
    const queue = [...this.queues.values()].find((each) => each.includes(write));
    queue?.splice(queue.indexOf(write), 1);
  }

  /** Everything in it has been sent. */
  close(queue: Write[]): void {
    this.queues.forEach((each, subject) => each === queue && this.queues.delete(subject));
  }

  /**
   * What waits for a record to be created means it by the client's id. From now on it means the server's, or nothing if the
   * record was refused. Ends when that is stored.
   */
  async rename(clientId: string, id: string | undefined): Promise<void> {
    this.ids.set(clientId, id);
    const changed = this.list().filter((write) => {
      const { action, subject } = write;
      const actionPayload = this.ids.putInto(action.actionPayload);
      if (actionPayload === action.actionPayload) {
        return false;
      }
      write.action = { ...action, actionPayload };
      this.queues.set(write.subject, this.queues.get(subject) ?? []);
      write.held = write.held.then(async (release) => {
        await pendingActionsTable.create(write.action);
        return release;
      });
      return true;
    });
    if (!id) {
      this.ids.delete(clientId);
    }
    await Promise.all(changed.map(({ held }) => held));
  }
}

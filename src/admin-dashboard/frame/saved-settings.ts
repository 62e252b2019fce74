import { computed, signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { endSilentTries } from '@kavo/platform/requests/end-silent-tries';
import { defer, firstValueFrom, type Observable, race, switchMap, tap, timer } from 'rxjs';
import { keepSaving, LONGEST_WAIT } from './saves-under-way';

/** Some fields, or how they come about from what is there: for lists to which several changes add. */
type Change<Record> = Partial<Record> | ((record: Record) => Partial<Record>);

/**
 * A record whose settings are saved one by one, as soon as somebody changes them. Every change shows at once. They are
 * sent one after another, each upon what the server has by then: other administrators keep what they have changed
 * meanwhile. A failure that may pass is tried again; after a final one the server's state returns. A page that is left does
 * not stop them.
 */
export class SavedSettings<Record extends object> {
  /** As the server last told. */
  private readonly saved = signal<Record | undefined>(undefined);
  private readonly changes = signal<readonly Change<Record>[]>([]);
  private readonly failed = signal<Partial<Record>>({});
  private lastTurn: Promise<unknown> = Promise.resolve();

  private readonly isLoading = signal(true);

  /** What there is to see; nothing while it is being loaded. */
  readonly shown = computed<Record | undefined>(() =>
    this.isLoading() ? undefined : this.changes().reduce<Record>(apply, this.saved() as Record),
  );
  /** What could not be saved and has not been changed since: what people have typed stays in its field. */
  readonly refused = computed(() => this.changes().reduce(without, this.failed()));

  constructor(
    private readonly read: () => Observable<Record>,
    private readonly tellFailure: () => void,
  ) {}

  /** Waits for the changes that are on their way, but not for ever: those still under way are laid over the answer. */
  load(): Observable<Record> {
    return defer(() => {
      this.isLoading.set(true);
      return race(this.lastTurn, timer(LONGEST_WAIT));
    }).pipe(
      switchMap(() => this.read()),
      tap((record) => {
        this.saved.set(record);
        this.isLoading.set(false);
      }),
    );
  }

  /** `send` gets the whole record with the change, and gives back what the server has made of it. */
  save(change: Change<Record>, send: (record: Record) => Observable<Record>): void {
    this.changes.update((changes) => [...changes, change]);
    this.lastTurn = this.lastTurn.then(async () => {
      const saved = await this.write(change, send);
      // At once: nothing flickers in between.
      this.changes.update((changes) => changes.filter((each) => each !== change));
      this.saved.set(saved);
    });
    keepSaving(this.lastTurn);
  }

  private async write(
    change: Change<Record>,
    send: (record: Record) => Observable<Record>,
  ): Promise<Record | undefined> {
    try {
      const saved = await firstValueFrom(
        defer(() => this.read()).pipe(
          switchMap((record) => send(apply(record, change))),
          untilAnswered({ retryLimit: 5 }),
        ),
      );
      this.failed.update((failed) => without(failed, change));
      return saved;
    } catch (error) {
      reportError(error);
      this.tellFailure();
      this.failed.update((failed) => ({ ...failed, ...change }));
      // It may have been done all the same, where only the answer was lost.
      return firstValueFrom(this.read().pipe(endSilentTries())).catch(() => this.saved());
    }
  }
}

function apply<Record extends object>(record: Record, change: Change<Record>): Record {
  return { ...record, ...(typeof change === 'function' ? change(record) : change) };
}

function without<Record extends object>(fields: Partial<Record>, change: Change<Record>): Partial<Record> {
  const others = Object.entries(fields).filter(([name]) => !Object.keys(change).includes(name));
  return Object.fromEntries(others) as Partial<Record>;
}

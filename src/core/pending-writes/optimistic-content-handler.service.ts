import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { waitUntilOnline } from '@kavo/platform/requests/wait-until-online';
import { Actions } from '@ngrx/effects';
import { Store, type Action, type ActionCreator } from '@ngrx/store';
import { filter, firstValueFrom, lastValueFrom, skip, timeout } from 'rxjs';
import { pendingActionsTable, toPendingAction, type PendingAction } from '../databases/pending-actions-table';
import { reportError } from '../error-reporting/error-reporting';
import { AccessToken } from '../sign-in/access-token';
import { currentActor } from '../sign-in/current-actor';
import { nextStep, statusOf, type FailedTries } from './next-step';
import { OPTIMISTIC_HANDLER_REGISTRATION, type OptimisticHandler } from './optimistic-handler';
import { WriteClaims } from './write-claims';

interface Write {
  action: PendingAction;
  handler: OptimisticHandler;
  tries: FailedTries;
  /** Nothing older about its subject is left anywhere. */
  isNext?: boolean;
  /** Since when others get through while a gateway refuses this one, in milliseconds since 1970. */
  passedOverSince?: number;
  /** Settles once it is stored and this tab's; gives it up. */
  held: Promise<(() => void) | undefined>;
}

/** In milliseconds. */
const FREED_AFTER = 1000;
const LONGEST_TRY = 30_000;
/** For the older writes of another tab, which may hang. */
const LONGEST_PATIENCE = 180_000;

const NO_ANSWER = Symbol('no answer');

/**
 * Sends what the user sees as done already. What is written about one subject goes out in the order of writing, each until
 * it is answered; the subjects go side by side. A write is stored until then, so that the next page sends it if this one
 * goes.
 */
@Injectable({ providedIn: 'root' })
export class OptimisticContentHandlerService {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly accessToken = inject(AccessToken);
  private readonly destroyRef = inject(DestroyRef);
  private readonly handlers = new Map(
    (inject(OPTIMISTIC_HANDLER_REGISTRATION, { optional: true }) ?? []).map((handler) => [
      handler.type,
      handler,
    ]),
  );

  private readonly claims = new WriteClaims();
  /** This tab's, by subject, the oldest first. */
  private readonly queues = new Map<string, Write[]>();
  /** What closed tabs have left is among them; begins as soon as it is known who is signed in. */
  private takenOver = firstValueFrom(currentActor.known$).then(() => this.takeOver());

  /** Writes are taken from now on. */
  init(): void {
    this.actions.subscribe(({ type, ...payload }: Action) => {
      const handler = this.handlers.get(type);
      if (handler) {
        this.take({ ...toPendingAction(type, payload), ownerId: currentActor.id }, handler);
      }
    });
    // Whoever closes a tab comes to another one, while the browser still frees what the former held.
    pageFocus$.pipe(skip(1), filter(Boolean), takeUntilDestroyed(this.destroyRef)).subscribe(() =>
      setTimeout(() => {
        this.takenOver = this.takenOver.then(() => this.takeOver());
      }, FREED_AFTER),
    );
  }

  /**
   * The fields of a record that show what is still on its way: an answer that the server gives now may not know of it.
   */
  fieldsUnderWay<T extends object>(recordId: string): (keyof T)[] {
    return [...this.queues.values()].flat().flatMap(({ handler, action }) => {
      const changed = handler.changes?.(action.actionPayload);
      return changed?.id === recordId ? (changed.fields as (keyof T)[]) : [];
    });
  }

  /** What this tab is about to send of some kinds, what closed tabs have left included. */
  async listUnsent<Payload extends object>(
    ...kinds: ActionCreator<string, (payload: Payload) => Payload & Action>[]
  ): Promise<Payload[]> {
    const types = new Set(kinds.map(({ type }) => type));
    await this.takenOver;
    return [...this.queues.values()]
      .flat()
      .flatMap(({ action }) => (types.has(action.actionType) ? (action.actionPayload as Payload) : []));
  }

  private take(action: PendingAction, handler: OptimisticHandler): void {
    const held = this.claims.claim(action.clientActionId).then(async (release) => {
      await pendingActionsTable.create(action);
      return release;
    });
    this.add({ action, handler, tries: {}, held });
  }

  private add(write: Write): void {
    const subject = write.handler.subject(write.action.actionPayload);
    const queue = this.queues.get(subject);
    if (queue) {
      const place = queue.findIndex(({ action }) => isOlder(write.action, action));
      queue.splice(place < 0 ? queue.length : place, 0, write);
    } else {
      this.queues.set(subject, [write]);
      void this.send(subject);
    }
  }

  /** What earlier pages and closed tabs of this user have left unsent, whatever it is about. */
  private async takeOver(): Promise<void> {
    for (const action of await this.listStored()) {
      await this.takeStored(action);
    }
  }

  private async listStored(): Promise<PendingAction[]> {
    const stored = await pendingActionsTable.listPendingActions();
    return stored.filter(
      ({ ownerId, actionType }) => ownerId === currentActor.id && this.handlers.has(actionType),
    );
  }

  /** Nothing happens if another tab is about to send it, and goes on to be after `patience`. */
  private async takeStored(action: PendingAction, patience?: number): Promise<void> {
    const handler = this.handlers.get(action.actionType);
    const release = await this.claims.claim(action.clientActionId, patience);
    // Its tab may have sent it since the list was read.
    if (release && handler && (await pendingActionsTable.isStored(action.clientActionId))) {
      this.add({ action, handler, tries: {}, held: Promise.resolve(release) });
    } else {
      release?.();
    }
  }

  private async send(subject: string): Promise<void> {
    const queue = this.queues.get(subject) ?? [];
    for (let next = queue[0]; next; next = queue[0]) {
      if (!next.isNext) {
        await this.letOlderGoFirst(next, subject);
        next.isNext = true;
      } else if (!(await this.tryToSend(next))) {
        // The page is leaving; the next one goes on from here.
        return;
      }
    }
    this.queues.delete(subject);
  }

  /** Those of open tabs are waited for, those of closed ones come into the queue. */
  private async letOlderGoFirst({ action, held }: Write, subject: string): Promise<void> {
    await this.takenOver;
    await held;
    const patience = Date.now() + LONGEST_PATIENCE;
    for (const other of await this.listStored()) {
      const isSame = this.handlers.get(other.actionType)?.subject(other.actionPayload) === subject;
      if (isSame && isOlder(other, action)) {
        await this.takeStored(other, Math.max(patience - Date.now(), 1));
      }
    }
    await this.takenOver;
  }

  /** Ends when the write is over or due for another try; false if this page will not send it any more. */
  private async tryToSend(write: Write): Promise<boolean> {
    const { action, handler, tries } = write;
    try {
      const answer = await this.request(write);
      if (answer === NO_ANSWER) {
        return false;
      }
      this.notePassedOver(write);
      this.end(write, () => answer != null && handler.onSuccess?.(action.actionPayload, answer));
    } catch (error) {
      const status = statusOf(error);
      tries[status] = (tries[status] ?? 0) + 1;
      const wait = nextStep(error, tries, write.passedOverSince && Date.now() - write.passedOverSince);
      if (wait === 'failed') {
        console.warn(`[Offline Action Service] Error occured for ${action.actionType} API Request`, error);
        this.end(write, () => handler.onFailure(action.actionPayload, error));
      } else {
        await new Promise((resolve) => setTimeout(resolve, wait));
      }
    }
    return true;
  }

  /** The time for an answer begins when everything that the request needs is there. */
  private async request({ action, handler }: Write): Promise<unknown> {
    await firstValueFrom(waitUntilOnline());
    const request = await handler.prepare().catch(reportError);
    if (!request) {
      // Without the code nothing was refused, and a browser does not load it a second time.
      return NO_ANSWER;
    }
    await firstValueFrom(this.accessToken);
    const answer = request(action.actionPayload).pipe(
      timeout(LONGEST_TRY),
      takeUntilDestroyed(this.destroyRef),
    );
    return lastValueFrom(answer, { defaultValue: NO_ANSWER });
  }

  /** The gateway lets one through, so that what it refuses is not down as a whole. */
  private notePassedOver(passing: Write): void {
    for (const [write] of this.queues.values()) {
      if (write && write !== passing && (write.tries[502] || write.tries[504])) {
        write.passedOverSince ??= Date.now();
      }
    }
  }

  private end(write: Write, toResult: () => Action | false | undefined): void {
    const { action, handler, held } = write;
    const queue = this.queues.get(handler.subject(action.actionPayload));
    queue?.splice(queue.indexOf(write), 1);
    void held.then(async (release) => {
      await pendingActionsTable.clearPendingAction(action.clientActionId);
      release?.();
    });
    try {
      const result = toResult();
      if (result) {
        this.store.dispatch(result);
      }
    } catch (error) {
      // An answer that cannot be read must not hold up what comes after it.
      reportError(error);
    }
  }
}

const isOlder = (a: PendingAction, b: PendingAction) => a.timestamp < b.timestamp;

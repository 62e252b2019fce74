import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { waitUntilOnline } from '@kavo/platform/requests/wait-until-online';
import { Actions } from '@ngrx/effects';
import { Store, type Action, type ActionCreator } from '@ngrx/store';
import { EmptyError, filter, firstValueFrom, lastValueFrom, skip, timeout } from 'rxjs';
import { pendingActionsTable, toPendingAction, type PendingAction } from '../databases/pending-actions-table';
import { DraftsService } from '../drafts/drafts.service';
import { reportError } from '../error-reporting/error-reporting';
import { isGone, statusOf } from '../http/error-status';
import { AccessToken } from '../sign-in/access-token';
import { currentActor } from '../sign-in/current-actor';
import { nextStep } from './next-step';
import { OPTIMISTIC_HANDLER_REGISTRATION } from './optimistic-handler';
import { OwnWrites, Write } from './own-writes';
import { RefusedWrites } from './refused-writes';
import { WriteClaims } from './write-claims';

/** In milliseconds. */
const FREED_AFTER = 1000;
const LOOK_AGAIN_AFTER = 100;
const LONGEST_TRY = 30_000;
/** For the older writes of another tab, which may hang. */
const LONGEST_PATIENCE = 180_000;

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
  private readonly refused = inject(RefusedWrites);
  private readonly drafts = inject(DraftsService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly handlers = new Map(
    (inject(OPTIMISTIC_HANDLER_REGISTRATION, { optional: true }) ?? []).map((handler) => [
      handler.type,
      handler,
    ]),
  );

  private readonly claims = new WriteClaims();
  private readonly writes = new OwnWrites();
  /** What closed tabs have left is among them; begins as soon as it is known who is signed in. */
  private takenOver = firstValueFrom(currentActor.known$).then(() => this.takeOver());

  /** Writes are taken from now on. */
  init(): void {
    this.actions.subscribe((action: Action) => {
      this.takeNote(action);
      this.take(action);
    });
    // Tab A is closed with an unsent message, and the user comes to this one: it takes the message over, once the browser has
    // released what A had claimed.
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
    return this.writes
      .list()
      .flatMap(({ changes }) => (changes?.id === recordId ? (changes.fields as (keyof T)[]) : []));
  }

  /** What this tab is about to send of some kinds, what closed tabs have left included. */
  async listUnsent<Payload extends object>(
    ...kinds: ActionCreator<string, (payload: Payload) => Payload & Action>[]
  ): Promise<(Payload & Action)[]> {
    const types = new Set(kinds.map(({ type }) => type));
    await this.takenOver;
    return this.writes
      .list()
      .filter(({ action }) => types.has(action.actionType))
      .map(({ action }) => ({ ...(action.actionPayload as Payload), type: action.actionType }));
  }

  /**
   * What no server has taken from any tab, after `patience` in milliseconds for what can still be sent. Refused texts are
   * part of it, also where they stand in their field again. Tells the text of each, if it has one.
   */
  async listLeft(patience: number): Promise<(string | undefined)[]> {
    const end = Date.now() + patience;
    for (;;) {
      const stored = await this.listStored();
      // Where the device keeps nothing, this tab's are known all the same.
      const own = this.writes.list().map(({ action }) => action);
      const left = [
        ...stored,
        ...own.filter(
          ({ clientActionId: id }) => !stored.some(({ clientActionId }) => clientActionId === id),
        ),
      ];
      if (left.every(({ isRefused }) => isRefused) || Date.now() >= end) {
        const texts = left.map(({ actionType, actionPayload }) =>
          this.handlers.get(actionType)?.text?.(actionPayload),
        );
        // One that is just being given back may be in both places.
        return [...new Set([...texts, ...(await this.drafts.listLeft())])];
      }
      await new Promise((resolve) => setTimeout(resolve, LOOK_AGAIN_AFTER));
    }
  }

  private take({ type, ...payload }: Action): void {
    const handler = this.handlers.get(type);
    if (handler) {
      const action = {
        ...toPendingAction(type, this.writes.translate(payload)),
        ownerId: currentActor.id,
      };
      // Both at once, for the page may end at any moment. Before another tab could read the write, this one has claimed it.
      const held = Promise.all([
        this.claims.claim(action.clientActionId),
        pendingActionsTable.create(action),
      ]).then(([release]) => release);
      void this.drafts.letGo(action.clientActionId, held);
      this.add(new Write(action, handler, held));
    }
  }

  private add(write: Write): void {
    const queue = this.writes.add(write);
    if (queue) {
      void this.send(queue);
    }
  }

  /** What earlier pages and closed tabs of this user have left unsent, whatever it is about. */
  private async takeOver(): Promise<void> {
    const stored = await this.listStored();
    this.refused.renew(stored);
    for (const action of stored) {
      await this.takeStored(action);
    }
  }

  private async listStored(): Promise<PendingAction[]> {
    const stored = await pendingActionsTable.listPendingActions();
    return stored.filter(
      ({ ownerId, actionType }) => ownerId === currentActor.id && this.handlers.has(actionType),
    );
  }

  /** Another tab that is about to send it may do so; after `patience` this one goes on without it. */
  private async takeStored(
    { clientActionId: id, isRefused }: PendingAction,
    patience?: number,
  ): Promise<void> {
    const release = isRefused ? undefined : await this.claims.claim(id, patience);
    // Its tab may have sent it since the list was read.
    const action = release && (await pendingActionsTable.get(id));
    const handler = action && this.handlers.get(action.actionType);
    if (handler && !action.isRefused) {
      // A device that hangs holds up no message.
      void this.drafts.forget(id);
      this.add(new Write(action, handler, Promise.resolve(release)));
    } else {
      release?.();
    }
  }

  private async send(queue: Write[]): Promise<void> {
    for (let next = queue[0]; next; next = queue[0]) {
      if (!next.isNext) {
        await this.letOlderGoFirst(next);
        next.isNext = true;
      } else if (!(await this.tryToSend(next))) {
        // The page is leaving; the next one goes on from here.
        return;
      }
    }
    this.writes.close(queue);
  }

  /** Those of open tabs are waited for, those of closed ones come into the queue. */
  private async letOlderGoFirst(write: Write): Promise<void> {
    await this.takenOver;
    await write.held;
    const patience = Date.now() + LONGEST_PATIENCE;
    for (const other of await this.listStored()) {
      const { subject } = this.handlers.get(other.actionType) ?? {};
      if (other.timestamp < write.action.timestamp && subject?.(other.actionPayload) === write.subject) {
        await this.takeStored(other, Math.max(patience - Date.now(), 1));
      }
    }
    await this.takenOver;
  }

  /** Ends when the write is over or due for another try; false if this page will not send it any more. */
  private async tryToSend(write: Write): Promise<boolean> {
    try {
      return await Promise.race([write.isOver.then(() => true), this.request(write)]);
    } catch (error) {
      const { action, handler, tries, passedOver } = write;
      const status = statusOf(error);
      tries[status] = (tries[status] ?? 0) + 1;
      const wait =
        error instanceof EmptyError
          ? // The server is down for maintenance. The page goes to the notice about that, unless its user stays for an unsaved text.
            LONGEST_TRY
          : nextStep(error, tries, passedOver && passedOver.latest - passedOver.first);
      if (handler.isRemoval && isGone(error)) {
        void this.end(write);
      } else if (wait === 'failed') {
        console.warn(`[Offline Action Service] Error occured for ${action.actionType} API Request`, error);
        await this.refuse(write, error);
      } else {
        await Promise.race([write.isOver, new Promise((resolve) => setTimeout(resolve, wait))]);
      }
      return true;
    }
  }

  /** The time for an answer begins when everything that the request needs is there. */
  private async request(write: Write): Promise<boolean> {
    await firstValueFrom(waitUntilOnline());
    const request = this.destroyRef.destroyed ? undefined : await write.handler.prepare().catch(reportError);
    if (!request) {
      // Its code could not be loaded, and browsers don't try that again on the same page: the next one sends it.
      return false;
    }
    await firstValueFrom(this.accessToken);
    const answer = await lastValueFrom(
      request(write.action.actionPayload).pipe(timeout(LONGEST_TRY), takeUntilDestroyed(this.destroyRef)),
    );
    this.notePassedOver(write);
    this.confirm(write, answer);
    return true;
  }

  /** The gateway lets this one through. For those that it refuses, that counts against them. */
  private notePassedOver(passing: Write): void {
    for (const write of this.writes.list()) {
      const { 502: bad = 0, 503: away = 0, 504: late = 0 } = write.tries;
      const latest = bad + away + late;
      if (write !== passing && latest > 0) {
        write.passedOver = { first: write.passedOver?.first ?? latest, latest };
      }
    }
  }

  private confirm(write: Write, answer: unknown): void {
    const { action, handler } = write;
    const hasBody = answer != null;
    void this.end(write, { id: hasBody ? attempt(() => handler.createdId?.(answer)) : undefined });
    const result = hasBody && attempt(() => handler.onSuccess?.(action.actionPayload, answer));
    if (result) {
      this.store.dispatch(result);
    }
  }

  private async refuse(write: Write, error: unknown): Promise<void> {
    const { action, handler } = write;
    const isEnded = this.end(write, { isRefused: true });
    // The screen that hears of the failure looks for the text in `RefusedWrites`.
    await (handler.text && isEnded);
    this.store.dispatch(handler.onFailure(action.actionPayload, error));
  }

  /** The live channel or a list may tell of a record before its answer comes, or though that got lost. */
  private takeNote(action: Action): void {
    const findCreated = ({ actionType, clientActionId }: PendingAction) =>
      this.handlers
        .get(actionType)
        ?.createdBy?.flatMap((read) => read(action))
        .find(({ clientMessageId }) => clientMessageId === clientActionId);
    for (const write of this.writes.list()) {
      const created = findCreated(write.action);
      if (created) {
        void this.end(write, created);
      }
    }
    // The server has taken it, though it answered otherwise.
    for (const refused of this.refused.list().filter(findCreated)) {
      void this.refused.takeBack(refused.clientActionId);
    }
  }

  /** Resolves when that is stored. */
  private end(
    write: Write,
    { id, isRefused = false }: { id?: string; isRefused?: boolean } = {},
  ): Promise<void> {
    const { clientActionId } = write.action;
    this.writes.delete(write);
    write.end();
    if (isRefused) {
      // What was done to a record that will not be ends with it; a text that only refers to it goes out.
      const done = this.writes.list().filter(({ changes }) => changes?.id === clientActionId);
      done.forEach((each) => void this.end(each));
    }
    const isRenamed = id || isRefused ? this.writes.rename(clientActionId, id) : undefined;
    return write.held.then(async (release) => {
      // This page may end in between.
      await isRenamed;
      await (isRefused && write.handler.text
        ? this.refused.add(write.action)
        : pendingActionsTable.clearPendingAction(clientActionId));
      release?.();
    });
  }
}

/** An answer that cannot be read must not hold up what comes after it. */
function attempt<T>(read: () => T): T | undefined {
  try {
    return read();
  } catch (error) {
    reportError(error);
    return undefined;
  }
}

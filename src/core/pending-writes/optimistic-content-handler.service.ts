import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { waitUntilOnline } from '@kavo/platform/requests/wait-until-online';
import { Actions } from '@ngrx/effects';
import { Store, type Action } from '@ngrx/store';
import { filter, first, firstValueFrom, lastValueFrom, skip } from 'rxjs';
import { pendingActionsTable, toPendingAction, type PendingAction } from '../databases/pending-actions-table';
import { reportError } from '../error-reporting/error-reporting';
import { currentActor } from '../sign-in/current-actor';
import { holdWrite } from './hold-write';
import { nextStep, statusOf, type FailedTries } from './next-step';
import { OPTIMISTIC_HANDLER_REGISTRATION, type OptimisticHandler } from './optimistic-handler';

interface Write {
  action: PendingAction;
  handler: OptimisticHandler;
  tries: FailedTries;
  /** The server cannot take it now; others pass it meanwhile. */
  isResting?: boolean;
  /** It is stored, and this tab's; gives it up. */
  held: Promise<(() => void) | undefined>;
}

/** In milliseconds. */
const FREED_AFTER = 1000;

const NO_ANSWER = Symbol('no answer');

/**
 * Sends what the user sees as done already: one write after the other, oldest first, each until it is answered. A write
 * is stored until then, so that the next page sends it if this one goes.
 */
@Injectable({ providedIn: 'root' })
export class OptimisticContentHandlerService {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly destroyRef = inject(DestroyRef);
  private readonly handlers = new Map(
    (inject(OPTIMISTIC_HANDLER_REGISTRATION, { optional: true }) ?? []).map((handler) => [
      handler.type,
      handler,
    ]),
  );

  /** In the order in which the user made them. */
  private queue: Write[] = [];
  private waking?: ReturnType<typeof setTimeout>;
  private isSending = false;
  private isReady = false;

  /** Writes are taken from now on, and leave as soon as it is known who is signed in. */
  init(): void {
    this.actions.subscribe(({ type, ...payload }: Action) => {
      const handler = this.handlers.get(type);
      if (handler) {
        this.take({ ...toPendingAction(type, payload), ownerId: currentActor.id }, handler);
      }
    });
    currentActor.known$.pipe(first()).subscribe(() => void this.begin());
  }

  private take(action: PendingAction, handler: OptimisticHandler): void {
    const held = holdWrite(action.clientActionId).then(async (release) => {
      await pendingActionsTable.create(action);
      return release;
    });
    this.queue.push({ action, handler, tries: {}, held });
    void this.send();
  }

  private async begin(): Promise<void> {
    await this.takeOver();
    // Whoever closes a tab comes to another one, while the browser still frees what the former held.
    pageFocus$
      .pipe(skip(1), filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => setTimeout(() => void this.takeOver(), FREED_AFTER));
  }

  /** What earlier pages of this user left unsent goes first. */
  private async takeOver(): Promise<void> {
    const unsent = await this.findUnsent();
    this.queue = [...unsent, ...this.queue];
    this.isReady = true;
    void this.send();
  }

  /** Only what no other tab is about to send. */
  private async findUnsent(): Promise<Write[]> {
    const unsent: Write[] = [];
    for (const action of await pendingActionsTable.listPendingActions()) {
      const { clientActionId: id, actionType, ownerId } = action;
      const release = ownerId === currentActor.id ? await holdWrite(id) : undefined;
      const handler = this.handlers.get(actionType);
      // Another tab may have sent it since the list was read.
      if (release && handler && (await pendingActionsTable.isStored(id))) {
        unsent.push({ action, handler, tries: {}, held: Promise.resolve(release) });
      } else {
        release?.();
      }
    }
    return unsent;
  }

  private async send(): Promise<void> {
    if (this.isReady && !this.isSending) {
      this.isSending = true;
      for (let next = this.next(); next; next = this.next()) {
        await this.sendOnce(next);
      }
      this.isSending = false;
    }
  }

  private next(): Write | undefined {
    return this.queue.find(({ isResting }) => !isResting);
  }

  /** One try, after which the write is over, rests, or is next again. */
  private async sendOnce(write: Write): Promise<void> {
    const { action, handler, tries } = write;
    try {
      await firstValueFrom(waitUntilOnline());
      const answer = await lastValueFrom(handler.do(action.actionPayload), { defaultValue: NO_ANSWER });
      this.queue.splice(this.queue.indexOf(write), 1);
      // Without an answer the page is leaving; the next one sends it again.
      if (answer !== NO_ANSWER) {
        this.end(write, () => answer != null && handler.onSuccess?.(action.actionPayload, answer));
      }
    } catch (error) {
      const status = statusOf(error);
      tries[status] = (tries[status] ?? 0) + 1;
      const step = nextStep(error, tries);
      if (step.kind === 'failed') {
        console.warn(`[Offline Action Service] Error occured for ${action.actionType} API Request`, error);
        this.queue.splice(this.queue.indexOf(write), 1);
        this.end(write, () => handler.onFailure(action.actionPayload, error));
        return;
      }
      if (step.kind === 'after others') {
        this.rest(write, step.wait);
      } else {
        await new Promise((resolve) => setTimeout(resolve, step.wait));
      }
    }
  }

  /** All of them wake together, so that they keep their order when the server is back. */
  private rest(write: Write, wait: number): void {
    write.isResting = true;
    this.waking ??= setTimeout(() => {
      this.waking = undefined;
      this.queue.forEach((each) => (each.isResting = false));
      void this.send();
    }, wait);
  }

  private end({ action, held }: Write, toResult: () => Action | false | undefined): void {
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

import { inject, Injectable } from '@angular/core';
import { type Action, type ActionCreator } from '@ngrx/store';
import {
  BehaviorSubject,
  combineLatest,
  concatMap,
  distinctUntilChanged,
  filter,
  map,
  Observable,
} from 'rxjs';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { pendingActionsTable, type PendingAction } from '../databases/pending-actions-table';
import { DraftsService } from '../drafts/drafts.service';
import { reportError } from '../error-reporting/error-reporting';
import { WriteClaims } from './write-claims';

/** For another tab that is about to show the same text, in milliseconds. */
const LONGEST_PATIENCE = 10_000;

/** Texts that the server would not take. They are kept, also over a reload, until whoever wrote them has them back. */
@Injectable({ providedIn: 'root' })
export class RefusedWrites {
  private readonly drafts = inject(DraftsService);
  private readonly all = new BehaviorSubject<readonly PendingAction[]>([]);
  private readonly takenBack = new Set<string>();
  private readonly claims = new WriteClaims();
  /** The device keeps nothing, so only this tab knows of them. */
  private readonly unstored = new Map<string, PendingAction>();

  list(): readonly PendingAction[] {
    return this.all.value;
  }

  /** Of one kind or several, the oldest first. */
  list$<Payload extends object>(
    ...kinds: ActionCreator<string, (payload: Payload) => Payload & Action>[]
  ): Observable<Payload[]> {
    const types = new Set(kinds.map(({ type }) => type));
    return this.all.pipe(
      map((all) => all.filter(({ actionType }) => types.has(actionType))),
      map((ofKind) => ofKind.map(({ actionPayload }) => actionPayload as Payload)),
      distinctUntilChanged<Payload[]>(deepEqual),
    );
  }

  /** Has a text put where it can be sent again, in one tab only; `show` answers whether there was room for it. */
  async giveBack(clientMessageId: string, show: () => Promise<boolean>): Promise<void> {
    const release = await this.claims.claim(clientMessageId, LONGEST_PATIENCE);
    if (!release) {
      return;
    }
    try {
      const isLeft = this.unstored.has(clientMessageId) || (await pendingActionsTable.get(clientMessageId));
      if (!isLeft || (await show())) {
        await this.takeBack(clientMessageId, this.drafts.whenKept());
      }
    } finally {
      release();
    }
  }

  /**
   * Has the refused edits of one record put into its dialog as long as that is open. The latest comes first, and the earlier
   * ones fill in what it has not changed. While another one `isUnderWay` they wait: refused, it would be the latest.
   */
  giveBackEdits<Edit extends { clientMessageId: string }>(
    edits$: Observable<readonly Edit[]>,
    isUnderWay$: Observable<boolean>,
    /** Resolves when it is sent again or given up. */
    show: (edit: Edit) => Promise<unknown>,
  ): Observable<unknown> {
    const giveBack = (edit: Edit) =>
      new Observable<never>((dialog) => {
        const put = async () => {
          // A later edit may just have been taken, which leaves less of it or nothing.
          const left = this.find(edit.clientMessageId);
          if (dialog.closed || !left) {
            return false;
          }
          const isOver = show(left.actionPayload as object as Edit);
          dialog.complete();
          await isOver;
          return true;
        };
        void this.giveBack(edit.clientMessageId, put)
          .catch(reportError)
          .then(() => dialog.complete());
      });
    return combineLatest([edits$, isUnderWay$]).pipe(
      filter(([, isUnderWay]) => !isUnderWay),
      concatMap(([edits]) => edits.toReversed()),
      concatMap(giveBack),
    );
  }

  /**
   * A title was refused, and another one has been saved since: the refused one is not to come back. `leftOf` gives what is left
   * of an edit, if anything.
   */
  writeOver<Edit extends { clientMessageId: string }>(
    edits: readonly Edit[],
    leftOf: (edit: Edit) => object | undefined,
  ): void {
    for (const edit of edits) {
      const left = leftOf(edit);
      if (!left) {
        void this.takeBack(edit.clientMessageId);
      } else if (left !== edit) {
        void this.keepOnly(edit.clientMessageId, left);
      }
    }
  }

  /** Its text is sent, or where it can be sent again; on the device it stays until it `isKept` there. */
  async takeBack(clientMessageId: string, isKept?: Promise<void>): Promise<void> {
    this.takenBack.add(clientMessageId);
    this.unstored.delete(clientMessageId);
    this.renew(this.all.value);
    await pendingActionsTable.clearPendingAction(clientMessageId, isKept);
  }

  /** Takes the refused ones from all that is `stored`, also by other tabs and on earlier visits. */
  renew(stored: readonly PendingAction[]): void {
    const known = stored.filter(({ isRefused, clientActionId: id }) => isRefused && !this.unstored.has(id));
    this.all.next(
      [...known, ...this.unstored.values()].filter(
        ({ clientActionId }) => !this.takenBack.has(clientActionId),
      ),
    );
  }

  async add(action: PendingAction): Promise<void> {
    const refused = { ...action, isRefused: true };
    await pendingActionsTable.create(refused);
    if (!(await pendingActionsTable.get(action.clientActionId))) {
      this.unstored.set(action.clientActionId, refused);
    }
    // `renew` may have found it on the device while it was being stored.
    const others = this.all.value.filter(({ clientActionId }) => clientActionId !== action.clientActionId);
    this.renew([...others, refused]);
  }

  private async keepOnly(id: string, part: object): Promise<void> {
    const former = this.find(id);
    if (!former) {
      return;
    }
    const action = { ...former, actionPayload: { ...former.actionPayload, ...part } };
    this.all.next(this.all.value.map((each) => (each === former ? action : each)));
    if (this.unstored.has(id)) {
      this.unstored.set(id, action);
    } else if (await pendingActionsTable.get(id)) {
      await pendingActionsTable.create(action);
    }
  }

  private find(id: string): PendingAction | undefined {
    return this.all.value.find(({ clientActionId }) => clientActionId === id);
  }
}

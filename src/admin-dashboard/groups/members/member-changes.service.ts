import { inject, Injectable, type Signal, signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type GroupMember } from '@kavo/model/groups/group';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  finalize,
  groupBy,
  mergeMap,
  type Observable,
  Subject,
  tap,
} from 'rxjs';
import { GroupService } from '../group.service';

export type MemberChange = 'add' | 'appoint' | 'deny' | 'remove';

/** In the session storage: a message that nobody has closed yet. */
const UNREAD_KEY = 'unread_member_failure';

interface Wish {
  groupId: string;
  change: MemberChange;
  ids: ReadonlySet<string>;
  /** How many of them. */
  done: Signal<number>;
}

interface Answer {
  groupId: string;
  change: MemberChange;
  /** With whom it has worked; nothing after a failure. */
  people?: readonly GroupMember[];
}

/**
 * Changes who belongs to groups, and as what. Thousands of people take many requests: they go on when the page is left, and
 * the group's next change waits for them.
 */
@Injectable({ providedIn: 'root' })
export class MemberChangesService {
  private readonly groups = inject(GroupService);
  private readonly snackbars = inject(SnackbarService);
  private readonly dialogs = inject(DialogService);
  private readonly texts = inject(TextService);

  /** What is under way, and what waits for it. */
  readonly wishes = signal<readonly Wish[]>([]);
  readonly answers$ = new Subject<Answer>();

  /** Who could not be added, by group, until the picker opens again. */
  private readonly unadded = new Map<string, readonly GroupMember[]>();

  private readonly queue = new Subject<{ groupId: string; change$: Observable<unknown> }>();

  constructor() {
    this.queue
      .pipe(
        groupBy(({ groupId }) => groupId),
        mergeMap((changes$) => changes$.pipe(concatMap(({ change$ }) => change$))),
      )
      .subscribe();
    const unread = sessionStorage.getItem(UNREAD_KEY);
    if (unread) {
      this.tell(unread as TranslatedText);
    }
  }

  change(groupId: string, selection: readonly GroupMember[], change: MemberChange): void {
    // Whoever clicks once more while the server is slow wants nothing else.
    const people = selection.filter(({ id }) => this.lastWishFor(id, groupId) !== change);
    if (people.length === 0) {
      return;
    }
    const done = signal(0);
    const wish: Wish = { groupId, change, ids: new Set(people.map(({ id }) => id)), done };
    this.wishes.update((wishes) => [...wishes, wish]);
    const letGo = holdPage();
    this.queue.next({
      groupId,
      change$: defer(() => this.send(groupId, people, change)).pipe(
        tap((count) => {
          const changed = people.slice(done(), count);
          done.set(count);
          this.answers$.next({ groupId, change, people: changed });
        }),
        catchError((error: unknown) => {
          reportError(error);
          this.tellFailure(done(), people.length);
          if (change === 'add') {
            this.unadded.set(groupId, [...(this.unadded.get(groupId) ?? []), ...people.slice(done())]);
          }
          this.answers$.next({ groupId, change });
          return EMPTY;
        }),
        finalize(() => {
          this.wishes.update((wishes) => wishes.filter((each) => each !== wish));
          letGo();
        }),
      ),
    });
  }

  takeUnadded(groupId: string): readonly GroupMember[] {
    const people = this.unadded.get(groupId) ?? [];
    this.unadded.delete(groupId);
    return people;
  }

  private lastWishFor(userId: string, groupId: string): MemberChange | undefined {
    return this.wishes().findLast((wish) => wish.groupId === groupId && wish.ids.has(userId))?.change;
  }

  private send(groupId: string, people: readonly GroupMember[], change: MemberChange): Observable<number> {
    switch (change) {
      case 'add':
        return this.groups.addMembers(groupId, people);
      case 'remove':
        return this.groups.removeMember(groupId, people);
      default:
        return this.groups.manageRole(groupId, people, change === 'appoint');
    }
  }

  /** Whoever has to go on with the rest needs to know how many are done, and the time to read it. */
  private tellFailure(done: number, all: number): void {
    if (done === 0) {
      this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });
    } else {
      const { transform } = new L10nNumberPipe();
      const contentText = this.texts.get('ADMIN_DASHBOARD.GROUP.partlyDone', {
        done: transform(done),
        all: transform(all),
      });
      this.tell(contentText);
    }
  }

  /** Once more after a reload, unless it has been closed: a server that goes down for maintenance ends the page at once. */
  private tell(contentText: TranslatedText): void {
    sessionStorage.setItem(UNREAD_KEY, contentText);
    this.dialogs.info$({ contentText }).subscribe({ complete: () => sessionStorage.removeItem(UNREAD_KEY) });
  }
}

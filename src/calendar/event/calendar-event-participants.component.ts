import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { isRefused } from '@kavo/core/http/error-status';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isNormalUser } from '@kavo/model/users/user';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DIALOG_DATA } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { ActorItemComponent } from '@kavo/ui/people/actor-item.component';
import { UserItemComponent } from '@kavo/ui/people/user-item.component';
import { MemberRowsComponent } from '@kavo/users/members/member-rows.component';
import { type Member } from '@kavo/users/members/members-source';
import { PeoplePages } from '@kavo/users/pickers/people-pages';
import { Pickers } from '@kavo/users/pickers/pickers.service';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import {
  catchError,
  EMPTY,
  expand,
  filter,
  finalize,
  map,
  merge,
  type Observable,
  pairwise,
  tap,
} from 'rxjs';

export interface CalendarEventShort {
  eventId: string;
  /** The organizer. */
  authorId: string;
}

const PAGE_SIZE = 20;
const LARGE_PAGE_SIZE = 50;
const OPTIONS: readonly BottomSheetButton[] = [
  {
    label: 'CALENDAR.EVENT.removeParticipant',
    matIcon: 'close',
    iconColor: 'warn',
    resultAction: 'remove',
  },
];

/** Who takes part in an appointment. The organizer invites people, and takes them off the list. */
@Component({
  selector: 'kavo-calendar-event-participants',
  imports: [
    ActorItemComponent,
    ContentComponent,
    DialogPageComponent,
    MemberRowsComponent,
    TranslatePipe,
    UserItemComponent,
  ],
  providers: [PeoplePages],
  template: `
    <kavo-dialog-page
      title="CALENDAR.EVENT.participants"
      [searchTerm]="pages.term()"
      (searchTermChange)="pages.updateSearchTerm($event ?? '')"
    >
      <kavo-content>
        <kavo-member-rows
          [pages]="pages"
          [addKey]="isOrganizer ? 'CALENDAR.EVENT.addParticipants' : undefined"
          [optionsOf]="isOrganizer ? optionsOf : undefined"
          (add)="openAddParticipantsDialog()"
          (optionChosen)="removeUserFromEvent($event.member)"
        >
          @let organizerTitle = 'CALENDAR.organizer' | translate;
          @if (!pages.term() && actor(); as actor) {
            <button type="button" (click)="profiles.open(actor)">
              <kavo-actor-item [user]="actor" [isAdmin]="isOrganizer" [adminTitle]="organizerTitle" />
            </button>
          }
          @if (!isOrganizer) {
            <button type="button" (click)="profiles.open(data.authorId)">
              <kavo-user-item [user]="organizer()" [isAdmin]="true" [adminTitle]="organizerTitle" />
            </button>
          }
        </kavo-member-rows>
      </kavo-content>
    </kavo-dialog-page>
  `,
  styles: `
    button {
      display: block;
      width: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarEventParticipantsComponent {
  protected readonly data = inject<CalendarEventShort>(DIALOG_DATA);
  private readonly destroyRef = inject(DestroyRef);
  private readonly dialogs = inject(DialogService);
  private readonly calendar = inject(CalendarFacade);
  private readonly users = inject(UsersFacade);
  private readonly pickers = inject(Pickers);
  private readonly snackbars = inject(SnackbarService);
  protected readonly pages = inject<PeoplePages<Member>>(PeoplePages);
  protected readonly profiles = inject(ProfileService);

  private readonly actorId = currentActor.id ?? '';
  protected readonly isOrganizer = this.data.authorId === this.actorId;
  protected readonly actor = toSignal(this.users.getUserById(this.actorId));
  protected readonly organizer = toSignal(this.users.getUserMergedFromStoreAndApi$(this.data.authorId));
  protected readonly optionsOf = () => OPTIONS;

  constructor() {
    const { eventId } = this.data;
    this.pages.list(({ searchTerm, cursor }) =>
      this.getPage(PAGE_SIZE, cursor, searchTerm).pipe(
        tap({ error: (error: unknown) => isRefused(error) && this.sayFailed() }),
      ),
    );
    const grows$ = this.calendar.getCalendarEventById$(eventId).pipe(
      map((event) => event?.numberOfParticipants ?? 0),
      pairwise(),
      filter(([before, now]) => now > before),
    );
    const isRefused$ = this.calendar.refusedParticipantUpdates$.pipe(
      filter((update) => update.eventId === eventId),
    );
    merge(grows$, isRefused$)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.pages.loadFirstPage());
  }

  protected openAddParticipantsDialog(): void {
    this.pages.updateSearchTerm('');
    // With thousands it takes a while to find them all: nobody waits for that.
    const known = signal<readonly string[]>([]);
    const loading = this.getParticipantIds().subscribe((ids) =>
      known.update((others) => [...others, ...ids]),
    );
    this.pickers
      .pickPeople({
        isCurrentUserShown: false,
        titleTranslationKey: 'CALENDAR.EVENT.invite',
        users: [],
        options: { showActorBubble: false, showBubbles: false, fixed: known },
      })
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => loading.unsubscribe()),
      )
      .subscribe((userIds) =>
        this.update(
          'ADD',
          userIds.filter((id) => !known().includes(id)),
        ),
      );
  }

  protected removeUserFromEvent({ id }: Member): void {
    this.dialogs
      .confirm$({
        titleText: 'CALENDAR.PARTICIPANT.removeTitle',
        contentText: 'CALENDAR.PARTICIPANT.removeText',
        confirmButtonText: 'GLOBAL.REMOVE',
      })
      .pipe(filter(Boolean))
      .subscribe(() => {
        this.update('REMOVE', [id]);
        this.pages.removeOne(id);
      });
  }

  /** Without the organizer, who has a row of their own. */
  private getPage(count: number, after?: string | null, searchTerm?: string) {
    const { eventId, authorId } = this.data;
    return this.calendar.fetchParticipants(this.actorId, eventId, count, 'MEMBER', after, searchTerm).pipe(
      map(({ results, cursor }) => ({
        users: results.filter(isNormalUser).filter(({ id }) => id !== authorId),
        cursor,
      })),
    );
  }

  /** Of all of them, page by page, also those further down in the list. Who cannot be loaded isn't marked: the server knows them. */
  private getParticipantIds(): Observable<string[]> {
    return this.getPage(LARGE_PAGE_SIZE).pipe(
      expand(({ cursor }) => (cursor.has_more ? this.getPage(LARGE_PAGE_SIZE, cursor.after) : EMPTY)),
      map(({ users }) => users.map(({ id }) => id)),
      catchError(() => EMPTY),
    );
  }

  private update(change: 'ADD' | 'REMOVE', userIds: readonly string[]): void {
    this.calendar.updateParticipantListOfEvent({
      eventId: this.data.eventId,
      participantUpdates: Object.fromEntries(userIds.map((id) => [id, change])),
    });
  }

  private sayFailed(): void {
    this.snackbars.dispatchError('CALENDAR.error.default', { withTranslation: true });
  }
}

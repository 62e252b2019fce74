import { inject, Injectable } from '@angular/core';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import {
  type CalendarEvent,
  type CalendarEventChanges,
  type CalendarEventCreationRequest,
  type CalendarParticipantUpdate,
} from '@kavo/model/calendar/calendar-event';
import { requestOf, withEventEdit } from '@kavo/model/calendar/calendar-event.requests';
import { readHere, withTimeSlot } from '@kavo/model/calendar/time-slot';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { type User } from '@kavo/model/users/user';
import { mapUserOrDeleted } from '@kavo/model/users/user.mapper';
import { generateUuid } from '@kavo/platform/text/uuid';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { isToday } from 'date-fns';
import { distinctUntilChanged, filter, map, type Observable } from 'rxjs';
import { registerLate } from '../register-late';
import { splitSearchTerm } from '../users/users.facade';
import { type CalendarEventEdit, type SubmittedCalendarEvent } from './calendar-writes.actions';
import { CalendarActions } from './calendar.actions';
import { calendarFeature } from './calendar.reducer';
import { type CalendarView } from './calendar.state';
import { provideCalendarStore } from './provide-calendar-store';

interface CalendarParticipantsPage {
  results: User[];
  hasMore: boolean;
  cursor: CursorDTO;
}

/** The appointments of the signed-in user. They are kept up to date from when this is first asked for. */
@Injectable({ providedIn: 'root' })
export class CalendarFacade {
  private readonly store = inject(Store);
  private readonly api = inject(CalendarsApiService);
  private readonly refused = inject(RefusedWrites);
  private readonly actions = inject(Actions);
  private readonly events = this.store.selectSignal(calendarFeature.selectAllEvents);
  private readonly failed$ = this.actions.pipe(
    ofType(CalendarActions.calendarRequestFailed),
    map(({ request }) => request),
    filter((request) => !!request),
  );

  readonly calendarEvents$ = this.store.select(calendarFeature.selectAllEvents);
  readonly calendarView$ = this.store.select(calendarFeature.selectCurrentView);
  /** Missing for today. */
  readonly calendarDate$ = this.store.select(calendarFeature.selectShownDate);
  /** The same, unless an appointment leads elsewhere. */
  readonly turnedDate$ = this.store.select(calendarFeature.selectCurrentDate);
  /** The days whose appointments the server has sent last. */
  readonly loadedPeriod$ = this.store.select(calendarFeature.selectLoadedPeriod);

  /** New appointments that the server would not take, until the dialog for new ones has them back. */
  readonly refusedEvents$: Observable<SubmittedCalendarEvent[]> = this.refused.list$(
    CalendarActions.addPendingCalendarEvent,
  );
  /** Who was not invited or taken off the list after all. */
  readonly refusedParticipantUpdates$: Observable<CalendarParticipantUpdate> = this.failed$.pipe(
    ofType(CalendarActions.participantListUpdateRequested),
    map(({ params }) => params),
  );

  /** When the current date was last set, since the page was loaded. */
  private chosenAt = new Date(0);

  constructor() {
    registerLate(provideCalendarStore());
  }

  /** The appointments of the last visit have been read. */
  isInitialized(): Observable<boolean> {
    return this.store.select(calendarFeature.selectIsInitialized);
  }

  isFresh(): Observable<boolean> {
    return this.store.select(calendarFeature.selectIsFresh);
  }

  /** Whether those around the current date are on their way. */
  isLoading(): Observable<boolean> {
    return this.store.select(calendarFeature.selectIsLoading);
  }

  /** Whether the one that was requested last is on its way: if it is not, and not held either, there is none. */
  isEventLoading(): Observable<boolean> {
    return this.store.select(calendarFeature.selectIsEventLoading);
  }

  /** Those around the current date. */
  requestCalendarEvents(): void {
    this.store.dispatch(CalendarActions.calendarEventsRequested());
  }

  /** One that is gone, or to which the user is not invited, is not held any more afterwards. */
  requestCalendarEvent(actorId: string, eventId: string): void {
    this.store.dispatch(CalendarActions.calendarEventRequested({ actorId, eventId }));
  }

  getCalendarEventById$(id: string): Observable<CalendarEvent | undefined> {
    return this.calendarEvents$.pipe(
      map((events) => events.find((event) => event.id === id)),
      distinctUntilChanged(),
    );
  }

  /** Emits the id that the server has given to a new appointment. */
  getConfirmedId$(pendingEventId: string): Observable<string> {
    return this.actions.pipe(
      ofType(CalendarActions.calendarEventAdded),
      filter((added) => added.pendingEventId === pendingEventId),
      map(({ event }) => event.id),
    );
  }

  addPendingCalendarEvent(event: CalendarEventCreationRequest): void {
    const { clientContentId: clientMessageId, authorId } = event;
    this.store.dispatch(
      CalendarActions.addPendingCalendarEvent({ event: withTimeSlot(event), clientMessageId, authorId }),
    );
  }

  takeBack({ clientMessageId }: SubmittedCalendarEvent): void {
    void this.refused.takeBack(clientMessageId);
  }

  updateCalendarEvent(calendarOwnerId: string, eventId: string, changes: CalendarEventChanges): void {
    const event = this.findEvent(eventId);
    this.store.dispatch(
      CalendarActions.calendarEventUpdateRequested({
        calendarOwnerId,
        eventId,
        before: event && withTimeSlot(requestOf(event)),
        changes: withTimeSlot(changes),
        clientMessageId: generateUuid(),
      }),
    );
  }

  /**
   * What the server would not take of an appointment's changes, unless another tab has it; also what it refuses from now on.
   * `show` puts it into the dialog for the appointment and resolves when that has closed.
   */
  giveBackEdits(
    eventId: string,
    show: (changes: CalendarEventChanges) => Promise<unknown>,
  ): Observable<unknown> {
    const isOfEvent = (edit: CalendarEventEdit) => edit.eventId === eventId;
    return this.refused.giveBackEdits(
      this.refused
        .list$(CalendarActions.calendarEventUpdateRequested)
        .pipe(map((edits) => edits.filter(isOfEvent))),
      this.store.select(calendarFeature.selectEditsUnderWay).pipe(map((edits) => edits.some(isOfEvent))),
      (edit) => {
        const event = this.findEvent(eventId);
        return show(event ? withEventEdit(event, edit) : readHere(edit.changes));
      },
    );
  }

  deleteCalendarEvent(eventId: string): void {
    this.store.dispatch(CalendarActions.calendarEventDeleteRequested({ eventId }));
  }

  /** A failure is for the caller to show. */
  fetchParticipants(
    calendarOwnerId: string,
    eventId: string,
    count: number,
    filter?: string,
    after?: string | null,
    searchTerm?: string,
  ): Observable<CalendarParticipantsPage> {
    return this.api
      .getParticipants(
        calendarOwnerId,
        eventId,
        count,
        'FIRSTNAME',
        filter,
        after,
        splitSearchTerm(searchTerm),
      )
      .pipe(
        map(({ participants, cursor }) => ({
          results: readAll(participants, ({ short_user }) => mapUserOrDeleted(short_user)),
          hasMore: readCursor(cursor).has_more,
          cursor: readCursor(cursor),
        })),
      );
  }

  updateParticipantListOfEvent(params: CalendarParticipantUpdate): void {
    this.store.dispatch(CalendarActions.participantListUpdateRequested({ params }));
  }

  updateCalendarView(view: CalendarView): void {
    this.store.dispatch(CalendarActions.calendarViewUpdated({ view }));
  }

  /** Whoever looks at today finds the new day tomorrow, and the new month in the next one. */
  updateCalendarDate(date: Date): void {
    this.chosenAt = new Date();
    this.store.dispatch(CalendarActions.calendarDateUpdated({ date: isToday(date) ? null : date }));
  }

  /** Shows the day of an appointment until one turns on; without a date, what was chosen before. */
  updateEventDate(date: Date | null): void {
    this.store.dispatch(CalendarActions.calendarEventDateUpdated({ date }));
  }

  /** Whether the current date was set today. */
  isChosenToday(): boolean {
    return isToday(this.chosenAt);
  }

  /** As it is shown. */
  private findEvent(eventId: string): CalendarEvent | undefined {
    return this.events().find(({ id }) => id === eventId);
  }
}

import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { isForbidden, isGone, statusOf } from '@kavo/core/http/error-status';
import { loadPatiently } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { note } from '@kavo/model/answers';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import { buildPendingCalendarEvent } from '@kavo/model/calendar/calendar-event.requests';
import { type DatePeriod, getDatePeriod, isWithin, momentsOf } from '@kavo/model/calendar/date-period';
import { readHere } from '@kavo/model/calendar/time-slot';
import { readAll } from '@kavo/model/read-all';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { isThisMonth } from 'date-fns';
import { catchError, defer, filter, map, type Observable, of, switchMap, take } from 'rxjs';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { CalendarActions } from './calendar.actions';
import { calendarFeature } from './calendar.reducer';
import { calendarAdapter, type CalendarState, initialCalendarState, shownDate } from './calendar.state';

export const calendarLife = sliceLife({
  feature: calendarFeature,
  enabledBy: 'calendarEnabled',
  initialState: initialCalendarState,
  stored: storedStates.calendar,
  fields: ['entities', 'ids', 'currentView', 'currentDate'],
  pack: (state) => withinPeriod(withoutLook(state), state.loadedPeriod),
  unpack: withUnsent,
  restored: CalendarActions.calendarStateLoaded,
  savedAfter: [CalendarActions.calendarEventsLoaded, CalendarActions.calendarEventAdded],
  load: {
    create: createLoad,
    failed: eventsFailed,
    // Whoever turns on to other months does not wait for those before.
    wanted: (state) => state.isLoading && toDay(periodAround(shownDate(state)).startDate),
    again: 'when the channel opens',
  },
});

/** Of what is held only that is kept which the next visit shows. */
const withinPeriod = (state: CalendarState, period: DatePeriod | null): CalendarState =>
  period
    ? calendarAdapter.removeMany((event) => !event.pending && !isWithin(momentsOf(event), period), state)
    : state;

/** Whoever has only looked at a day of this month finds the next month once that has come. */
const withoutLook = (state: CalendarState): CalendarState =>
  state.currentView === 'month' && state.currentDate && isThisMonth(state.currentDate)
    ? { ...state, currentDate: null }
    : state;

/** What is still to be created or changed is known to the queue of pending writes alone. */
function withUnsent() {
  const writes = inject(OptimisticContentHandlerService);
  return async (cached: CalendarState): Promise<CalendarState> => {
    const [unsent, editsUnderWay, deletions] = await Promise.all([
      writes.listUnsent(CalendarActions.addPendingCalendarEvent),
      writes.listUnsent(CalendarActions.calendarEventUpdateRequested),
      writes.listUnsent(CalendarActions.calendarEventDeleteRequested),
    ]);
    const deletedIds = deletions.map(({ eventId }) => eventId);
    return calendarAdapter.addMany(
      unsent.map(({ event, authorId }) => buildPendingCalendarEvent(readHere(event), authorId)),
      calendarAdapter.map(
        readHere,
        calendarAdapter.removeMany(({ pending }) => !!pending, { ...cached, editsUnderWay, deletedIds }),
      ),
    );
  };
}

function createLoad() {
  const api = inject(CalendarsApiService);
  const router = inject(Router);
  const events = inject(Store).selectSignal(calendarFeature.selectEntities);
  const { timeZone } = Intl.DateTimeFormat().resolvedOptions();

  return (state: CalendarState): Observable<Action> => {
    const period = periodAround(shownDate(state));
    const request$ = defer(() => {
      const asked = note(events());
      return api
        .getEvents(currentActor.id ?? '', timeZone, toDay(period.startDate), toDay(period.endDate))
        .pipe(
          map((dtos) =>
            CalendarActions.calendarEventsLoaded({
              events: readAll(dtos, fromCalendarEventDetailsDto),
              period,
              asked,
              openEventId: openEventId(router.url),
            }),
          ),
        );
    });
    return loadPatiently(request$, eventsFailed);
  };
}

function eventsFailed() {
  return CalendarActions.calendarRequestFailed({ request: CalendarActions.calendarEventsRequested() });
}

const periodAround = (date: Date | null) => getDatePeriod(date ?? new Date());

/** As the universal time counts it, which can only add a day to the period. */
const toDay = (date: Date) => date.toISOString().slice(0, 10);

const openEventId = (url: string) => {
  const [, id] = /^\/calendar\/event\/([^/?#]+)/.exec(url) ?? [];
  return id && decodeURIComponent(id);
};

/** Loads a single appointment for its page. */
@Injectable()
export class CalendarEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(CalendarsApiService);
  private readonly events = this.store.selectSignal(calendarFeature.selectEntities);
  /** The cached copy would take the place of an answer that came before it. */
  private readonly ready$ = inject(RuntimeConfigService).calendarEnabled
    ? this.store.select(calendarFeature.selectIsInitialized).pipe(filter(Boolean), take(1))
    : of(true);

  readonly loadEvent$ = createEffect(() =>
    this.actions.pipe(
      ofType(CalendarActions.calendarEventRequested),
      switchMap((request) =>
        this.ready$.pipe(
          switchMap(() => this.loadEvent(request)),
          catchError((error: unknown) =>
            of(
              isGone(error) || isForbidden(error)
                ? CalendarActions.calendarEventDeleted({ eventId: request.eventId })
                : CalendarActions.calendarRequestFailed({ request, status: statusOf(error) }),
            ),
          ),
        ),
      ),
    ),
  );

  private loadEvent({ actorId, eventId }: { actorId: string; eventId: string }): Observable<Action> {
    const held = this.events()[eventId];
    if (held?.pending) {
      // The server does not know it yet.
      return of(CalendarActions.calendarEventLoaded({ event: held, asked: held }));
    }
    const request$ = defer(() => {
      const asked = this.events()[eventId];
      return this.api
        .getEvent(actorId, eventId)
        .pipe(
          map((dto) =>
            CalendarActions.calendarEventLoaded({ event: fromCalendarEventDetailsDto(dto), asked }),
          ),
        );
    });
    return loadPatiently(request$, () => CalendarActions.calendarRequestFailed({}));
  }
}

import { inject, Injectable } from '@angular/core';
import { CalendarsApiService } from '@kavo/core-api/calendars/calendars-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isGone, statusOf } from '@kavo/core/http/error-status';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { holdPage } from '@kavo/core/navigation/hold-page';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import {
  changedTogether,
  toCalendarEventParticipantUpdateDto,
} from '@kavo/model/calendar/calendar-event.requests';
import { leftOf } from '@kavo/model/changes';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import {
  catchError,
  concatMap,
  filter,
  finalize,
  groupBy,
  map,
  mergeMap,
  type Observable,
  of,
  tap,
  withLatestFrom,
} from 'rxjs';
import { CalendarActions } from './calendar.actions';

/** What a refusal means, by its status. */
const texts: Partial<Record<number, TextKey>> = {
  403: 'CALENDAR.error.403',
  404: 'ACTIVITIES.deletedContent',
  410: 'ACTIVITIES.deletedContent',
};

/** What the user changes. What is written is sent by the queue of pending writes. */
@Injectable()
export class CalendarChangesEffects {
  private readonly actions = inject(Actions);
  private readonly api = inject(CalendarsApiService);
  private readonly refused = inject(RefusedWrites);
  private readonly snackbars = inject(SnackbarService);
  private readonly refusedEdits$ = this.refused.list$(CalendarActions.calendarEventUpdateRequested);

  readonly updateParticipants$ = createEffect(() =>
    this.actions.pipe(
      ofType(CalendarActions.participantListUpdateRequested),
      groupBy(({ params }) => params.eventId),
      mergeMap((ofEvent) =>
        ofEvent.pipe(
          // The queue of pending writes does not have it.
          map((request) => ({ request, letGo: holdPage() })),
          concatMap(({ request, letGo }) =>
            this.api
              .updateParticipants(
                currentActor.id ?? '',
                request.params.eventId,
                toCalendarEventParticipantUpdateDto(request.params),
              )
              .pipe(
                // Somebody may have picked many people.
                untilAnswered({ retryLimit: 5 }),
                map((dto) =>
                  CalendarActions.participantListOfEventUpdated({ event: fromCalendarEventDetailsDto(dto) }),
                ),
                catchError((error: unknown) => this.giveUp(request, error)),
                finalize(letGo),
              ),
          ),
        ),
      ),
    ),
  );

  readonly sayAdded$ = createEffect(() =>
    this.actions.pipe(
      ofType(CalendarActions.calendarEventAdded),
      tap(() => this.snackbars.dispatchStandard('CALENDAR.EVENT.success.create', { withTranslation: true })),
      map(() => CalendarActions.calendarEventAddedNotified()),
    ),
  );

  readonly sayUpdated$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(CalendarActions.calendarEventUpdated),
        tap(() => this.snackbars.dispatchStandard('CALENDAR.EVENT.success.edit', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  readonly sayRefused$ = createEffect(() =>
    this.actions.pipe(
      ofType(CalendarActions.pendingCalendarEventRemoved),
      map(() => CalendarActions.calendarRequestFailed({})),
    ),
  );

  readonly sayChangeRefused$ = createEffect(() =>
    this.actions.pipe(
      ofType(CalendarActions.calendarEventUpdateRefused, CalendarActions.calendarEventDeleteRefused),
      mergeMap(({ eventId, error }) => [
        CalendarActions.calendarRequestFailed({ status: statusOf(error) }),
        ...(isGone(error) ? [CalendarActions.calendarEventDeleted({ eventId })] : []),
      ]),
    ),
  );

  /** What has been written over since is not to come back. */
  readonly dropFormerEdits$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(CalendarActions.calendarEventUpdated),
        withLatestFrom(this.refusedEdits$),
        tap(([taken, edits]) =>
          this.refused.writeOver(
            edits.filter(({ eventId }) => eventId === taken.eventId),
            (edit) => leftOf(edit, taken, changedTogether),
          ),
        ),
      ),
    { dispatch: false },
  );

  /** Nobody can open them any more. One that a list lacks may just have been moved to another month. */
  readonly dropEditsOfGone$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(CalendarActions.calendarEventDeleted, RealTimeActions.calendarEventDeleted),
        withLatestFrom(this.refusedEdits$),
        tap(([gone, edits]) =>
          edits
            .filter(({ eventId }) => eventId === gone.eventId)
            .forEach(({ clientMessageId }) => void this.refused.takeBack(clientMessageId)),
        ),
      ),
    { dispatch: false },
  );

  readonly sayFailed$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(CalendarActions.calendarRequestFailed),
        // Of a lost connection the app tells elsewhere.
        filter(({ status }) => status !== undefined || navigator.onLine),
        tap(({ status }) =>
          this.snackbars.dispatchError(texts[status ?? 0] ?? 'CALENDAR.error.default', {
            withTranslation: true,
          }),
        ),
      ),
    { dispatch: false },
  );

  private giveUp(request: Action, error: unknown): Observable<Action> {
    reportError(error);
    return of(CalendarActions.calendarRequestFailed({ request, status: statusOf(error) }));
  }
}

import { inject, Injectable } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { mapAbsenceNotes } from '@kavo/model/users/absence-note.mapper';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import { startOfDay } from 'date-fns';
import {
  catchError,
  EMPTY,
  filter,
  map,
  merge,
  of,
  startWith,
  switchMap,
  take,
  tap,
  type Observable,
} from 'rxjs';
import { AbsenceNotesActions } from './absence-notes.actions';
import { absenceNotesFeature } from './absence-notes.reducer';
import { type StoredAbsenceNote } from './absence-notes.state';

@Injectable()
export class AbsenceNotesEffects {
  private readonly api = inject(UsersApiService);
  private readonly snackbars = inject(SnackbarService);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly isInitialized = inject(Store).selectSignal(absenceNotesFeature.selectInitialized);
  private readonly actions: Observable<Action> = inject(RuntimeConfigService).onLeaveMessageEnabled
    ? inject(Actions)
    : EMPTY;
  private readonly confirmed = this.actions.pipe(
    ofType(
      AbsenceNotesActions.createActorAbsenceNoteSuccess,
      AbsenceNotesActions.updateActorAbsenceNoteSuccess,
      AbsenceNotesActions.deleteActorAbsenceNotesSuccess,
    ),
  );

  private readonly refused = this.actions.pipe(
    ofType(
      AbsenceNotesActions.createActorAbsenceNoteFailure,
      AbsenceNotesActions.updateActorAbsenceNoteFailure,
      AbsenceNotesActions.deleteActorAbsenceNotesFailure,
    ),
  );

  /**
   * Begins anew when a change has ended meanwhile: the answer that is on its way may not know of it. What an earlier page has
   * left unsent is waited for, or it would be written again.
   */
  readonly load$ = createEffect(() =>
    this.actions.pipe(
      ofType(AbsenceNotesActions.getUserAbsenceNotes),
      switchMap(() =>
        merge(this.confirmed, this.refused).pipe(
          startWith(null),
          switchMap(async () => this.isInitialized() || !(await this.hasUnsent())),
          filter(Boolean),
          switchMap(() => this.load()),
          take(1),
        ),
      ),
    ),
  );

  readonly tellSuccess$ = createEffect(
    () =>
      this.confirmed.pipe(
        tap(({ type }) =>
          this.snackbars.dispatchStandard(
            type === AbsenceNotesActions.deleteActorAbsenceNotesSuccess.type
              ? 'kavoWeb.profile.absenceNoteDeleted'
              : 'kavoWeb.profile.absenceNoteSaved',
            { withTranslation: true },
          ),
        ),
      ),
    { dispatch: false },
  );

  readonly tellFailure$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(
          AbsenceNotesActions.getActorAbsenceNotesFailure,
          AbsenceNotesActions.createActorAbsenceNoteFailure,
          AbsenceNotesActions.updateActorAbsenceNoteFailure,
          AbsenceNotesActions.deleteActorAbsenceNotesFailure,
        ),
        tap(({ type, error }) => {
          reportError(error);
          const text = failureTexts[type];
          if (text) {
            this.snackbars.dispatchError(text, { withTranslation: true });
          }
        }),
      ),
    { dispatch: false },
  );

  private async hasUnsent(): Promise<boolean> {
    const unsent = await Promise.all([
      this.writes.listUnsent(AbsenceNotesActions.createActorAbsenceNote),
      this.writes.listUnsent(AbsenceNotesActions.updateActorAbsenceNotes),
      this.writes.listUnsent(AbsenceNotesActions.deleteActorAbsenceNotes),
    ]);
    return unsent.flat().length > 0;
  }

  private load(): Observable<Action> {
    return this.api.getAbsences(startOfDay(new Date()).toISOString()).pipe(
      untilAnswered(),
      map((dtos) => mapAbsenceNotes(dtos) as StoredAbsenceNote[]),
      map((absenceNotes) => AbsenceNotesActions.getActorAbsenceNotesSuccess({ absenceNotes })),
      catchError((error: unknown) => of(AbsenceNotesActions.getActorAbsenceNotesFailure({ error }))),
    );
  }
}

const failureTexts: Partial<Record<string, TextKey>> = {
  [AbsenceNotesActions.createActorAbsenceNoteFailure.type]: 'kavoWeb.profile.absenceNoteSaveFailed',
  [AbsenceNotesActions.updateActorAbsenceNoteFailure.type]: 'kavoWeb.profile.absenceNoteSaveFailed',
  [AbsenceNotesActions.deleteActorAbsenceNotesFailure.type]: 'kavoWeb.profile.absenceNoteDeleteFailed',
};

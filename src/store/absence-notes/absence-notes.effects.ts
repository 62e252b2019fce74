import { inject, Injectable } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { mapAbsenceNotes } from '@kavo/model/users/absence-note.mapper';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { startOfDay } from 'date-fns';
import { catchError, EMPTY, map, of, startWith, switchMap, take, tap, type Observable } from 'rxjs';
import { AbsenceNotesActions } from './absence-notes.actions';
import { type StoredAbsenceNote } from './absence-notes.state';
import { retryRefusals } from './retry-refusals';

@Injectable()
export class AbsenceNotesEffects {
  private readonly api = inject(UsersApiService);
  private readonly snackbars = inject(SnackbarService);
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

  /** Begins anew when a change was confirmed meanwhile: the answer that is on its way may not know of it. */
  readonly load$ = createEffect(() =>
    this.actions.pipe(
      ofType(AbsenceNotesActions.getUserAbsenceNotes),
      switchMap(() =>
        this.confirmed.pipe(
          startWith(null),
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

  private load(): Observable<Action> {
    return this.api.getAbsences(startOfDay(new Date()).toISOString()).pipe(
      retryRefusals(),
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

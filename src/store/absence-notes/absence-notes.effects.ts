import { inject, Injectable } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { mapAbsenceNotes, mapAbsenceNoteToDto } from '@kavo/model/users/absence-note.mapper';
import { tapError } from '@kavo/platform/streams/stream-operators';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import { catchError, concatMap, defer, EMPTY, map, of, switchMap, tap, type Observable } from 'rxjs';
import { AbsenceNotesActions } from './absence-notes.actions';
import { type StoredAbsenceNote } from './absence-notes.state';
import { retryRefusals } from './retry-refusals';

const today = () => new Date(new Date().setHours(0, 0, 0, 0)).toISOString();

@Injectable()
export class AbsenceNotesEffects {
  private readonly api = inject(UsersApiService);
  private readonly snackbars = inject(SnackbarService);
  private readonly actions: Observable<Action> = inject(RuntimeConfigService).onLeaveMessageEnabled
    ? inject(Actions)
    : EMPTY;

  /** One after the other: the answer to an earlier request must not undo what a later one has changed. */
  readonly send$ = createEffect(() =>
    this.actions.pipe(
      ofType(
        AbsenceNotesActions.getUserAbsenceNotes,
        AbsenceNotesActions.createActorAbsenceNote,
        AbsenceNotesActions.updateActorAbsenceNotes,
        AbsenceNotesActions.deleteActorAbsenceNotes,
      ),
      concatMap((action): Observable<Action> => {
        switch (action.type) {
          case AbsenceNotesActions.getUserAbsenceNotes.type:
            return this.load();
          case AbsenceNotesActions.createActorAbsenceNote.type:
            return this.create(action.absenceNote);
          case AbsenceNotesActions.updateActorAbsenceNotes.type:
            return this.update(action.absenceId, action.absenceNote);
          case AbsenceNotesActions.deleteActorAbsenceNotes.type:
            return this.delete(action.absenceId);
        }
      }),
    ),
  );

  readonly tellSuccess$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(
          AbsenceNotesActions.createActorAbsenceNoteSuccess,
          AbsenceNotesActions.updateActorAbsenceNoteSuccess,
          AbsenceNotesActions.deleteActorAbsenceNotesSuccess,
        ),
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
    return this.loadNotes().pipe(
      retryRefusals(),
      map((absenceNotes) => AbsenceNotesActions.getActorAbsenceNotesSuccess({ absenceNotes })),
      catchError((error: unknown) => of(AbsenceNotesActions.getActorAbsenceNotesFailure({ error }))),
    );
  }

  private create(absenceNote: AbsenceNote): Observable<Action> {
    return this.createOnce(absenceNote).pipe(
      map((absenceId) => AbsenceNotesActions.createActorAbsenceNoteSuccess({ absenceId, absenceNote })),
      catchError((error: unknown) => of(AbsenceNotesActions.createActorAbsenceNoteFailure({ error }))),
    );
  }

  private update(absenceId: string, absenceNote: AbsenceNote): Observable<Action> {
    return this.api.updateAbsence(absenceId, mapAbsenceNoteToDto(absenceNote)).pipe(
      retryRefusals(),
      map(() =>
        AbsenceNotesActions.updateActorAbsenceNoteSuccess({
          absenceId,
          absenceNote: { ...absenceNote, id: absenceId },
        }),
      ),
      catchError((error: unknown) => of(AbsenceNotesActions.updateActorAbsenceNoteFailure({ error }))),
    );
  }

  private delete(absenceId: string): Observable<Action> {
    return this.api.deleteAbsence(absenceId).pipe(
      retryRefusals(),
      map(() => AbsenceNotesActions.deleteActorAbsenceNotesSuccess({ absenceId })),
      catchError((error: unknown) => of(AbsenceNotesActions.deleteActorAbsenceNotesFailure({ error }))),
    );
  }

  private loadNotes(): Observable<StoredAbsenceNote[]> {
    return this.api.getAbsences(today()).pipe(map((dtos) => mapAbsenceNotes(dtos) as StoredAbsenceNote[]));
  }

  /** A try without an answer may have made the note all the same, so the next one looks for it first. */
  private createOnce(note: AbsenceNote): Observable<string> {
    const body = mapAbsenceNoteToDto(note);
    let isRepeated = false;
    const isEqual = (stored: AbsenceNote) =>
      JSON.stringify(normalised(stored)) === JSON.stringify(normalised(note));
    return defer(() => (isRepeated ? this.loadNotes() : of([]))).pipe(
      map((notes) => notes.find(isEqual)?.id),
      switchMap((id) => (id ? of({ id }) : this.api.createAbsence(body))),
      map(({ id }) => id),
      tapError(() => (isRepeated = true)),
      retryRefusals(),
    );
  }
}

const failureTexts: Partial<Record<string, TextKey>> = {
  [AbsenceNotesActions.createActorAbsenceNoteFailure.type]: 'kavoWeb.profile.absenceNoteSaveFailed',
  [AbsenceNotesActions.updateActorAbsenceNoteFailure.type]: 'kavoWeb.profile.absenceNoteSaveFailed',
  [AbsenceNotesActions.deleteActorAbsenceNotesFailure.type]: 'kavoWeb.profile.absenceNoteDeleteFailed',
};

const normalised = ({ startDateTime, endDateTime, description }: AbsenceNote) => [
  startDateTime && Date.parse(startDateTime),
  Date.parse(endDateTime),
  description ?? '',
];

import { type Provider } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { isGone } from '@kavo/core/http/error-status';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { mapAbsenceNotes, mapAbsenceNoteToDto } from '@kavo/model/users/absence-note.mapper';
import { catchError, map, of, switchMap, throwError, type Observable } from 'rxjs';
import { AbsenceNotesActions, type SubmittedAbsenceNote } from './absence-notes.actions';
import { startOfDay } from 'date-fns';

const subject = () => 'absences';
const text = ({ absenceNote }: SubmittedAbsenceNote) => absenceNote.description ?? '';

/** The server answers without a body, which would confirm nothing. */
const done = map(() => true);

/** An earlier try or another tab was faster. Whoever waits for the end of the deletion hears of it all the same. */
const doneIfGone = catchError((error: unknown) => (isGone(error) ? of(true) : throwError(() => error)));

export const absenceNoteWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: AbsenceNotesActions.createActorAbsenceNote,
    subject,
    text,
    apiDependency: UsersApiService,
    request: ({ absenceNote }, api) => createOnce(absenceNote, api),
    onSuccess: ({ absenceNote }, { id: absenceId }) =>
      AbsenceNotesActions.createActorAbsenceNoteSuccess({ absenceId, absenceNote }),
    onFailure: (_, error) => AbsenceNotesActions.createActorAbsenceNoteFailure({ error }),
  }),
  provideOptimisticHandler({
    submitCreator: AbsenceNotesActions.updateActorAbsenceNotes,
    subject,
    text,
    apiDependency: UsersApiService,
    request: ({ absenceId, absenceNote }, api) =>
      api.updateAbsence(absenceId, mapAbsenceNoteToDto(absenceNote)).pipe(done),
    onSuccess: ({ absenceId, absenceNote }) =>
      AbsenceNotesActions.updateActorAbsenceNoteSuccess({ absenceId, absenceNote }),
    onFailure: (_, error) => AbsenceNotesActions.updateActorAbsenceNoteFailure({ error }),
  }),
  provideOptimisticHandler({
    submitCreator: AbsenceNotesActions.deleteActorAbsenceNotes,
    subject,
    apiDependency: UsersApiService,
    request: ({ absenceId }, api) => api.deleteAbsence(absenceId).pipe(done, doneIfGone),
    onSuccess: ({ absenceId }) => AbsenceNotesActions.deleteActorAbsenceNotesSuccess({ absenceId }),
    onFailure: (_, error) => AbsenceNotesActions.deleteActorAbsenceNotesFailure({ error }),
  }),
];

/** The server does not know a repeated note by itself, and an earlier try may have made it without an answer. */
function createOnce(note: AbsenceNote, api: UsersApiService): Observable<{ id: string }> {
  const isEqual = (stored: AbsenceNote) =>
    JSON.stringify(normalised(stored)) === JSON.stringify(normalised(note));
  return api.getAbsences(startOfDay(new Date()).toISOString()).pipe(
    map((dtos) => mapAbsenceNotes(dtos).find(isEqual)?.id),
    switchMap((id) => (id ? of({ id }) : api.createAbsence(mapAbsenceNoteToDto(note)))),
  );
}

const normalised = ({ startDateTime, endDateTime, description }: AbsenceNote) => [
  startDateTime && Date.parse(startDateTime),
  Date.parse(endDateTime),
  description ?? '',
];

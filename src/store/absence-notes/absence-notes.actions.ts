import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type StoredAbsenceNote } from './absence-notes.state';

/** A note as it was written. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedAbsenceNote {
  absenceNote: AbsenceNote;
  clientMessageId: string;
}

export const AbsenceNotesActions = createActionGroup({
  source: 'Users/AbsenceNotes',
  events: {
    'Get User Absence Notes': emptyProps(),
    'Get Actor Absence Notes Success': props<{ absenceNotes: StoredAbsenceNote[] }>(),
    'Get Actor Absence Notes Failure': props<{ error: unknown }>(),
    'Create Actor Absence Note': props<SubmittedAbsenceNote>(),
    'Create Actor Absence Note Success': props<{ absenceId: string; absenceNote: AbsenceNote }>(),
    'Create Actor Absence Note Failure': props<{ error: unknown }>(),
    'Update Actor Absence Notes': props<SubmittedAbsenceNote & { absenceId: string }>(),
    'Update Actor Absence Note Success': props<{ absenceId: string; absenceNote: AbsenceNote }>(),
    'Update Actor Absence Note Failure': props<{ error: unknown }>(),
    'Delete Actor Absence Notes': props<{ absenceId: string }>(),
    'Delete Actor Absence Notes Success': props<{ absenceId: string }>(),
    'Delete Actor Absence Notes Failure': props<{ error: unknown }>(),
  },
});

import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type StoredAbsenceNote } from './absence-notes.state';

export const AbsenceNotesActions = createActionGroup({
  source: 'Users/AbsenceNotes',
  events: {
    'Get User Absence Notes': emptyProps(),
    'Get Actor Absence Notes Success': props<{ absenceNotes: StoredAbsenceNote[] }>(),
    'Get Actor Absence Notes Failure': props<{ error: unknown }>(),
    'Create Actor Absence Note': props<{ absenceNote: AbsenceNote }>(),
    'Create Actor Absence Note Success': props<{ absenceId: string; absenceNote: AbsenceNote }>(),
    'Create Actor Absence Note Failure': props<{ error: unknown }>(),
    'Update Actor Absence Notes': props<{ absenceId: string; absenceNote: AbsenceNote }>(),
    'Update Actor Absence Note Success': props<{ absenceId: string; absenceNote: AbsenceNote }>(),
    'Update Actor Absence Note Failure': props<{ error: unknown }>(),
    'Delete Actor Absence Notes': props<{ absenceId: string }>(),
    'Delete Actor Absence Notes Success': props<{ absenceId: string }>(),
    'Delete Actor Absence Notes Failure': props<{ error: unknown }>(),
  },
});

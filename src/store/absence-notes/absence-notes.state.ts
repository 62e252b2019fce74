import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

/** A note that the server keeps. */
export type StoredAbsenceNote = AbsenceNote & { id: string };

export interface AbsenceNotesState extends EntityState<StoredAbsenceNote> {
  initialized: boolean;
  /** How many requests have no answer yet. */
  running: number;
}

export const absenceNotesAdapter = createEntityAdapter<StoredAbsenceNote>();

export const initialAbsenceNotesState: AbsenceNotesState = absenceNotesAdapter.getInitialState({
  initialized: false,
  running: 0,
});

import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

/** A note that the server keeps. */
export type StoredAbsenceNote = AbsenceNote & { id: string };

export interface AbsenceNotesState extends EntityState<StoredAbsenceNote> {
  initialized: boolean;
  isLoading: boolean;
  /** How many changes the server has not confirmed yet. */
  running: number;
}

export const absenceNotesAdapter = createEntityAdapter<StoredAbsenceNote>();

export const initialAbsenceNotesState: AbsenceNotesState = absenceNotesAdapter.getInitialState({
  initialized: false,
  isLoading: false,
  running: 0,
});

import { parseDate } from '@kavo/model/read-field';
import { type AbsenceNote } from '@kavo/model/users/absence-note';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';

/** A note that the server keeps. */
export type StoredAbsenceNote = AbsenceNote & { id: string };

const startOf = ({ startDateTime }: AbsenceNote) => parseDate(startDateTime)?.getTime() ?? 0;

export interface AbsenceNotesState extends EntityState<StoredAbsenceNote> {
  initialized: boolean;
  isLoading: boolean;
  /** How many changes the server has not confirmed yet. */
  running: number;
}

/** The next one first. One without a start has begun. */
export const absenceNotesAdapter = createEntityAdapter<StoredAbsenceNote>({
  sortComparer: (one, other) => startOf(one) - startOf(other),
});

export const initialAbsenceNotesState: AbsenceNotesState = absenceNotesAdapter.getInitialState({
  initialized: false,
  isLoading: false,
  running: 0,
});

import { type Mention } from '../mentions/mention';

export type AbsenceNoteMention = Mention;

/** A time in which a user is away. The dates are ISO 8601 texts. */
export interface AbsenceNote {
  /** Unknown of the current absence that a user's record carries. */
  id?: string;
  startDateTime: string | null;
  endDateTime: string;
  description: string | null;
  mentions?: AbsenceNoteMention[];
}

export type AbsenceNotesLoadState = 'initial' | 'loading' | 'ready';

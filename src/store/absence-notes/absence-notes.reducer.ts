import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type AbsenceNotesLoadState } from '@kavo/model/users/absence-note';
import { AbsenceNotesActions as Actions } from './absence-notes.actions';
import { absenceNotesAdapter, initialAbsenceNotesState, type AbsenceNotesState } from './absence-notes.state';

const begin = (state: AbsenceNotesState) => ({ ...state, running: state.running + 1 });
/** What an earlier page has left is confirmed here without having begun here. */
const end = (state: AbsenceNotesState) => ({ ...state, running: Math.max(state.running - 1, 0) });

const reducer = createReducer(
  initialAbsenceNotesState,
  on(Actions.getUserAbsenceNotes, (state) => ({ ...state, isLoading: true })),
  on(Actions.getActorAbsenceNotesFailure, (state) => ({ ...state, isLoading: false })),
  on(Actions.createActorAbsenceNote, Actions.updateActorAbsenceNotes, Actions.deleteActorAbsenceNotes, begin),
  on(
    Actions.createActorAbsenceNoteFailure,
    Actions.updateActorAbsenceNoteFailure,
    Actions.deleteActorAbsenceNotesFailure,
    end,
  ),
  on(Actions.getActorAbsenceNotesSuccess, (state, { absenceNotes }) =>
    absenceNotesAdapter.setAll(absenceNotes, { ...state, isLoading: false, initialized: true }),
  ),
  on(
    Actions.createActorAbsenceNoteSuccess,
    Actions.updateActorAbsenceNoteSuccess,
    (state, { absenceId: id, absenceNote }) => absenceNotesAdapter.setOne({ ...absenceNote, id }, end(state)),
  ),
  on(Actions.deleteActorAbsenceNotesSuccess, (state, { absenceId }) =>
    absenceNotesAdapter.removeOne(absenceId, end(state)),
  ),
);

export const absenceNotesFeature = createFeature({
  name: 'absence-notes',
  reducer,
  extraSelectors: ({ selectEntities, selectIds, selectInitialized, selectIsLoading, selectRunning }) => {
    const selectAllAbsenceNotes = createSelector(selectIds, selectEntities, (ids, notes) =>
      ids.flatMap((id) => notes[id] ?? []),
    );
    return {
      selectAllAbsenceNotes,
      /** In the form that the dialog for absences begins with. */
      selectUpcomingAbsenceNote: createSelector(selectAllAbsenceNotes, ([first]) =>
        first
          ? {
              id: first.id,
              description: first.description ?? '',
              startDateTime: first.startDateTime ?? '',
              endDateTime: first.endDateTime,
              mentions: first.mentions ?? [],
            }
          : null,
      ),
      selectPresentAbsenceNote: createSelector(selectAllAbsenceNotes, ([first]) =>
        first?.startDateTime && Date.parse(first.startDateTime) <= Date.now() ? first : null,
      ),
      selectAbsenceNotesLoadState: createSelector(
        selectInitialized,
        selectIsLoading,
        selectRunning,
        (isInitialized, isLoading, running): AbsenceNotesLoadState =>
          isInitialized ? (isLoading || running > 0 ? 'loading' : 'ready') : 'initial',
      ),
    };
  },
});

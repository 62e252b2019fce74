import { takeAnswer } from '@kavo/model/answers';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { buildPendingCalendarEvent, withEventEdit } from '@kavo/model/calendar/calendar-event.requests';
import { isWithin, momentsOf } from '@kavo/model/calendar/date-period';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type CalendarEventEdit } from './calendar-writes.actions';
import { CalendarActions } from './calendar.actions';
import {
  CALENDAR_FEATURE_KEY,
  calendarAdapter,
  type CalendarState,
  initialCalendarState,
  shownDate,
} from './calendar.state';

const withoutPending = (state: CalendarState, ...ids: string[]): CalendarState =>
  calendarAdapter.removeMany(
    ids.filter((id) => state.entities[id]?.pending),
    state,
  );

/** The answer is whole for its days: what is missing in it is gone, unless that is newer or somebody looks at it. */
const receivePeriod = (
  state: CalendarState,
  { events, period, asked, openEventId }: ReturnType<typeof CalendarActions.calendarEventsLoaded>,
): CalendarState => {
  const { entities } = state;
  const answeredIds = new Set(events.map(({ id }) => id));
  const isGone = (id: string) => {
    const event = entities[id];
    return (
      event &&
      event === asked[id] &&
      !event.pending &&
      id !== openEventId &&
      !answeredIds.has(id) &&
      isWithin(momentsOf(event), period)
    );
  };
  const known = events.filter(({ id }) => entities[id] || !asked[id]);
  const confirmed = withoutPending(state, ...answeredIds);
  return calendarAdapter.setMany(
    known.map((event) => takeAnswer(confirmed.entities[event.id], event, asked[event.id])),
    calendarAdapter.removeMany(Object.keys(entities).filter(isGone), confirmed),
  );
};

/** One that was deleted meanwhile stays away. */
const replace = (state: CalendarState, event: CalendarEvent): CalendarState =>
  state.entities[event.id] ? calendarAdapter.setOne(event, state) : state;

const endEdit = (state: CalendarState, { clientMessageId }: { clientMessageId: string }): CalendarState => ({
  ...state,
  editsUnderWay: state.editsUnderWay.filter((edit) => edit.clientMessageId !== clientMessageId),
});

/** Nobody waits for one that is gone. */
const endLoading = (state: CalendarState, eventId: string): CalendarState => ({
  ...state,
  loadingEventId: state.loadingEventId === eventId ? null : state.loadingEventId,
});

/** New files are shown once the server has them. */
const withEdits = (event: CalendarEvent, edits: readonly CalendarEventEdit[]): CalendarEvent =>
  edits
    .filter(({ eventId }) => eventId === event.id)
    .reduce((edited, edit) => {
      const changed = withEventEdit(edited, edit);
      const attachments = edited.attachments.filter(({ file }) =>
        changed.attachments.some(({ id }) => id === file.id),
      );
      return { ...edited, ...changed, attachments };
    }, event);

const reducer = createReducer(
  initialCalendarState,
  // What the user has done since the page was loaded is newer than the last visit.
  on(CalendarActions.calendarStateLoaded, (state, { loadedState }) => ({
    ...calendarAdapter.setMany(
      state.ids.flatMap((id) => state.entities[id] ?? []),
      loadedState,
    ),
    editsUnderWay: [...loadedState.editsUnderWay, ...state.editsUnderWay],
    deletedIds: [...loadedState.deletedIds, ...state.deletedIds],
    currentDate: state.currentDate ?? loadedState.currentDate,
    eventDate: state.eventDate,
    isLoading: state.isLoading,
    loadingEventId: state.loadingEventId,
    isInitialized: true,
  })),
  on(CalendarActions.calendarEventsRequested, (state) => ({ ...state, isLoading: true })),
  on(CalendarActions.calendarEventsLoaded, (state, loaded) => ({
    ...receivePeriod(state, loaded),
    isFresh: true,
    isLoading: false,
    loadedPeriod: loaded.period,
  })),
  on(CalendarActions.calendarEventRequested, (state, { eventId }) => ({
    ...state,
    loadingEventId: eventId,
  })),
  on(CalendarActions.calendarEventLoaded, (state, { event, asked }) => {
    const held = state.entities[event.id];
    const settled = { ...state, loadingEventId: null };
    return held || !asked ? calendarAdapter.setOne(takeAnswer(held, event, asked), settled) : settled;
  }),
  on(CalendarActions.calendarRequestFailed, (state, { request }) => ({
    ...state,
    isLoading: state.isLoading && request?.type !== CalendarActions.calendarEventsRequested.type,
    loadingEventId:
      request?.type === CalendarActions.calendarEventRequested.type ? null : state.loadingEventId,
  })),

  on(CalendarActions.addPendingCalendarEvent, (state, { event, authorId }) =>
    calendarAdapter.addOne(buildPendingCalendarEvent(event, authorId), state),
  ),
  // The live channel may have told of it and of changes before.
  on(CalendarActions.calendarEventAdded, (state, { event, pendingEventId }) =>
    calendarAdapter.addOne(event, withoutPending(state, pendingEventId)),
  ),
  on(CalendarActions.pendingCalendarEventRemoved, (state, { pendingEventId }) =>
    withoutPending(state, pendingEventId),
  ),

  on(CalendarActions.calendarEventUpdateRequested, (state, { type: _, ...edit }) => ({
    ...state,
    editsUnderWay: [...state.editsUnderWay, edit],
  })),
  on(CalendarActions.calendarEventUpdateRefused, endEdit),
  on(CalendarActions.calendarEventUpdated, (state, { event, clientMessageId }) => {
    const ended = endEdit(state, { clientMessageId });
    return event ? replace(ended, event) : ended;
  }),
  on(CalendarActions.participantListOfEventUpdated, (state, { event }) => replace(state, event)),
  on(CalendarActions.calendarEventDeleteRequested, (state, { eventId }) => ({
    ...endLoading(state, eventId),
    deletedIds: [...state.deletedIds, eventId],
  })),
  on(CalendarActions.calendarEventDeleteRefused, (state, { eventId }) => ({
    ...state,
    deletedIds: state.deletedIds.filter((id) => id !== eventId),
  })),
  on(CalendarActions.calendarEventDeleted, (state, { eventId }) =>
    calendarAdapter.removeOne(eventId, endLoading(state, eventId)),
  ),
  on(CalendarActions.calendarViewUpdated, (state, { view: currentView }) => ({ ...state, currentView })),
  on(CalendarActions.calendarDateUpdated, (state, { date: currentDate }) => ({
    ...state,
    currentDate,
    eventDate: null,
  })),
  on(CalendarActions.calendarEventDateUpdated, (state, { date: eventDate }) => ({ ...state, eventDate })),

  on(RealTimeActions.calendarEventCreated, RealTimeActions.calendarEventUpdated, (state, { event }) =>
    calendarAdapter.setOne(event, state),
  ),
  on(RealTimeActions.calendarEventDeleted, (state, { eventId }) => calendarAdapter.removeOne(eventId, state)),
);

export const calendarFeature = createFeature({
  name: CALENDAR_FEATURE_KEY,
  reducer,
  extraSelectors: ({
    selectCalendarState,
    selectIds,
    selectEntities,
    selectEditsUnderWay,
    selectDeletedIds,
    selectLoadingEventId,
  }) => ({
    /** As the user has left them, in the order in which they first came here. */
    selectAllEvents: createSelector(
      selectIds,
      selectEntities,
      selectEditsUnderWay,
      selectDeletedIds,
      (ids, events, edits, deletedIds) =>
        ids
          .flatMap((id) => events[id] ?? [])
          .filter(({ id }) => !deletedIds.includes(id))
          .map((event) => withEdits(event, edits)),
    ),
    selectShownDate: createSelector(selectCalendarState, shownDate),
    selectIsEventLoading: createSelector(selectLoadingEventId, (id) => id !== null),
  }),
});

import { type Provider } from '@angular/core';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { CalendarWriteActions } from './calendar-writes.actions';

const {
  addPendingCalendarEvent,
  calendarEventAdded,
  calendarEventDeleted,
  calendarEventDeleteRefused,
  calendarEventDeleteRequested,
  calendarEventsLoaded,
  calendarEventUpdated,
  calendarEventUpdateRefused,
  calendarEventUpdateRequested,
  pendingCalendarEventRemoved,
} = CalendarWriteActions;

/** The queue runs from the start, the calendar comes when it is needed. */
const apiDependency = {
  load: () => import('./late-calendar').then(({ CalendarWritesService }) => CalendarWritesService),
};

/** Nothing tells the client's id of an appointment but its own, where the server has kept that. */
const toCreated = ({ id }: CalendarEvent) => ({ id, clientMessageId: id });

/** Titles are kept as markup. */
const readTitle = (title: string) => new DOMParser().parseFromString(title, 'text/html').body.textContent;

export const calendarWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: addPendingCalendarEvent,
    subject: ({ clientMessageId }) => `event:${clientMessageId}`,
    apiDependency,
    request: (submitted, writes) => writes.createEvent(submitted),
    text: ({ event }) => readTitle(event.title),
    createdId: (readEvent) => readEvent().id,
    createdBy: [
      whenTold(RealTimeActions.calendarEventCreated, ({ event }) => [toCreated(event)]),
      whenTold(calendarEventsLoaded, ({ events }) => events.map(toCreated)),
    ],
    onSuccess: ({ clientMessageId }, readEvent) =>
      calendarEventAdded({ event: readEvent(), pendingEventId: clientMessageId }),
    onFailure: ({ clientMessageId }) => pendingCalendarEventRemoved({ pendingEventId: clientMessageId }),
  }),
  provideOptimisticHandler({
    submitCreator: calendarEventUpdateRequested,
    subject: ({ eventId }) => `event:${eventId}`,
    apiDependency,
    request: (edit, writes) => writes.updateEvent(edit),
    text: ({ changes }) => readTitle(changes.title),
    onSuccess: (edit, answer) => calendarEventUpdated({ ...edit, ...answer }),
    onFailure: ({ clientMessageId, eventId }, error) =>
      calendarEventUpdateRefused({ clientMessageId, eventId, error }),
  }),
  provideOptimisticHandler({
    submitCreator: calendarEventDeleteRequested,
    subject: ({ eventId }) => `event:${eventId}`,
    isRemoval: true,
    apiDependency,
    request: ({ eventId }, writes) => writes.deleteEvent(eventId),
    onSuccess: ({ eventId }) => calendarEventDeleted({ eventId }),
    onFailure: ({ eventId }, error) => calendarEventDeleteRefused({ eventId, error }),
  }),
];

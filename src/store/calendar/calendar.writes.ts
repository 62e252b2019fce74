import { type Provider } from '@angular/core';
import { provideOptimisticHandler, whenTold } from '@kavo/core/pending-writes/optimistic-handler';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { CalendarCreationActions } from './calendar-creation.actions';

const { addPendingCalendarEvent, calendarEventAdded, calendarEventsLoaded, pendingCalendarEventRemoved } =
  CalendarCreationActions;

/** Nothing tells the client's id of an appointment but its own, where the server has kept that. */
const toCreated = ({ id }: CalendarEvent) => ({ id, clientMessageId: id });

export const calendarWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: addPendingCalendarEvent,
    subject: ({ clientMessageId }) => `event:${clientMessageId}`,
    // The queue runs from the start, the calendar comes when it is needed.
    apiDependency: {
      load: () => import('./late-calendar').then(({ CalendarWritesService }) => CalendarWritesService),
    },
    request: (submitted, writes) => writes.createEvent(submitted),
    text: ({ event }) => event.title,
    createdId: (readEvent) => readEvent().id,
    createdBy: [
      whenTold(RealTimeActions.calendarEventCreated, ({ event }) => [toCreated(event)]),
      whenTold(calendarEventsLoaded, ({ events }) => events.map(toCreated)),
    ],
    onSuccess: ({ clientMessageId }, readEvent) =>
      calendarEventAdded({ event: readEvent(), pendingEventId: clientMessageId }),
    onFailure: ({ clientMessageId }) => pendingCalendarEventRemoved({ pendingEventId: clientMessageId }),
  }),
];

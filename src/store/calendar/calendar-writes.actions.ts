import { type Asked } from '@kavo/model/answers';
import {
  type CalendarEvent,
  type CalendarEventChanges,
  type CalendarEventCreationRequest,
} from '@kavo/model/calendar/calendar-event';
import { type DatePeriod } from '@kavo/model/calendar/date-period';
import { type RecordEdit } from '@kavo/model/changes';
import { createActionGroup, props } from '@ngrx/store';

/** A new appointment as it was entered. Until the server has taken it, it waits in the queue of pending writes. */
export interface SubmittedCalendarEvent {
  event: CalendarEventCreationRequest;
  clientMessageId: string;
  authorId: string;
}

/** What the organizer has changed of an appointment. It waits there too. */
export interface CalendarEventEdit extends RecordEdit<CalendarEventChanges> {
  calendarOwnerId: string;
  eventId: string;
  clientMessageId: string;
}

/** Apart from the others because the queue of pending writes knows them from the start. */
export const CalendarWriteActions = createActionGroup({
  source: 'API/Calendar',
  events: {
    'Add Pending Calendar Event': props<SubmittedCalendarEvent>(),
    'Calendar Event Added': props<{ event: CalendarEvent; pendingEventId: string }>(),
    /** The server has refused it. */
    'Pending Calendar Event Removed': props<{ pendingEventId: string }>(),

    'Calendar Event Update Requested': props<CalendarEventEdit>(),
    /** Without the appointment if the answer cannot be read. */
    'Calendar Event Updated': props<CalendarEventEdit & { event?: CalendarEvent }>(),
    'Calendar Event Update Refused': props<{ clientMessageId: string; eventId: string; error: unknown }>(),

    'Calendar Event Delete Requested': props<{ eventId: string }>(),
    'Calendar Event Deleted': props<{ eventId: string }>(),
    'Calendar Event Delete Refused': props<{ eventId: string; error: unknown }>(),

    'Calendar Events Loaded': props<{
      events: CalendarEvent[];
      period: DatePeriod;
      /** What was held when the server was asked. */
      asked: Asked<CalendarEvent>;
      /** The one whose page is open. */
      openEventId?: string;
    }>(),
  },
});

import { type CalendarEvent, type CalendarParticipantUpdate } from '@kavo/model/calendar/calendar-event';
import { type Action, createActionGroup, emptyProps, props } from '@ngrx/store';
import { CalendarWriteActions } from './calendar-writes.actions';
import { type CalendarState, type CalendarView } from './calendar.state';

const calendar = createActionGroup({
  source: 'Store/Calendar',
  events: {
    'Calendar State Loaded': props<{ loadedState: CalendarState }>(),
    'Calendar Events Requested': emptyProps(),
    'Calendar Event Requested': props<{ actorId: string; eventId: string }>(),
    'Calendar Event Loaded': props<{ event: CalendarEvent; asked?: CalendarEvent }>(),
    'Calendar Event Added Notified': emptyProps(),
    'Participant List Update Requested': props<{ params: CalendarParticipantUpdate }>(),
    'Participant List Of Event Updated': props<{ event: CalendarEvent }>(),
    /** `request` is what asked for it, if that is over. Without a `status` the server may do better next time. */
    'Calendar Request Failed': props<{ request?: Action; status?: number }>(),
    'Calendar View Updated': props<{ view: CalendarView }>(),
    /** Without a date the calendar shows today, whichever day that is. */
    'Calendar Date Updated': props<{ date: Date | null }>(),
    'Calendar Event Date Updated': props<{ date: Date | null }>(),
  },
});

export const CalendarActions = { ...CalendarWriteActions, ...calendar };

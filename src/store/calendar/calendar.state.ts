import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { type DatePeriod } from '@kavo/model/calendar/date-period';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { type CalendarEventEdit } from './calendar-writes.actions';

export const CALENDAR_FEATURE_KEY = 'calendar';

export type CalendarView = 'month' | 'week' | 'day' | 'agenda';

/** The appointments of the signed-in user as far as they are loaded, and where the calendar is open. */
export interface CalendarState extends EntityState<CalendarEvent> {
  /** What the organizer has changed while the server does not know it yet. */
  editsUnderWay: readonly CalendarEventEdit[];
  /** The ids of those that the organizer has deleted, unless the server refuses that. */
  deletedIds: readonly string[];
  /** Somebody waits for the appointments around the current date. */
  isLoading: boolean;
  /** The single appointment that somebody waits for. */
  loadingEventId: string | null;
  /** The cached copy has been read. */
  isInitialized: boolean;
  /** The server has sent appointments since the page was loaded. */
  isFresh: boolean;
  /** The days whose appointments the server has sent last. */
  loadedPeriod: DatePeriod | null;
  currentView: CalendarView;
  /** Where somebody has turned to; missing for today. */
  currentDate: Date | null;
  /** The day of an appointment from whose page one has come, until one turns on or leaves the calendar, or a day begins. */
  eventDate: Date | null;
}

export const shownDate = ({ eventDate, currentDate }: CalendarState): Date | null => eventDate ?? currentDate;

export const calendarAdapter = createEntityAdapter<CalendarEvent>();

export const initialCalendarState: CalendarState = calendarAdapter.getInitialState({
  editsUnderWay: [],
  deletedIds: [],
  isLoading: false,
  loadingEventId: null,
  isInitialized: false,
  isFresh: false,
  loadedPeriod: null,
  currentView: 'month',
  currentDate: null,
  eventDate: null,
});

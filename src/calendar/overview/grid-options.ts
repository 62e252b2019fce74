import { type CalendarOptions, type EventContentArg, type EventInput } from '@fullcalendar/core';
import timeGrid from '@fullcalendar/timegrid';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { formatHoursMinutes } from '@kavo/platform/time/local-time';
import { type MondayFirstDateAdapter } from '@kavo/ui/inputs/date/monday-first-date-adapter';
import { addDays, startOfDay } from 'date-fns';

/** In rem, as the styles have them. */
const HOUR_HEIGHT = 3.5;
const SPACE_AROUND = 0.875;
const LINE_HEIGHT = 1.25;

interface GridHandlers {
  openDay: (day: Date) => void;
  openEvent: (eventId: string) => void;
}

/** How the library draws weeks and days; the rest is up to the styles. */
export function gridOptions(
  adapter: MondayFirstDateAdapter,
  { openDay, openEvent }: GridHandlers,
): CalendarOptions {
  return {
    plugins: [timeGrid],
    headerToolbar: false,
    height: '100%',
    // The app's screens are not mirrored.
    direction: 'ltr',
    locale: adapter.locale,
    firstDay: adapter.getFirstDayOfWeek(),

    dayHeaderContent: ({ date, text }) => dayHeader(adapter, date, text),
    views: { timeGridDay: { dayHeaderFormat: { weekday: 'long' } } },
    dayHeaderFormat: { weekday: 'short' },
    navLinks: true,
    navLinkDayClick: openDay,
    navLinkHint: (_: string, date: Date) => adapter.format(date, 'dayName'),
    dayHeaderDidMount: ({ el }) => el.querySelector('[data-navlink]')?.setAttribute('role', 'link'),

    eventDisplay: 'block',
    eventContent,
    eventClassNames: ({ event }) => (event.allDay ? 'all-day' : ''),
    eventClick: ({ event, jsEvent }) => {
      // With a key held down the browser opens the address elsewhere.
      if (!jsEvent.ctrlKey && !jsEvent.metaKey && !jsEvent.shiftKey) {
        jsEvent.preventDefault();
        openEvent(event.id);
      }
    },
    dayMaxEvents: true,
    eventMaxStack: 3,
    moreLinkContent: ({ shortText }) => shortText,
    moreLinkHint: (count) => `+${count}`,
    moreLinkDidMount: ({ el }) => {
      // It opens a page, not the list that the library has for it.
      ['aria-expanded', 'aria-controls'].forEach((name) => el.removeAttribute(name));
      el.setAttribute('role', 'link');
    },
    moreLinkClick: ({ date, view }) => {
      openDay(date);
      return view.type;
    },

    allDayContent: '',
    slotLabelInterval: '01:00',
    slotLabelContent: ({ date }) => formatHoursMinutes(date),
    slotEventOverlap: false,
    eventMinHeight: 26,
    eventShortHeight: 50,
    scrollTime: '05:15',
    scrollTimeReset: false,
    nowIndicator: true,
  };
}

export const toGridEvent = ({ id, allDay, start, end, title }: SchedulerEvent): EventInput => ({
  id,
  allDay,
  start,
  // The library means the day that an event no longer takes.
  end: allDay ? addDays(startOfDay(end), 1) : end,
  title: eventTitleText(title),
  url: `/calendar/event/${encodeURIComponent(id)}`,
});

function eventContent({ event: { title, allDay, start, end } }: EventContentArg) {
  if (allDay || !start) {
    return title;
  }
  const name = element('b', title);
  const hours = ((end ?? start).getTime() - start.getTime()) / 3_600_000;
  name.style.setProperty('--lines', `${linesIn(hours)}`);
  const times = element('span', `${formatHoursMinutes(start)} `);
  times.append(element('span', `- ${formatHoursMinutes(end ?? start)}`));
  return { domNodes: [name, times] };
}

/** So many lines a title may have over its times. */
const linesIn = (hours: number) =>
  Math.max(Math.floor((hours * HOUR_HEIGHT - SPACE_AROUND) / LINE_HEIGHT) - 1, 1);

function dayHeader(adapter: MondayFirstDateAdapter, date: Date, weekday: string) {
  const number = element('span', adapter.formatDayOfMonth(date));
  number.className = 'number';
  return { domNodes: [number, element('span', weekday)] };
}

function element(tag: 'b' | 'span', text: string): HTMLElement {
  const created = document.createElement(tag);
  created.textContent = text;
  return created;
}

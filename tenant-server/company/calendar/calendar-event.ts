import {
  type CalendarEventDetailsDTO,
  type CalendarEventUpdateDTO,
  type CalendarTimeSlotDTO,
} from '../../../src/core-api/calendars/calendars.dto';
import { refuseUnless } from '../../http/answer';
import { dayOf } from '../days';

/** Participants by their user ids. */
export type CalendarEvent = Omit<CalendarEventDetailsDTO, 'participants'> & { participants: string[] };

/** The organizer needn't take part. */
export const peopleOf = ({ owner_id: ownerId, participants }: CalendarEvent) => [
  ...new Set([ownerId, ...participants]),
];

export const viewOf = (event: CalendarEvent): CalendarEventDetailsDTO => ({
  ...event,
  participants: event.participants.length,
});

export function contentOf(event: CalendarEventUpdateDTO) {
  const { title, body, formatted_body, attachments, time_slot: slot } = event;
  refuseUnless(title, 400, 'An event needs a title');
  refuseUnless(Date.parse(slot.start) < Date.parse(slot.end), 400, 'An event ends after its start');
  refuseUnless(isTimeZone(slot.time_zone), 400, `There is no time zone ${slot.time_zone}`);
  return { title, body, formatted_body, attachments, time_slot: slot } satisfies CalendarEventUpdateDTO;
}

/** The first and the last day. Whole days are meant in the time zone of the event, wherever it is read. */
export function daysOf(
  { start, end, all_day: isAllDay, time_zone }: CalendarTimeSlotDTO,
  readerZone: string,
) {
  const timeZone = isAllDay ? time_zone : readerZone;
  // An end at midnight belongs to the day before it.
  return [dayOf(new Date(start), timeZone), dayOf(new Date(Date.parse(end) - 1), timeZone)] as const;
}

export const isDay = (text: string) => /^\d{4}-\d\d-\d\d$/.test(text);

export function isTimeZone(name: string): boolean {
  try {
    dayOf(new Date(), name);
    return name !== '';
  } catch {
    return false;
  }
}

import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { type CalendarEventCreationRequest } from './calendar-event';
import {
  buildPendingCalendarEvent,
  toCalendarEventCreationDto,
  toCalendarEventUpdateDto,
} from './calendar-event.requests';
import { fromCalendarEventDetailsDto } from './calendar-event.mapper';
import { toSchedulerEvent } from './scheduler-event';
import { readHere, withTimeSlot } from './time-slot';

const timeSlot = (start: string, end: string, timeZone: string, allDay = true) => ({
  all_day: allDay,
  start,
  end,
  time_zone: timeZone,
});
const dto = (slot: CalendarEventDetailsDTO['time_slot']): CalendarEventDetailsDTO => ({
  event_id: 'e',
  title: 'Fair',
  owner_id: 'u',
  created_at: '2024-01-01T00:00:00Z',
  body: '',
  formatted_body: null,
  time_slot: slot,
  participants: 2,
  attachments: [],
});
const request: CalendarEventCreationRequest = {
  authorId: 'u',
  clientContentId: 'c',
  title: ' Fair ',
  attachments: [],
  participants: new Set(['u', 'v', 'w']),
  groupIds: [],
  isAllDay: true,
  startDate: new Date(2024, 2, 10),
  startTime: '18:00',
  endDate: new Date(2024, 2, 12),
  endTime: '09:00',
};

const zones = ['America/Los_Angeles', 'Europe/Berlin', 'Asia/Dubai'];

describe('calendar event', () => {
  afterEach(() => {
    vi.unstubAllEnvs();
  });

  describe.each(zones)('on a device in %s', (zone) => {
    beforeEach(() => {
      vi.stubEnv('TZ', zone);
    });

    it.each([
      { slot: timeSlot('2024-03-09T23:00:00Z', '2024-03-10T23:00:00Z', 'Europe/Berlin'), last: 10 },
      { slot: timeSlot('2024-03-10T05:00:00Z', '2024-03-12T06:00:00Z', 'America/New_York'), last: 12 },
      { slot: timeSlot('2024-03-09T19:30:00Z', '2024-03-09T20:30:00Z', 'Asia/Kolkata'), last: 10 },
      { slot: timeSlot('2024-03-09T23:00:00Z', '2024-03-09T23:00:00Z', 'Europe/Berlin'), last: 10 },
    ])('lasts whole days, those of $slot.time_zone', ({ slot, last }) => {
      const event = fromCalendarEventDetailsDto(dto(slot));
      const { start, end } = toSchedulerEvent(event);

      expect(event.startDate).toEqual(new Date(2024, 2, 10));
      expect(event.endDate).toEqual(new Date(2024, 2, last));
      expect([start.getDate(), end.getDate(), start < end]).toEqual([10, last, true]);
    });

    it('keeps the days that were entered here for readers everywhere', () => {
      const days = { startDate: new Date(2024, 2, 10), endDate: new Date(2024, 2, 12) };
      const { time_slot: slot } = toCalendarEventCreationDto({ ...request, ...days });

      for (const readerZone of zones) {
        vi.stubEnv('TZ', readerZone);
        expect(fromCalendarEventDetailsDto(dto(slot))).toMatchObject({
          startDate: new Date(2024, 2, 10),
          endDate: new Date(2024, 2, 12),
        });
      }
    });
  });

  it('is a moment with the times of this device unless it lasts whole days', () => {
    vi.stubEnv('TZ', 'America/New_York');
    const slot = timeSlot('2024-06-01T08:00:00.000Z', '2024-06-01T09:30:00.000Z', 'Europe/Berlin', false);
    const event = fromCalendarEventDetailsDto(dto(slot));

    expect(event).toMatchObject({ startDate: new Date(slot.start), startTime: '04:00', endTime: '05:30' });
    expect(toCalendarEventUpdateDto({ ...event, attachments: [] }).time_slot).toEqual({
      ...slot,
      time_zone: 'America/New_York',
    });
  });

  it('does not move while only other things of it are changed, also in the hour that comes twice', () => {
    vi.stubEnv('TZ', 'Europe/Berlin');
    const slot = timeSlot('2024-10-27T01:30:00.000Z', '2024-10-27T02:15:00.000Z', 'Europe/Berlin', false);
    const event = fromCalendarEventDetailsDto(dto(slot));

    expect(event.startTime).toBe('02:30');
    expect(toCalendarEventUpdateDto({ ...event, attachments: [] }).time_slot).toEqual(slot);
  });

  it('is kept with its moment, and whole days with their days and the times chosen before', () => {
    const range = () => ({ ...request, startDate: new Date(2024, 2, 10), endDate: new Date(2024, 2, 12) });
    vi.stubEnv('TZ', 'Europe/Berlin');
    const wholeDays = withTimeSlot(range());
    const timed = withTimeSlot({ ...range(), isAllDay: false });

    vi.stubEnv('TZ', 'America/New_York');
    expect(readHere(wholeDays)).toMatchObject(range());
    expect(readHere(timed)).toMatchObject({ startDate: new Date(2024, 2, 10, 13), startTime: '13:00' });
  });

  it('lasts an hour also on a day that begins with a lost one', () => {
    vi.stubEnv('TZ', 'Europe/London');
    const day = { isAllDay: true, startDate: new Date(2024, 2, 31), endDate: new Date(2024, 2, 31) };
    const { time_slot: slot } = toCalendarEventCreationDto({ ...request, ...day });

    expect(slot).toMatchObject({ start: '2024-03-31T01:00:00.000Z', end: '2024-03-31T02:00:00.000Z' });
  });

  it('is read with the days of this device when its time zone is unknown here', () => {
    const slot = timeSlot('2024-03-10T00:30:00', '2024-03-10T02:00:00', 'Mars/Olympus_Mons');

    expect(fromCalendarEventDetailsDto(dto(slot)).startDate).toEqual(new Date(2024, 2, 10));
  });

  it('is shown at once with everybody invited, and sent as it was entered', () => {
    expect(buildPendingCalendarEvent(request, 'u')).toMatchObject({
      id: 'c',
      numberOfParticipants: 3,
      attachments: [],
      pending: true,
    });
    expect(toCalendarEventCreationDto(request)).toMatchObject({
      title: 'Fair',
      formatted_body: null,
      participants: ['u', 'v', 'w'],
    });
  });

  it('has a title with nothing but emphasis', () => {
    const event = buildPendingCalendarEvent(
      { ...request, title: '<b onclick="x()" data-x="1">Big</b> <u>fair</u><img src=x onerror="x()">' },
      'u',
    );

    expect(toSchedulerEvent(event).title).toBe('<b>Big</b> fair');
  });
});

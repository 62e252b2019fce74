/*
 * Turns a short table of appointments into calendar events around today. An entry names a weekday
 * and weeks relative to the current one; `demoEvents` makes one event for each of those weeks and
 * counts its days from today, so the dates move along with the day of the call. `errands` adds
 * entries in the same form, which then take the same path.
 */
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Days } from '../days';
import { demoId } from '../demo-id';
import { allOfAcme, earlyShift, summerParty, warehouse } from '../groups/groups.demo';
import { type Group } from '../groups/groups';
import { ada, ben, carla, deniz, emil } from '../users/users.demo';
import { type CalendarEvent } from './calendar-event';

/**
 * A pattern, not an event: it has no date, and yields as many events as `weeks` has numbers.
 */
type Appointment = {
  title: string;
  body?: string;
  by: UserDTO;
  /**
   * `by` becomes the owner, but takes part only if found here; a group stands for its members.
   */
  with: UserDTO[] | Group;
  /** Counted from this week. */
  weeks: number[];
  /** 1 is Monday. */
  day: number;
  /** Absent for whole days. An end before the start lies on the next day. */
  from?: string;
  /**
   * Both times need two digits for the hour, since they are compared as text: `9:00` would come
   * after `10:00`.
   */
  to?: string;
  /** How many whole days. */
  days?: number;
};

const everyWeek = [-4, -3, -2, -1, 0, 1, 2, 3, 4, 5, 6];

const appointments: Appointment[] = [
  {
    title: 'Start of the week',
    body: 'What comes in, what goes out, who is ill. Standing, at gate 2.',
    by: ben,
    with: earlyShift,
    weeks: everyWeek,
    day: 1,
    from: '07:45',
    to: '08:00',
  },
  {
    title: 'Shift planning',
    body: 'Bring your wishes for the week after next.',
    by: ben,
    with: [ben, ada, deniz],
    weeks: everyWeek,
    day: 1,
    from: '09:00',
    to: '10:00',
  },
  {
    title: 'Coffee with the new ones',
    by: carla,
    with: [ada, carla, emil],
    weeks: [-3, 0, 1, 4],
    day: 1,
    from: '09:30',
    to: '10:30',
  },
  {
    title: 'Tasting in the canteen',
    body: 'Three soups, one vote.',
    by: carla,
    with: allOfAcme,
    weeks: [-4, -2, 0, 2, 4],
    day: 3,
    from: '13:00',
    to: '13:30',
  },
  {
    title: 'Load plan',
    by: deniz,
    with: [ada, ben, deniz, emil],
    weeks: everyWeek,
    day: 5,
    from: '08:00',
    to: '09:00',
  },
  {
    title: 'Night shift: stocktaking in <b>hall 3</b>',
    by: ben,
    with: [ben, deniz, ada],
    weeks: [0, 4],
    day: 4,
    from: '22:00',
    to: '06:00',
  },
  {
    title: 'Forklift training',
    body: 'Bring your licence and closed shoes.',
    by: deniz,
    with: [ada, deniz, ben, emil],
    weeks: [-3, -1, 1, 3],
    day: 2,
    from: '09:00',
    to: '12:00',
  },
  {
    title: 'Batteries of trucks 7 &amp; 9',
    by: deniz,
    with: [ada, ben, deniz],
    weeks: [-1, 1],
    day: 2,
    from: '10:00',
    to: '11:00',
  },
  { title: 'Dentist', by: ada, with: [ada], weeks: [0], day: 5, from: '10:15', to: '11:00' },
  {
    title: 'Inspectors in hall 3',
    body: 'They want to see the escape routes, and the book of the sprinklers.',
    by: ada,
    with: warehouse,
    weeks: [0, 3],
    day: 3,
    from: '10:00',
    to: '11:30',
  },
  {
    title: 'Numbers of the month',
    by: ada,
    with: [ada, emil],
    weeks: [0, 4],
    day: 3,
    from: '10:30',
    to: '12:00',
  },
  {
    title: 'Visit from the Πειραιάς office and our colleagues from 上海, with a walk through all four halls',
    by: ada,
    with: [ada, ben, carla, emil],
    weeks: [1],
    day: 3,
    days: 3,
  },
  {
    title: 'Safety week',
    body: 'A short exercise every day, in every hall.',
    by: carla,
    with: allOfAcme,
    weeks: [-2, 2],
    day: 1,
    days: 5,
  },
  { title: 'Works meeting', by: carla, with: allOfAcme, weeks: [-1, 3], day: 4, from: '14:00', to: '15:30' },
  {
    title: 'Party in hall 1',
    body: 'With the band from the night shift. Bring your family, the canteen brings the rest.',
    by: ada,
    with: summerParty,
    weeks: [2],
    day: 6,
    from: '16:00',
    to: '23:00',
  },
  { title: 'Clearing up', by: emil, with: summerParty, weeks: [2], day: 7, from: '10:00', to: '12:00' },
  { title: 'Gate 4 closed', by: ben, with: warehouse, weeks: [0], day: 1, days: 2 },
];

/** Fills this month, so that it has as many as `DEMO_EVENTS` says. */
function errands(today: Date, monday: number): Appointment[] {
  const count = Number(process.env['DEMO_EVENTS'] ?? 0);
  // Day 0 of the next month is the last day of this one.
  const lastDay = new Date(today.getFullYear(), today.getMonth() + 1, 0).getDate();
  const time = (hour: number) => `${String(hour).padStart(2, '0')}:00`;
  return Array.from({ length: count }, (_, index) => {
    // Steps of 5 through 13 hours reach each hour from 6 to 18 before one repeats: 6, 11, 16, 8.
    // An errand lasts up to three hours, so it ends by 21:00, on the same day.
    const hour = 6 + ((index * 5) % 13);
    // `day` cancels what `demoEvents` adds, which leaves `index % lastDay + 1 - today.getDate()`
    // days from today: index 0 is the 1st of the month, and after the last day it starts over.
    // Indexes 0, 10, 20 and so on take whole days, 1 or 3 of them.
    return {
      title: `Errand ${index + 1}`,
      by: index % 2 ? ada : ben,
      with: [ada, ben],
      weeks: [0],
      day: (index % lastDay) + 2 - today.getDate() - monday,
      ...(index % 10 ? { from: time(hour), to: time(hour + 1 + (index % 3)) } : { days: 1 + (index % 4) }),
    };
  });
}

/**
 * The ids are copied, so whoever joins the group later isn't added to the event.
 */
const idsOf = (people: UserDTO[] | Group) =>
  Array.isArray(people) ? people.map(({ user_id: id }) => id) : [...people.members.keys()];

export function demoEvents(days: Days): CalendarEvent[] {
  const today = days(0);
  // Days from today to Monday, 0 or less: -2 on a Wednesday. `getDay` gives 0 on a Sunday, which
  // `|| 7` makes the end of the week, hence -6 and not 1.
  const monday = 1 - (today.getDay() || 7);
  return [...appointments, ...errands(today, monday)].flatMap(
    ({ title, body, by, with: people, weeks, day, from, to, days: length }) =>
      weeks.map((week) => {
        // On a Wednesday `monday` is -2, so day 5 of week 1 lies -2 + 7 + 5 - 1 = 9 days ahead.
        const first = monday + 7 * week + day - 1;
        // From 22:00 to 06:00 `to < from` holds, so the night shift ends on the next day. Whole
        // days end at the midnight after the last one: 3 days from Wednesday end on Saturday at
        // 00:00.
        const last = from && to ? first + (to < from ? 1 : 0) : first + (length ?? 1);
        // The text for the id is title and week, so a title should occur just once in a week.
        return {
          event_id: demoId(`event ${title} ${week}`),
          title,
          owner_id: by.user_id,
          created_at: days(-30).toISOString(),
          body,
          formatted_body: body ? [{ insert: `${body}\n` }] : null,
          time_slot: {
            all_day: !from,
            start: days(first, from ?? '00:00').toISOString(),
            end: days(last, to ?? '00:00').toISOString(),
            time_zone: Intl.DateTimeFormat().resolvedOptions().timeZone,
          },
          participants: idsOf(people),
          attachments: [],
        };
      }),
  );
}

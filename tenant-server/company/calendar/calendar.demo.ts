import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Days } from '../days';
import { demoId } from '../demo-id';
import { ada, ben, carla, demoUsers, deniz, emil } from '../users/users.demo';
import { type CalendarEvent } from './calendar-event';

type Appointment = {
  title: string;
  body?: string;
  by: UserDTO;
  with: UserDTO[];
  /** Counted from this week. */
  weeks: number[];
  /** 1 is Monday. */
  day: number;
  /** Absent for whole days. An end before the start lies on the next day. */
  from?: string;
  to?: string;
  /** How many whole days. */
  days?: number;
};

const appointments: Appointment[] = [
  {
    title: 'Start of the week',
    body: 'What comes in, what goes out, who is ill. Standing, at gate 2.',
    by: ben,
    with: [ben, ada, deniz],
    weeks: [-3, -2, -1, 0, 1, 2, 3, 4, 5],
    day: 1,
    from: '07:45',
    to: '08:00',
  },
  {
    title: 'Tasting in the canteen',
    body: 'Three soups, one vote.',
    by: carla,
    with: demoUsers,
    weeks: [-2, 0, 2, 4],
    day: 3,
    from: '13:00',
    to: '13:30',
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
    with: [deniz, ben, emil],
    weeks: [-1, 1],
    day: 2,
    from: '09:00',
    to: '12:00',
  },
  {
    title: 'Dentist',
    by: ada,
    with: [ada],
    weeks: [0],
    day: 5,
    from: '10:15',
    to: '11:00',
  },
  {
    title: 'Visit from the Πειραιάς office and our colleagues from 上海, with a walk through all four halls',
    by: ada,
    with: [ada, ben, carla, emil],
    weeks: [1],
    day: 3,
    days: 3,
  },
  { title: 'Works meeting', by: carla, with: demoUsers, weeks: [-1], day: 4, from: '14:00', to: '15:30' },
  { title: 'Party in hall 1', by: ada, with: demoUsers, weeks: [2], day: 5, days: 1 },
  { title: 'Gate 4 closed', by: ben, with: [ben, ada], weeks: [0], day: 1, days: 2 },
];

export function demoEvents(days: Days): CalendarEvent[] {
  const monday = 1 - (days(0).getDay() || 7);
  return appointments.flatMap(({ title, body, by, with: people, weeks, day, from, to, days: length }) =>
    weeks.map((week) => {
      const first = monday + 7 * week + day - 1;
      const last = from && to ? first + (to < from ? 1 : 0) : first + (length ?? 1);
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
        participants: people.map(({ user_id: id }) => id),
        attachments: [],
      };
    }),
  );
}

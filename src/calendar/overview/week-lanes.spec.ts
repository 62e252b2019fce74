import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { toAgenda } from './agenda-entry';
import { toBlocks } from './day-blocks';
import { fitLanes, toLanes } from './week-lanes';

/** In March 2024, whose 4th is a Monday; the clocks of Europe and America change in it. */
const at = (day: number, hour = 0, minute = 0) => new Date(2024, 2, day, hour, minute);
const week = [4, 5, 6, 7, 8, 9, 10].map((day) => at(day));
const timed = (id: string, start: Date, end: Date): SchedulerEvent => ({
  id,
  title: id,
  allDay: false,
  start,
  end,
});
const wholeDays = (id: string, first: number, last = first): SchedulerEvent => ({
  ...timed(id, at(first), at(last, 23, 59)),
  allDay: true,
});

const events = [
  timed('late', at(5, 18), at(5, 19)),
  timed('early', at(5, 7), at(5, 8)),
  timed('night', at(5, 22), at(6, 6)),
  timed('until midnight', at(6, 20), at(7)),
  wholeDays('fair', 1, 5),
  wholeDays('sunday', 10, 12),
  timed('next week', at(11, 8), at(11, 9)),
];

describe('the appointments of a week', () => {
  const lanes = toLanes(events, week);

  it('lie under each other where they meet, the longer ones above', () => {
    expect(
      lanes.map(({ event, first, last, level }) => `${event.id}: ${first}-${last} on ${level}`).sort(),
    ).toEqual([
      'early: 1-1 on 2',
      'fair: 0-1 on 0',
      'late: 1-1 on 3',
      'night: 1-2 on 1',
      'sunday: 6-6 on 0',
      'until midnight: 2-2 on 0',
    ]);
  });

  it.each([
    { levels: 4, shown: 6, more: [0, 0, 0, 0, 0, 0, 0] },
    { levels: 3, shown: 4, more: [0, 2, 0, 0, 0, 0, 0] },
    // What lasts longer takes the word about the rest to all of its days.
    { levels: 2, shown: 3, more: [0, 3, 1, 0, 0, 0, 0] },
    { levels: 1, shown: 1, more: [1, 4, 2, 0, 0, 0, 0] },
  ])('are counted where $levels have room', ({ levels, shown, more }) => {
    const fitting = fitLanes(lanes, levels);
    expect([fitting.shown.length, fitting.more]).toEqual([shown, more]);
  });
});

describe('the hours of a day', () => {
  const day = (...spans: [from: number, to: number][]) =>
    toBlocks(
      spans.map(([from, to], index) => timed(`${index}`, at(5, 0, 60 * from), at(5, 0, 60 * to))),
      at(5),
    ).map(
      ({ from, to, column, group, isCovered }) =>
        `${from}-${to} ${column + 1}/${group.columns}${isCovered ? ' covered' : ''}`,
    );

  it.each<{ what: string; spans: [number, number][]; blocks: string[] }>([
    {
      what: 'side by side while they meet',
      spans: [
        [10, 11],
        [9, 12],
        [11, 13],
        [13, 14],
      ],
      blocks: ['9-12 1/2', '10-11 2/2', '11-13 2/2', '13-14 1/1'],
    },
    {
      what: 'with a name that keeps clear of those beside it',
      spans: [
        [9, 10],
        [9.5, 12],
        [10, 11],
      ],
      blocks: ['9-10 1/2 covered', '9.5-12 2/2', '10-11 1/2 covered'],
    },
    { what: 'high enough for a title', spans: [[8, 8.25]], blocks: ['8-8.5 1/1'] },
    {
      what: 'from midnight and until midnight',
      spans: [
        [-2, 6],
        [22, 30],
        [23.75, 24],
      ],
      blocks: ['0-6 1/1', '22-24 1/2', '23.5-24 2/2'],
    },
  ])('have appointments $what', ({ spans, blocks }) => {
    expect(day(...spans)).toEqual(blocks);
  });
});

describe('the agenda of a day', () => {
  it.each([
    { day: 5, entries: ['fair', 'early 07:00-08:00', 'late 18:00-19:00', 'night 22:00-24:00'] },
    { day: 6, entries: ['night 00:00-06:00', 'until midnight 20:00-24:00'] },
    { day: 7, entries: [] },
    { day: 12, entries: ['sunday'] },
  ])('has what takes place on the $day', ({ day, entries }) => {
    expect(
      toAgenda(events, at(day, 15)).map(({ title, times }) =>
        times ? `${title} ${times.start}-${times.end}` : title,
      ),
    ).toEqual(entries);
  });

  it('says of a long journey when it begins and ends, and that it takes the days between', () => {
    const journey = [timed('R&amp;D <b>tour</b>', at(9, 18), at(12, 9, 30))];
    const times = [9, 10, 11, 12].map((day) => toAgenda(journey, at(day))[0]?.times);
    expect(times).toEqual([
      { start: '18:00', end: '24:00' },
      undefined,
      undefined,
      { start: '00:00', end: '09:30' },
    ]);
    expect(toAgenda(journey, at(9))[0]?.title).toBe('R&D tour');
  });
});

import { isWithin } from '@kavo/model/calendar/date-period';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { addDays } from 'date-fns';
import { type DayTimes, dayPeriod, timesOn } from './agenda-entry';

/** An appointment as a block on the hours of a day. */
export interface Block {
  event: SchedulerEvent;
  /** In hours since midnight, on the clock. */
  from: number;
  to: number;
  times: DayTimes;
  /** Its place among those that take place at the same time. */
  column: number;
  group: { columns: number };
  /** Another one, which may lie over it, begins beside its name. */
  isCovered: boolean;
}

/** A shorter one would be too low for its title. */
const LEAST_HOURS = 0.5;
/** So far down reaches the name of one. */
const NAME_HOURS = 1;

/** As a block, what is longer than a night shift would fill its days from top to bottom. */
export const lastsDays = ({ allDay, start, end }: SchedulerEvent): boolean =>
  allDay || end >= addDays(start, 1);

function hoursOf(time: string): number {
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  return hours + minutes / 60;
}

/** Lays the appointments with a time side by side where they meet. Those that meet, also by way of others, are equally wide. */
export function toBlocks(events: readonly SchedulerEvent[], day: Date): Block[] {
  const period = dayPeriod(day);
  const blocks: Block[] = [];
  let group = { columns: 0 };
  events
    .filter((event) => !lastsDays(event) && isWithin(event, period))
    .map((event) => {
      const times = timesOn(event, period);
      const from = Math.min(hoursOf(times.start), 24 - LEAST_HOURS);
      return { event, times, from, to: Math.max(hoursOf(times.end), from + LEAST_HOURS) };
    })
    .sort((one, other) => one.from - other.from || other.to - one.to)
    .forEach((block) => {
      const beside = blocks.filter(({ to }) => to > block.from);
      if (beside.length === 0) {
        group = { columns: 0 };
      }
      const taken = new Set(beside.map(({ column }) => column));
      let column = 0;
      while (taken.has(column)) {
        column++;
      }
      group.columns = Math.max(group.columns, column + 1);
      for (const other of beside) {
        other.isCovered ||= other.column < column && block.from < other.from + NAME_HOURS;
      }
      blocks.push({ ...block, column, group, isCovered: beside.some((other) => other.column > column) });
    });
  return blocks;
}

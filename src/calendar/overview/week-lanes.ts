import { isWithin } from '@kavo/model/calendar/date-period';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { dayPeriod } from './agenda-entry';

/** An appointment as a bar over the days that it takes of a row of days. */
interface Lane {
  event: SchedulerEvent;
  /** Places of the first and the last day in the row. */
  first: number;
  last: number;
  /** How many bars may lie above it. */
  level: number;
}

const covers = ({ first, last }: Lane, day: number) => first <= day && day <= last;

/** Lays appointments under each other, so that none is in the way of another: the earlier and the longer ones above. */
export function toLanes(events: readonly SchedulerEvent[], days: readonly Date[]): Lane[] {
  const lanes: Lane[] = [];
  const periods = days.map(dayPeriod);
  events
    .map((event) => {
      const taken = periods.flatMap((period, place) => (isWithin(event, period) ? [place] : []));
      return { event, first: taken[0] ?? -1, last: taken.at(-1) ?? -1 };
    })
    .filter(({ first }) => first >= 0)
    .sort(
      (one, other) =>
        one.first - other.first ||
        other.last - one.last ||
        Number(other.event.allDay) - Number(one.event.allDay) ||
        one.event.start.getTime() - other.event.start.getTime(),
    )
    .forEach((bar) => {
      const taken = new Set(
        lanes.filter(({ first, last }) => first <= bar.last && bar.first <= last).map(({ level }) => level),
      );
      let level = 0;
      while (taken.has(level)) {
        level++;
      }
      lanes.push({ ...bar, level });
    });
  return lanes;
}

/** What has room on so many levels. Where something has none, the last level says how many more there are. */
export function fitLanes(lanes: readonly Lane[], levels: number): { shown: Lane[]; more: number[] } {
  const days = [0, 1, 2, 3, 4, 5, 6];
  let hidden: Lane[] = [];
  for (;;) {
    const isCrowded = days.map((day) => hidden.some((lane) => covers(lane, day)));
    const next = lanes.filter(
      (lane) =>
        lane.level >= levels ||
        (lane.level === levels - 1 && days.some((day) => isCrowded[day] && covers(lane, day))),
    );
    if (next.length === hidden.length) {
      return {
        shown: lanes.filter((lane) => !hidden.includes(lane)),
        more: days.map((day) => hidden.filter((lane) => covers(lane, day)).length),
      };
    }
    hidden = next;
  }
}

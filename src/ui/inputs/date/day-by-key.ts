import { addDays, addMonths, addYears, type Day, endOfWeek, startOfWeek } from 'date-fns';

/** The day to which a key leads from another one in a calendar, if it leads anywhere. */
export function dayByKey(event: KeyboardEvent, day: Date, weekStartsOn: Day): Date | undefined {
  const { key, shiftKey, target } = event;
  const forward = getComputedStyle(target as Element).direction === 'rtl' ? -1 : 1;
  const page = shiftKey ? addYears : addMonths;
  switch (key) {
    case 'ArrowLeft':
      return addDays(day, -forward);
    case 'ArrowRight':
      return addDays(day, forward);
    case 'ArrowUp':
      return addDays(day, -7);
    case 'ArrowDown':
      return addDays(day, 7);
    case 'Home':
      return startOfWeek(day, { weekStartsOn });
    case 'End':
      return endOfWeek(day, { weekStartsOn });
    case 'PageUp':
      return page(day, -1);
    case 'PageDown':
      return page(day, 1);
    default:
      return undefined;
  }
}

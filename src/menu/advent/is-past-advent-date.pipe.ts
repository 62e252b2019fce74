import { Pipe, type PipeTransform } from '@angular/core';

/** Below zero for a day that has passed, above for one that is still to come, wherever the clock stands. */
export function daysFromToday(startDate: string): number {
  return Math.sign(new Date(startDate).setHours(0, 0, 0, 0) - new Date().setHours(0, 0, 0, 0));
}

/** Follows the clock, so that the doors are right after midnight too. */
@Pipe({ name: 'isPastAdventDate', pure: false })
export class IsPastAdventDatePipe implements PipeTransform {
  transform(startDate: string): boolean {
    return daysFromToday(startDate) < 0;
  }
}

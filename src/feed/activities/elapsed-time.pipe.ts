import { inject, Pipe, type PipeTransform } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { differenceInMinutes } from 'date-fns';

const HOUR = 60;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/** "4 min", "2 d": how long before `now` something happened. */
@Pipe({ name: 'elapsedTime' })
export class ElapsedTimePipe implements PipeTransform {
  private readonly texts = inject(TextService);

  transform(date: Date, now: Date): string {
    const [amount, unit] = amountAndUnit(date, now);
    return amount === undefined ? this.texts.get(unit) : `${amount} ${this.texts.get(unit)}`;
  }
}

function amountAndUnit(date: Date, now: Date): [number | undefined, TextKey] {
  const minutes = differenceInMinutes(now, date);
  if (minutes < 1) {
    return [undefined, 'ACTIVITIES.time.now'];
  }
  if (minutes < HOUR) {
    return [minutes, 'ACTIVITIES.time.minutes'];
  }
  if (minutes < DAY) {
    return [Math.floor(minutes / HOUR), 'ACTIVITIES.time.hours'];
  }
  const days = Math.floor(minutes / DAY);
  return minutes < WEEK ? [days, 'ACTIVITIES.time.days'] : [Math.floor(days / 7), 'ACTIVITIES.time.weeks'];
}

import { inject, Pipe, type PipeTransform } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { differenceInDays, differenceInMinutes } from 'date-fns';

const HOUR = 60;
const DAY = 24 * HOUR;
const WEEK = 7 * DAY;

/** "4 min", "2 d": how long ago something happened. */
@Pipe({ name: 'elapsedTime' })
export class ElapsedTimePipe implements PipeTransform {
  private readonly texts = inject(TextService);

  transform(date: Date): string {
    const minutes = differenceInMinutes(new Date(), date);
    const [amount, unit] = amountAndUnit(minutes, date);
    return amount === undefined ? this.texts.get(unit) : `${amount} ${this.texts.get(unit)}`;
  }
}

function amountAndUnit(minutes: number, date: Date): [number | undefined, TextKey] {
  if (minutes < 1) {
    return [undefined, 'ACTIVITIES.time.now'];
  }
  if (minutes < HOUR) {
    return [minutes, 'ACTIVITIES.time.minutes'];
  }
  if (minutes < DAY) {
    return [Math.floor(minutes / HOUR), 'ACTIVITIES.time.hours'];
  }
  const days = differenceInDays(new Date(), date);
  return minutes < WEEK ? [days, 'ACTIVITIES.time.days'] : [Math.floor(days / 7), 'ACTIVITIES.time.weeks'];
}

import { Injectable } from '@angular/core';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { MondayFirstDateAdapter } from '@kavo/ui/inputs/date/monday-first-date-adapter';
import { type Day } from 'date-fns';

interface WeekInfo {
  /** From 1 for Monday to 7 for Sunday. */
  firstDay: number;
}

/** Some browsers have it as a method, some as a property, some not at all. */
type RegionalLocale = Intl.Locale & { getWeekInfo?: () => WeekInfo; weekInfo?: WeekInfo };

/** Has weeks begin as they do where the user lives. */
@Injectable({ providedIn: 'root' })
export class RegionalDateAdapter extends MondayFirstDateAdapter {
  private readonly firstDayOfWeek = this.findFirstDayOfWeek();

  override getFirstDayOfWeek(): Day {
    return this.firstDayOfWeek;
  }

  /** When an appointment takes place, for those who do not see where it lies. */
  nameTimeOf({ allDay, start, end }: SchedulerEvent): string {
    return this.formatRange(start, end, allDay ? 'dayName' : 'momentName');
  }

  private findFirstDayOfWeek(): Day {
    const locale: RegionalLocale = new Intl.Locale(this.locale);
    const { firstDay } = locale.getWeekInfo?.() ?? locale.weekInfo ?? { firstDay: 1 };
    return (firstDay % 7) as Day;
  }
}

import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { today$ } from '@kavo/platform/time/today';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { isSameDay, isSameMonth, startOfDay } from 'date-fns';
import { filter, switchMap, take } from 'rxjs';
import { RegionalDateAdapter } from './overview/regional-date-adapter';

/** The place of the calendar's pages. */
@Component({
  selector: 'kavo-calendar-shell',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarShellComponent {
  private readonly calendar = inject(CalendarFacade);
  private readonly adapter = inject(RegionalDateAdapter);
  private readonly view = toSignal(this.calendar.calendarView$, { requireSync: true });
  private readonly date = toSignal(this.calendar.turnedDate$, { requireSync: true });

  /** The latest day of which `goOn` knows. */
  private day = new Date();

  constructor() {
    // Also when a day begins while the calendar is open, or the device sleeps.
    this.calendar
      .isInitialized()
      .pipe(
        filter(Boolean),
        take(1),
        switchMap(() => today$),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.goOn());
    inject(DestroyRef).onDestroy(() => this.goOn());
  }

  /** Whoever has turned to no other month or week finds today, also when one that was ahead has come. */
  private goOn(): void {
    const [formerDay, today] = [this.day, new Date()];
    this.day = today;
    this.calendar.updateEventDate(null);
    if (this.isOnPageOf(formerDay) || this.isOnPageOf(today) || this.isOnDayBefore(today)) {
      this.calendar.updateCalendarDate(today);
    }
  }

  private isOnPageOf(day: Date): boolean {
    const [view, date] = [this.view(), this.date()];
    return (
      !!date &&
      ((view === 'month' && isSameMonth(date, day)) ||
        (view === 'week' && this.adapter.getWeek(date).some((other) => isSameDay(other, day))))
    );
  }

  /** Its list would pass for today's, unless somebody has looked it up today. */
  private isOnDayBefore(today: Date): boolean {
    const date = this.date();
    return (
      !!date &&
      date < startOfDay(today) &&
      ['day', 'agenda'].includes(this.view()) &&
      !this.calendar.isChosenToday()
    );
  }
}

import { ChangeDetectionStrategy, Component, DestroyRef, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { isSameDay, isSameMonth } from 'date-fns';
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
  private readonly date = toSignal(this.calendar.calendarDate$, { requireSync: true });

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      // Whoever has opened an appointment of this week has turned to no other one, and next week finds that.
      const today = new Date();
      if (this.isOnPageOf(today)) {
        this.calendar.updateCalendarDate(today);
      }
    });
  }

  private isOnPageOf(day: Date): boolean {
    const [view, date] = [this.view(), this.date()];
    return (
      !!date &&
      ((view === 'month' && isSameMonth(date, day)) ||
        (view === 'week' && this.adapter.getWeek(date).some((other) => isSameDay(other, day))))
    );
  }
}

import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { isWithin } from '@kavo/model/calendar/date-period';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { today$ } from '@kavo/platform/time/today';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { addDays, isSameDay } from 'date-fns';
import { dayPeriod, toAgenda } from './agenda-entry';
import { RegionalDateAdapter } from './regional-date-adapter';

/** A week to choose a day from, and the appointments of that day in their order. */
@Component({
  selector: 'kavo-day-agenda',
  imports: [ContentComponent, LoadFailedComponent, OnSwipeDirective, RouterLink, TranslatePipe],
  templateUrl: './day-agenda.component.html',
  styleUrl: './day-agenda.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DayAgendaComponent {
  readonly date = input.required<Date>();
  readonly events = input.required<readonly SchedulerEvent[]>();
  readonly isLoading = input(false);
  /** Whether a day without appointments has none. */
  readonly isKnown = input(true);
  readonly dateChange = output<Date>();
  readonly retry = output();

  protected readonly adapter = inject(RegionalDateAdapter);
  protected readonly entries = computed(() => toAgenda(this.events(), this.date()));
  private readonly today = toSignal(today$, { requireSync: true });
  protected readonly week = computed(() => {
    const today = this.today();
    return this.adapter.getWeek(this.date()).map((day) => {
      const period = dayPeriod(day);
      return {
        date: day,
        isChosen: isSameDay(day, this.date()),
        isToday: day.toDateString() === today,
        hasEvents: this.events().some((event) => isWithin(event, period)),
      };
    });
  });

  protected move(days: number): void {
    this.dateChange.emit(addDays(this.date(), days));
  }
}

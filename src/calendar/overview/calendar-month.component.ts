import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  Injector,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { isWithin } from '@kavo/model/calendar/date-period';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { today$ } from '@kavo/platform/time/today';
import { dayByKey } from '@kavo/ui/inputs/date/day-by-key';
import { endOfDay, isSameDay, isSameMonth } from 'date-fns';
import { RegionalDateAdapter } from './regional-date-adapter';
import { fitLanes, toLanes } from './week-lanes';

/** In rem, as the styles have them. */
const NUMBER_HEIGHT = 2.5;
const LEVEL_HEIGHT = 1.625;
const LEAST_LEVELS = 2;

/** A month with its appointments, as many as have room. */
@Component({
  selector: 'kavo-calendar-month',
  imports: [RouterLink],
  templateUrl: './calendar-month.component.html',
  styleUrl: './calendar-month.component.scss',
  host: { class: 'scroll', '[class.for-fingers]': 'isPhone()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarMonthComponent {
  readonly date = input.required<Date>();
  readonly events = input.required<readonly SchedulerEvent[]>();
  /** It is too small there to choose single appointments: a tap on one means its day. */
  readonly isPhone = input(false);
  /** To the day that a key leads to. */
  readonly dateChange = output<Date>();
  readonly dayOpened = output<Date>();

  protected readonly adapter = inject(RegionalDateAdapter);
  protected readonly titleOf = eventTitleText;
  private readonly injector = inject(Injector);
  private readonly today = toSignal(today$, { requireSync: true });
  private readonly grid = viewChild.required<ElementRef<HTMLElement>>('grid');
  /** In rem. */
  private readonly height = signal(0);

  protected readonly days = computed(() =>
    this.adapter.getWeeks(this.date()).filter(([first]) => first && this.isShown(first)),
  );
  /** So many appointments of a day have room under each other. */
  protected readonly levels = computed(() =>
    Math.max(Math.floor((this.height() / this.days().length - NUMBER_HEIGHT) / LEVEL_HEIGHT), LEAST_LEVELS),
  );
  protected readonly weeks = computed(() => {
    const today = this.today();
    return this.days().map((days) => {
      const period = { startDate: days[0]!, endDate: endOfDay(days[6]!) };
      const events = this.events().filter((event) => isWithin(event, period));
      const { shown, more } = fitLanes(toLanes(events, days), this.levels());
      return {
        lanes: shown,
        days: days.map((date, place) => ({
          date,
          isToday: date.toDateString() === today,
          isCurrent: isSameDay(date, this.date()),
          isOutside: !isSameMonth(date, this.date()),
          more: more[place],
        })),
      };
    });
  });

  constructor() {
    const observer = new ResizeObserver(([entry]) => {
      const textSize = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
      this.height.set((entry?.contentRect.height ?? 0) / textSize);
    });
    afterNextRender(() => observer.observe(this.grid().nativeElement));
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  protected moveByKey(event: KeyboardEvent, from: Date): void {
    const day = dayByKey(event, from, this.adapter.getFirstDayOfWeek());
    if (day) {
      event.preventDefault();
      this.dateChange.emit(day);
      afterNextRender(
        () => this.grid().nativeElement.querySelector<HTMLElement>('.day[tabindex="0"]')?.focus(),
        { injector: this.injector },
      );
    }
  }

  /** Weeks of other months only would say nothing. */
  private isShown(firstOfWeek: Date): boolean {
    return this.adapter.getWeek(firstOfWeek).some((day) => isSameMonth(day, this.date()));
  }
}

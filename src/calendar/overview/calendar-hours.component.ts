import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { endOfDay, isSameDay, max, min, startOfDay } from 'date-fns';
import { interval, map, startWith } from 'rxjs';
import { type DayTimes, timesOn } from './agenda-entry';
import { type Block, lastsDays, toBlocks } from './day-blocks';
import { RegionalDateAdapter } from './regional-date-adapter';
import { toLanes } from './week-lanes';

/** In milliseconds. */
const LOOK_AT_CLOCK = 30_000;
/** In rem, as the styles have them. */
const HOUR_HEIGHT = 3.5;
const LINE_HEIGHT = 1.25;
const SPACE_AROUND = 0.875;
/** What is earlier is scrolled to. */
const FIRST_HOUR = 5.25;

/** A week or a day: what takes place when, and above it what lasts whole days. */
@Component({
  selector: 'kavo-calendar-hours',
  imports: [RouterLink],
  templateUrl: './calendar-hours.component.html',
  styleUrl: './calendar-hours.component.scss',
  host: { class: 'scroll', '[class.one-day]': 'days().length === 1', '(click)': 'choose($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarHoursComponent {
  readonly days = input.required<readonly Date[]>();
  readonly events = input.required<readonly SchedulerEvent[]>();
  /** A place in it. */
  readonly dayChosen = output<Date>();
  /** Its agenda. */
  readonly dayOpened = output<Date>();

  protected readonly adapter = inject(RegionalDateAdapter);
  protected readonly titleOf = eventTitleText;
  protected readonly hours = Array.from({ length: 23 }, (_, hour) => hour + 1);
  private readonly now = toSignal(
    interval(LOOK_AT_CLOCK).pipe(
      startWith(0),
      map(() => new Date()),
    ),
    { requireSync: true },
  );

  protected readonly lanes = computed(() => toLanes(this.events().filter(lastsDays), this.days()));
  protected readonly columns = computed(() =>
    this.days().map((date) => ({ date, blocks: toBlocks(this.events(), date) })),
  );
  protected readonly today = computed(() => this.days().findIndex((day) => isSameDay(day, this.now())));
  /** In hours. */
  protected readonly time = computed(() => this.now().getHours() + this.now().getMinutes() / 60);

  private readonly head = viewChild.required<ElementRef<HTMLElement>>('head');

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The more appointments last whole days, the higher is the head.
    const sizes = new ResizeObserver(() =>
      element.style.setProperty('--head', `${this.head().nativeElement.offsetHeight}px`),
    );
    inject(DestroyRef).onDestroy(() => sizes.disconnect());
    afterNextRender(() => {
      sizes.observe(this.head().nativeElement);
      const textSize = Number.parseFloat(getComputedStyle(document.documentElement).fontSize);
      element.scrollTop = FIRST_HOUR * HOUR_HEIGHT * textSize;
    });
  }

  /** Of what lasts several days: from when on the first until when on the last of those that are shown. */
  protected timesOf(event: SchedulerEvent): DayTimes {
    const days = [...this.days()];
    return timesOn(event, { startDate: startOfDay(min(days)), endDate: endOfDay(max(days)) });
  }

  /** So many lines a title may have over its times. */
  protected linesIn({ from, to }: Block): number {
    return Math.floor(((to - from) * HOUR_HEIGHT - SPACE_AROUND) / LINE_HEIGHT) - 1;
  }

  /** Links and buttons tell of themselves. */
  protected choose({ target }: Event): void {
    const place = (target as Element).closest<HTMLElement>('a, button, [data-column]');
    const day = this.days()[Number(place?.dataset['column'] ?? -1)];
    if (day) {
      this.dayChosen.emit(day);
    }
  }
}

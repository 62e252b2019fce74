import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  ViewEncapsulation,
} from '@angular/core';
import { Calendar } from '@fullcalendar/core';
import { type SchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { MondayFirstDateAdapter } from '@kavo/ui/inputs/date/monday-first-date-adapter';
import { gridOptions, toGridEvent } from './grid-options';

const views = { week: 'timeGridWeek', day: 'timeGridDay' };

/** A week or a day with its appointments, drawn by a library that nothing else knows. */
@Component({
  selector: 'kavo-calendar-grid',
  template: '',
  styleUrl: './calendar-grid.component.scss',
  // What the library draws knows nothing of scoped styles.
  encapsulation: ViewEncapsulation.None,
  host: { '(click)': 'chooseDay($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarGridComponent {
  readonly view = input.required<keyof typeof views>();
  readonly date = input.required<Date>();
  readonly events = input.required<readonly SchedulerEvent[]>();

  readonly dayChosen = output<Date>();
  /** A day of which more is to be seen. */
  readonly dayOpened = output<Date>();
  readonly eventOpened = output<string>();

  private readonly calendar = new Calendar(
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement,
    gridOptions(inject(MondayFirstDateAdapter), {
      openDay: (day) => this.dayOpened.emit(day),
      openEvent: (eventId) => this.eventOpened.emit(eventId),
    }),
  );
  private shown = new Map<string, SchedulerEvent>();

  constructor() {
    afterRenderEffect(() => this.show(this.events()));
    afterRenderEffect(() => {
      const [view, date] = [views[this.view()], this.date()];
      this.calendar.batchRendering(() => {
        this.calendar.changeView(view, date);
        this.calendar.render();
      });
    });
    inject(DestroyRef).onDestroy(() => this.calendar.destroy());
  }

  /** Links tell of themselves. */
  protected chooseDay({ target }: Event): void {
    const place = (target as Element).closest<HTMLElement>('a, [data-date]');
    const [year = 0, month = 1, day] = place?.dataset['date']?.split('-').map(Number) ?? [];
    if (day) {
      this.dayChosen.emit(new Date(year, month - 1, day));
    }
  }

  /** Changes only what has changed, so that whatever has the focus keeps it. */
  private show(events: readonly SchedulerEvent[]): void {
    const before = this.shown;
    this.shown = new Map(events.map((event) => [event.id, event]));
    const isAsBefore = (id: string) => deepEqual(this.shown.get(id), before.get(id));
    this.calendar.batchRendering(() => {
      [...before.keys()]
        .filter((id) => !isAsBefore(id))
        .forEach((id) => this.calendar.getEventById(id)?.remove());
      const news = events.filter(({ id }) => !isAsBefore(id));
      if (news.length > 0) {
        this.calendar.addEventSource(news.map(toGridEvent));
      }
    });
  }
}

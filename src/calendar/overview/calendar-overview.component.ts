import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { NavigationService } from '@kavo/core/navigation/navigation.service';
import { isViewInRange, isWithin } from '@kavo/model/calendar/date-period';
import { toSchedulerEvent } from '@kavo/model/calendar/scheduler-event';
import { deviceFacts } from '@kavo/platform/device/device-facts';
import { today$ } from '@kavo/platform/time/today';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { type CalendarView } from '@kavo/store/calendar/calendar.state';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LastInput } from '@kavo/ui/dialogs/last-input';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import {
  TopBarBackButtonWidgetComponent,
  TopBarProgressWidgetComponent,
  TopBarTitleWidgetComponent,
} from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { addDays, addMonths, endOfDay, endOfMonth, startOfDay, startOfMonth } from 'date-fns';
import { distinctUntilChanged, filter, map, switchMap, take } from 'rxjs';
import { EventEditors } from '../editing/event-editors.service';
import { CalendarHoursComponent } from './calendar-hours.component';
import { CalendarMonthComponent } from './calendar-month.component';
import { DayAgendaComponent } from './day-agenda.component';
import { RegionalDateAdapter } from './regional-date-adapter';

/** The page that `date` is on once one has turned on. */
const turnPage: Record<CalendarView, (date: Date, pages: number) => Date> = {
  month: addMonths,
  week: (date, weeks) => addDays(date, 7 * weeks),
  day: addDays,
  agenda: (date, weeks) => addDays(date, 7 * weeks),
};

/** The calendar: a month, a week, a day, or the appointments of a day as a list. */
@Component({
  selector: 'kavo-calendar-overview',
  imports: [
    CalendarHoursComponent,
    CalendarMonthComponent,
    DayAgendaComponent,
    FloatingActionButtonComponent,
    FooterNavigationComponent,
    IconComponent,
    LoadFailedComponent,
    NetworkBannerComponent,
    OnSwipeDirective,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarProgressWidgetComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  templateUrl: './calendar-overview.component.html',
  styleUrl: './calendar-overview.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarOverviewComponent {
  private readonly calendar = inject(CalendarFacade);
  private readonly layout = inject(LayoutFacade);
  private readonly navigation = inject(NavigationService);
  private readonly router = inject(Router);
  private readonly route = inject(ActivatedRoute);
  protected readonly adapter = inject(RegionalDateAdapter);
  private readonly editors = inject(EventEditors);
  private readonly input = inject(LastInput);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly views = (['month', 'week', 'day', 'agenda'] as const satisfies CalendarView[]).map(
    (name) => ({ name, label: `CALENDAR.${name}` as const }),
  );
  protected readonly isPhone = deviceFacts().isPhone;
  protected readonly hasSideMenu = toSignal(this.layout.getMenuSidenavEnabledState());
  protected readonly isSingleView = toSignal(this.layout.getIsSingleView());
  protected readonly isLoading = toSignal(this.calendar.isLoading(), { initialValue: false });
  protected readonly view = toSignal(this.calendar.calendarView$, { requireSync: true });
  private readonly isInitialized = toSignal(this.calendar.isInitialized(), { requireSync: true });
  private readonly storedDate = toSignal(this.calendar.calendarDate$, { requireSync: true });
  private readonly today = toSignal(today$.pipe(map(() => new Date())), { requireSync: true });
  private readonly loadedPeriod = toSignal(this.calendar.loadedPeriod$, { requireSync: true });
  private readonly storedEvents = toSignal(this.calendar.calendarEvents$, { requireSync: true });

  /** Unknown until the last visit's has been read. */
  protected readonly date = computed(() =>
    this.isInitialized() ? (this.storedDate() ?? this.today()) : null,
  );
  protected readonly events = computed(() => this.storedEvents().map(toSchedulerEvent));
  protected readonly days = computed(() => {
    const date = this.date() ?? new Date();
    return this.view() === 'day' ? [date] : this.adapter.getWeek(date);
  });
  protected readonly month = computed(() => this.date() ?? new Date());
  /** Whether the server has sent the appointments around the date. */
  protected readonly isKnown = computed(() => {
    const [date, period] = [this.date(), this.loadedPeriod()];
    return !!date && !!period && isViewInRange(date, period);
  });
  /** Days without appointments look free, whether they are or not. */
  protected readonly looksFree = computed(() => {
    const date = this.date() ?? new Date();
    const [first = date, ...others] =
      this.view() === 'month' ? [startOfMonth(date), endOfMonth(date)] : this.days();
    const period = { startDate: startOfDay(first), endDate: endOfDay(others.at(-1) ?? first) };
    return !this.events().some((event) => isWithin(event, period));
  });
  /** What is held may be old when the page opens. */
  private hasAsked = false;

  constructor() {
    effect(() => {
      if (this.date() && !(this.hasAsked && untracked(this.isKnown))) {
        this.hasAsked = true;
        this.load();
      }
    });
    if (this.isPhone) {
      this.keepAgendaInHistory();
    }
  }

  protected load(): void {
    this.calendar.requestCalendarEvents();
  }

  /** Whoever looks more closely at a day has turned to it, though an appointment may have led there. */
  protected chooseView(view: CalendarView): void {
    this.setDate(this.date() ?? new Date());
    this.setView(view);
  }

  protected setView(view: CalendarView): void {
    this.calendar.updateCalendarView(view);
  }

  protected setDate(date: Date): void {
    this.calendar.updateCalendarDate(date);
  }

  protected turn(pages: number): void {
    this.setDate(this.pageAt(pages));
  }

  /** What lies before or after the page, for those who hear it. */
  protected nameOfPage(pages: number): string {
    return this.adapter.format(this.pageAt(pages), this.view() === 'month' ? 'monthYearName' : 'dayName');
  }

  protected goToToday(): void {
    this.setDate(new Date());
  }

  protected openDay(day: Date): void {
    this.setDate(day);
    this.setView('agenda');
    this.input.noteNewPlace();
  }

  protected openCreateEventDialog(date: Date): void {
    const dialog = this.editors.create(date);
    this.destroyRef.onDestroy(() => dialog.close());
  }

  protected async goBack(): Promise<void> {
    if (this.isPhone && this.view() === 'agenda') {
      await this.navigation.navigateBackwards('/calendar');
    } else if (this.isSingleView() && this.view() !== 'month') {
      // A small window has no room to choose a view: there is no other way back to the month.
      this.setView('month');
    } else {
      await this.router.navigateByUrl('/home');
      this.goToToday();
      this.setView('month');
    }
  }

  private pageAt(pages: number): Date {
    return turnPage[this.view()](this.date() ?? new Date(), pages);
  }

  /** On a phone the agenda is a page of its own: a step back leads from it to the month. */
  private keepAgendaInHistory(): void {
    const isInAddress$ = this.calendar.isInitialized().pipe(
      filter(Boolean),
      take(1),
      switchMap(() => this.route.queryParamMap),
      map((params) => params.get('view') === 'agenda'),
      distinctUntilChanged(),
    );
    isInAddress$
      .pipe(
        // The address without a view opens the one of the last visit.
        filter((isAgenda, index) => isAgenda || index > 0),
        takeUntilDestroyed(),
      )
      .subscribe((isAgenda) => this.setView(isAgenda ? 'agenda' : 'month'));
    effect(() => {
      if (this.isInitialized() && this.view() === 'agenda') {
        void this.router.navigate([], {
          relativeTo: this.route,
          queryParams: { view: 'agenda' },
          queryParamsHandling: 'merge',
        });
      }
    });
  }
}

import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { ItemDocumentComponent } from '@kavo/content/documents/item-document.component';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { isWithin, momentsOf } from '@kavo/model/calendar/date-period';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { Layers } from '@kavo/ui/dialogs/layers';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { Pickers } from '@kavo/users/pickers/pickers.service';
import { isSameDay } from 'date-fns';
import {
  concat,
  distinctUntilChanged,
  filter,
  map,
  type Observable,
  of,
  shareReplay,
  switchMap,
  take,
  tap,
} from 'rxjs';
import { EventEditors } from '../editing/event-editors.service';
import { dayPeriod } from '../overview/agenda-entry';
import { type CalendarEventShort } from './calendar-event-participants.component';

/** One appointment. Its organizer can change it here. */
@Component({
  selector: 'kavo-calendar-event-detail',
  imports: [
    ContentComponent,
    IconComponent,
    InitDeferLoadDirective,
    ItemDocumentComponent,
    L10nNumberPipe,
    LeavePageDirective,
    PageComponent,
    SpinnerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
    WriteDatePipe,
  ],
  templateUrl: './calendar-event-detail.component.html',
  styleUrl: './calendar-event-detail.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarEventDetailComponent {
  private readonly calendar = inject(CalendarFacade);
  private readonly location = inject(Location);
  private readonly editors = inject(EventEditors);
  private readonly dialogs = inject(DialogService);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly pickers = inject(Pickers);
  private readonly page = viewChild.required(LeavePageDirective);

  private readonly actorId = currentActor.id ?? '';
  private readonly eventId$ = inject(ActivatedRoute).paramMap.pipe(
    map((params) => params.get('id') ?? ''),
    distinctUntilChanged(),
    switchMap((id) => concat(of(id), this.takeConfirmedId(id))),
    shareReplay({ bufferSize: 1, refCount: true }),
  );
  protected readonly event = toSignal(
    this.eventId$.pipe(switchMap((id) => this.calendar.getCalendarEventById$(id))),
  );
  protected readonly title = computed(() => eventTitleText(this.event()?.title ?? ''));
  /** The server does not know yet what is still on its way. */
  protected readonly canChange = computed(() => {
    const event = this.event();
    return !!event && event.authorId === this.actorId && !event.pending;
  });
  protected readonly isSameDay = isSameDay;

  constructor() {
    const isGone = signal(false);
    const shownDay = toSignal(this.calendar.calendarDate$);
    this.eventId$
      .pipe(
        tap((id) => this.calendar.requestCalendarEvent(this.actorId, id)),
        switchMap((id) =>
          this.calendar.isEventLoading().pipe(
            filter((isLoading) => !isLoading),
            take(1),
            switchMap(() => this.calendar.getCalendarEventById$(id)),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe((event) => isGone.set(!event));
    inject(DestroyRef).onDestroy(() => {
      const [event, day] = [this.event(), shownDay() ?? new Date()];
      // Whoever goes back to the calendar finds it there; after a night shift that was opened from its second day, on that day.
      if (event && !isWithin(momentsOf(event), dayPeriod(day))) {
        this.calendar.updateEventDate(event.startDate);
      }
    });
    // What somebody has written over the page stays until they leave it.
    const { isPageCovered } = inject(Layers);
    effect(() => {
      if (isGone() && !isPageCovered()) {
        this.page().leave();
      }
    });
  }

  protected openOptions(anchor: HTMLElement): void {
    this.optionsMenu
      .open(anchor, [
        { label: 'CALENDAR.EVENT.edit', matIcon: 'edit', iconColor: 'accent', resultAction: 'edit' },
        { label: 'CALENDAR.EVENT.delete', matIcon: 'delete', iconColor: 'warn', resultAction: 'delete' },
      ])
      .subscribe((action) => {
        const event = this.event();
        if (event && action === 'edit') {
          this.editors.edit(event);
        } else if (event && action === 'delete') {
          this.removeCalendarEvent(event.id);
        }
      });
  }

  protected routeToParticipants({ id: eventId, authorId }: CalendarEvent): void {
    this.dialogs.modal(
      () =>
        import('./calendar-event-participants.component').then((m) => m.CalendarEventParticipantsComponent),
      { eventId, authorId } satisfies CalendarEventShort,
    );
  }

  protected addInitialParticipants(eventId: string): void {
    this.pickers
      .pickPeople({
        isCurrentUserShown: true,
        titleTranslationKey: 'CALENDAR.EVENT.invite',
        users: [],
        options: { showActorBubble: true },
      })
      .subscribe((userIds) =>
        this.calendar.updateParticipantListOfEvent({
          eventId,
          participantUpdates: Object.fromEntries(userIds.map((id) => [id, 'ADD'])),
        }),
      );
  }

  /** The page may have been opened while the server did not know the appointment yet. */
  private takeConfirmedId(pendingId: string): Observable<string> {
    return this.calendar
      .getConfirmedId$(pendingId)
      .pipe(tap((id) => this.location.replaceState(`/calendar/event/${encodeURIComponent(id)}`)));
  }

  private removeCalendarEvent(eventId: string): void {
    this.dialogs
      .confirm$({
        titleText: 'CALENDAR.EVENT.deleteTitle',
        contentText: 'CALENDAR.EVENT.deleteText',
        confirmButtonText: 'GLOBAL.DELETE',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.calendar.deleteCalendarEvent(eventId));
  }
}

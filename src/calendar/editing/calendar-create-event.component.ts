import { ChangeDetectionStrategy, Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CreateItemComponent } from '@kavo/content/editors/create-item.component';
import { ItemDraftKeeper } from '@kavo/content/editors/item-draft';
import { ItemOptionComponent } from '@kavo/content/editors/item-option.component';
import { UploadListService } from '@kavo/content/uploads/upload-list.service';
import { isBegun } from '@kavo/core/drafts/written-draft';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type CalendarEventCreationRequest } from '@kavo/model/calendar/calendar-event';
import { momentsOf } from '@kavo/model/calendar/date-period';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { readHere, withTimeSlot } from '@kavo/model/calendar/time-slot';
import { type FormattedText, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { CalendarFacade } from '@kavo/store/calendar/calendar.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving, discardFiles } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { followLedGroups } from '@kavo/users/pickers/led-groups';
import { Pickers } from '@kavo/users/pickers/pickers.service';
import { startOfToday } from 'date-fns';
import { distinctUntilChanged, map } from 'rxjs';
import { CalendarTimeRangeComponent } from './calendar-time-range.component';
import { changeTitle } from './change-title';
import { type EventDraft, eventDraftIdentity, type EventSettings } from './event-draft';
import { endsAfterStart, suggestTimeRange } from './time-range';

/** Writes a new appointment, for the day that it is given. */
@Component({
  selector: 'kavo-calendar-create-event',
  imports: [CalendarTimeRangeComponent, CreateItemComponent, ItemOptionComponent, TranslatePipe],
  providers: [DragAndDropService, UploadListService],
  template: `
    <kavo-create-item
      matIcon="close"
      titleTranslationKey="CALENDAR.EVENT.new"
      submitButtonTranslationKey="CALENDAR.EVENT.submit"
      [titleMaxLength]="100"
      [disableSubmit]="!isValid()"
      [initialDraft]="draft.initial()"
      (titleInputChanged)="title.set($event)"
      (bodyInputContentChanged)="body.set($event)"
      (contentIsReady)="draft.keep()"
      (submitCreate)="createCalendarEvent()"
      (closeModal)="leave()"
    >
      <div content-area>
        @if (draft.initial()) {
          <kavo-calendar-time-range
            [data]="timeRange()"
            (timeRangeChanged)="write({ timeRangeData: $event })"
          />
          <kavo-item-option icon="person_add" label="CALENDAR.EVENT.inviteUsers" (opened)="selectUser()">
            <!-- Whoever invites is one of them. -->
            @let userCount = settings().selectedUserIds.length;
            @if (userCount > 1) {
              {{ userCount }} {{ 'CALENDAR.EVENT.userInvited' | translate: { count: userCount } }}
            } @else {
              {{ 'CALENDAR.EVENT.inviteUsers' | translate }}
            }
          </kavo-item-option>
          @if (ownGroupIds()?.length || settings().selectedGroupIds.length) {
            <kavo-item-option icon="group_add" label="CALENDAR.EVENT.inviteGroups" (opened)="selectGroup()">
              @if (settings().selectedGroupIds.length; as count) {
                {{ count }} {{ 'CALENDAR.EVENT.groupsInvited' | translate: { count: count } }}
              } @else {
                {{ 'CALENDAR.EVENT.inviteGroups' | translate }}
              }
            </kavo-item-option>
          }
        }
      </div>
    </kavo-create-item>
  `,
  // All that follows the text is in view on a laptop.
  styles: ':host { --least-text-height: 72px; }',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CalendarCreateEventComponent {
  private readonly calendarDate = inject<Date | null>(DIALOG_DATA);
  private readonly calendar = inject(CalendarFacade);
  private readonly pickers = inject(Pickers);
  private readonly snackbars = inject(SnackbarService);
  private readonly uploads = inject(UploadListService);
  private readonly dialog = inject(DialogReference);

  private readonly actorId = currentActor.id ?? '';

  protected readonly title = signal('');
  protected readonly body = signal<FormattedText>({ text: '' });
  private readonly empty: EventDraft = {
    summary: '',
    body: '',
    selectedUserIds: [this.actorId],
    selectedGroupIds: [],
  };
  protected readonly draft = new ItemDraftKeeper<EventDraft>(
    eventDraftIdentity(this.actorId),
    this.empty,
    () => {
      const written = { summary: this.title(), body: this.body().text, formattedBody: this.body().ops };
      const { timeRangeData, ...others } = this.settings();
      // A time alone is nothing that somebody has begun.
      return {
        ...written,
        ...others,
        timeRangeData: timeRangeData && isBegun(written) ? withTimeSlot(timeRangeData) : undefined,
      };
    },
  );

  protected readonly leave = askBeforeLeaving(this.draft.lacksFiles, { question: discardFiles });

  /** What stands below the text. */
  protected readonly settings = linkedSignal((): EventSettings => {
    const draft = this.draft.initial() ?? this.empty;
    const { selectedUserIds, selectedGroupIds, timeRangeData } = draft;
    const range = timeRangeData && readHere(timeRangeData);
    return {
      selectedUserIds,
      selectedGroupIds,
      // What ended at midnight was yesterday.
      timeRangeData: range && momentsOf(range).end > startOfToday() ? range : undefined,
    } satisfies EveryFieldOf<EventSettings>;
  });
  /** The dialog may stay open until the suggested time is over. */
  private readonly suggestedRange = toSignal(
    pageFocus$.pipe(
      map(() => suggestTimeRange(this.calendarDate ?? undefined)),
      distinctUntilChanged((shown) => shown.endDate > new Date()),
    ),
    { requireSync: true },
  );
  protected readonly timeRange = computed(() => this.settings().timeRangeData ?? this.suggestedRange());
  protected readonly ownGroupIds = followLedGroups(
    () => this.settings().selectedGroupIds,
    (selectedGroupIds) => this.write({ selectedGroupIds }),
  );
  protected readonly isValid = computed(() => endsAfterStart(this.timeRange()));

  protected write(fields: Partial<EventSettings>): void {
    this.settings.update((settings) => ({ ...settings, ...fields }));
  }

  protected selectUser(): void {
    this.pickers
      .pickPeople({
        isCurrentUserShown: true,
        titleTranslationKey: 'CALENDAR.EVENT.invite',
        users: this.settings().selectedUserIds,
        options: { showActorBubble: true },
      })
      .subscribe((userIds) => this.write({ selectedUserIds: [...new Set([...userIds, this.actorId])] }));
  }

  protected selectGroup(): void {
    this.pickers
      .pickGroups({ titleTranslationKey: 'CALENDAR.EVENT.invite', groups: this.settings().selectedGroupIds })
      .subscribe((selectedGroupIds) => this.write({ selectedGroupIds }));
  }

  protected createCalendarEvent(): void {
    const title = changeTitle('', this.title());
    if (!eventTitleText(title).trim()) {
      this.snackbars.dispatchError('kavoWeb.calendar.invalidTitle', { withTranslation: true });
      return;
    }
    const body = this.body();
    const uploads = this.uploads.getAttachmentResult();
    this.calendar.addPendingCalendarEvent({
      authorId: this.actorId,
      clientContentId: this.draft.itemId(),
      title,
      body: body.text,
      formattedBody: hasBodyContent(body) ? body.ops : undefined,
      attachments: uploads.ok ? uploads.attachments : [],
      participants: new Set(this.settings().selectedUserIds),
      groupIds: [...this.settings().selectedGroupIds],
      ...this.timeRange(),
    } satisfies EveryFieldOf<Omit<CalendarEventCreationRequest, 'timeSlot'>>);
    void this.draft.clear();
    this.dialog.close();
  }
}

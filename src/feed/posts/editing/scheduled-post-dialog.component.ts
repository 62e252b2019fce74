import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { combineDateAndTime, formatHoursMinutes, hoursFromNow } from '@kavo/platform/time/local-time';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { TimePickerComponent } from '@kavo/ui/inputs/date/time-picker.component';
import { addHours, startOfDay } from 'date-fns';

export interface ScheduledPostDialogData {
  scheduledAt?: Date | null;
}

/** Asks when a post is to be published; closes with that moment. */
@Component({
  selector: 'kavo-scheduled-post',
  imports: [DatePickerComponent, DialogPageComponent, TimePickerComponent, TranslatePipe],
  template: `
    <kavo-dialog-page
      wayOut="close"
      title="POST.SCHEDULE.title"
      action="TOPBAR.buttonDone"
      isQuiet
      [canAct]="!isInvalid()"
      (act)="submit()"
    >
      <div class="form">
        <p>{{ 'POST.SCHEDULE.description' | translate }}</p>
        <div class="moment">
          <kavo-date-picker [(date)]="date" [minDate]="minDate" />
          <kavo-time-picker [(time)]="time" [valid]="isTimeValid()" (timeReseted)="time.set(defaultTime())" />
        </div>
        @if (isInvalid()) {
          <p class="error" role="alert">{{ 'POST.SCHEDULE.invalid' | translate }}</p>
        }
      </div>
    </kavo-dialog-page>
  `,
  styles: `
    .form {
      display: grid;
      gap: 20px;
    }

    .moment {
      display: flex;
      flex-wrap: wrap;
      gap: 20px;

      > * {
        flex: 1 0 200px;
      }
    }

    p {
      color: var(--text-medium);
    }

    .error {
      color: var(--warn);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduledPostDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, Date>>(DialogReference);
  /** Late in the evening an hour from now is tomorrow. */
  private readonly suggested = inject<ScheduledPostDialogData>(DIALOG_DATA).scheduledAt ?? hoursFromNow(1);

  protected readonly minDate = new Date();
  protected readonly date = signal<Date | null>(this.suggested);
  protected readonly time = signal(formatHoursMinutes(this.suggested));
  private readonly isDateValid = computed(() => {
    const date = this.date();
    return !!date && date >= startOfDay(new Date());
  });
  protected readonly isTimeValid = computed(() => !this.isDateValid() || this.chosen() > new Date());
  protected readonly isInvalid = computed(() => !this.isDateValid() || !this.isTimeValid());

  constructor() {
    // Whoever clicks beside the dialog in place of "Done" would publish the post at once.
    askBeforeLeaving(
      () => this.date() !== this.suggested || this.time() !== formatHoursMinutes(this.suggested),
    );
  }

  protected defaultTime(): string {
    return formatHoursMinutes(hoursFromNow(1));
  }

  protected submit(): void {
    this.dialog.close(this.chosen());
  }

  private chosen(): Date {
    const moment = combineDateAndTime(this.date() ?? this.minDate, this.time());
    // When clocks are set back, an hour comes twice: once the first has passed, the second is meant.
    const again = addHours(moment, 1);
    return moment <= new Date() && formatHoursMinutes(again) === this.time() ? again : moment;
  }
}

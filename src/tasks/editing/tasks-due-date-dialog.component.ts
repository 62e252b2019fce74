import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { askBeforeLeaving } from '@kavo/ui/dialogs/ask-before-leaving';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { DatePickerComponent } from '@kavo/ui/inputs/date/date-picker.component';
import { TimePickerComponent } from '@kavo/ui/inputs/date/time-picker.component';
import { isToday } from 'date-fns';
import { type DueDateSelection, isPast } from './due-date-selection';

/** Asks until when a task is to be done; closes with that. */
@Component({
  selector: 'kavo-tasks-due-date-dialog',
  imports: [DatePickerComponent, DialogPageComponent, TimePickerComponent, TranslatePipe],
  template: `
    <kavo-dialog-page
      wayOut="close"
      title="TASK.dueDate.name"
      action="TASK.done"
      isQuiet
      [canAct]="!!date() && !hasPassed()"
      (act)="finish()"
    >
      <div class="form">
        <div class="moment">
          <kavo-date-picker [(date)]="date" [minDate]="minDate" [valid]="!hasPassed() || isToday()" />
          <kavo-time-picker
            [(time)]="time"
            [valid]="!hasPassed() || !isToday()"
            (timeReseted)="time.set('')"
          />
        </div>
        @if (hasPassed()) {
          <p role="alert">{{ 'TASK.dueDate.error' | translate }}</p>
        }
      </div>
    </kavo-dialog-page>
  `,
  styles: `
    .moment {
      display: flex;
      flex-wrap: wrap;
      gap: 20px 12px;

      > * {
        flex: 1 0 200px;
      }
    }

    p {
      padding: 4px 16px;
      color: var(--warn);
      font: var(--font-caption);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksDueDateDialogComponent {
  private readonly dialog = inject<DialogReference<unknown, DueDateSelection>>(DialogReference);
  private readonly before = inject<DueDateSelection>(DIALOG_DATA);

  protected readonly minDate = new Date();
  protected readonly date = signal(this.before.date ?? null);
  protected readonly time = signal(this.before.time ?? '');

  constructor() {
    const before = [this.date(), this.time()];
    askBeforeLeaving(() => !deepEqual([this.date(), this.time()], before));
  }

  /** To be asked again whenever it matters: the time goes on. */
  protected hasPassed(): boolean {
    return isPast({ date: this.date(), time: this.time() });
  }

  /** Then it is the time that has passed. */
  protected isToday(): boolean {
    const date = this.date();
    return !!date && isToday(date);
  }

  protected finish(): void {
    if (!this.hasPassed()) {
      this.dialog.close({ date: this.date(), time: this.time() });
    }
  }
}

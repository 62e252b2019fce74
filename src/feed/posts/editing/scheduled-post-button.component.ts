import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { ItemOptionComponent } from '@kavo/content/editors/item-option.component';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { filter } from 'rxjs';
import { DateComponent } from '../date.component';
import { type ScheduledPostDialogData } from './scheduled-post-dialog.component';

/** When the post that is being written is to be published. */
@Component({
  selector: 'kavo-scheduled-post-button',
  imports: [DateComponent, ItemOptionComponent, TranslatePipe],
  template: `
    <kavo-item-option
      icon="schedule"
      label="POST.SCHEDULE.schedule"
      [isInvalid]="!isValidDate()"
      [canRemove]="!!scheduledAt() && !disableRemove()"
      (opened)="schedulePost()"
      (removed)="scheduledAtChange.emit(null)"
    >
      @if (scheduledAt(); as date) {
        <kavo-date [timestamp]="date" />
      } @else {
        {{ 'POST.SCHEDULE.schedule' | translate }}
      }
    </kavo-item-option>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduledPostButtonComponent {
  readonly scheduledAt = input<Date | null>();
  readonly isValidDate = input(true);
  readonly disableRemove = input(false);
  readonly scheduledAtChange = output<Date | null>();

  private readonly dialogs = inject(DialogService);

  protected schedulePost(): void {
    this.dialogs
      .modal<unknown, Date>(
        () => import('./scheduled-post-dialog.component').then((m) => m.ScheduledPostDialogComponent),
        { scheduledAt: this.scheduledAt() } satisfies ScheduledPostDialogData,
      )
      .afterClosed()
      .pipe(filter((date) => date !== undefined))
      .subscribe((date) => this.scheduledAtChange.emit(date));
  }
}

import { ChangeDetectionStrategy, Component, inject, input, output } from '@angular/core';
import { ItemOptionComponent } from '@kavo/content/editors/item-option.component';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { WriteDatePipe } from '@kavo/translations/write-date.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ToggleComponent } from '@kavo/ui/inputs/toggle.component';
import { filter } from 'rxjs';
import { type DueDateSelection } from './due-date-selection';

/** What every task can have: a time by which it is to be done, and comments. */
@Component({
  selector: 'kavo-task-settings',
  imports: [ItemOptionComponent, ToggleComponent, TranslatePipe, WriteDatePipe],
  template: `
    <kavo-item-option
      icon="calendar_month"
      label="TASK.dueDate.name"
      [isInvalid]="isPast()"
      [canRemove]="!!due().date"
      (opened)="selectDueDate()"
      (removed)="dueChange.emit({ date: null, time: null })"
    >
      @if (due().date; as date) {
        <span class="num">{{ date | writeDate: 'day' }}{{ due().time ? ', ' + due().time : '' }}</span>
      } @else {
        {{ 'TASK.dueDate.name' | translate }}
      }
    </kavo-item-option>
    <kavo-toggle
      icon="forum"
      label="kavoWeb.tasks.comments"
      [value]="commentsEnabled()"
      (toggledValue)="commentsEnabledChange.emit($event)"
    />
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskSettingsComponent {
  readonly due = input.required<DueDateSelection>();
  readonly isPast = input.required<boolean>();
  readonly commentsEnabled = input.required<boolean>();
  readonly dueChange = output<DueDateSelection>();
  readonly commentsEnabledChange = output<boolean>();

  private readonly dialogs = inject(DialogService);

  protected selectDueDate(): void {
    this.dialogs
      .modal<unknown, DueDateSelection>(
        () => import('./tasks-due-date-dialog.component').then((m) => m.TasksDueDateDialogComponent),
        this.due(),
      )
      .afterClosed()
      .pipe(filter((due) => due !== undefined))
      .subscribe((due) => this.dueChange.emit(due));
  }
}

import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import { RouterLink } from '@angular/router';
import { type Task } from '@kavo/model/tasks/task';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { type TaskListItem } from '@kavo/store/tasks/task-list-item';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { Announcer } from '@kavo/ui/feedback/announcer';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { CheckboxComponent } from '@kavo/ui/inputs/checkbox.component';
import { throwConfetti } from '@kavo/ui/reactions/throw-confetti';
import { TaskChipsComponent } from '../chips/task-chips.component';
import { TaskService } from '../task.service';

const isMobileOrNative = isMobileDevice() || isNativeApp;

/** One task of a list, with a box to tick it off unless it is for others to do. */
@Component({
  selector: 'kavo-task-row',
  imports: [
    CheckboxComponent,
    IconComponent,
    LongPressDirective,
    RouterLink,
    TaskChipsComponent,
    TranslatePipe,
  ],
  template: `
    @let task = this.task();
    <div
      #row
      class="task"
      kavoLongPress
      [class.waiting]="task.pending"
      [class.done]="isDone()"
      [class.menu-open]="isMenuOpen()"
      (longPressing)="openOptions(row, true)"
      (pointerenter)="isReached.set(true)"
      (focusin)="isReached.set(true)"
    >
      @if (!isShared()) {
        <kavo-checkbox
          [disabled]="task.pending ?? false"
          [checked]="isDone()"
          [label]="'TASK.done' | translate"
          [describedBy]="titleId()"
          (checkedChange)="setTaskStatus($event)"
        />
      }
      <div class="texts">
        <a
          class="row-link"
          dir="auto"
          [id]="titleId()"
          [routerLink]="[isShared() ? '/tasks/shared' : '/tasks/actor', task.id]"
          >{{ task.title }}</a
        >
        @if (task.body) {
          <p class="cut" dir="auto">{{ task.body }}</p>
        }
        <kavo-task-chips [task]="task" />
      </div>
      @if (!isMobileOrNative && !task.pending) {
        <button
          #button
          type="button"
          class="icon-btn small options"
          aria-haspopup="menu"
          [attr.aria-expanded]="isMenuOpen()"
          [attr.aria-label]="'SPOKEN.options' | translate"
          [attr.aria-describedby]="titleId()"
          (click)="openOptions(button)"
        >
          @if (isReached()) {
            <kavo-icon class="s" name="more_horiz" />
          }
        </button>
      }
    </div>
  `,
  styleUrl: './task-row.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskRowComponent {
  readonly task = input.required<Task | TaskListItem>();
  readonly isShared = input(false, { transform: booleanAttribute });

  private readonly tasks = inject(TaskFacade);
  private readonly service = inject(TaskService);
  private readonly texts = inject(TextService);
  private readonly announcer = inject(Announcer);

  protected readonly isMobileOrNative = isMobileOrNative;
  /** Most rows of a long list pass by: they get along without the icon of a button that nobody sees. */
  protected readonly isReached = signal(false);
  protected readonly isMenuOpen = signal(false);
  /** Describes what stands around it: read through, a row says its title once. */
  protected readonly titleId = computed(() => `task-${this.task().id}`);
  protected readonly isDone = computed(() => {
    const task = this.task();
    return 'isTicked' in task && task.isTicked;
  });

  protected setTaskStatus(isDone: boolean): void {
    const task = this.task();
    const wasDone = 'status' in task && task.status === 'finished';
    if (isDone && !wasDone) {
      throwConfetti(innerWidth / 2, innerHeight / 2, 300);
    }
    this.tasks.updateMyRecipientStatus(task.id, isDone ? 'finished' : 'open');
    // The row goes to the other list, and the focus to the next box, which sounds as if it were still this one.
    this.announcer.tell(`${this.texts.get(isDone ? 'TASK.done' : 'TASK.open')}: ${task.title}`);
  }

  protected async openOptions(anchor: HTMLElement, isPressed = false): Promise<void> {
    const task = this.task();
    if (!task.pending) {
      this.isMenuOpen.set(true);
      await this.service
        .openOptions(anchor, task, { isShared: this.isShared(), isPressed })
        .finally(() => this.isMenuOpen.set(false));
    }
  }
}

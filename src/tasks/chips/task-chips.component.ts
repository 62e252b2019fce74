import { AsyncPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { parseDueDate } from '@kavo/model/tasks/due-date';
import { type Task } from '@kavo/model/tasks/task';
import { writeStanding } from '@kavo/model/tasks/task-standing';
import { minute$ } from '@kavo/platform/time/today';
import { type TaskListItem } from '@kavo/store/tasks/task-list-item';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SelectUserPipe } from '@kavo/ui/people/select-user.pipe';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { dueStateOf } from './due-state';

/** What is known of a task in a list: when it is due, whom it is from, how far the others are. */
@Component({
  selector: 'kavo-task-chips',
  imports: [
    AsyncPipe,
    IconComponent,
    RelativeDatePipe,
    RouterLink,
    SelectUserPipe,
    TranslatePipe,
    UserAvatarComponent,
  ],
  template: `
    @let task = this.task();
    <ul class="tags">
      @if (task.pending) {
        <li class="tag">
          <kavo-icon class="xs" name="schedule" />{{
            (isShared() ? 'TASK.shared.publish' : 'TASK.actor.pending') | translate
          }}
        </li>
      } @else {
        @if (dueDay(); as day) {
          <li class="tag" [class]="dueState()">
            <span class="sr">{{ 'TASK.dueDate.name' | translate }}: </span>{{ day | relativeDate: 'day'
            }}{{ task.dueTime ? ', ' + task.dueTime + ' ' + ('TASK.dueDate.time' | translate) : '' }}
          </li>
        }
        @if (authorName(); as name) {
          <li>
            <button type="button" class="tag" (click)="profiles.open(task.authorId)">
              <kavo-user-avatar size="xx-small" [user]="task.authorId | selectUser | async" />
              <span class="cut"
                >{{ 'TASK.from' | translate }} <bdi>{{ name }}</bdi></span
              >
            </button>
          </li>
        }
        @if (standing(); as standing) {
          <li>
            <a class="tag" [routerLink]="['/tasks/shared', task.id, 'pending', 'done']">
              <kavo-icon class="xs" name="group" />{{ standing }} {{ 'TASK.shared.done' | translate }}
            </a>
          </li>
        }
      }
    </ul>
  `,
  styles: `
    .tags {
      margin-top: 8px;
    }

    .tags:empty {
      display: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskChipsComponent {
  readonly task = input.required<Task | TaskListItem>();

  protected readonly profiles = inject(ProfileService);
  private readonly now = toSignal(minute$, { requireSync: true });

  protected readonly isShared = computed(() => {
    const task = this.task();
    return 'distributed' in task && task.distributed;
  });
  private readonly dueDate = computed(() => this.task().dueDate);
  /** The device may have come to another time zone. */
  protected readonly dueDay = computed(() => this.now() && parseDueDate(this.dueDate()));
  protected readonly dueState = computed(() => {
    const [task, day] = [this.task(), this.dueDay()];
    const isDone = 'isTicked' in task ? task.isTicked : task.taskStatus === 'finished';
    return !day || isDone ? undefined : dueStateOf(day, task.dueTime, this.now());
  });
  /** Nobody needs to be told what they have given themselves. */
  protected readonly authorName = computed(() => {
    const task = this.task();
    return 'authorName' in task && task.authorId !== currentActor.id ? task.authorName : '';
  });
  protected readonly standing = computed(() => {
    const task = this.task();
    return 'detailStatus' in task && writeStanding(task);
  });
}

import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ItemFilesComponent } from '@kavo/content/documents/item-files.component';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { isTicked } from '@kavo/model/tasks/task-status';
import { isNormalUser } from '@kavo/model/users/user';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CheckboxComponent } from '@kavo/ui/inputs/checkbox.component';
import { DeferLoadService } from '@kavo/ui/lists/defer-load.service';
import { throwConfetti } from '@kavo/ui/reactions/throw-confetti';
import { of, switchMap } from 'rxjs';
import { openTask } from './open-task';
import { TaskArticleComponent } from './task-article.component';
import { TasksDetailComponent } from './tasks-detail.component';

const CONFETTI_RADIUS = 300;

/** A task for whoever has to do it. */
@Component({
  selector: 'kavo-tasks-actor-detail',
  imports: [CheckboxComponent, TaskArticleComponent, ItemFilesComponent, TasksDetailComponent, TranslatePipe],
  providers: [DeferLoadService],
  template: `
    <kavo-tasks-detail [task]="task()">
      @if (task(); as task) {
        <kavo-task-article [task]="task" [isDone]="task.taskStatus === 'finished'">
          <kavo-checkbox
            [disabled]="!!task.pending"
            [checked]="isTicked()"
            [label]="'TASK.done' | translate"
            (checkedChange)="setTaskStatus(task.id, $event ? 'finished' : 'open')"
          />
          @if (task.authorId !== actorId) {
            <p class="from">
              {{ 'TASK.from' | translate }} <bdi>{{ authorName() }}</bdi>
            </p>
          }
          <kavo-item-files [attachments]="task.attachments" />
        </kavo-task-article>
      }
    </kavo-tasks-detail>
  `,
  styles: `
    kavo-checkbox {
      /* In the middle of the title's first line. */
      margin-block-start: calc((2.25rem - 28px) / 2);
      margin-inline-end: 16px;
    }

    .from {
      margin-top: 4px;
      color: var(--text-medium);
      font: var(--font-small);
    }

    .done .from {
      color: var(--text-disabled);
    }

    kavo-item-files {
      margin-top: 12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksActorDetailComponent {
  private readonly tasks = inject(TaskFacade);
  private readonly users = inject(UsersFacade);

  protected readonly actorId = currentActor.id;
  protected readonly task = openTask('/tasks/actor');
  protected readonly isTicked = computed(() => {
    const task = this.task();
    return !!task && isTicked(task);
  });

  private readonly authorId = computed(() => this.task()?.authorId);
  private readonly author = toSignal(
    toObservable(this.authorId).pipe(switchMap((id) => (id ? this.users.getUserById(id) : of(undefined)))),
  );
  protected readonly authorName = computed(() => {
    const author = this.author();
    return isNormalUser(author) ? author.displayName : '';
  });

  protected setTaskStatus(taskId: string, status: 'finished' | 'open'): void {
    this.tasks.updateMyRecipientStatus(taskId, status);
    if (status === 'finished') {
      throwConfetti(innerWidth / 2, innerHeight / 2, CONFETTI_RADIUS);
    }
  }
}

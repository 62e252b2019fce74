import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { TaskListFrameComponent } from './task-list-frame.component';
import { TaskRowComponent } from './task-row.component';

/** What the signed-in user has handed out to others. */
@Component({
  selector: 'kavo-tasks-shared',
  imports: [TaskListFrameComponent, TaskRowComponent],
  template: `
    <kavo-task-list-frame [isEmpty]="!distributedTasks()?.length">
      @if (distributedTasks()?.length) {
        <ul>
          @for (task of distributedTasks(); track task.id) {
            <li><kavo-task-row isShared [task]="task" /></li>
          }
        </ul>
      }
    </kavo-task-list-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedComponent {
  protected readonly distributedTasks = toSignal(inject(TaskFacade).distributedTasks$);
}

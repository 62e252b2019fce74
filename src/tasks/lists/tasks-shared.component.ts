import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { TaskListFrameComponent } from './task-list-frame.component';
import { TaskRowsComponent } from './task-rows.component';

/** What the signed-in user has handed out to others. */
@Component({
  selector: 'kavo-tasks-shared',
  imports: [TaskListFrameComponent, TaskRowsComponent],
  template: `
    <kavo-task-list-frame #frame [isEmpty]="distributedTasks().length === 0">
      @if (distributedTasks().length > 0) {
        <kavo-task-rows isShared [tasks]="distributedTasks()" [scroller]="frame.scroller" />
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
  protected readonly distributedTasks = toSignal(inject(TaskFacade).distributedTasks$, { requireSync: true });
}

import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Changes a task. */
@Component({
  selector: 'kavo-tasks-edit',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksEditComponent {}

import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Writes a task for oneself or for others; closes with whether others got it. */
@Component({
  selector: 'kavo-tasks-create',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksCreateComponent {}

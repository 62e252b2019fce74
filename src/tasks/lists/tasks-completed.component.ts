import { ChangeDetectionStrategy, Component } from '@angular/core';

/** What the signed-in user has done, the latest first. */
@Component({
  selector: 'kavo-tasks-completed',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksCompletedComponent {}

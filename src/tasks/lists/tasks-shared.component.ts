import { ChangeDetectionStrategy, Component } from '@angular/core';

/** What the signed-in user has handed out to others. */
@Component({
  selector: 'kavo-tasks-shared',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedComponent {}

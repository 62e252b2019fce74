import { ChangeDetectionStrategy, Component } from '@angular/core';

/** A task for whoever has handed it out. */
@Component({
  selector: 'kavo-tasks-shared-detail',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedDetailComponent {}

import { ChangeDetectionStrategy, Component } from '@angular/core';

/** Who has done a task, and who has not yet. */
@Component({
  selector: 'kavo-tasks-shared-standings',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksSharedStandingsComponent {}

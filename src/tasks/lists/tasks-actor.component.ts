import { ChangeDetectionStrategy, Component } from '@angular/core';

/** What the signed-in user has to do. */
@Component({
  selector: 'kavo-tasks-actor',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksActorComponent {}

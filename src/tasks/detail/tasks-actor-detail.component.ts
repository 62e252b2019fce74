import { ChangeDetectionStrategy, Component } from '@angular/core';

/** A task for whoever has to do it. */
@Component({
  selector: 'kavo-tasks-actor-detail',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TasksActorDetailComponent {}

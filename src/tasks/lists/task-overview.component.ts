import { ChangeDetectionStrategy, Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The tasks of the signed-in user: what they have to do, what they handed out, what is done. */
@Component({
  selector: 'kavo-task-overview',
  imports: [RouterOutlet],
  template: '<router-outlet />',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskOverviewComponent {}

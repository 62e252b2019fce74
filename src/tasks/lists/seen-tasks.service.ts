import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { isUnder } from '@kavo/ui/navigation/areas';
import { exhaustMap, first, Subject } from 'rxjs';

/** What was new counts as seen when one leaves the area after a look at the lists, not when one opens a task. */
@Injectable({ providedIn: 'root' })
export class SeenTasksService {
  private readonly looks = new Subject<void>();

  constructor() {
    const [app, tasks, { events }] = [inject(AppFacade), inject(TaskFacade), inject(Router)];
    const left$ = events.pipe(
      first((event) => event instanceof NavigationEnd && !isUnder(event.urlAfterRedirects, '/tasks')),
    );
    this.looks.pipe(exhaustMap(() => left$)).subscribe(() => {
      app.hideNewTasksBadgeFromMenuCard();
      tasks.setStatusFromNewToOpen();
    });
  }

  changeNewStatusWhenLeavingTasks(): void {
    this.looks.next();
  }
}

import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { isUnder } from '@kavo/ui/navigation/areas';
import { filter } from 'rxjs';

/** What was new in its list when that closed counts as seen once one leaves the area, not when one opens a task. */
@Injectable({ providedIn: 'root' })
export class SeenTasksService {
  private readonly app = inject(AppFacade);
  private readonly tasks = inject(TaskFacade);
  private readonly newTasks = toSignal(this.tasks.myTasksNew$, { requireSync: true });
  private seenIds: ReadonlySet<string> = new Set();

  constructor() {
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationEnd && !isUnder(event.urlAfterRedirects, '/tasks')),
        filter(() => this.seenIds.size > 0),
      )
      .subscribe(() => this.markSeen());
  }

  /** To be called as the list of new tasks closes. */
  noteSeen(): void {
    this.seenIds = new Set([...this.seenIds, ...this.newTasks().map(({ id }) => id)]);
  }

  private markSeen(): void {
    if (this.newTasks().every(({ id }) => this.seenIds.has(id))) {
      this.app.hideNewTasksBadgeFromMenuCard();
    }
    this.tasks.setStatusFromNewToOpen(this.seenIds);
    this.seenIds = new Set();
  }
}

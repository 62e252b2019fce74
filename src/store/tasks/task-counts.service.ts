import { inject, Injectable, Injector } from '@angular/core';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { whenIdle } from '@kavo/platform/page/when-idle';
import { defer, type Observable, of, shareReplay, startWith, switchMap } from 'rxjs';
import { type TaskFacade } from './task.facade';

/** How many tasks wait, for badges on the first screen: the tasks themselves are loaded once it stands. */
@Injectable({ providedIn: 'root' })
export class TaskCountsService {
  private readonly injector = inject(Injector);
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;

  /** 0 until they are known. */
  readonly newCount$ = this.count(({ myTasksNewCount$ }) => myTasksNewCount$);
  readonly newAndOpenCount$ = this.count(({ myTasksNewAndOpenCount$ }) => myTasksNewAndOpenCount$);

  private count(read: (tasks: TaskFacade) => Observable<number>): Observable<number> {
    return this.isEnabled
      ? defer(whenIdle).pipe(
          switchMap(() => import('./late-tasks')),
          reportAndComplete(),
          switchMap((code) => read(this.injector.get(code.TaskFacade))),
          startWith(0),
          shareReplay(1),
        )
      : of(0);
  }
}

import { inject, Injectable } from '@angular/core';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Observable, of } from 'rxjs';
import { readLate } from '../register-late';
import { type TaskFacade } from './task.facade';

const loadTasks = () => import('./late-tasks').then(({ TaskFacade }) => TaskFacade);

/** How many tasks wait, for badges on the first screen: the tasks themselves are loaded once it stands. */
@Injectable({ providedIn: 'root' })
export class TaskCountsService {
  private readonly isEnabled = inject(RuntimeConfigService).tasksEnabled;

  /** 0 until they are known. */
  readonly newCount$ = this.count(({ myTasksNewCount$ }) => myTasksNewCount$);
  readonly newAndOpenCount$ = this.count(({ myTasksNewAndOpenCount$ }) => myTasksNewAndOpenCount$);

  private count(read: (tasks: TaskFacade) => Observable<number>): Observable<number> {
    return this.isEnabled ? readLate(loadTasks, read, 0) : of(0);
  }
}

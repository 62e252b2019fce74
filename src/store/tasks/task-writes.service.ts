import { inject, Injectable } from '@angular/core';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { type DistributedTaskDTO } from '@kavo/core-api/tasks/tasks.dto';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Task } from '@kavo/model/tasks/task';
import { fromDistributedTaskDto, fromOwnTaskDto } from '@kavo/model/tasks/task.mapper';
import { toTaskCreationDto } from '@kavo/model/tasks/task.requests';
import { filter, map, type Observable, of, switchMap, take } from 'rxjs';
import { type SubmittedTask } from './task-creation.actions';
import { TaskFacade } from './task.facade';

/** Sends what the queue holds. It waits until the tasks are read: an answer that came earlier would find none. */
@Injectable({ providedIn: 'root' })
export class TaskWritesService {
  private readonly api = inject(TasksApiService);
  private readonly isReady$ = inject(RuntimeConfigService).tasksEnabled
    ? inject(TaskFacade).isInitialized$.pipe(filter(Boolean), take(1))
    : of(true);

  /** The answer is left to be read later: one that cannot be read does not mean that the task was refused. */
  createTask({ task, distributed }: SubmittedTask): Observable<(() => Task) | null> {
    const toTask = distributed ? fromDistributedTaskDto : fromOwnTaskDto;
    return this.isReady$.pipe(
      switchMap(() => this.api.createTask(toTaskCreationDto(task))),
      map((dto: DistributedTaskDTO | null) => dto && (() => toTask(dto))),
    );
  }
}

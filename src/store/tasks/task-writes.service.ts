import { inject, Injectable } from '@angular/core';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { type DistributedTaskDTO } from '@kavo/core-api/tasks/tasks.dto';
import { type Task } from '@kavo/model/tasks/task';
import { fromDistributedTaskDto, fromOwnTaskDto } from '@kavo/model/tasks/task.mapper';
import { toTaskCreationDto } from '@kavo/model/tasks/task.requests';
import { map, type Observable } from 'rxjs';
import { type SubmittedTask } from './task-creation.actions';

/** Sends what the queue holds. */
@Injectable({ providedIn: 'root' })
export class TaskWritesService {
  private readonly api = inject(TasksApiService);

  /** The answer is left to be read later: one that cannot be read does not mean that the task was refused. */
  createTask({ task, distributed }: SubmittedTask): Observable<(() => Task) | null> {
    const toTask = distributed ? fromDistributedTaskDto : fromOwnTaskDto;
    return this.api
      .createTask(toTaskCreationDto(task))
      .pipe(map((dto: DistributedTaskDTO | null) => dto && (() => toTask(dto))));
  }
}

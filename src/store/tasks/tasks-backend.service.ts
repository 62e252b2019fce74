/*
 * Turns calls of the store into API requests and the answers into the app's own records, keeping
 * no state between calls. Answers pass through `readAll` or `readPart` with a mapper, except those
 * to recipient updates, which are handed on as they come. `TaskListsService` builds its comparison
 * of held and listed tasks on the two list requests, `TaskWritesService` sends queued changes
 * through the update methods, and `TaskFacade` uses the recipient methods directly.
 */
import { inject, Injectable } from '@angular/core';
import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { TasksApiService } from '@kavo/core-api/tasks/tasks-api.service';
import { type TaskInformationDTO, type TaskRecipientDTO } from '@kavo/core-api/tasks/tasks.dto';
import { readAll, readPart } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { parseDate } from '@kavo/model/read-field';
import {
  type RecipientStatus,
  type Task,
  type TaskRecipient,
  type TaskUpdateRequest,
} from '@kavo/model/tasks/task';
import { toRecipientStatus, toRecipientStatusDto } from '@kavo/model/tasks/task-status';
import {
  fromCompletedTaskDto,
  fromDistributedTaskDto,
  fromReceivedTaskDto,
  fromTaskRecipientDto,
} from '@kavo/model/tasks/task.mapper';
import { toTaskUpdateDto } from '@kavo/model/tasks/task.requests';
import { map, type Observable } from 'rxjs';
import { splitSearchTerm } from '../users/users.facade';
import { type TaskRecipientsChange } from './task.actions';

/**
 * `after` goes into the request for the next page. When `hasMore` is false the list is whole, and
 * `TaskListsService` then counts a held finished task with a known time as missing if it is not
 * listed.
 */
export interface CompletedTasksPage {
  tasks: Task[];
  after?: string | null;
  hasMore: boolean;
}

export interface TaskRecipientsPage {
  recipients: TaskRecipient[];
  cursor: CursorDTO;
}

/** Requests about tasks, in the app's own records. Failures are the caller's. */
@Injectable({ providedIn: 'root' })
export class TasksBackendService {
  private readonly api = inject(TasksApiService);

  /** Gives nothing if the answer cannot be read: the task is changed all the same. */
  updateTask(taskId: string, changes: TaskUpdateRequest): Observable<Task | undefined> {
    return this.api
      .updateTask(taskId, toTaskUpdateDto(changes))
      .pipe(map((dto) => readPart(dto, fromDistributedTaskDto)));
  }

  updateMyRecipientStatus(taskId: string, status: RecipientStatus): Observable<RecipientStatus> {
    // An answer without a readable status yields the one that was sent, so the result is never
    // empty. `TaskWritesService.updateMyStatus` can therefore use null for "nothing was sent".
    return this.api
      .updateMyRecipientStatus(taskId, { status: toRecipientStatusDto(status) })
      .pipe(map((answer) => readPart(answer, (dto) => toRecipientStatus(dto.status)) ?? status));
  }

  /** Gives for how many people something changed. */
  addRecipients(change: TaskRecipientsChange): Observable<number> {
    // Counts the entries of the answer, not the ids that were asked for, so the number can differ
    // from the length of `recipientIds`.
    return this.updateRecipients(change, 'ADD').pipe(map(({ length }) => length));
  }

  removeRecipients(change: TaskRecipientsChange): Observable<TaskRecipientDTO[]> {
    return this.updateRecipients(change, 'REMOVE');
  }

  /**
   * Joins both lists of one answer, received tasks first. What the user has finished may be in
   * neither, which is why `TaskListsService` looks for missing tasks elsewhere before it calls
   * them gone.
   */
  getTasks(): Observable<Task[]> {
    return this.api
      .getTasks()
      .pipe(
        map(({ received_tasks: received, distributed_tasks: distributed }) => [
          ...readAll(received, fromReceivedTaskDto),
          ...readAll(distributed, fromDistributedTaskDto),
        ]),
      );
  }

  getCompletedTasks(count: number, cursor?: string | null): Observable<CompletedTasksPage> {
    // The times of finishing come beside the tasks, in a record keyed by task id, and are put into
    // each task here. Without a cursor the request is for the first page.
    return this.api.getCompletedTasks(count, cursor).pipe(
      map(({ tasks, task_finished_at: finishedAt, cursor: after, has_more: hasMore }) => ({
        tasks: readAll(tasks, (task) => this.parseAndEnrichTaskWithFinishedAt(task, finishedAt)),
        after,
        hasMore,
      })),
    );
  }

  /** With the filter "ALL" the list also holds people who did not get the task. */
  getRecipients(
    taskId: string,
    count: number,
    after?: string | null,
    searchTerm = '',
    filter: 'ALL' | 'MEMBER' = 'ALL',
    status: string[] = ['ALL'],
  ): Observable<TaskRecipientsPage> {
    return this.api
      .getRecipientsV2(taskId, count, after, 'FIRSTNAME', splitSearchTerm(searchTerm), filter, status)
      .pipe(
        map(({ recipients, cursor }) => ({
          recipients: readAll(recipients, fromTaskRecipientDto),
          cursor: readCursor(cursor),
        })),
      );
  }

  parseAndEnrichTaskWithFinishedAt(
    dto: TaskInformationDTO,
    finishedAt?: Partial<Record<string, string>>,
  ): Task {
    const task = fromCompletedTaskDto(dto);
    const date = parseDate(finishedAt?.[task.id]);
    // Without a readable time the task stays as the mapper made it. If it then has no
    // `finishedAt`, `TaskListsService` counts its time as 0 when it checks the order of a page.
    return date ? { ...task, finishedAt: date } : task;
  }

  private updateRecipients(
    { taskId, recipientIds }: TaskRecipientsChange,
    update: 'ADD' | 'REMOVE',
  ): Observable<TaskRecipientDTO[]> {
    // One entry per person: the ids a and b with "ADD" become { a: "ADD", b: "ADD" }. Duplicate
    // ids fall together, and an empty list still makes a request, with an empty record.
    return this.api.updateRecipients(taskId, {
      recipient_updates: Object.fromEntries(recipientIds.map((id) => [id, update])),
    });
  }
}

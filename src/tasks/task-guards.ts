import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Task } from '@kavo/model/tasks/task';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { defer, filter, first, map, merge, type Observable, of, skipWhile, switchMap } from 'rxjs';
import { COMPLETED_PAGE_SIZE } from './task.service';

/** Opens the page of a task that is held at once; of another one, when the server has told of it. */
const whenTask =
  (isAllowed: (task: Task) => boolean, otherPage: (taskId: string) => string): CanActivateFn =>
  ({ params }) => {
    const router = inject(Router);
    if (!inject(RuntimeConfigService).tasksEnabled) {
      return router.parseUrl('/newsfeed');
    }
    const taskId = params['id'] as string;
    return findTask(inject(TaskFacade), taskId).pipe(
      map((task) =>
        task ? isAllowed(task) || router.parseUrl(otherPage(taskId)) : router.parseUrl('/tasks'),
      ),
    );
  };

/** The lists lack what is finished, but people go on talking about it. */
function findTask(tasks: TaskFacade, taskId: string): Observable<Task | undefined> {
  const task$ = tasks.getTaskById$(taskId);
  const finishedAreKnown$ = defer(() => {
    if (!navigator.onLine) {
      return of(true);
    }
    tasks.fetchCompletedTasks(COMPLETED_PAGE_SIZE);
    return tasks.isCompletedTasksLoading$.pipe(
      skipWhile((isLoading) => !isLoading),
      first((isLoading) => !isLoading),
    );
  });
  return merge(
    task$.pipe(filter(Boolean)),
    tasks.isSettled$.pipe(
      first(Boolean),
      switchMap(() => finishedAreKnown$),
      switchMap(() => task$),
    ),
  ).pipe(first());
}

const isHandedOutByMe = ({ distributed, authorId }: Task) => distributed && authorId === currentActor.id;

export const taskExistsGuard = whenTask(
  () => true,
  () => '/tasks',
);

/** Whoever has handed a task out cannot tick it off: they see how far the others are. */
export const receivedTaskGuard = whenTask(
  (task) => !isHandedOutByMe(task),
  (taskId) => `/tasks/shared/${taskId}`,
);

export const taskAuthorGuard = whenTask(isHandedOutByMe, (taskId) => `/tasks/actor/${taskId}`);

import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Task } from '@kavo/model/tasks/task';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import {
  combineLatest,
  defer,
  filter,
  first,
  map,
  merge,
  type Observable,
  of,
  skipWhile,
  switchMap,
} from 'rxjs';
import { TaskService } from './task.service';

/** Opens the page of a task that is held at once; of another one, when the server has told of it. */
const whenTask =
  (isAllowed: (task: Task) => boolean, otherPage: (taskId: string) => string): CanActivateFn =>
  ({ params }) => {
    const router = inject(Router);
    if (!inject(RuntimeConfigService).tasksEnabled) {
      return router.parseUrl('/newsfeed');
    }
    const taskId = params['id'] as string;
    return findTask(inject(TaskService), inject(TaskFacade), taskId).pipe(
      map((task) =>
        task ? isAllowed(task) || router.parseUrl(otherPage(taskId)) : router.parseUrl('/tasks'),
      ),
    );
  };

/**
 * The lists lack what is finished, but people go on talking about it; and what came while the live channel was lost, of
 * which a push message may have told.
 */
function findTask(service: TaskService, tasks: TaskFacade, taskId: string): Observable<Task | undefined> {
  const task$ = tasks.getTaskById$(taskId);
  const areListsNew$ = defer(() => {
    if (!navigator.onLine) {
      return of(true);
    }
    service.loadLists();
    return combineLatest([tasks.isLoading$, tasks.isCompletedTasksLoading$]).pipe(
      map((isLoading) => !isLoading.includes(true)),
      skipWhile(Boolean),
      first(Boolean),
    );
  });
  return merge(
    task$.pipe(filter(Boolean)),
    tasks.isSettled$.pipe(
      first(Boolean),
      switchMap(() => areListsNew$),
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

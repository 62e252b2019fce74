import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Task } from '@kavo/model/tasks/task';
import { TaskFacade } from '@kavo/store/tasks/task.facade';
import { filter, first, map, merge, switchMap } from 'rxjs';

/** Opens the page of a task that is held at once; of another one, when the lists have been loaded. */
const whenTask =
  (isAllowed: (task: Task) => boolean, otherPage: (taskId: string) => string): CanActivateFn =>
  ({ params }) => {
    const router = inject(Router);
    if (!inject(RuntimeConfigService).tasksEnabled) {
      return router.parseUrl('/newsfeed');
    }
    const tasks = inject(TaskFacade);
    const taskId = params['id'] as string;
    const task$ = tasks.getTaskById$(taskId);
    return merge(
      task$.pipe(filter(Boolean)),
      tasks.isSettled$.pipe(
        filter(Boolean),
        switchMap(() => task$),
      ),
    ).pipe(
      first(),
      map((task) =>
        task ? isAllowed(task) || router.parseUrl(otherPage(taskId)) : router.parseUrl('/tasks'),
      ),
    );
  };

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

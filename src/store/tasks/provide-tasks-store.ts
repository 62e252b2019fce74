/*
 * Registers the slices of tasks and task comments along with their effects. They go together
 * because the comment effects dispatch changes of the comment count to the tasks.
 */
import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { taskCommentsFeature } from '../task-comments/task-comments';
import { taskCommentsEffects } from '../task-comments/task-comments.effects';
import { TaskChangesEffects } from './task-changes.effects';
import { TasksEffects, tasksLife } from './tasks.effects';
import { tasksFeature } from './tasks.reducer';

/**
 * Angular accepts the result only in an environment injector, such as that of the application or a
 * route, not among a component's providers.
 */
export function provideTasksStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(tasksFeature),
    provideState(taskCommentsFeature),
    provideEffects(tasksLife, TasksEffects, TaskChangesEffects, taskCommentsEffects),
  ]);
}

import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { TaskChangesEffects } from './task-changes.effects';
import { TasksEffects, tasksLife } from './tasks.effects';
import { tasksFeature } from './tasks.reducer';

export function provideTasksStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(tasksFeature),
    provideEffects(tasksLife, TasksEffects, TaskChangesEffects),
  ]);
}

import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { AbsenceNotesEffects } from './absence-notes.effects';
import { absenceNotesFeature } from './absence-notes.reducer';

export function provideAbsenceNotesStore(): EnvironmentProviders {
  return makeEnvironmentProviders([provideState(absenceNotesFeature), provideEffects(AbsenceNotesEffects)]);
}

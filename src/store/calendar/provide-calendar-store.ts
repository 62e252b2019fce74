import { type EnvironmentProviders, makeEnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { CalendarChangesEffects } from './calendar-changes.effects';
import { CalendarEffects, calendarLife } from './calendar.effects';
import { calendarFeature } from './calendar.reducer';

export function provideCalendarStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(calendarFeature),
    provideEffects(calendarLife, CalendarEffects, CalendarChangesEffects),
  ]);
}

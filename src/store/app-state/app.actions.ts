import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type AppState } from './app.state';

export const AppActions = createActionGroup({
  source: 'App',
  events: {
    'App State Initialized': props<{ cacheLoadResult: AppState }>(),
    'App Update Available': emptyProps(),
    'App Online': emptyProps(),
    'App Offline': emptyProps(),
    /** They came while nobody listened, as on the way here or overnight. */
    'New Tasks Found': emptyProps(),
    'Actor Email Missing Nav Badge Hidden': emptyProps(),
    'New Tasks Badge In Navigation Hidden': emptyProps(),
    'New Tasks Badge In Menu Card Hidden': emptyProps(),
    'Native App Is Active': emptyProps(),
    'Native App Is Inactive': emptyProps(),
    'Spinner Shown': emptyProps(),
    'Spinner Hidden': emptyProps(),
  },
});

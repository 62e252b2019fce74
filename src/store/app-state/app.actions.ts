import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type AppState } from './app.state';

export const AppActions = createActionGroup({
  source: 'App',
  events: {
    'App State Initialized': props<{ cacheLoadResult: AppState }>(),
    'App Update Available': emptyProps(),
    'App Online': emptyProps(),
    'App Offline': emptyProps(),
    /** Found when the list was loaded, not told live: the tasks came before the page was opened, or overnight. */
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

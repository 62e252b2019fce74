import { addBreadcrumb, reportError } from '@kavo/core/error-reporting/error-reporting';
import { UPDATE, type ActionReducer, type MetaReducer } from '@ngrx/store';

/** Store and inspection tool talk to the reducers by actions too. */
const HOUSEKEEPING = [UPDATE, '@ngrx/store-devtools/recompute'];

export function getMetaReducers({ debugEnabled = false } = {}): MetaReducer[] {
  const always = [survivingMetaReducer, breadcrumbMetaReducer];
  return debugEnabled ? [...always, debugLoggerMetaReducer] : always;
}

/** A reducer that throws would end the store for as long as the page lives; so it costs only its action. */
function survivingMetaReducer<State>(reducer: ActionReducer<State>): ActionReducer<State> {
  return (state, action) => {
    try {
      return reducer(state, action);
    } catch (error) {
      if (state === undefined) {
        throw error;
      }
      reportError(error);
      return state;
    }
  };
}

/** Leaves the name of every action as a trail for error reports. */
export function breadcrumbMetaReducer<State>(reducer: ActionReducer<State>): ActionReducer<State> {
  return (state, action) => {
    const next = reducer(state, action);
    if (!HOUSEKEEPING.includes(action.type)) {
      addBreadcrumb({ category: 'redux.action', message: action.type, level: 'info' });
    }
    return next;
  };
}

export function debugLoggerMetaReducer<State>(reducer: ActionReducer<State>): ActionReducer<State> {
  return (state, action) => {
    console.log('[Action]', action);
    console.log('[State]', state);
    return reducer(state, action);
  };
}

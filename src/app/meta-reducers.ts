import { addBreadcrumb } from '@kavo/core/error-reporting/error-reporting';
import { UPDATE, type ActionReducer, type MetaReducer } from '@ngrx/store';

/** Store and inspection tool talk to the reducers by actions too. */
const HOUSEKEEPING = [UPDATE, '@ngrx/store-devtools/recompute'];

export function getMetaReducers({ debugEnabled = false } = {}): MetaReducer[] {
  return debugEnabled ? [breadcrumbMetaReducer, debugLoggerMetaReducer] : [breadcrumbMetaReducer];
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

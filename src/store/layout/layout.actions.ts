import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type LayoutViewState } from './layout.state';

export const LayoutActions = createActionGroup({
  source: 'Layout',
  events: {
    'Settings Changed': props<{ payload: LayoutViewState }>(),
    'Menu Sidenav open': emptyProps(),
  },
});

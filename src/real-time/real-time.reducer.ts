/*
 * Holds one flag, false until the first `socketOpened`, then set by whichever connection action
 * came last.
 */
import { createFeature, createReducer, on } from '@ngrx/store';
import { RealTimeActions } from './real-time.actions';

interface RealTimeState {
  /**
   * NgRx derives `selectSocketOpen`, which the facade reads, from this name.
   */
  socketOpen: boolean;
}

const initialState: RealTimeState = { socketOpen: false };

export const realTimeFeature = createFeature({
  name: 'messenger-real-time',
  reducer: createReducer(
    initialState,
    on(RealTimeActions.socketOpened, (): RealTimeState => ({ socketOpen: true })),
    on(RealTimeActions.socketClosed, (): RealTimeState => ({ socketOpen: false })),
  ),
});

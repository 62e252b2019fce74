import { provideBadges } from '@kavo/notifications/badges/provide-badges';
import { RealTimeEffects } from '@kavo/real-time/real-time.effects';
import { provideEffects } from '@ngrx/effects';

/** What no screen needs in order to stand. */
export const lateShellProviders = [provideEffects(RealTimeEffects), provideBadges()];

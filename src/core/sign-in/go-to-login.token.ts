import { InjectionToken } from '@angular/core';
import { leaveForLogin } from './leave-for-login';

/** Sends a signed-out user to the login address; what is shown on the way there is decided above. */
export const GO_TO_LOGIN = new InjectionToken<(loginUrl: string) => void>('Authentication.GoToLogin', {
  providedIn: 'root',
  factory: () => (loginUrl) => void leaveForLogin(loginUrl),
});

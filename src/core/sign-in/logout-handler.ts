import { Injectable } from '@angular/core';

/** What is to be cleaned up before a sign-out; a feature that has something to clean binds its own. */
@Injectable({ providedIn: 'root' })
export class LogoutHandler {
  async onLogout(): Promise<void> {
    // Nothing to clean here.
  }
}

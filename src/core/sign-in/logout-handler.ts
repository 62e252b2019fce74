import { Injectable } from '@angular/core';

/** What is to be cleaned up before the user signs out, wherever in the app; `app/` binds the one that does it. */
@Injectable({ providedIn: 'root' })
export class LogoutHandler {
  async onLogout(): Promise<void> {
    // Nothing to clean here.
  }
}

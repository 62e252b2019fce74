import { inject, Injectable } from '@angular/core';
import { NavigationCancel, Router } from '@angular/router';
import { filter, take } from 'rxjs';
import { DialogService } from './dialog.service';
import { type OpenDialog } from './dialog-reference';

/** Going back closes the dialog opened last and stays on the screen; the screen is left once none is open. */
@Injectable({ providedIn: 'root' })
export class CloseDialogOnBackGuard {
  private readonly router = inject(Router);
  /**
   * Which was open at the step itself: some dialogs close with it, before the router asks. They listen later than this
   * does, and a window calls its listeners in their order.
   */
  private dialogAtStep?: OpenDialog;

  constructor() {
    const { openDialogs } = inject(DialogService);
    addEventListener('popstate', () => (this.dialogAtStep = openDialogs.at(-1)));
  }

  canActivate(): boolean {
    const dialog = this.dialogAtStep;
    this.dialogAtStep = undefined;
    if (!dialog || this.router.currentNavigation()?.trigger !== 'popstate') {
      return true;
    }
    const [path] = this.router.url.split(/[?#]/);
    history.pushState(null, '', path);
    // The router writes the address of the screen once more, with its query.
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationCancel),
        take(1),
      )
      .subscribe(() => history.replaceState(history.state, '', path));
    if (!dialog.isPermanent) {
      dialog.leave();
    }
    return false;
  }
}

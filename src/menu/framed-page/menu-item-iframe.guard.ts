import { inject, Injectable } from '@angular/core';
import { type ActivatedRouteSnapshot, Router, type UrlTree } from '@angular/router';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isProhibitedLink } from '@kavo/platform/addresses/written-link';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { MenuItemsFacade } from '@kavo/store/menu-items/menu-items.facade';
import {
  combineLatest,
  filter,
  finalize,
  map,
  type Observable,
  of,
  race,
  switchMap,
  take,
  tap,
  timer,
} from 'rxjs';

/** How long the entries may take to load, in milliseconds; after that those of the last visit are used. */
const LONGEST_LOAD = 8000;

/** Lets only entries of the menu into the frame that are meant for it. */
@Injectable({ providedIn: 'root' })
export class MenuItemIframeGuard {
  private readonly app = inject(AppFacade);
  private readonly menuItems = inject(MenuItemsFacade);
  private readonly snackbars = inject(SnackbarService);
  private readonly router = inject(Router);

  canActivate({ queryParamMap }: ActivatedRouteSnapshot): Observable<boolean | UrlTree> {
    const id = queryParamMap.get('id');
    // The app was opened at this address: no other screen is there to show meanwhile, or to stay on.
    const isFirstPage = !this.router.navigated;
    // The list may still be on its way, on other pages too.
    this.app.showSpinner();
    return (id ? this.isForFrame(id) : of(false)).pipe(
      tap((isAllowed) => isAllowed || this.tellRefusal()),
      map((isAllowed) => isAllowed || (isFirstPage && this.router.parseUrl('/newsfeed'))),
      finalize(() => this.app.hideSpinner()),
    );
  }

  private isForFrame(id: string): Observable<boolean> {
    const { isInitialized$, isLoading$ } = this.menuItems;
    const isLoaded$ = combineLatest([isInitialized$, isLoading$]).pipe(
      filter(([isInitialized, isLoading]) => isInitialized && !isLoading),
    );
    return race(isLoaded$, timer(LONGEST_LOAD)).pipe(
      switchMap(() => this.menuItems.getMenuItem$(id)),
      take(1),
      map((item) => item?.displayOption === 'iframe' && !isProhibitedLink(item.url)),
    );
  }

  private tellRefusal(): void {
    this.snackbars.dispatchError('kavoWeb.global.pageNotFoundError', { withTranslation: true });
  }
}

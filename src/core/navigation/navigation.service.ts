import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, Subject, type Observable } from 'rxjs';

/** The areas whose lists scroll to their top when their entry in the navigation is chosen again. */
export const NEWSFEED_ROUTE_NAME = 'newsfeed';
export const GROUPS_ROUTE_NAME = 'groups';
export const MESSAGES_ROUTE_NAME = 'messages';

/** The browser tells nobody that there was no page to go back to. */
const LONGEST_WAY_BACK = 50;

@Injectable({ providedIn: 'root' })
export class NavigationService {
  private readonly router = inject(Router);
  private readonly chosenAgain = new Subject<string>();
  private readonly lastRoutes: string[] = [];

  constructor() {
    this.router.events
      .pipe(filter((event) => event instanceof NavigationEnd))
      .subscribe(({ urlAfterRedirects }) => {
        this.lastRoutes.push(urlAfterRedirects);
        this.lastRoutes.splice(0, this.lastRoutes.length - 2);
      });
  }

  scrollRouteToTop(routeName: string): void {
    this.chosenAgain.next(routeName);
  }

  getScrollableRouteName(routeName: string): Observable<string> {
    return this.chosenAgain.pipe(filter((name) => name === routeName));
  }

  /** Goes back, or to the fallback where the app was opened on this page; the news then lie behind it. */
  async navigateBackwards(fallbackRoute: string = NEWSFEED_ROUTE_NAME): Promise<void> {
    const address = location.href;
    history.back();
    await new Promise((resolve) => setTimeout(resolve, LONGEST_WAY_BACK));
    if (location.href === address) {
      history.replaceState(null, '', NEWSFEED_ROUTE_NAME);
      await this.router.navigateByUrl(fallbackRoute);
    }
  }

  /** The one before the latest; none before two navigations have ended. */
  getPreviousRoute(): string | undefined {
    return this.lastRoutes.length > 1 ? this.lastRoutes[0] : undefined;
  }
}

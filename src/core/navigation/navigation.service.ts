import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { filter, Subject, type Observable } from 'rxjs';
import { AppHistory } from './app-history';

/** The areas whose lists scroll to their top when their entry in the navigation is chosen again, or when something new stands there. */
export const NEWSFEED_ROUTE_NAME = 'newsfeed';
export const GROUPS_ROUTE_NAME = 'groups';
export const MESSAGES_ROUTE_NAME = 'messages';
export const TASKS_ROUTE_NAME = 'tasks';

@Injectable({ providedIn: 'root' })
export class NavigationService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly history = inject(AppHistory);
  private readonly chosenAgain = new Subject<string>();
  private readonly lastRoutes: string[] = [];

  constructor() {
    // Whoever asks first may stand on a later page.
    if (this.router.navigated) {
      this.lastRoutes.push(this.router.url);
    }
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

  /** Goes back, or to the page above where the app was opened on this one; the news then lie behind that. */
  async navigateBackwards(pageAbove: string = NEWSFEED_ROUTE_NAME): Promise<void> {
    if (this.history.hasPageBehind) {
      const isOver = !(await this.history.mayLeavePage()) || (await this.history.leavePage());
      if (isOver) {
        return;
      }
    }
    this.location.replaceState(`/${NEWSFEED_ROUTE_NAME}`);
    await this.router.navigateByUrl(pageAbove);
  }

  /** To the page above, whatever was shown before this one; a step back where that was it. */
  async navigateUp(pageAbove: string): Promise<void> {
    const pageBefore = this.getPreviousRoute()?.replace(/[?#].*/, '');
    if (pageBefore === pageAbove || !this.history.hasPageBehind) {
      await this.navigateBackwards(pageAbove);
    } else {
      await this.router.navigateByUrl(pageAbove, { replaceUrl: true });
    }
  }

  /** The one before the latest; none before two navigations have ended. */
  getPreviousRoute(): string | undefined {
    return this.lastRoutes.length > 1 ? this.lastRoutes[0] : undefined;
  }
}

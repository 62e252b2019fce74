import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { ActivitiesFacade } from '@kavo/store/activities/activities.facade';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { createEffect } from '@ngrx/effects';
import { combineLatest, filter, tap } from 'rxjs';

/** The icon of the installed web app tells how much is new. */
@Injectable()
export class AppBadgeEffects {
  private readonly router = inject(Router);

  /** News that come in while somebody reads the news are not counted. */
  private readonly newsCount$ = inject(GroupsFacade)
    .getNewsfeedUnreadCount()
    .pipe(filter((count) => count === 0 || !this.router.url.includes('newsfeed')));

  private readonly counts$ = combineLatest([
    inject(ChatsFacade).getAllMessagesUnreadCount(),
    this.newsCount$,
    inject(ActivitiesFacade).newsfeedIsUnread,
  ]);

  readonly updateBadge$ = createEffect(
    () =>
      this.counts$.pipe(
        filter(isStandalonePwa),
        tap(([chats, news, areActivitiesUnread]) => {
          const count = chats + news + Number(areActivitiesUnread);
          void (count > 0 ? this.setBadge(count) : this.clearBadge());
        }),
      ),
    { dispatch: false },
  );

  async setBadge(count: number): Promise<void> {
    if ('setAppBadge' in navigator) {
      await navigator.setAppBadge(count).catch(reportError);
    }
  }

  async clearBadge(): Promise<void> {
    if ('clearAppBadge' in navigator) {
      await navigator.clearAppBadge().catch(reportError);
    }
  }
}

import {
  createEnvironmentInjector,
  EnvironmentInjector,
  inject,
  provideEnvironmentInitializer,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { loadWhenIdle } from '@kavo/platform/page/load-when-idle';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { provideActivitiesStore } from '@kavo/store/activities/provide-activities-store';
import { provideBookmarksStore } from '@kavo/store/bookmarks/provide-bookmarks-store';
import { provideGroupsStore } from '@kavo/store/groups/provide-groups-store';
import { provideLayoutStore } from '@kavo/store/layout/provide-layout-store';
import { provideNewsfeedStore } from '@kavo/store/newsfeed/provide-newsfeed-store';
import { providePostSeenStore } from '@kavo/store/post-seen/provide-post-seen-store';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { provideUsersStore } from '@kavo/store/users/provide-users-store';
import { provideState } from '@ngrx/store';

/** The state of the feature areas and what keeps it up to date; it exists only for a signed-in user. */
export const shellProviders = [
  provideLayoutStore(),
  provideUsersStore(),
  provideGroupsStore(),
  providePostsStore(),
  provideNewsfeedStore(),
  providePostSeenStore(),
  provideBookmarksStore(),
  provideActivitiesStore(),
  provideState(realTimeFeature),
  provideEnvironmentInitializer(loadLateProviders),
];

function loadLateProviders(): void {
  const injector = inject(EnvironmentInjector);
  loadWhenIdle(() => import('./late-shell.providers'))
    .pipe(takeUntilDestroyed())
    .subscribe(({ lateShellProviders }) => createEnvironmentInjector(lateShellProviders, injector));
}

import { provideBadges } from '@kavo/notifications/badges/provide-badges';
import { provideRealTimeStore } from '@kavo/real-time/provide-real-time-store';
import { provideActivitiesStore } from '@kavo/store/activities/provide-activities-store';
import { provideBookmarksStore } from '@kavo/store/bookmarks/provide-bookmarks-store';
import { provideChatsStore } from '@kavo/store/chats/provide-chats-store';
import { provideGroupsStore } from '@kavo/store/groups/provide-groups-store';
import { provideLayoutStore } from '@kavo/store/layout/provide-layout-store';
import { provideNewsfeedStore } from '@kavo/store/newsfeed/provide-newsfeed-store';
import { providePostSeenStore } from '@kavo/store/post-seen/provide-post-seen-store';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { provideUsersStore } from '@kavo/store/users/provide-users-store';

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
  provideChatsStore(),
  provideRealTimeStore(),
  provideBadges(),
];

import { type Post } from '@kavo/model/posts/post';
import { createActionGroup, props } from '@ngrx/store';
import { type MissedPosts } from './missed-posts';

/** The lists of posts of the groups. */
export const PostFeedActions = createActionGroup({
  source: 'Post Feed',
  events: {
    'Feed Selected': props<{ feedId: string }>(),
    'Feed Loaded': props<{
      feedId: string;
      nextCursor?: string | null;
      posts: Post[];
      hasMore: boolean;
      /** The authors; the users store asks for them. */
      requestUserIds: string[];
    }>(),
    'Feed Load More': props<{ feedId: string }>(),
    /** What came in while the live channel was lost. */
    'Newest Posts Loaded': props<MissedPosts & { feedId: string; requestUserIds: string[] }>(),
    /** By the signed-in user. */
    'Post Created': props<{ post: Post }>(),
    /** By its editor. */
    'Post Updated': props<{ post: Post }>(),
    /** A request was refused because the group is gone, or the user is. */
    'Group Deleted': props<{ groupId: string }>(),
  },
});

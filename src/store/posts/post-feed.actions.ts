import { type Post } from '@kavo/model/posts/post';
import { createActionGroup, props } from '@ngrx/store';
import { type PostsBeginning, type PostsPage } from './post-pages';

/** The lists of posts of the groups. */
export const PostFeedActions = createActionGroup({
  source: 'Post Feed',
  events: {
    'Feed Selected': props<{ feedId: string }>(),
    /** Its beginning, or the next page. */
    'Feed Loaded': props<(PostsPage | PostsBeginning) & { feedId: string }>(),
    'Feed Load More': props<{ feedId: string }>(),
    /** It is tried further. */
    'Feed Load Failing': props<{ feedId: string }>(),
    /** What came in while the live channel was lost. */
    'Newest Posts Loaded': props<PostsBeginning & { feedId: string }>(),
    /** The signed-in user has written it. */
    'Post Created': props<{ post: Post }>(),
    /** The signed-in user has saved the changes. */
    'Post Updated': props<{ post: Post }>(),
    /** A request was refused because the group is gone, or the user is. */
    'Group Deleted': props<{ groupId: string }>(),
  },
});

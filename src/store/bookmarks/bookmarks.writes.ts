import { type Provider } from '@angular/core';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { provideOptimisticHandler } from '@kavo/core/pending-writes/optimistic-handler';
import { map } from 'rxjs';
import { type Bookmark, BookmarksActions } from './bookmarks.actions';

const subject = ({ postId }: Bookmark) => `saved:${postId}`;

/** The server answers without a body, which would confirm nothing. */
const done = map(() => true);

export const bookmarkWrites: Provider[] = [
  provideOptimisticHandler({
    submitCreator: BookmarksActions.bookmarkAdded,
    subject,
    apiDependency: UsersApiService,
    request: ({ postId, groupId }, api) =>
      api.createPostBookmark({ post_id: postId, group_id: groupId }).pipe(done),
    onSuccess: (bookmark) => BookmarksActions.addConfirmed(bookmark),
    onFailure: (bookmark, error) => BookmarksActions.addRefused({ ...bookmark, error }),
  }),
  provideOptimisticHandler({
    submitCreator: BookmarksActions.bookmarkRemoved,
    subject,
    isRemoval: true,
    apiDependency: UsersApiService,
    request: ({ postId }, api) => api.deletePostBookmark(postId).pipe(done),
    onSuccess: (bookmark) => BookmarksActions.removeConfirmed(bookmark),
    onFailure: (bookmark, error) => BookmarksActions.removeRefused({ ...bookmark, error }),
  }),
];

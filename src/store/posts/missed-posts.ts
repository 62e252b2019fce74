import { type Post } from '@kavo/model/posts/post';
import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';

export interface PostsPage {
  /** The newest first. */
  posts: Post[];
  cursor?: string | null;
  hasMore: boolean;
}

export interface MissedPosts {
  /** From the newest one down to those that were held already. */
  posts: Post[];
  /** Held ones that would stand among them, but are gone. */
  goneIds: string[];
}

/**
 * Held posts that would stand in the beginning of their list, as it was just loaded, but don't. What stands behind a gap
 * goes too: it comes again with its page.
 */
export function findGone(heldIds: readonly string[], { posts, hasMore }: PostsPage): string[] {
  const ids = new Set(posts.map(({ id }) => id));
  const end = hasMore ? heldIds.findLastIndex((id) => ids.has(id)) : -1;
  return heldIds.slice(0, end < 0 ? undefined : end).filter((id) => !ids.has(id));
}

/** What a list of posts did not hear of while the live channel was lost. */
export function loadMissedPosts(
  heldIds: readonly string[],
  request: (cursor?: string | null) => Observable<PostsPage>,
): Observable<MissedPosts> {
  const isMet = ({ posts, hasMore }: PostsPage) => !hasMore || posts.some(({ id }) => heldIds.includes(id));
  return request().pipe(
    expand((page) => (isMet(page) ? EMPTY : request(page.cursor))),
    reduce((missed, page) => ({ ...page, posts: [...missed.posts, ...page.posts] })),
    map((missed) => ({ posts: missed.posts, goneIds: findGone(heldIds, missed) })),
  );
}

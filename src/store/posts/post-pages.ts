import { type PostsPageDTO } from '@kavo/core-api/groups/posts.dto';
import { takeIds } from '@kavo/model/answers';
import { type Post } from '@kavo/model/posts/post';
import { EMPTY, expand, map, type Observable, reduce } from 'rxjs';

/** After these, whoever was away for long gets a list that begins anew. */
const MOST_MISSED_PAGES = 5;

/** A part of a list of posts, in the order of the server. */
export interface PostsPage {
  posts: Post[];
  /** Of the next page. */
  cursor: string | null;
  hasMore: boolean;
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

/** The beginning of a list, with what was held of the list when it was asked for. */
export interface PostsBeginning extends PostsPage {
  askedIds: string[];
  /** Whether nothing that was held further down goes on behind it. */
  replacesAll: boolean;
}

export const toPostsPage = (posts: Post[], { cursor }: PostsPageDTO, isScheduled: boolean): PostsPage => ({
  posts,
  cursor: (isScheduled ? cursor?.after : cursor?.before) ?? null,
  hasMore: cursor?.has_more ?? false,
  requestUserIds: posts.map(({ authorId }) => authorId),
});

/** Loads a list from its start down to the posts that are held of it, or only its first page to begin anew. */
export function loadBeginning(
  askedIds: string[],
  request: (cursor: string | null) => Observable<PostsPage>,
  replacesAll = false,
): Observable<PostsBeginning> {
  const isMet = ({ posts, hasMore }: PostsPage) =>
    replacesAll || !hasMore || askedIds.length === 0 || posts.some(({ id }) => askedIds.includes(id));
  return request(null).pipe(
    expand((page, index) => (isMet(page) || index + 1 === MOST_MISSED_PAGES ? EMPTY : request(page.cursor))),
    reduce((all, page) => ({
      ...page,
      posts: [...all.posts, ...page.posts],
      requestUserIds: [...all.requestUserIds, ...page.requestUserIds],
    })),
    map((page) => ({ ...page, askedIds, replacesAll })),
  );
}

/**
 * A list of which the beginning was loaded again. What one reads further down stays, unless there is a gap between; then
 * the list goes on behind the loaded part.
 */
export function joinBeginning(
  heldIds: readonly string[],
  { posts, hasMore, askedIds: formerIds, replacesAll }: PostsBeginning,
): { ids: string[]; isJoined: boolean } {
  // What stands behind them is an older page that has come since, not news.
  const former = new Set(formerIds);
  const lastFormer = heldIds.findLastIndex((id) => former.has(id));
  const askedIds = lastFormer < 0 ? formerIds : [...formerIds, ...heldIds.slice(lastFormer + 1)];
  const loadedIds = posts.map(({ id }) => id);
  const loaded = new Set(loadedIds);
  const lastMet = hasMore && !replacesAll ? askedIds.findLastIndex((id) => loaded.has(id)) : -1;
  const behind = lastMet < 0 ? [] : askedIds.slice(lastMet + 1);
  return { ids: takeIds(heldIds, [...loadedIds, ...behind], askedIds), isJoined: behind.length > 0 };
}

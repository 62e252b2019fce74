/** Posts in one requested page of a group's feed, and by how many a feed grows on the screen. */
export const POST_FEED_PAGE_SIZE = 20;

const SCHEDULED = ':scheduled';

/** How far the posts of one group are loaded and shown. Its scheduled posts are a feed of their own. */
export interface PostFeed {
  feedId: string;
  /** By post id: the date that gives a post its place. */
  dateById: Record<string, Date>;
  ids: string[];
  loading: boolean;
  hasMore: boolean;
  /** How many of the posts are shown. */
  currentSlice: number;
  cursor?: string;
  /** The last load was not answered well; it is tried further. */
  hasFailed?: boolean;
}

export function emptyPostFeed(feedId: string): PostFeed {
  return { feedId, dateById: {}, ids: [], loading: false, hasMore: false, currentSlice: 0 };
}

export function postFeedId(groupId: string, scheduled = false): string {
  return scheduled ? groupId + SCHEDULED : groupId;
}

export function isScheduledFeedId(feedId: string): boolean {
  return feedId.endsWith(SCHEDULED);
}

export function groupIdOfFeedId(feedId: string): string {
  return isScheduledFeedId(feedId) ? feedId.slice(0, -SCHEDULED.length) : feedId;
}

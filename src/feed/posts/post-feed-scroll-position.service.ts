import { Injectable } from '@angular/core';

export const NEWS_FEED_KEY = 'newsFeed';
export const GROUP_FEED_KEY = 'groupFeed';
export const SCHEDULED_FEED_KEY = 'scheduledFeed';

type FeedKey = typeof NEWS_FEED_KEY | typeof GROUP_FEED_KEY | typeof SCHEDULED_FEED_KEY;

export interface FeedScrollPosition {
  postFeed: FeedKey;
  /** Of the first post in view. */
  index: number;
  /** Which group's feed it is. */
  of?: string;
}

/** Brings a feed back to where it was left for a post; good for one look. */
@Injectable({ providedIn: 'root' })
export class PostFeedScrollPositionService {
  /** The post for which a feed was left last. */
  postId?: string;

  private position?: FeedScrollPosition;

  setScrollPosition(position: FeedScrollPosition | undefined): void {
    this.position = position;
  }

  getScrollPosition(feed: FeedKey, groupId?: string): number {
    const { postFeed, index, of } = this.position ?? {};
    this.position = undefined;
    return postFeed === feed && of === groupId && index !== undefined ? index : NaN;
  }
}

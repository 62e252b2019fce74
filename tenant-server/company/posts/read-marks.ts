/*
 * Records what users have seen and works out from it what is still unread. Three marks work
 * together: the viewers of single posts, the highest number seen in a group, and a date for the
 * news feed. A post seen singly no longer counts as unread in its group or in the feed, whatever
 * the other marks say. Which posts exist and who may see them is asked of company.posts each time,
 * so deleted posts drop out of the counts by themselves.
 */
import { type NewsfeedLastSeenDTO } from '../../../src/core-api/content/content.dto';
import { type PostSeenCountDTO } from '../../../src/core-api/external-post/external-post.dto';
import { type UpdateGroupLastSeenDTO } from '../../../src/core-api/groups/groups.dto';
import { type CreateOrUpdatePostSeenRequest } from '../../../src/core-api/groups/posts.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { type Post } from './posts';

/** Who has seen which posts: one by one, all of a group up to one of them, or the news feed. */
export class ReadMarks {
  /** By post. */
  private readonly viewers: Map<string, Set<string>>;
  /** The number of the newest post that was seen, by group and user. */
  private readonly groups = new Map<string, number>();
  /** By user. */
  private readonly newsFeeds = new Map<string, string>();

  constructor(private readonly company: Company) {
    this.viewers = new Map(
      company.past.posts.map(({ post, viewerIds }) => [post.post_id, new Set(viewerIds)]),
    );
  }

  /** Posts that are gone by now are passed over: the client sends all that it has collected. */
  markPosts({ user_id: userId }: UserDTO, { postSeenDTOs }: CreateOrUpdatePostSeenRequest): void {
    const { posts, groups } = this.company;
    // Built once for the whole list, and limited to what the user may read, so ids of other posts
    // have no effect.
    const visible = new Map(posts.visibleTo(userId).map((post) => [post.post_id, post]));
    for (const { post_id: postId } of postSeenDTOs.post_seens) {
      const post = visible.get(postId);
      // Only the first view counts and is told to the author and the administrators; repeated ones
      // end here.
      if (post && !this.viewersOf(post).has(userId)) {
        this.viewersOf(post).add(userId);
        this.company.tell([post.author_id, ...groups.memberIds(post.group_id, 'ADMIN')], {
          type: 'ReadPostSeenCountResponseDTO',
          action: 'UPDATE',
          entity: { post_id: postId, count: this.viewersOf(post).size },
        });
      }
    }
  }

  postCount(actor: UserDTO, postId: string): PostSeenCountDTO {
    const post = this.company.posts.findAnywhere(postId);
    refuseUnless(post, 404, `There is no post ${postId}`);
    // Refuses people outside the group before the role is compared.
    const { role } = this.company.groups.enter(actor, post.group_id);
    refuseUnless(role === 'ADMIN' || post.author_id === actor.user_id, 403, 'The post is not yours');
    return { count: this.viewersOf(post).size };
  }

  markGroup(actor: UserDTO, groupId: string, { post_sequence_number: number }: UpdateGroupLastSeenDTO): void {
    this.company.groups.enter(actor, groupId);
    const key = `${groupId} ${actor.user_id}`;
    // The mark never moves back: after 12, a late call with 9 leaves it at 12.
    this.groups.set(key, Math.max(number, this.groups.get(key) ?? 0));
    this.company.tell([actor.user_id], {
      type: 'GroupLastSeenDTO',
      action: 'UPDATE',
      entity: { group_id: groupId, post_sequence_number: number },
    });
  }

  /** For somebody who enters the group: nothing in it counts as unread. */
  markWholeGroup(groupId: string, userId: string): void {
    // The zero covers a group without posts.
    const numbers = this.company.posts.published(groupId).map((post) => post.sequence_number);
    this.groups.set(`${groupId} ${userId}`, Math.max(0, ...numbers));
  }

  /**
   * With 4 as the mark and posts 3, 5 and 6, of which the user wrote 6, one is unread. Without a
   * mark, every number is above zero and the last visit alone sets the limit.
   */
  unreadCount(groupId: string, userId: string): number {
    const seen = this.groups.get(`${groupId} ${userId}`) ?? 0;
    return this.company.posts
      .published(groupId)
      .filter((post) => post.sequence_number > seen && this.isNews(post, userId, this.company.past.lastVisit))
      .length;
  }

  markNewsFeed({ user_id: userId }: UserDTO, { last_seen_post_created_at: date }: NewsfeedLastSeenDTO): void {
    // Brings the date into the form of the other timestamps, as they are compared as text:
    // 10:00+02:00 becomes 08:00 in UTC. A text that is no date throws here.
    this.newsFeeds.set(userId, new Date(date).toISOString());
  }

  isNewsFeedUnread(userId: string): boolean {
    const seen = this.newsFeeds.get(userId) ?? this.company.past.lastVisit;
    return this.company.posts
      .visibleTo(userId)
      .some(
        (post) => post.published && this.company.posts.isInNewsFeed(post) && this.isNews(post, userId, seen),
      );
  }

  /**
   * A post from exactly the given moment counts as seen, and so do the user’s own posts.
   */
  private isNews(post: Post, userId: string, since: string): boolean {
    return post.created_at > since && post.author_id !== userId && !this.viewersOf(post).has(userId);
  }

  /**
   * Stores the new set at once, so that a viewer added to the result is kept.
   */
  private viewersOf({ post_id: postId }: Post): Set<string> {
    const viewers = this.viewers.get(postId) ?? new Set();
    this.viewers.set(postId, viewers);
    return viewers;
  }
}

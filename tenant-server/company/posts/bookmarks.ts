import { type PostBookmark, type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Company } from '../company';

/** The posts that people save for later. */
export class Bookmarks {
  /** The ids of the posts by user, the latest last. */
  private readonly saved = new Map<string, Set<string>>();

  constructor(private readonly company: Company) {}

  /** Without those that the user can't read any more. */
  of({ user_id: userId }: UserDTO): PostBookmark[] {
    const visible = new Map(this.company.posts.visibleTo(userId).map((post) => [post.post_id, post]));
    return [...(this.saved.get(userId) ?? [])].flatMap((postId) => {
      const post = visible.get(postId);
      return post ? { post_id: postId, group_id: post.group_id } : [];
    });
  }

  add(actor: UserDTO, { group_id: groupId, post_id: postId }: PostBookmark): void {
    this.company.posts.find(actor, groupId, postId);
    this.saved.set(actor.user_id, (this.saved.get(actor.user_id) ?? new Set()).add(postId));
  }

  remove({ user_id: userId }: UserDTO, postId: string): void {
    this.saved.get(userId)?.delete(postId);
  }
}

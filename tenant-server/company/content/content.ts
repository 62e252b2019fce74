/*
 * Puts together what a push message shows about a post or a comment. Both are looked up on behalf
 * of the actor, so the refusals of those lookups hold here too, and the group's name is added to
 * what `by` builds.
 */
import { type AttachmentDTO } from '../../../src/core-api/attachment.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { type Company } from '../company';
import { nameOf } from '../paging';

/** What push messages are about. */
export class Content {
  constructor(private readonly company: Company) {}

  post(actor: UserDTO, groupId: string, postId: string): NotificationContentDTO {
    const { title, author_id: authorId, attachments } = this.company.posts.find(actor, groupId, postId);
    // The title takes the place of the body; the text of the post isn't included.
    return { ...this.by(authorId, title, attachments), channel_name: this.groupName(groupId) };
  }

  comment(actor: UserDTO, groupId: string, commentId: string): NotificationContentDTO {
    // A deleted comment ends here with a 404.
    const comment = this.company.comments.find(actor, groupId, commentId);
    return {
      ...this.by(comment.author_id, comment.body, comment.attachments),
      channel_name: this.groupName(groupId),
      parent_id: comment.post_id,
    };
  }

  /** Something that a person wrote. */
  by(authorId: string, body: string, attachments: AttachmentDTO[]): NotificationContentDTO {
    return { author_name: nameOf(this.company.users.get(authorId)), body, attachments };
  }

  private groupName(groupId: string): string | undefined {
    // A group that isn't found leaves the name undefined and doesn't fail the request.
    return this.company.groups.find(groupId)?.name;
  }
}

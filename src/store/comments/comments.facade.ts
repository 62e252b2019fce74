import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type Comment } from '@kavo/model/comments/comment';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { type ReactionType } from '@kavo/model/reactions';
import { type Translation } from '@kavo/model/translation';
import { type User } from '@kavo/model/users/user';
import { type Observable } from 'rxjs';

/** Who keeps what is being written, for each post or task. */
export const COMMENT_DRAFTS = 'commenting';

export interface CommentInput {
  clientMessageId?: string;
  /** The post or task. */
  parentId: string;
  /** Of a post. */
  groupId?: string;
  body: string;
  attachments: AttachmentFile[];
}

/** The comments on one post or task. Each area provides the store that holds the thread it shows. */
export abstract class CommentsFacade {
  /** The oldest first. */
  abstract getFeed(): Observable<ThreadComment[]>;
  abstract getIsLoading(): Observable<boolean>;
  /** Loading takes long, or was refused; asking for more is another try. */
  abstract getHasFailed(): Observable<boolean>;
  abstract getHasMore(): Observable<boolean>;
  /** The next page. */
  abstract loadMore(): void;
  /** Everything that is left, for whoever wants to see the end. */
  abstract loadRest(): void;
  /**
   * What the server refused of the thread, also on an earlier visit, until its composer has taken it back. It is told again
   * when a comment was sent, for that has made room in the composer.
   */
  abstract getRejectedComments(): Observable<Comment[]>;
  /** `show` puts it into the composer, and answers whether there was room. Of several tabs one does so. */
  abstract giveBack(comment: Comment, show: () => Promise<boolean>): void;
  abstract getTranslation(commentId: string): Observable<Translation | undefined>;
  abstract updateShowTranslation(commentId: string, showTranslation: boolean): void;
  abstract translate(comment: Comment): void;
  /** The parent is the group of a post; tasks have none. */
  abstract initComments(thread: { id: string; parentId?: string }): void;
  /** To be called when its page closes: until it opens again, nobody needs what is missed of it. */
  abstract leaveComments(id: string): void;
  abstract submitComment(input: CommentInput): void;
  abstract deleteComment(comment: Comment): void;
  abstract addReaction(reaction: ReactionType, add: boolean, comment: Comment): void;
  abstract requestUserReactions$(
    query: { id: string; comment: Comment; reactionType?: ReactionType },
    count: number,
    after?: string | null,
    searchTerm?: string | null,
  ): Observable<{ users: User[]; cursor: CursorDTO }>;
}

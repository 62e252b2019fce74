/*
 * Keeps the comments of all posts in one set of records and answers requests about them. A request
 * made for an actor first passes the checks of the group and the post, then reads or changes the
 * records, and changes are sent out afterwards as live updates and activities. A deleted comment
 * remains as an emptied record, on which numbering relies. Reactions live elsewhere in the company
 * under the comment's id and are joined in by `view`, separately for each viewer.
 */
import { randomUUID } from 'node:crypto';
import { type ActivityDTO } from '../../../src/core-api/activities/activities.dto';
import {
  type CommentDTO,
  type CommentsPageDTO,
  type CommentTranslationDTO,
} from '../../../src/core-api/comment.dto';
import { type CreatePostCommentDTO } from '../../../src/core-api/groups/posts.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type TranslationCreationDTO } from '../../../src/core-api/translation.dto';
import { type UserDTO, type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer, refuseUnless } from '../../http/answer';
import { type NewActivity } from '../activities/activities';
import { type Company } from '../company';
import { languageOf } from '../language-of';
import { pageOf } from '../paging';
import { type Post } from '../posts/posts';
import { Records } from '../records';

/**
 * Reactions are left out because they depend on who looks. Post and group are kept so that a
 * comment can be traced back to its thread from its id alone.
 */
export type Comment = Omit<CommentDTO, 'reactions' | 'task_id'> & { post_id: string; group_id: string };

/** On posts. Whoever reads a post reads its comments. */
export class Comments {
  private readonly comments: Records<Comment>;

  constructor(private readonly company: Company) {
    // `past` has to be set before this runs, which the order of the fields in `Company` sees to.
    const start = company.past.posts.flatMap(({ comments }) => comments);
    this.comments = new Records('comment', (comment) => comment.comment_id, start);
  }

  /**
   * Deleted comments don't count: of two with one deleted the result is 1, though `ofPost` still
   * lists both.
   */
  count(postId: string): number {
    return this.on(postId).filter(({ deleted }) => !deleted).length;
  }

  ofPost(actor: UserDTO, groupId: string, postId: string, query: URLSearchParams): CommentsPageDTO {
    // The result goes unused: the call is there to refuse whoever can't read the post.
    this.company.posts.find(actor, groupId, postId);
    const { entries, cursor } = pageOf(this.on(postId), query, (each) => each.sequence_number, 'end');
    return { comments: entries.map((comment) => this.view(comment, actor.user_id)), cursor };
  }

  find(actor: UserDTO, groupId: string, commentId: string): Comment {
    this.company.groups.enter(actor, groupId);
    const comment = this.comments.get(commentId);
    // The post is looked up by the comment's own `post_id` but within the group that the caller
    // named, so a comment is judged together with its post.
    this.company.posts.find(actor, groupId, comment.post_id);
    refuseUnless(!comment.deleted, 404, `There is no comment ${commentId}`);
    return comment;
  }

  create(actor: UserDTO, groupId: string, postId: string, wanted: CreatePostCommentDTO): CommentDTO {
    const post = this.company.posts.openForAnswers(actor, groupId, postId);
    const { client_content_id: clientId, body, attachments } = wanted;
    refuseUnless(body.trim() || attachments.length, 400, 'The comment is empty');
    // Sending the same client id again gives back the first comment and skips this function, so
    // nothing is stored, announced or reported twice. The checks above still run for a repeat.
    const comment = this.comments.once(clientId, () => {
      // `on` counts deleted comments too, so no number is given out twice: after three comments,
      // one of them deleted, the next gets 3 + 1 = 4.
      const comment = this.comments.add({
        comment_id: randomUUID(),
        client_content_id: clientId,
        post_id: postId,
        group_id: groupId,
        author_id: actor.user_id,
        created_at: this.company.clock.timestamp(),
        sequence_number: this.on(postId).length + 1,
        body,
        attachments,
        language: languageOf(body),
      });
      this.announce(post, comment, 'CREATE');
      this.reportNew(actor, post, comment);
      return comment;
    });
    return this.view(comment, actor.user_id);
  }

  /** Its place in the thread stays. */
  delete(actor: UserDTO, groupId: string, commentId: string): CommentDTO {
    const { role } = this.company.groups.enter(actor, groupId);
    // Taken from the records and not through `find`, which answers 404 for a deleted comment; this
    // way a repeated deletion succeeds quietly.
    const comment = this.comments.get(commentId);
    const post = this.company.posts.find(actor, groupId, comment.post_id);
    // `body` has to be read here, since the record is emptied below and the activity still quotes
    // the old text.
    const { author_id: authorId, body } = comment;
    // Plain members may delete only their own comments; any other role may delete those of others
    // too.
    refuseUnless(authorId === actor.user_id || role !== 'MEMBER', 403, 'The comment is not yours');
    if (!comment.deleted) {
      Object.assign(comment, { deleted: true, body: '', attachments: [] });
      this.announce(post, comment, 'DELETE');
      this.company.activities.report(actor, activityOf('POST_COMMENT_DELETED', post, body), [
        [authorId, 'POST_COMMENTATOR'],
      ]);
    }
    return this.view(comment, actor.user_id);
  }

  react(actor: UserDTO, groupId: string, commentId: string, type: ReactionTypeCoreApiModel): void {
    const comment = this.openForAnswers(actor, groupId, commentId);
    // Stored before anybody is told, because the counts in the update are read afresh for each
    // member.
    this.company.reactions.set(commentId, actor.user_id, type);
    this.tellReactions(comment, actor, type, 'CREATE');
  }

  takeBackReaction(actor: UserDTO, groupId: string, commentId: string): void {
    const comment = this.openForAnswers(actor, groupId, commentId);
    // The update needs the type that was removed. Where there was no reaction there is none, and
    // nobody is told.
    const type = this.company.reactions.remove(commentId, actor.user_id);
    if (type) {
      this.tellReactions(comment, actor, type, 'DELETE');
    }
  }

  reactingUsers(
    actor: UserDTO,
    groupId: string,
    commentId: string,
    query: URLSearchParams,
  ): UserReactionsPageDTO {
    // `find` comes first, so the list is refused wherever the comment itself would be.
    return this.company.reactions.users(this.find(actor, groupId, commentId).comment_id, query);
  }

  translate(
    actor: UserDTO,
    groupId: string,
    commentId: string,
    wanted: TranslationCreationDTO,
  ): CommentTranslationDTO | Answer {
    const comment = this.find(actor, groupId, commentId);
    // The callback gives the finished translation its form; until that is ready, the caller gets
    // an `Answer` with status 202 instead.
    return this.company.translations.translate(commentId, wanted, (translateText) => ({
      translation_status: 'SUCCESS',
      comment_id: commentId,
      translated_body: translateText(comment.body),
    }));
  }

  private on(postId: string): Comment[] {
    return this.comments.all().filter((comment) => comment.post_id === postId);
  }

  /**
   * A reaction needs both: a comment that isn't deleted, and a post that passes its own check for
   * answers.
   */
  private openForAnswers(actor: UserDTO, groupId: string, commentId: string): Comment {
    const comment = this.find(actor, groupId, commentId);
    this.company.posts.openForAnswers(actor, groupId, comment.post_id);
    return comment;
  }

  /** Everybody who had to do with the post hears of it, for one reason each. */
  private reportNew(actor: UserDTO, post: Post, { body }: Comment): void {
    const { activities, reactions } = this.company;
    // For a person listed more than once the later reason holds: Deniz in the spec has reacted and
    // commented, and is told as POST_COMMENTATOR. The new comment is already stored, so its author
    // is in the list too, yet gets no activity for it.
    activities.report(actor, activityOf('POST_COMMENT_CREATED', post, body), [
      ...reactions.userIds(post.post_id).map((userId) => [userId, 'POST_REACTING_USER'] as const),
      ...this.on(post.post_id).map((comment) => [comment.author_id, 'POST_COMMENTATOR'] as const),
      [post.author_id, 'POST_AUTHOR'],
    ]);
  }

  private announce(post: Post, comment: Comment, action: RealTimeChangeKind): void {
    const author = this.company.users.get(comment.author_id);
    // Every reader needs a view of their own, because `by_viewer` in the reaction counts differs
    // between them.
    this.company.tell(this.company.posts.readers(post), (userId) => ({
      type: 'PostCommentWithShortAuthorDTO',
      action,
      entity: { comment_dto: this.view(comment, userId), short_user_dto: author },
    }));
  }

  private tellReactions(
    { comment_id: commentId, group_id: groupId }: Comment,
    { user_id: actorId }: UserDTO,
    type: ReactionTypeCoreApiModel,
    action: RealTimeChangeKind,
  ): void {
    this.company.tell(this.company.groups.memberIds(groupId), (userId) => ({
      type: 'CommentReactionUpdateDTO',
      action,
      entity: {
        comment_id: commentId,
        reaction_count_dto_list: this.company.reactions.counts(commentId, userId),
        reacting_user_id: actorId,
        reaction_type: type,
      },
    }));
  }

  private view(comment: Comment, userId: string): CommentDTO {
    return { ...comment, reactions: this.company.reactions.counts(comment.comment_id, userId) };
  }
}

function activityOf(
  type: ActivityDTO['activity_type'],
  { post_id: postId, group_id: groupId }: Post,
  text: string,
): NewActivity {
  // The entity is the post even when the activity is about a comment, whose text appears only in
  // `entity_content`.
  return { activity_type: type, entity_id: postId, entity_content: text, parent_id: groupId };
}

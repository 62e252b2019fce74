/*
 * Keeps the comment threads of tasks and decides who may read, write, delete and react. Each
 * request first passes the task's access check; changes are then stored and sent as live news to
 * the people of the task, and writing and deleting are also reported as activities. Reactions live
 * in a store shared by the company, so a stored comment carries none, and its counts are filled in
 * for each viewer on the way out.
 */
import { type ActivityDTO } from '../../../src/core-api/activities/activities.dto';
import { type CommentDTO, type CommentsPageDTO } from '../../../src/core-api/comment.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type CreateTaskCommentDTO } from '../../../src/core-api/tasks/tasks.dto';
import { type UserDTO, type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { type Days } from '../days';
import { pageOf } from '../paging';
import { Records } from '../records';
import { type Task } from './task';
import { demoComments, demoReactions } from './task-comments.demo';

/** Read and written by the author of a task and those who got it. */
export class TaskComments {
  private readonly comments: Records<CommentDTO>;

  constructor(
    private readonly company: Company,
    days: Days,
  ) {
    // The reactions refer to the demo comments by id and go into the company's own store, which
    // must therefore exist before this object is built.
    this.comments = new Records('comment', (comment) => comment.comment_id, atStart(demoComments(days)));
    atStart(demoReactions).forEach((reaction) => company.reactions.set(...reaction));
  }

  /** The oldest first. */
  page(actor: UserDTO, taskId: string, query: URLSearchParams): CommentsPageDTO {
    // Called only for its refusal: someone who has nothing to do with the task gets no further.
    this.company.tasks.taskFor(actor, taskId);
    // The sequence number is the paging key. It never changes, so a cursor stays valid when
    // comments are deleted.
    const { entries, cursor } = pageOf(this.of(taskId), query, (each) => each.sequence_number, 'start');
    return { comments: entries.map((comment) => this.view(comment, actor.user_id)), cursor };
  }

  /**
   * Deleted comments remain in the thread but do not count.
   */
  countOf(taskId: string): number {
    return this.of(taskId).filter(({ deleted }) => !deleted).length;
  }

  /**
   * Sending the same client id again gives back the first comment instead of a second one. The
   * access and content checks run on a repeat too, as they come before the lookup.
   */
  write(actor: UserDTO, taskId: string, creation: CreateTaskCommentDTO): CommentDTO {
    const { client_content_id: clientId, body, attachments } = creation;
    const id = this.company.idFor(clientId);
    const task = this.company.tasks.taskFor(actor, taskId);
    refuseUnless(task.information.comments_enabled, 403, 'The task takes no comments');
    refuseUnless(body || attachments.length > 0, 400, 'The comment is empty');
    // Storing, live news and activities all happen inside the callback, so a repeat does not
    // announce the comment again.
    const comment = this.comments.once(clientId, () => {
      // Checked inside the callback, since a repeat would find its own comment here and be
      // refused.
      refuseUnless(!this.comments.find(id), 409, `There is a comment ${id} already`);
      // Deleted comments are still part of the length, so no number is given twice: after three
      // comments, one of them deleted, the next gets 4.
      const written = this.comments.add({
        comment_id: id,
        client_content_id: clientId,
        task_id: taskId,
        author_id: actor.user_id,
        created_at: this.company.clock.timestamp(),
        sequence_number: this.of(taskId).length + 1,
        body,
        reactions: [],
        attachments: this.company.files.describe(attachments),
      });
      this.tell(task, written, 'CREATE');
      this.report(actor, 'TASK_COMMENT_CREATED', written, [
        ...this.company.tasks.peopleOf(task).map((userId) => [userId, 'TASK_RECIPIENT'] as const),
        [task.information.author_id, 'TASK_AUTHOR'],
      ]);
      return written;
    });
    // The view is made outside the callback, so a repeat shows the reactions of the moment.
    return this.view(comment, actor.user_id);
  }

  /** Its place in the thread stays. The author of the task may delete every comment. */
  delete(actor: UserDTO, taskId: string, commentId: string): CommentDTO {
    const { task, comment } = this.find(actor, taskId, commentId);
    const authors = [comment.author_id, task.information.author_id];
    refuseUnless(authors.includes(actor.user_id), 403, 'The comment is not yours');
    // Deleting twice is no error: the second call changes and announces nothing.
    if (!comment.deleted) {
      // The report takes the text from the comment, so it must come before the text is blanked.
      // The live news comes after, so that viewers receive the emptied comment.
      this.report(actor, 'TASK_COMMENT_DELETED', comment, [[comment.author_id, 'TASK_RECIPIENT']]);
      Object.assign(comment, { deleted: true, body: '', attachments: [] });
      this.tell(task, comment, 'DELETE');
    }
    return this.view(comment, actor.user_id);
  }

  /**
   * The store must change before the news goes out, because the news carries fresh counts.
   */
  react(actor: UserDTO, taskId: string, commentId: string, type: ReactionTypeCoreApiModel): void {
    const { task } = this.find(actor, taskId, commentId);
    this.company.reactions.set(commentId, actor.user_id, type);
    this.tellReaction(task, commentId, actor, type, 'CREATE');
  }

  takeReactionBack(actor: UserDTO, taskId: string, commentId: string): void {
    const { task } = this.find(actor, taskId, commentId);
    // The removed type is needed for the news. If the actor had not reacted, nobody is told.
    const type = this.company.reactions.remove(commentId, actor.user_id);
    if (type) {
      this.tellReaction(task, commentId, actor, type, 'DELETE');
    }
  }

  reactingUsers(
    actor: UserDTO,
    taskId: string,
    commentId: string,
    query: URLSearchParams,
  ): UserReactionsPageDTO {
    // Refuses those who may not see the task, and comment ids from other tasks.
    this.find(actor, taskId, commentId);
    return this.company.reactions.users(commentId, query);
  }

  notification(actor: UserDTO, taskId: string, commentId: string): NotificationContentDTO {
    const { author_id: authorId, body, attachments } = this.find(actor, taskId, commentId).comment;
    // The parent id names the task that the comment belongs to.
    return { ...this.company.content.by(authorId, body, attachments), parent_id: taskId };
  }

  private of(taskId: string): CommentDTO[] {
    return this.comments.all().filter((comment) => comment.task_id === taskId);
  }

  /**
   * The way in for everything that concerns a single comment. Access to the task is checked before
   * the comment is looked up, and a comment of another task counts as not found, so a task id one
   * may see opens no foreign thread.
   */
  private find(actor: UserDTO, taskId: string, commentId: string): { task: Task; comment: CommentDTO } {
    const task = this.company.tasks.taskFor(actor, taskId);
    const comment = this.comments.get(commentId);
    refuseUnless(comment.task_id === taskId, 404, `Task ${taskId} has no comment ${commentId}`);
    return { task, comment };
  }

  /**
   * Makes a copy, so the counts, which say whether the viewer reacted, never end up in the stored
   * comment.
   */
  private view(comment: CommentDTO, viewerId: string): CommentDTO {
    return { ...comment, reactions: this.company.reactions.counts(comment.comment_id, viewerId) };
  }

  private report(
    actor: UserDTO,
    type: ActivityDTO['activity_type'],
    { comment_id: id, task_id: taskId, body }: CommentDTO,
    recipients: (readonly [userId: string, reason: ActivityDTO['topic_type']])[],
  ): void {
    this.company.activities.report(
      actor,
      { activity_type: type, entity_id: id, entity_content: body, parent_id: taskId },
      recipients,
    );
  }

  /**
   * The entity is built anew for each person, as the same comment looks different to those who
   * reacted to it.
   */
  private tell(task: Task, comment: CommentDTO, action: RealTimeChangeKind): void {
    this.company.tell(this.company.tasks.peopleOf(task), (userId) => ({
      type: 'TaskCommentDTO',
      action,
      entity: this.view(comment, userId),
    }));
  }

  /**
   * Sends the new counts as each viewer sees them, along with who reacted and which type was added
   * or taken back.
   */
  private tellReaction(
    task: Task,
    commentId: string,
    { user_id: userId }: UserDTO,
    type: ReactionTypeCoreApiModel,
    action: RealTimeChangeKind,
  ): void {
    this.company.tell(this.company.tasks.peopleOf(task), (viewerId) => ({
      type: 'TaskCommentReactionUpdateDTO',
      action,
      entity: {
        task_comment_id: commentId,
        reaction_count_dto_list: this.company.reactions.counts(commentId, viewerId),
        reacting_user_id: userId,
        reaction_type: type,
      },
    }));
  }
}

/*
 * Turns calls of the comments facade into store actions, and its queries into selections from the
 * thread that the store holds. The reducer and effects do the actual work, so the methods that
 * dispatch return at once and their outcome shows in the selected state. Subclasses supply the
 * actions, the feature and whatever differs between posts and tasks. Two things do not come from
 * the thread state: refused comments, which `RefusedWrites` lists, and the users behind reactions,
 * who go straight from the request to the caller.
 */
import { inject } from '@angular/core';
import { type ReactingUsers } from '@kavo/core-api/request/list-queries';
import { type UserReactionsPageDTO } from '@kavo/core-api/users/users.dto';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import { type CommentSubmitInput } from '@kavo/model/comments/pending-comment';
import { actorReaction } from '@kavo/model/reaction-changes';
import { mapReactionTypeToDto, type ReactionType } from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { readCursor } from '@kavo/model/read-cursor';
import { mapReactionUser } from '@kavo/model/users/user.mapper';
import { generateUuid } from '@kavo/platform/text/uuid';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map, type Observable } from 'rxjs';
import { browserTargetLanguage } from '../translations/target-language';
import { splitSearchTerm } from '../users/users.facade';
import { type CommentActions, type CommentAddress } from './comment.actions';
import { type CommentsFeature } from './comments-feature';
import { type CommentInput, CommentsFacade } from './comments.facade';

/** The comments on the post or task whose page is open. */
export abstract class ThreadFacade extends CommentsFacade {
  private readonly store = inject(Store);
  private readonly refused = inject(RefusedWrites);

  /**
   * Subclass fields are set only after this class is constructed. Read them inside methods, as
   * below; a field initializer here would still find them undefined.
   */
  protected abstract readonly actions: CommentActions;
  protected abstract readonly feature: CommentsFeature;
  protected abstract addressOf(comment: Comment): CommentAddress;
  /**
   * The result must keep the `parentId` of the input, since the reducer appends a pending comment
   * only to the thread with that id.
   */
  protected abstract buildPending(input: CommentSubmitInput & { groupId?: string }): Comment;
  protected abstract getReactingUsers(
    comment: Comment,
    ...query: ReactingUsers
  ): Observable<UserReactionsPageDTO>;

  getFeed() {
    return this.store.select(this.feature.selectComments);
  }

  getIsLoading() {
    return this.store.select(this.feature.selectLoading);
  }

  getHasFailed() {
    return this.store.select(this.feature.selectHasFailed);
  }

  getHasMore() {
    return this.store.select(this.feature.selectHasMore);
  }

  /**
   * The reducer ignores this while a load is awaited or nothing is left, unless the last try has
   * failed.
   */
  loadMore(): void {
    this.store.dispatch(this.actions.loadMore({ all: false }));
  }

  /**
   * Unlike `loadMore`, this also takes effect during a load, whose goal it moves to the end of the
   * thread.
   */
  loadRest(): void {
    this.store.dispatch(this.actions.loadMore({ all: true }));
  }

  /**
   * While a comment is pending the list is empty, and that gap makes an unchanged list count as
   * new afterwards: with A refused, sending B gives [A], [], [A]. The deep comparison is needed
   * because each change of the feed builds a new array, even if the same comments are in it.
   */
  getRejectedComments() {
    return combineLatest([
      this.refused.list$(this.actions.addPendingComment),
      this.store.select(this.feature.selectParentId),
      this.getFeed().pipe(map((thread) => thread.some(({ pending }) => pending))),
    ]).pipe(
      map(([refused, held, isSending]) =>
        isSending ? [] : refused.map(({ comment }) => comment).filter(({ parentId }) => parentId === held),
      ),
      distinctUntilChanged<Comment[]>(deepEqual),
    );
  }

  giveBack({ id }: Comment, show: () => Promise<boolean>): void {
    void this.refused.giveBack(id, show);
  }

  /**
   * Compares by reference, so changes to other comments emit nothing. A comment that is not in the
   * thread gives undefined.
   */
  getTranslation(commentId: string) {
    return this.getFeed().pipe(
      map((thread) => thread.find(({ id }) => id === commentId)?.translation),
      distinctUntilChanged(),
    );
  }

  updateShowTranslation(commentId: string, showTranslation: boolean): void {
    this.store.dispatch(this.actions.updateShowTranslation({ commentId, showTranslation }));
  }

  translate(comment: Comment): void {
    this.store.dispatch(
      this.actions.translateComment({ ...this.addressOf(comment), language: browserTargetLanguage() }),
    );
  }

  initComments(thread: { id: string; parentId?: string }): void {
    this.store.dispatch(this.actions.initCommentsFeed(thread));
  }

  leaveComments(id: string): void {
    this.store.dispatch(this.actions.commentsFeedLeft({ id }));
  }

  submitComment(input: CommentInput): void {
    // An id from the caller is kept. The resolved one has to follow `...input` below, where an
    // explicit undefined would otherwise overwrite it. Later the reducer finds the comment by this
    // id if it has to remove it.
    const { clientMessageId = generateUuid() } = input;
    const comment = this.buildPending({
      ...input,
      clientMessageId,
      timestamp: Date.now(),
      actorId: currentActor.id ?? '',
    });
    // The reducer also asks for all remaining pages, so the new comment does not stand after a
    // gap.
    this.store.dispatch(this.actions.addPendingComment({ comment, clientMessageId }));
  }

  deleteComment(comment: Comment): void {
    // The thread marks the comment as deleted at once; `commentDeletedFailure` takes the mark
    // back.
    this.store.dispatch(this.actions.deleteComment(this.addressOf(comment)));
  }

  addReaction(reaction: ReactionType, add: boolean, comment: Comment): void {
    const change = add ? this.actions.actorAddedReaction : this.actions.actorRemovedReaction;
    // `former` is read from the comment as passed in, so callers must hand over its state before
    // the change. If the user had A and adds B, `former` is A, which the reducer uses when B is
    // refused.
    this.store.dispatch(
      change({ ...this.addressOf(comment), reaction, former: actorReaction(comment.reactions) }),
    );
  }

  requestUserReactions$(
    { comment, reactionType }: { id: string; comment: Comment; reactionType?: ReactionType },
    count: number,
    after?: string | null,
    searchTerm?: string | null,
  ) {
    // These arguments go by position and have to follow the order of `ReactingUsers`. Without a
    // `reactionType`, undefined is passed on unmapped.
    return this.getReactingUsers(
      comment,
      count,
      reactionType && mapReactionTypeToDto(reactionType),
      after,
      'FIRSTNAME',
      splitSearchTerm(searchTerm),
    ).pipe(
      map(({ users, cursor }) => ({ users: readAll(users, mapReactionUser), cursor: readCursor(cursor) })),
    );
  }
}

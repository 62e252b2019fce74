import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import { pendingPostComment } from '@kavo/model/comments/pending-comment';
import { actorReaction } from '@kavo/model/reaction-changes';
import { mapReactionTypeToDto, type ReactionType } from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { mapReactionUser } from '@kavo/model/users/user.mapper';
import { generateUuid } from '@kavo/platform/text/uuid';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, map, of } from 'rxjs';
import { type CommentInput, CommentsFacade } from '../comments/comments.facade';
import { browserTargetLanguage } from '../translations/target-language';
import { splitSearchTerm } from '../users/users.facade';
import { CommentsActions } from './comments.actions';
import { commentsFeature } from './comments.reducer';

/** The comments on the post whose page is open; all of them are loaded at once. */
@Injectable({ providedIn: 'root' })
export class PostCommentsFacade extends CommentsFacade {
  private readonly store = inject(Store);
  private readonly refused = inject(RefusedWrites);
  private readonly api = inject(GroupsApiService);

  getFeed() {
    return this.store.select(commentsFeature.selectComments);
  }

  getIsLoading() {
    return this.store.select(commentsFeature.selectLoading);
  }

  getHasFailed() {
    return this.store.select(commentsFeature.selectHasFailed);
  }

  getHasMore() {
    return of(false);
  }

  loadMore(): void {
    this.store.dispatch(CommentsActions.commentsRequested());
  }

  getRejectedComments() {
    return combineLatest([
      this.refused.list$(CommentsActions.addPendingComment),
      this.store.select(commentsFeature.selectPostId),
      this.getFeed().pipe(map((thread) => thread.some(({ pending }) => pending))),
    ]).pipe(
      map(([refused, postId, isSending]) =>
        isSending ? [] : refused.map(({ comment }) => comment).filter(({ parentId }) => parentId === postId),
      ),
      distinctUntilChanged<Comment[]>(deepEqual),
    );
  }

  giveBack({ id }: Comment, show: () => Promise<boolean>): void {
    void this.refused.giveBack(id, show);
  }

  getTranslation(commentId: string) {
    return this.getFeed().pipe(
      map((thread) => thread.find(({ id }) => id === commentId)?.translation),
      distinctUntilChanged(),
    );
  }

  updateShowTranslation(commentId: string, showTranslation: boolean): void {
    this.store.dispatch(CommentsActions.updateShowTranslation({ commentId, showTranslation }));
  }

  translate(comment: Comment): void {
    this.store.dispatch(
      CommentsActions.translateComment({ ...addressOf(comment), language: browserTargetLanguage() }),
    );
  }

  initComments({ id, parentId = '' }: { id: string; parentId?: string }): void {
    this.store.dispatch(CommentsActions.initCommentsFeed({ id, parentId }));
  }

  submitComment({ groupId = '', ...input }: CommentInput): void {
    const clientMessageId = generateUuid();
    const comment = pendingPostComment({
      ...input,
      groupId,
      clientMessageId,
      timestamp: Date.now(),
      actorId: currentActor.id ?? '',
    });
    this.store.dispatch(CommentsActions.addPendingComment({ comment, clientMessageId }));
  }

  deleteComment(comment: Comment): void {
    this.store.dispatch(CommentsActions.deleteComment(addressOf(comment)));
  }

  addReaction(reaction: ReactionType, add: boolean, comment: Comment): void {
    const change = add ? CommentsActions.actorAddedReaction : CommentsActions.actorRemovedReaction;
    this.store.dispatch(
      change({ ...addressOf(comment), reaction, former: actorReaction(comment.reactions) }),
    );
  }

  requestUserReactions$(
    { id, comment, reactionType }: { id: string; comment: Comment; reactionType?: ReactionType },
    count: number,
    after?: string | null,
    searchTerm?: string | null,
  ) {
    const { groupId, postId } = addressOf(comment);
    return this.api
      .getCommentReactions(
        groupId,
        postId,
        id,
        count,
        reactionType && mapReactionTypeToDto(reactionType),
        after,
        'FIRSTNAME',
        splitSearchTerm(searchTerm),
      )
      .pipe(map(({ users, cursor }) => ({ users: readAll(users, mapReactionUser), cursor })));
  }
}

const addressOf = ({ groupId = '', parentId, id }: Comment) => ({ groupId, postId: parentId, commentId: id });

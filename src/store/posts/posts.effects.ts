import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type PostTranslationDTO } from '@kavo/core-api/groups/posts.dto';
import { isForbidden } from '@kavo/core/http/error-status';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Post, type PostTranslation } from '@kavo/model/posts/post';
import { withPostImageUrls } from '@kavo/model/posts/post.mapper';
import { type TextKey } from '@kavo/translations/text-key';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import {
  catchError,
  defer,
  filter,
  groupBy,
  map,
  merge,
  mergeMap,
  of,
  switchMap,
  takeUntil,
  tap,
  throttleTime,
  timer,
  withLatestFrom,
} from 'rxjs';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { sliceLife } from '../state-cache/slice-life';
import { storedStates } from '../state-cache/stored-states';
import { pollTranslation } from '../translations/poll-translation';
import { browserTargetLanguage } from '../translations/target-language';
import { PostFeedActions } from './post-feed.actions';
import { PostsActions, PostsApiActions } from './posts.actions';
import { PostsFacade } from './posts.facade';
import { postsFeature } from './posts.reducer';
import { PostsSelectors } from './posts.selectors';
import { initialPostsState, postsAdapter } from './posts.state';

/** In milliseconds: how much later than an answer the live channel may tell what that already knows. */
const LATEST_MESSAGE = 5_000;
/** Between two requests for a post that many people comment on. */
const RECOUNT_PAUSE = 30_000;

/** The last page may have closed while a translation or a vote was on its way. Nothing would ever end that mark. */
const withoutRequests = (post: Post): Post => ({
  ...post,
  votingLoading: false,
  translation: post.translation.status === 'PENDING' ? { status: 'INITIAL' } : post.translation,
});

export const postsLife = sliceLife({
  feature: postsFeature,
  initialState: initialPostsState,
  stored: storedStates.posts,
  fields: ['entities', 'ids'],
  unpack: () => async (stored) => postsAdapter.map(withoutRequests, stored),
  restored: PostsActions.groupPostsLoadedFromCache,
  savedAfter: [PostsActions.upsertManyPosts],
});

@Injectable()
export class PostsEffects {
  private readonly actions = inject(Actions);
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);
  private readonly posts = inject(PostsFacade);
  private readonly writes = inject(OptimisticContentHandlerService);
  private readonly snackbars = inject(SnackbarService);

  /** By an earlier page. */
  readonly findDeleted$ = createEffect(() =>
    defer(() => this.writes.listUnsent(PostsApiActions.deletePost)).pipe(
      map((deletions) =>
        PostsActions.unsentDeletionsFound({ postIds: deletions.map(({ postId }) => postId) }),
      ),
    ),
  );

  readonly sayDeleted$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(PostsActions.deletePostSuccess),
        tap(() => this.snackbars.dispatchStandard('POST.delete.succeeded', { withTranslation: true })),
      ),
    { dispatch: false },
  );

  readonly sayFailure$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(
          PostsActions.deletePostFail,
          PostsApiActions.postRequestFailed,
          PostsApiActions.actorReactedFailure,
          PostsApiActions.actorDislikedPostFailure,
          PostsApiActions.voteSurveyChoiceFailure,
        ),
        tap((action) => this.snackbars.dispatchError(textOf(action), { withTranslation: true })),
      ),
    { dispatch: false },
  );

  readonly postRequestFailed$ = createEffect(() =>
    this.actions.pipe(
      ofType(PostsApiActions.postRequestFailed),
      mergeMap(({ groupId, postId, responseStatus }) => {
        switch (responseStatus) {
          case 403:
            return [PostFeedActions.groupDeleted({ groupId })];
          case 404:
          case 410:
            return [PostsApiActions.postNotFound({ groupId, postId })];
          default:
            return [];
        }
      }),
    ),
  );

  readonly translate$ = createEffect(() =>
    this.actions.pipe(
      ofType(PostsActions.translatePost),
      groupBy(({ postId }) => postId),
      mergeMap((ofPost) =>
        ofPost.pipe(
          switchMap(({ groupId, postId, language }) =>
            pollTranslation(() =>
              this.api.getTranslation(groupId, postId, { target_language: language }, 'response'),
            ).pipe(
              map((dto) =>
                PostsApiActions.translatePostComplete({ postId, translation: toTranslation(groupId, dto) }),
              ),
              catchError(() => {
                this.snackbars.dispatchError('POST.translation.failed', { withTranslation: true });
                return of(PostsApiActions.updateTranslatePostStatus({ postId, status: 'FAILURE' }));
              }),
            ),
          ),
        ),
      ),
    ),
  );

  /**
   * A comment that is told soon after an answer may have been counted in it, or left out where it was deleted, and one that was
   * told before it kept its count from being taken: only the server knows.
   */
  readonly countCommentsAnew$ = createEffect(
    () =>
      this.actions.pipe(
        ofType(PostsActions.upsertManyPosts, PostsActions.upsertSinglePost),
        map((action) => ('posts' in action ? action.posts : [action.post])),
        withLatestFrom(this.store.select(PostsSelectors.selectEntities)),
        mergeMap(([answered, held]) =>
          merge(
            answered.filter(({ id, commentsCount }) => held[id]?.commentsCount !== commentsCount),
            this.actions.pipe(
              ofType(RealTimeActions.commentCreated, RealTimeActions.commentDeleted),
              map((action) => ('comment' in action ? action.comment : action.deletedComment)),
              mergeMap(({ parentId }) => answered.filter(({ id }) => id === parentId)),
              takeUntil(timer(LATEST_MESSAGE)),
            ),
          ),
        ),
        groupBy(({ id }) => id),
        mergeMap((ofPost) => ofPost.pipe(throttleTime(RECOUNT_PAUSE, undefined, { trailing: true }))),
        tap((post) => this.posts.refreshPost(post)),
      ),
    { dispatch: false },
  );

  /** A post that is read in translation is translated anew when it changes; whoever went back to the original stays there. */
  readonly translateAgain$ = createEffect(() =>
    this.actions.pipe(
      ofType(RealTimeActions.postUpdated),
      withLatestFrom(this.store.select(PostsSelectors.selectEntities)),
      filter(([{ post }, posts]) => (posts[post.id]?.translation.status ?? 'INITIAL') !== 'INITIAL'),
      map(([{ post }, posts]) =>
        posts[post.id]?.translation.showTranslation === false
          ? PostsApiActions.updateTranslatePostStatus({ postId: post.id, status: 'INITIAL' })
          : PostsActions.translatePost({
              groupId: post.groupId,
              postId: post.id,
              language: browserTargetLanguage(),
            }),
      ),
    ),
  );
}

function textOf(action: { type: string; error?: unknown; responseStatus?: number }): TextKey {
  switch (action.type) {
    case PostsActions.deletePostFail.type:
      return 'POST.delete.failed';
    case PostsApiActions.postRequestFailed.type:
      return [404, 410].includes(action.responseStatus ?? 0)
        ? 'ACTIVITIES.deletedContent'
        : 'POST.load.failed';
    default:
      return isForbidden(action.error) ? 'GROUP.MEMBERS.error.403' : 'GROUP.MEMBERS.error.default';
  }
}

function toTranslation(groupId: string, dto: PostTranslationDTO): Omit<PostTranslation, 'status'> {
  return {
    id: dto.post_id,
    title: dto.translated_title,
    body: withPostImageUrls(groupId, dto.translated_body),
    surveyChoices: dto.translated_survey_choices?.map((choice) => ({
      id: choice.survey_choice_id,
      title: choice.translated_title,
    })),
    language: dto.target_language,
  };
}

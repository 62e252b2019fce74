import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { GroupsApiService } from '@kavo/core-api/groups/groups-api.service';
import { type PostsPageDTO } from '@kavo/core-api/groups/posts.dto';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { type Asked, note } from '@kavo/model/answers';
import { type Post, type PostTranslation, type SurveyChoice } from '@kavo/model/posts/post';
import { POST_FEED_PAGE_SIZE, type PostFeed } from '@kavo/model/posts/post-feed';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import {
  type PostContent,
  type PostCreateInput,
  toPostContent,
  toPostCreateDto,
  toPostUpdateDto,
} from '@kavo/model/posts/post.requests';
import { type ReactionType } from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { Result } from '@kavo/platform/requests/result';
import { retryServerErrors } from '@kavo/platform/requests/retry-server-errors';
import { Store } from '@ngrx/store';
import {
  catchError,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  skipWhile,
  switchMap,
  tap,
} from 'rxjs';
import { newest } from '../newest';
import { browserTargetLanguage } from '../translations/target-language';
import { PostFeedActions } from './post-feed.actions';
import { selectPostFeeds } from './post-feeds.reducer';
import { type PostsPage, toPostsPage } from './post-pages';
import { PostsActions, PostsApiActions } from './posts.actions';
import { type HighlightedPost, PostsSelectors } from './posts.selectors';

/** The posts of all screens: these keep ids, so that a change shows wherever a post is visible. */
@Injectable({ providedIn: 'root' })
export class PostsFacade {
  private readonly store = inject(Store);
  private readonly api = inject(GroupsApiService);
  private readonly held = this.store.selectSignal(PostsSelectors.selectEntities);
  private readonly cached = this.store.selectSignal(PostsSelectors.selectCached);
  private readonly writes = inject(OptimisticContentHandlerService);

  readonly loadingStatus$ = this.store.select(PostsSelectors.selectLoadingStatus);

  getAllPosts(): Observable<Post[]> {
    return this.store.select(PostsSelectors.selectAllPosts);
  }

  getPostById(postId: string): Observable<Post | undefined> {
    return this.store.select((state) => PostsSelectors.selectEntities(state)[postId]);
  }

  /** Nothing before the first page has arrived. */
  getHighlightedPosts(): Observable<HighlightedPost[]> {
    return this.store
      .select((state) =>
        PostsSelectors.selectLoadingStatus(state) === 'Loaded'
          ? PostsSelectors.selectHighlightedPosts(state)
          : undefined,
      )
      .pipe(
        filter((posts) => posts !== undefined),
        distinctUntilChanged((before, now) => signatureOf(before) === signatureOf(now)),
      );
  }

  /** To be called before posts are asked for; their answer is taken with it. */
  note(posts = this.held()): Asked<Post> {
    return note(posts, (id) => this.writes.fieldsUnderWay<Post>(id));
  }

  /** Gives back those that were not deleted meanwhile. What the server may still refuse to delete keeps its place. */
  upsertManyPosts(posts: Post[], asked = this.note()): Post[] {
    const taken = posts.map((post) => this.withDeletion(post));
    this.store.dispatch(PostsActions.upsertManyPosts({ posts: taken, asked: this.withCached(asked) }));
    return posts.filter(({ id }) => !this.held()[id]?.deleted || this.isBeingDeleted(id));
  }

  postLoaded(post: Post, asked = this.note()): void {
    this.store.dispatch(
      PostsActions.upsertSinglePost({ post: this.withDeletion(post), asked: this.withCached(asked) }),
    );
  }

  /** All that there are. */
  highlightsLoaded(postIds: string[], asked: Asked<Post>): void {
    this.store.dispatch(PostsActions.highlightsLoaded({ postIds, asked: this.withCached(asked) }));
  }

  /** Of a group: those that are published, or those that are planned. */
  loadNewest(groupId: string, arePublished: boolean): Observable<Post[]> {
    return this.api
      .getAllPosts(groupId, POST_FEED_PAGE_SIZE, undefined, undefined, arePublished)
      .pipe(map(({ posts }) => readAll(posts, fromPostDto)));
  }

  /** Of any list. A post that cannot be read costs itself, not its page. */
  loadPage(request: Observable<PostsPageDTO>, isScheduled = false): Observable<PostsPage> {
    return defer(() => {
      const asked = this.note();
      return request.pipe(
        map((page) => {
          const posts = readAll(page.posts, fromPostDto);
          if (posts.length === 0 && page.posts.length > 0) {
            // An empty list would say that nobody has written anything.
            throw new TypeError('None of the posts can be read');
          }
          return toPostsPage(this.upsertManyPosts(posts, asked), page, isScheduled);
        }),
      );
    });
  }

  /** Those of the last visit may have come later, but are older than any answer. */
  private withCached(asked: Asked<Post>): Asked<Post> {
    return { ...this.note(this.cached()), ...asked };
  }

  /** The server may still be finding out in which language a new post is. */
  postCreated(post: Post): void {
    const language = post.language ?? this.held()[post.id]?.language;
    this.store.dispatch(PostFeedActions.postCreated({ post: { ...post, language } }));
  }

  editPost(post: Post): void {
    this.store.dispatch(PostFeedActions.postUpdated({ post }));
  }

  deletePost({ groupId, id: postId }: Post): void {
    this.store.dispatch(PostsApiActions.deletePost({ groupId, postId }));
  }

  getPostFeedById(feedId: string): Observable<PostFeed | undefined> {
    return this.store.select((state) => selectPostFeeds(state)[feedId]);
  }

  isFeedLoading(feedId: string): Observable<boolean> {
    return this.getPostFeedById(feedId).pipe(
      map((feed) => feed?.loading ?? false),
      distinctUntilChanged(),
    );
  }

  feedSelected(feedId: string): void {
    this.store.dispatch(PostFeedActions.feedSelected({ feedId }));
  }

  loadMore(feedId: string): void {
    this.store.dispatch(PostFeedActions.feedLoadMore({ feedId }));
  }

  addReaction(reaction: ReactionType, add: boolean, post: Post): void {
    this.store.dispatch(
      add
        ? PostsActions.actorReacted({ post, reaction })
        : PostsActions.actorDislikedPost({ post, reaction }),
    );
  }

  getTranslation(postId: string): Observable<PostTranslation | undefined> {
    return this.getPostById(postId).pipe(
      map((post) => post?.translation),
      distinctUntilChanged(),
    );
  }

  updateShowTranslation(id: string, showTranslation: boolean): void {
    this.store.dispatch(PostsActions.updateShowTranslation({ id, showTranslation }));
  }

  translate(groupId: string, postId: string): void {
    this.store.dispatch(PostsActions.translatePost({ groupId, postId, language: browserTargetLanguage() }));
  }

  /** In translation while that is shown, but never in an editor. */
  getSurveyChoicesByPostId({
    postId,
    editMode = false,
  }: {
    postId: string;
    editMode?: boolean;
  }): Observable<SurveyChoice[] | undefined> {
    return this.getPostById(postId).pipe(
      map((post) => {
        const translated = post?.translation.showTranslation && !editMode && post.translation.surveyChoices;
        return translated
          ? post.surveyChoices?.map((choice) => ({
              ...choice,
              title: translated.find(({ id }) => id === choice.id)?.title ?? '',
            }))
          : post?.surveyChoices;
      }),
    );
  }

  voteSurveyChoice(surveyChoices: SurveyChoice[], post: Post): void {
    this.store.dispatch(PostsActions.voteSurveyChoice({ surveyChoices, post }));
  }

  /** Whether a vote is on its way. */
  voteSurveyChoiceSuccess(postId: string): Observable<boolean> {
    return this.getPostById(postId).pipe(
      map((post) => post?.votingLoading ?? false),
      distinctUntilChanged(),
    );
  }

  /** The caller tells the store of the answer by `postCreated`. */
  createPost(input: PostCreateInput): Observable<Post> {
    return this.api.createPost(input.groupId, toPostCreateDto(input)).pipe(map(fromPostDto));
  }

  /**
   * The server takes posts only as a whole, so the change is made to the post as it is there now: what others have changed
   * would be undone. The caller tells the store of the answer by `editPost`.
   */
  changePost({ groupId, id }: Post, change: (newest: PostContent) => PostContent): Observable<Post> {
    const held = () => this.held()[id];
    return newest(held, this.loadPost(groupId, id)).pipe(
      map((post) => toPostUpdateDto(post, change(toPostContent(post)))),
      switchMap((dto) => newest(held, this.api.updatePostV2(groupId, id, dto).pipe(map(fromPostDto)))),
    );
  }

  /** Brings in what has changed while the live channel was lost. When that fails, the post at hand serves. */
  refreshPost({ groupId, id }: Post): void {
    const asked = this.note();
    this.loadPost(groupId, id)
      .pipe(catchError(() => EMPTY))
      .subscribe((post) => this.postLoaded(post, asked));
  }

  /** What is held, with its changes; a failure when the server doesn't give the post. */
  fetchPost(groupId: string, postId: string): Observable<Result<Post>> {
    const asked = this.note();
    const request = this.loadPost(groupId, postId).pipe(
      retryServerErrors(),
      tap({
        next: (post) => this.postLoaded(post, asked),
        error: (error: unknown) => {
          if (error instanceof HttpErrorResponse) {
            this.store.dispatch(
              PostsApiActions.postRequestFailed({ groupId, postId, responseStatus: error.status }),
            );
          }
        },
      }),
      map(() => this.held()[postId]),
      // The user may be deleting it.
      filter((post): post is Post => !!post?.deleted),
      Result.pipe<Post>(),
    );
    const held = this.getPostById(postId).pipe(
      filter((post) => post !== undefined),
      // A post of a group that the user had left may be there again; the server knows.
      skipWhile(({ deleted }) => deleted),
      map(Result.Success),
    );
    return merge(held, request);
  }

  private withDeletion(post: Post): Post {
    return this.isBeingDeleted(post.id) ? { ...post, deleted: true } : post;
  }

  private isBeingDeleted(postId: string): boolean {
    return this.writes.fieldsUnderWay<Post>(postId).includes('deleted');
  }

  private loadPost(groupId: string, postId: string): Observable<Post> {
    return this.api.getPost(groupId, postId).pipe(map(fromPostDto));
  }
}

const signatureOf = (posts: readonly HighlightedPost[]) =>
  posts.map(({ postId, updatedAt }) => `${postId} ${updatedAt.getTime()}`).join();

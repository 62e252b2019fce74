import { inject, Injectable, InjectionToken, type Provider } from '@angular/core';
import { ExternalPostApiService } from '@kavo/core-api/external-post/external-post-api.service';
import { untilAnswered } from '@kavo/core/http/load-patiently';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  defer,
  filter,
  finalize,
  first,
  map,
  type Observable,
  of,
  switchMap,
} from 'rxjs';
import { GroupsFacade } from '../groups/groups.facade';
import { PostsFacade } from '../posts/posts.facade';
import { PostsSelectors } from '../posts/posts.selectors';
import { type PostSeen, PostSeenActions } from './post-seen.actions';
import { postSeenFeature } from './post-seen.reducer';

/** For how many milliseconds a title must be in view before its post counts as seen. */
export const POST_SEEN_DEBOUNCE_TIME = new InjectionToken<number>('POST_SEEN_DEBOUNCE_TIME');

export function providePostSeenDebounceTime(milliseconds: number): Provider {
  return { provide: POST_SEEN_DEBOUNCE_TIME, useValue: milliseconds };
}

@Injectable({ providedIn: 'root' })
export class PostSeenFacade {
  private readonly store = inject(Store);
  private readonly api = inject(ExternalPostApiService);
  private readonly groups = inject(GroupsFacade);
  private readonly posts = inject(PostsFacade);
  private readonly runtimeConfig = inject(RuntimeConfigService);
  private readonly held = this.store.selectSignal(PostsSelectors.selectEntities);
  private readonly seen = this.store.selectSignal(postSeenFeature.selectPostSeen);

  isFeatureEnabled(): boolean {
    return this.runtimeConfig.postsSeenEnabled;
  }

  /** Once for each post. One's own was never unread; of the others the server tells later how many still are. */
  markAsSeen(postSeen: PostSeen, groupId: string): void {
    if (!this.seen().entities[postSeen.id]) {
      this.store.dispatch(PostSeenActions.markPostAsSeen({ postSeen }));
      if (this.held()[postSeen.id]?.authorId !== currentActor.id) {
        this.groups.decrementGroupUnreadCount(groupId, postSeen.id);
      }
    }
  }

  selectCount(postId: string): Observable<number | undefined> {
    return this.store.select((state) => postSeenFeature.selectCounts(state).entities[postId]?.count);
  }

  /** Asks the server unless the count is held and up to date; to be subscribed to as long as the count is shown. */
  getCountByPostId(postId: string, groupId: string): Observable<number | undefined> {
    return defer(() => {
      const request = this.fetchCount(postId, groupId);
      return this.selectCount(postId).pipe(finalize(() => request.unsubscribe()));
    });
  }

  fetchCount(postId: string, groupId: string) {
    return this.canViewCount(postId, groupId)
      .pipe(
        filter((canView) => canView && this.isFeatureEnabled()),
        switchMap(() => this.store.select((state) => isCountWanted(state, postId))),
        filter(Boolean),
        switchMap(() => this.performFetchCountByPostId(postId)),
      )
      .subscribe((action) => this.store.dispatch(action));
  }

  /** Those who lead the group and whoever wrote the post. */
  canViewCount(postId: string, groupId: string): Observable<boolean> {
    return combineLatest([
      this.groups.getGroupById(groupId).pipe(
        map((group) => group?.actor),
        first((actor) => !!actor),
      ),
      this.posts.getPostById(postId).pipe(first((post) => !!post)),
    ]).pipe(map(([actor, post]) => actor?.role === 'admin' || post?.authorId === currentActor.id));
  }

  private performFetchCountByPostId(id: string) {
    return this.api.getPostSeenCount(id).pipe(
      untilAnswered(),
      map(({ count }) => PostSeenActions.fetchCountByPostIdSuccess({ id, count })),
      catchError((error: unknown) => of(PostSeenActions.fetchCountByPostIdFailure({ error }))),
    );
  }
}

/** One that has got old is asked for when the live channel is back, and tells of what follows. Without it nobody tells of the first readers. */
function isCountWanted(state: object, postId: string): boolean {
  const held = postSeenFeature.selectCounts(state).entities[postId];
  return !held || (realTimeFeature.selectSocketOpen(state) ? held.isOld : !held.count);
}

import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { createEntityAdapter, type EntityState } from '@ngrx/entity';
import { createFeature, createReducer, createSelector, on } from '@ngrx/store';
import { type PostSeen, PostSeenActions, type PostSeenCount } from './post-seen.actions';

interface HeldCount extends PostSeenCount {
  /** Whether the live channel, which tells of each change, was closed since. */
  isOld: boolean;
}

export interface PostSeenState {
  postSeen: EntityState<PostSeen>;
  counts: EntityState<HeldCount>;
}

const seenAdapter = createEntityAdapter<PostSeen>();
const countsAdapter = createEntityAdapter<HeldCount>();

export const initialPostSeenState: PostSeenState = {
  postSeen: seenAdapter.getInitialState(),
  counts: countsAdapter.getInitialState(),
};

/** Of those that the server knows, so many are kept. */
const MOST_KEPT = 100;

/** Two tabs see different posts; what one of them has reported is known. */
export function joinSeen(own: PostSeenState, { postSeen: stored }: PostSeenState): PostSeenState {
  const isReported = (id: string) => !!own.postSeen.entities[id]?.synced || !!stored.entities[id]?.synced;
  const all = allOf(seenAdapter.upsertMany(allOf(own.postSeen), stored)).map((seen) => ({
    ...seen,
    synced: isReported(seen.id),
  }));
  const kept = [
    ...all.filter(({ synced }) => synced).slice(-MOST_KEPT),
    ...all.filter(({ synced }) => !synced),
  ];
  return { ...own, postSeen: seenAdapter.setAll(kept, stored) };
}

const reducer = createReducer(
  initialPostSeenState,
  on(PostSeenActions.markPostAsSeen, (state, { postSeen }) => ({
    ...state,
    postSeen: seenAdapter.addOne(postSeen, state.postSeen),
  })),
  on(PostSeenActions.restoredPostSeenEntities, (state, { entities }) => ({
    ...state,
    postSeen: seenAdapter.upsertMany(entities, state.postSeen),
  })),
  on(PostSeenActions.sendPostSeenSuccess, (state, { keys }) => ({
    ...state,
    postSeen: seenAdapter.updateMany(
      keys.map((id) => ({ id, changes: { synced: true } })),
      state.postSeen,
    ),
  })),
  on(PostSeenActions.fetchCountByPostIdSuccess, (state, { id, count }) => ({
    ...state,
    counts: countsAdapter.upsertOne({ id, count, isOld: false }, state.counts),
  })),
  on(RealTimeActions.socketClosed, (state) => ({
    ...state,
    counts: countsAdapter.map((count) => ({ ...count, isOld: true }), state.counts),
  })),
);

export const postSeenFeature = createFeature({
  name: 'post-seen',
  reducer,
  extraSelectors: ({ selectPostSeen }) => ({
    selectUnsent: createSelector(selectPostSeen, (seen) => unsentOf(seen)),
  }),
});

export const allOf = ({ ids, entities }: EntityState<PostSeen>) => ids.flatMap((id) => entities[id] ?? []);

const unsentOf = (seen: EntityState<PostSeen>) => allOf(seen).filter(({ synced }) => !synced);

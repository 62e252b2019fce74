import { TestBed } from '@angular/core/testing';
import { startStore } from '../store.fixture';
import { provideGroupsStore } from '../groups/provide-groups-store';
import { providePostsStore } from '../posts/provide-posts-store';
import { type PostSeen, PostSeenActions } from './post-seen.actions';
import { PostSeenFacade } from './post-seen.facade';
import { joinSeen, postSeenFeature } from './post-seen.reducer';
import { providePostSeenStore } from './provide-post-seen-store';

it('reports what was seen within a minute, once, and again when the server did not take it', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'clearTimeout', 'clearInterval', 'Date'] });
  vi.spyOn(console, 'error').mockReturnValue();
  const { http } = startStore([provideGroupsStore(), providePostsStore(), providePostSeenStore()], {
    postsSeenEnabled: true,
  });
  const reports = () => http.match(({ url }) => url.endsWith('/post-seens'));
  const seen = TestBed.inject(PostSeenFacade);
  const see = (id: string) => seen.markAsSeen({ id, createdAt: '2026-03-01T10:00:00Z' }, 'shift');

  ['a', 'a', 'b'].forEach(see);
  vi.advanceTimersByTime(60_000);
  const [first, ...others] = reports();
  expect(others).toEqual([]);
  first!.flush(null, { status: 400, statusText: 'Bad Request' });

  vi.advanceTimersByTime(60_000);
  const [second] = reports();
  expect(second!.request.body).toEqual({
    postSeenDTOs: {
      post_seens: ['a', 'b'].map((post_id) => ({ post_id, created_at: '2026-03-01T10:00:00Z' })),
    },
  });
  second!.flush(null);
  vi.advanceTimersByTime(120_000);
  expect(reports()).toEqual([]);
  vi.useRealTimers();
});

it('puts together what two tabs have seen, and knows what one of them has reported', () => {
  const state = (...postSeen: PostSeen[]) =>
    postSeenFeature.reducer(undefined, PostSeenActions.restoredPostSeenEntities({ entities: postSeen }));
  const seen = (id: string, synced = false) => ({ id, createdAt: '2026-03-01T10:00:00Z', synced });
  const joined = joinSeen(state(seen('a'), seen('b', true)), state(seen('b'), seen('c')));
  expect(postSeenFeature.selectUnsent({ 'post-seen': joined }).map(({ id }) => id)).toEqual(['c', 'a']);
  expect(joined.postSeen.entities['b']).toEqual(seen('b', true));
});

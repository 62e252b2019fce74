import { TestBed } from '@angular/core/testing';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { realTimeFeature } from '@kavo/real-time/real-time.reducer';
import { provideState } from '@ngrx/store';
import { firstValueFrom } from 'rxjs';
import { latest, startStore } from '../store.fixture';
import { GroupsFacade } from '../groups/groups.facade';
import { provideGroupsStore } from '../groups/provide-groups-store';
import { PostsFacade } from '../posts/posts.facade';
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
  first!.flush(null, { status: 502, statusText: 'Bad Gateway' });
  vi.advanceTimersByTime(50_000);
  expect(reports()).toEqual([]);

  vi.advanceTimersByTime(10_000);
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

it('counts an own post as read all along, and has the server say how many of the others are unread', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const { store, request } = startStore([provideGroupsStore(), providePostsStore(), providePostSeenStore()], {
    postsSeenEnabled: true,
  });
  const unread = latest(TestBed.inject(GroupsFacade).getGroupUnreadCount('shift'));
  const tell = async (unread_count: number) =>
    (await request('GET', '/groups')).flush({
      group_memberships: [{ group: { group_id: 'shift' }, user_role: 'MEMBER', unread_count }],
    });
  await tell(2);
  const see = (id: string, authorId: string) => {
    TestBed.inject(PostsFacade).postLoaded({ id, authorId, groupId: 'shift' } as Post);
    TestBed.inject(PostSeenFacade).markAsSeen({ id, createdAt: '2026-03-01T10:00:00Z' }, 'shift');
  };

  see('own', 'ada');
  expect(unread()).toBe(2);
  see('read last week', 'ben');
  store.dispatch(PostSeenActions.sendPostSeenSuccess({ keys: ['own', 'read last week'] }));
  await tell(2);
  expect(unread()).toBe(2);
});

it('asks anew how often a shown post was seen once the live channel is back, and shows the old number until then', async () => {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const { http, store, request } = startStore(
    [provideGroupsStore(), providePostsStore(), providePostSeenStore(), provideState(realTimeFeature)],
    { postsSeenEnabled: true },
  );
  await firstValueFrom(TestBed.inject(GroupsFacade).getAllGroups());
  (await request('GET', '/groups')).flush({
    group_memberships: [{ group: { group_id: 'shift' }, user_role: 'MEMBER' }],
  });
  TestBed.inject(PostsFacade).postLoaded({ id: 'own', authorId: 'ada', groupId: 'shift' } as Post);
  const count = latest(TestBed.inject(PostSeenFacade).getCountByPostId('own', 'shift'));
  (await request('GET', 'own')).flush({ count: 1 });
  store.dispatch(RealTimeActions.socketOpened());
  store.dispatch(RealTimeActions.socketClosed());
  http.expectNone(({ url }) => url.includes('own'));
  store.dispatch(RealTimeActions.socketOpened());
  expect(count()).toBe(1);
  (await request('GET', 'own')).flush({ count: 2 });
  expect(count()).toBe(2);
});

it('puts together what two tabs have seen, and knows what one of them has reported', () => {
  const state = (...postSeen: PostSeen[]) =>
    postSeenFeature.reducer(undefined, PostSeenActions.restoredPostSeenEntities({ entities: postSeen }));
  const seen = (id: string, synced = false) => ({ id, createdAt: '2026-03-01T10:00:00Z', synced });
  const joined = joinSeen(state(seen('a'), seen('b', true)), state(seen('b'), seen('c')));
  expect(postSeenFeature.selectUnsent({ 'post-seen': joined }).map(({ id }) => id)).toEqual(['c', 'a']);
  expect(joined.postSeen.entities['b']).toEqual(seen('b', true));
});

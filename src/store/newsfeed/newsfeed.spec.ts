import { TestBed } from '@angular/core/testing';
import { type RuntimeConfig } from '@kavo/core/runtime-config/runtime-config';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Group } from '@kavo/model/groups/group';
import { type Post } from '@kavo/model/posts/post';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { provideGroupsStore } from '../groups/provide-groups-store';
import { PostFeedActions } from '../posts/post-feed.actions';
import { PostsFacade } from '../posts/posts.facade';
import { providePostsStore } from '../posts/provide-posts-store';
import { latest, startStore } from '../store.fixture';
import { NewsfeedActions } from './newsfeed.actions';
import { NewsfeedFacade } from './newsfeed.facade';
import { provideNewsfeedStore } from './provide-newsfeed-store';

const page = (...ids: string[]) => ({
  posts: ids.map((id) => ({ post_id: id, group_id: 'shift', created_at: '2026-03-01T10:00:00Z' })),
  cursor: { before: ids.at(-1), has_more: true },
});
const post = (id: string) => ({ id, groupId: 'shift', published: true }) as Post;

describe('the news', () => {
  const start = (config: Partial<RuntimeConfig> = {}) => {
    const started = startStore([provideGroupsStore(), providePostsStore(), provideNewsfeedStore()], config);
    const newsfeed = TestBed.inject(NewsfeedFacade);
    const feed = latest(newsfeed.feed$);
    newsfeed.initFeed();
    return { ...started, newsfeed, feed, status: latest(newsfeed.loadingStatus$) };
  };

  it('go on below, take what is new at the top, and lose what is deleted', async () => {
    const { newsfeed, feed, request, store } = start();
    newsfeed.loadFeedHistory();
    (await request('GET', '/newsfeed')).flush(page('d', 'c'));
    newsfeed.loadFeedHistory();
    const history = await request('GET', '/newsfeed');
    expect(history.request.params.get('before')).toBe('c');
    history.flush(page('b', 'a'));
    expect(feed()).toEqual(['d', 'c', 'b', 'a']);

    store.dispatch(NewsfeedActions.addPostToNewsfeed({ post: post('e') }));
    store.dispatch(NewsfeedActions.addPostToNewsfeed({ post: post('e') }));
    store.dispatch(RealTimeActions.postDeleted({ postId: 'c', groupId: 'shift' }));
    expect(feed()).toEqual(['e', 'd', 'b', 'a']);
    newsfeed.initFeed();
    (await request('GET', '/newsfeed')).flush(page('f', 'e'));
    expect(feed()).toEqual(['f', 'e', 'd', 'b', 'a']);
    newsfeed.loadFeedHistory();
    expect((await request('GET', '/newsfeed')).request.params.get('before')).toBe('a');
  });

  it('begin anew for somebody who was away for more than they could catch up with', async () => {
    const { newsfeed, feed, request } = start();
    (await request('GET', '/newsfeed')).flush(page('old'));
    newsfeed.initFeed();
    for (const id of ['5', '4', '3', '2', '1']) {
      (await request('GET', '/newsfeed')).flush(page(id));
    }
    expect(feed()).toEqual(['5', '4', '3', '2', '1']);
    newsfeed.loadFeedHistory();
    expect((await request('GET', '/newsfeed')).request.params.get('before')).toBe('1');
  });

  it('take in what they missed, above what is read, also while one reads on', async () => {
    const { newsfeed, feed, request, store } = start();
    (await request('GET', '/newsfeed')).flush(page('d', 'c', 'b'));
    store.dispatch(RealTimeActions.socketClosed());
    store.dispatch(RealTimeActions.socketOpened());
    // The channel is back before the rest of the server.
    (await request('GET', '/newsfeed')).flush(null, { status: 502, statusText: 'Bad Gateway' });
    (await request('GET', '/newsfeed')).flush(page('h', 'g'));
    const next = await request('GET', '/newsfeed');
    store.dispatch(NewsfeedActions.addPostToNewsfeed({ post: post('i') }));
    newsfeed.loadFeedHistory();
    (await request('GET', '/newsfeed')).flush(page('a'));
    next.flush(page('f', 'c'));

    expect(feed()).toEqual(['i', 'h', 'g', 'f', 'c', 'b', 'a']);
  });

  it('keep what came in while a page was on its way, and lose what was deleted', async () => {
    const { newsfeed, feed, request, store } = start();
    const remove = (postId: string) =>
      store.dispatch(RealTimeActions.postDeleted({ postId, groupId: 'shift' }));
    const first = await request('GET', '/newsfeed');
    store.dispatch(NewsfeedActions.addPostToNewsfeed({ post: post('e') }));
    remove('c');
    first.flush(page('d', 'c', 'b'));
    expect(feed()).toEqual(['e', 'd', 'b']);

    newsfeed.loadFeedHistory();
    const history = await request('GET', '/newsfeed');
    store.dispatch(RealTimeActions.socketClosed());
    store.dispatch(RealTimeActions.socketOpened());
    (await request('GET', '/newsfeed')).flush(page('f', 'e'));
    history.flush(page('a'));
    expect(feed()).toEqual(['f', 'e', 'd', 'b', 'a']);
  });

  it('begin anew when other groups than before show their posts in them', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const { newsfeed, feed, request, store } = start();
    const isOutdated = latest(newsfeed.isOutdated$);
    const show = (showPostsInNewsfeed: boolean) =>
      store.dispatch(
        RealTimeActions.groupUpdated({ group: { id: 'shift', actor: {}, showPostsInNewsfeed } as Group }),
      );
    (await request('GET', '/groups')).flush({
      group_memberships: [
        { group: { group_id: 'shift', show_posts_in_newsfeed: true }, user_role: 'MEMBER' },
      ],
    });
    (await request('GET', '/newsfeed')).flush(page('d', 'c', 'b'));
    newsfeed.initFeed();
    const older = await request('GET', '/newsfeed');
    show(false);
    store.dispatch(PostFeedActions.postCreated({ post: post('e') }));
    older.flush(page('d', 'c'));
    expect([feed(), isOutdated()]).toEqual([['d', 'c', 'b'], true]);

    newsfeed.initFeed();
    (await request('GET', '/newsfeed')).flush(page('x', 'c'));
    expect([feed(), isOutdated()]).toEqual([['x', 'c'], false]);
    show(true);
    expect([feed(), isOutdated()]).toEqual([['x', 'c'], true]);
  });

  it('take in what was published after their first page was written, but before the channel opened', async () => {
    const { feed, request, store } = start();
    const first = await request('GET', '/newsfeed');
    store.dispatch(RealTimeActions.socketOpened());
    first.flush(page('b', 'a'));
    (await request('GET', '/newsfeed')).flush(page('c', 'b', 'a'));
    expect(feed()).toEqual(['c', 'b', 'a']);
  });

  it('lose highlights that ended while nobody told', async () => {
    const { newsfeed, request } = start({ postHighlightsEnabled: true });
    const posts = TestBed.inject(PostsFacade);
    const highlight = (id: string) => ({
      ...page(id).posts[0],
      highlighted_until: '2999-01-01T00:00:00Z',
      published_at: '2026-01-01T00:00:00Z',
    });
    const shown = latest(posts.getHighlightedPosts());
    (await request('GET', '/newsfeed')).flush({ posts: [highlight('a'), highlight('b')], cursor: {} });
    newsfeed.initHighlights();
    (await request('GET', '/newsfeed')).flush({ posts: [highlight('b')], cursor: {} });
    expect(shown()?.map(({ postId }) => postId)).toEqual(['b']);
  });

  it('say when they cannot be loaded, and can be asked for again', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { newsfeed, feed, status, request } = start();
    (await request('GET', '/newsfeed')).flush(null, { status: 403, statusText: 'Forbidden' });
    expect(status()).toBe('Failed');
    newsfeed.initFeed();
    (await request('GET', '/newsfeed')).flush(page('a'));
    expect([status(), feed()]).toEqual(['Loaded', ['a']]);
  });
});

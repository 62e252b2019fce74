import { type PostDTO, type PostsPageDTO } from '@kavo/core-api/groups/posts.dto';
import { TestBed } from '@angular/core/testing';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Comment } from '@kavo/model/comments/comment';
import { type Group } from '@kavo/model/groups/group';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { latest, startStore } from '../store.fixture';
import { PostFeedActions } from './post-feed.actions';
import { PostsActions, PostsApiActions } from './posts.actions';
import { initialPostsState, postsAdapter } from './posts.state';
import { postWrites } from './posts.writes';
import { PostsFacade } from './posts.facade';
import { providePostsStore } from './provide-posts-store';

const dto = (id: string, more: Partial<PostDTO> = {}): PostDTO => ({
  post_id: id,
  group_id: 'shift',
  author_id: 'ada',
  created_at: `2026-03-${id.padStart(2, '0')}T10:00:00Z`,
  published_at: `2026-03-${id.padStart(2, '0')}T10:00:00Z`,
  deleted: false,
  title: id,
  body: '',
  attachments: [],
  reactions: [],
  comment_count: 0,
  sequence_number: Number(id),
  post_interaction_features_enabled: true,
  ...more,
});
const page = (ids: number[], has_more: boolean): PostsPageDTO => ({
  posts: ids.map((id) => dto(String(id))),
  cursor: { before: `before ${ids.at(-1)}`, has_more },
});
const numbers = (from: number, to: number) =>
  Array.from({ length: Math.abs(to - from) + 1 }, (_, index) => from + Math.sign(to - from) * index);

const start = () => {
  const started = startStore([providePostsStore(), postWrites]);
  return { ...started, posts: TestBed.inject(PostsFacade) };
};

describe('posts', () => {
  it('give the former choice back when a vote is refused, and keep translated titles out', () => {
    const { store, posts } = start();
    const choice = (id: string, checked: boolean, title = id) => ({
      id,
      title,
      checked,
      voteCountAbsolute: 1,
      voteCountPercent: 50,
    });
    const post = { ...fromPostDto(dto('1')), surveyChoices: [choice('yes', true), choice('no', false)] };
    const marks = latest(posts.getSurveyChoicesByPostId({ postId: '1' }));
    const read = () => marks()?.map(({ title, checked }) => `${title}${checked ? ' *' : ''}`);
    posts.postLoaded(post);

    const vote = { post, surveyChoices: [choice('yes', false, 'ja'), choice('no', true, 'nein')] };
    posts.voteSurveyChoice(vote.surveyChoices, post);
    expect(read()).toEqual(['yes', 'no *']);
    store.dispatch(PostsApiActions.voteSurveyChoiceFailure({ ...vote, error: undefined }));
    expect(read()).toEqual(['yes *', 'no']);
  });

  it('are translated by asking until the server is done, and stay so when their page is loaded again', async () => {
    const { posts, request } = start();
    const translation = latest(posts.getTranslation('1'));
    posts.postLoaded(fromPostDto(dto('1')));
    posts.translate('shift', '1');
    expect(translation()).toEqual({ status: 'PENDING' });

    (await request('POST', '/translations')).flush(null, { status: 202, statusText: 'Accepted' });
    (await request('POST', '/translations')).flush({
      post_id: '1',
      translation_status: 'SUCCESS',
      translated_title: 'Eins',
      target_language: 'DE',
    });
    posts.upsertManyPosts([fromPostDto(dto('1'))]);
    expect(translation()).toMatchObject({ title: 'Eins', showTranslation: true });
    // The same words, which lead elsewhere.
    const link = [{ insert: '1', attributes: { link: 'https://new.example' } }];
    posts.upsertManyPosts([fromPostDto(dto('1', { formatted_body: link }))]);
    expect(translation()).toEqual({ status: 'INITIAL' });
  });

  it('do not wait in the next visit for a translation or a vote of this one', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const { posts } = start();
    const choices = [{ id: 'yes', title: 'Yes', checked: false, voteCountAbsolute: 0, voteCountPercent: 0 }];
    const post = { ...fromPostDto(dto('1')), surveyChoices: choices };
    posts.upsertManyPosts([post]);
    posts.translate('shift', '1');
    posts.voteSurveyChoice([{ ...choices[0]!, checked: true }], post);
    await vi.waitFor(async () => {
      // The first list after the start begins the saving.
      posts.upsertManyPosts([]);
      expect(await keyValueStore.get('posts')).toMatchObject({
        entities: { 1: { votingLoading: true, translation: { status: 'PENDING' } } },
      });
    });

    TestBed.resetTestingModule();
    const shown = latest(start().posts.getPostById('1'));
    await vi.waitFor(() =>
      expect(shown()).toMatchObject({ votingLoading: false, translation: { status: 'INITIAL' } }),
    );
    await keyValueStore.clearAll();
  });

  it.each([
    ['the server', 1],
    ['the device', 2],
  ])('are highlights as the server says, and stay translated, if %s is faster', (faster, shownAtFirst) => {
    const { posts, store } = start();
    const highlighted_until = '2999-01-01T00:00:00Z';
    const [stays, ended] = ['1', '2'].map((id) => fromPostDto(dto(id, { highlighted_until })));
    const translation = { status: 'SUCCESS' as const, title: 'Eins', showTranslation: true };
    const shown = latest(posts.getHighlightedPosts());
    const restore = () =>
      store.dispatch(
        PostsActions.groupPostsLoadedFromCache({
          loadedState: postsAdapter.setAll([{ ...stays!, translation }, ended!], initialPostsState),
        }),
      );
    const answer = () => {
      posts.upsertManyPosts([stays!], {});
      expect(shown()).toHaveLength(shownAtFirst);
      posts.highlightsLoaded(['1'], {});
    };
    (faster === 'the server' ? [answer, restore] : [restore, answer]).forEach((arrive) => arrive());
    expect(shown()).toMatchObject([{ postId: '1' }]);
    expect(latest(posts.getTranslation('1'))()).toEqual(translation);
  });

  it('keep a reaction and a vote when an answer comes that is older', async () => {
    const { posts, request } = start();
    const survey = (checked: boolean) => ({
      survey_type: 'SINGLE_CHOICE' as const,
      choices: [
        { survey_choice_id: 'yes', title: 'Yes', checked, vote_count_absolute: 0, vote_count_in_percent: 0 },
      ],
    });
    const post = fromPostDto(dto('1', { survey_choice_set: survey(false) }));
    posts.postLoaded(post);
    posts.feedSelected('shift');
    const slow = await request('GET', '/posts');
    posts.addReaction('heart', true, post);
    posts.voteSurveyChoice([{ ...post.surveyChoices![0]!, checked: true }], post);
    slow.flush({ posts: [dto('1', { title: 'New', survey_choice_set: survey(false) })], cursor: {} });

    expect(latest(posts.getPostById('1'))()).toMatchObject({
      title: 'New',
      reactions: [{ reactionType: 'heart', byActor: true }],
      surveyChoices: [{ checked: true }],
    });
  });

  it('keep the own vote until it is told live, and then what others have voted since, whatever the late answer says', () => {
    const { posts, store } = start();
    const choices = (checked: boolean, count: number) => [
      { id: 'yes', title: 'Yes', checked, voteCountAbsolute: count, voteCountPercent: 100 },
    ];
    const post = { ...fromPostDto(dto('1')), surveyChoices: choices(false, 0) };
    const shown = latest(posts.getPostById('1'));
    const tell = (checked: boolean, count: number) =>
      store.dispatch(
        RealTimeActions.updateSurveyChoices({ postId: '1', surveyChoicesUpdates: choices(checked, count) }),
      );
    posts.postLoaded(post);
    posts.voteSurveyChoice(choices(true, 0), post);
    tell(false, 1);
    expect(shown()).toMatchObject({ surveyChoices: choices(true, 1), votingLoading: true });
    tell(true, 2);
    tell(true, 3);
    store.dispatch(PostsApiActions.voteSurveyChoiceSuccess({ post, surveyChoices: choices(true, 2) }));
    expect(shown()).toMatchObject({ surveyChoices: choices(true, 3), votingLoading: false });
  });

  it('keep what others have changed live, and what is highlighted, while an older answer was on its way', async () => {
    const { posts, request, store } = start();
    posts.postLoaded(fromPostDto(dto('1', { title: 'Meeting at 10' })));
    posts.feedSelected('shift');
    const slow = await request('GET', '/posts');
    const asked = posts.note();
    const changed = { title: 'Meeting at 12', highlighted_until: '2999-01-01T00:00:00Z' };
    store.dispatch(RealTimeActions.postUpdated({ post: fromPostDto(dto('1', changed)) }));
    store.dispatch(RealTimeActions.postDeleted({ groupId: 'shift', postId: '2' }));
    store.dispatch(PostsActions.highlightsLoaded({ postIds: [], asked }));
    slow.flush({ posts: [dto('2'), dto('1', { title: 'Meeting at 10' })], cursor: {} });

    expect(latest(posts.getPostById('1'))()).toMatchObject({
      title: 'Meeting at 12',
      highlightedUntil: new Date(changed.highlighted_until),
    });
    expect(latest(posts.getPostFeedById('shift'))()?.ids).toEqual(['1']);
  });

  it('ask for the count of comments again when one is told that the last answer may have counted', async () => {
    const { posts, request, store } = start();
    const shown = latest(posts.getPostById('1'));
    posts.upsertManyPosts([fromPostDto(dto('1', { comment_count: 5 }))]);
    store.dispatch(
      RealTimeActions.commentCreated({
        comment: { parentId: '1' } as Comment,
        attachedUsers: { users: [], timestamp: new Date() },
      }),
    );
    expect(shown()?.commentsCount).toBe(6);
    (await request('GET', '/posts/1')).flush(dto('1', { comment_count: 5 }));
    expect(shown()?.commentsCount).toBe(5);
    store.dispatch(RealTimeActions.commentDeleted({ deletedComment: { parentId: '1' } as Comment }));
    expect(shown()?.commentsCount).toBe(4);
  });

  it('disappear at once when they are deleted, and come back to their places when that is refused', async () => {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    vi.spyOn(console, 'warn').mockReturnValue();
    const { posts, request, shown } = start();
    TestBed.inject(OptimisticContentHandlerService).init();
    const all = latest(posts.getAllPosts());
    const held = ['1', '2', '3'].map((id) => fromPostDto(dto(id)));
    posts.upsertManyPosts(held);
    held.forEach((post) => posts.deletePost(post));
    const left = () => all()?.flatMap(({ id, deleted }) => (deleted ? [] : id));
    expect(left()).toEqual([]);
    // A list that is loaded meanwhile has them still.
    expect(posts.upsertManyPosts(held)).toHaveLength(3);
    expect(left()).toEqual([]);

    const results: unknown[] = [];
    posts.fetchPost('shift', '1').subscribe((result) => results.push(result));
    (await request('GET', '/posts/1')).flush(dto('1'));
    expect(results).toMatchObject([{ data: { id: '1', deleted: true } }]);

    (await request('DELETE', '/posts/1')).flush(null);
    (await request('DELETE', '/posts/2')).flush(null, { status: 404, statusText: '-' });
    (await request('DELETE', '/posts/3')).flush(null, { status: 403, statusText: '-' });
    await vi.waitFor(() => expect(shown).toEqual(['POST.delete.succeeded', 'POST.delete.failed']));
    expect(left()).toEqual(['3']);
  });

  it('are liked and commented on as long as their group allows it', () => {
    const { store, posts } = start();
    const shown = ['1', '2'].map((id) => latest(posts.getPostById(id)));
    posts.postLoaded(fromPostDto(dto('1')));
    posts.postLoaded(fromPostDto(dto('2', { group_id: 'canteen' })));
    for (const isAllowed of [false, true]) {
      const group = { id: 'shift', postInteractionFeaturesEnabled: isAllowed } as Group;
      store.dispatch(RealTimeActions.groupUpdated({ group }));
      expect(shown.map((post) => post()?.interactionEnabled)).toEqual([isAllowed, true]);
    }
  });

  it('can be opened again by somebody who had to leave their group for a while', async () => {
    const { posts, request, store } = start();
    posts.postLoaded(fromPostDto(dto('1')));
    store.dispatch(PostFeedActions.groupDeleted({ groupId: 'shift' }));
    const results: unknown[] = [];
    posts.fetchPost('shift', '1').subscribe((result) => results.push(result));
    (await request('GET', '/posts/1')).flush(dto('1'));
    expect(results).toMatchObject([{ data: { id: '1', deleted: false } }]);
  });
});

describe('the feed of a group', () => {
  const open = async () => {
    const started = start();
    const feed = latest(started.posts.getPostFeedById('shift'));
    started.posts.feedSelected('shift');
    (await started.request('GET', '/posts')).flush(page(numbers(28, 9), true));
    return { ...started, feed, shown: () => feed()?.ids.slice(0, feed()?.currentSlice).map(Number) };
  };

  it('grows by pages and shows a new post at once', async () => {
    const { posts, request, shown, feed } = await open();
    expect(shown()).toEqual(numbers(28, 9));

    posts.loadMore('shift');
    const next = await request('GET', '/posts');
    expect(next.request.params.get('before')).toBe('before 9');
    next.flush(page(numbers(8, 1), false));
    posts.postCreated(fromPostDto(dto('29')));
    expect(shown()).toEqual(numbers(29, 1));
    expect(feed()).toMatchObject({ loading: false, hasMore: false });
  });

  it('catches up after a lost connection, without moving what is read', async () => {
    const { store, request, shown } = await open();
    store.dispatch(RealTimeActions.socketClosed());
    store.dispatch(RealTimeActions.socketOpened());
    (await request('GET', '/posts')).flush(null, { status: 502, statusText: 'Bad Gateway' });
    (await request('GET', '/posts')).flush(page([31, 30, 28, 26], true));

    expect(shown()).toEqual([31, 30, 28, ...numbers(26, 9)]);
  });

  it('goes on behind the newest posts for somebody who has missed more than it catches up with', async () => {
    const { store, posts, request } = start();
    const feed = latest(posts.getPostFeedById('shift'));
    posts.feedSelected('shift');
    (await request('GET', '/posts')).flush(page([2, 1], true));
    store.dispatch(RealTimeActions.socketOpened());
    for (const id of numbers(28, 24)) {
      (await request('GET', '/posts')).flush(page([id], true));
    }
    expect(feed()?.ids.map(Number)).toEqual(numbers(28, 24));
    posts.loadMore('shift');
    expect((await request('GET', '/posts')).request.params.get('before')).toBe('before 24');
  });

  it('does not look empty when none of its posts can be read', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    const { posts, request } = start();
    const feed = latest(posts.getPostFeedById('shift'));
    posts.feedSelected('shift');
    (await request('GET', '/posts')).flush({ posts: [{}], cursor: {} });
    expect(feed()).toMatchObject({ loading: false, hasFailed: true });
  });

  it('loses what was deleted while it was not live, or while its page was on its way', async () => {
    const { posts, request, shown, store } = await open();
    posts.feedSelected('shift');
    const again = await request('GET', '/posts');
    posts.postCreated(fromPostDto(dto('29')));
    store.dispatch(RealTimeActions.postDeleted({ postId: '26', groupId: 'shift' }));
    again.flush(page([27, 26, 25], false));
    expect(shown()).toEqual([29, 27, 25]);
  });

  it('is emptied when the user is not in the group any more', async () => {
    const { posts, request, shown } = await open();
    posts.feedSelected('shift');
    (await request('GET', '/posts')).flush(null, { status: 403, statusText: 'Forbidden' });
    expect(shown()).toEqual([]);
  });
});

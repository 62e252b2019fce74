import { TestBed } from '@angular/core/testing';
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { fromPostDto } from '@kavo/model/posts/post.mapper';
import { emptyPostContent, toPostContent } from '@kavo/model/posts/post.requests';
import { insertOp } from '@kavo/model/rich-text/formatted-body';
import { isAllSaved } from '@kavo/core/navigation/hold-page';
import { PostsSelectors } from '@kavo/store/posts/posts.selectors';
import { providePostsStore } from '@kavo/store/posts/provide-posts-store';
import { startStore } from '@kavo/store/store.fixture';
import { endOfDay } from 'date-fns';
import { signatureOf } from './post-draft';
import { SentPosts } from './sent-posts.service';
import { asSent } from './written-post';

afterEach(() => vi.useRealTimers());

const bus = (title: string, body: string, files: string[]) =>
  ({
    post_id: 'bus',
    group_id: 'shift',
    created_at: '2026-01-05T07:00:00Z',
    title,
    body,
    attachments: files.map((id) => ({ file_id: id, file_name: id, mime_type: 'text/plain' })),
    reactions: [],
  }) as unknown as PostDTO;

it('changes the post as it is when each try is made', async () => {
  const { request } = startStore([providePostsStore()]);
  const post = fromPostDto(bus('Bus', 'At 8', ['a', 'b']));
  const before = toPostContent(post);
  const written = { ...before, title: 'The bus', attachments: before.attachments.slice(0, 1) };
  TestBed.inject(SentPosts).update(post, { before, written }, {});

  (await request('GET', '/posts/bus')).flush(bus('Bus', 'At 8', ['a', 'b']));
  (await request('PUT', '/posts/bus')).flush(null, { status: 500, statusText: '-' });
  (await request('GET', '/posts/bus')).flush(bus('Coach', 'At 9', ['a', 'b', 'c']));
  const edit = await request('PUT', '/posts/bus');
  expect(edit.request.body).toMatchObject({
    title: 'The bus',
    body: 'At 9',
    attachments: [{ file_id: 'a' }, { file_id: 'c' }],
  });
  edit.flush(bus('The bus', 'At 9', ['a', 'c']));
});

it('corrects a new post that the server had taken before its answer got lost', async () => {
  const { request, store } = startStore([providePostsStore()]);
  const sent = TestBed.inject(SentPosts);
  const first = { ...emptyPostContent, title: 'Meeting at 9', groupId: 'shift', clientContentId: 'c' };
  const corrected = { ...first, title: 'Meeting at 10' };
  sent.create(first, sent.isCorrection(first), {});
  (await request('POST', '/posts')).flush(null, { status: 502, statusText: '-' });
  expect(sent.isCorrection(first)).toBe(false);

  const titles: string[] = [];
  sent.create(corrected, sent.isCorrection(corrected), {}).subscribe(({ title }) => titles.push(title));
  (await request('POST', '/posts')).flush(bus('Meeting at 9', '', []));
  (await request('GET', '/posts/bus')).flush(bus('Meeting at 9', '', []));
  const edit = await request('PUT', '/posts/bus');
  expect(edit.request.body).toMatchObject({ title: 'Meeting at 10' });
  expect(titles).toEqual([]);
  edit.flush(bus('Meeting at 10', '', []));
  expect(titles).toEqual(['Meeting at 10']);
  expect(store.selectSignal(PostsSelectors.selectEntities)()['bus']?.title).toBe('Meeting at 10');

  // Taken as it is now: a change would only mark it.
  const next = { ...first, title: 'Cake ', body: { text: 'At 3', ops: [insertOp('At 3\n')] } };
  sent.create(next, true, {}).subscribe(({ title }) => titles.push(title));
  const formatted = { ...bus('Cake', 'At 3', []), formatted_body: [{ insert: 'At 3\n', attributes: null }] };
  (await request('POST', '/posts')).flush(formatted);
  expect(titles).toEqual(['Meeting at 10', 'Cake']);
});

it.each([
  { was: 'published before its page ended', after: '2026-01-04', summary: undefined },
  { was: 'not, though an earlier post says the same', after: '2026-01-06', summary: 'Bus' },
])('forgets the draft of a new post that was $was', async ({ after, summary }) => {
  const { request } = startStore([providePostsStore()]);
  const drafts = TestBed.inject(DraftsService);
  const identity = { owner: 'create-post', ID: 'shift' };
  // A highlight from the day on which it comes out, which was put off.
  const plan = { scheduledAt: new Date(2026, 1, 2, 8), highlightedUntil: new Date(2026, 1, 1) };
  const content = signatureOf('shift', asSent({ ...emptyPostContent, title: 'Bus', ...plan }));
  const planned = {
    ...bus('Bus', '', []),
    published: false,
    scheduled_at: plan.scheduledAt.toISOString(),
    highlighted_until: endOfDay(plan.scheduledAt).toISOString(),
  };
  drafts.saveDraft(identity, {
    summary: 'Bus',
    ...plan,
    sent: { content, clientContentId: 'c', after: new Date(after) },
  });
  const isDone = TestBed.inject(SentPosts).forgetPublished({ groupId: 'shift' });
  (await request('GET', '/posts')).flush({ posts: [planned], cursor: {} });
  await isDone;
  expect((await drafts.getDraft<{ summary: string }>(identity))?.summary).toBe(summary);
});

it('holds the page until a change has arrived, or was seen refused', async () => {
  const { request } = startStore([providePostsStore()]);
  const sent = TestBed.inject(SentPosts);
  const post = fromPostDto(bus('Bus', 'At 8', []));
  const edit = { before: toPostContent(post), written: { ...toPostContent(post), title: 'The bus' } };
  sent.update(post, edit, {});
  sent.leave(post.id);
  expect(await isAllSaved(0)).toBe(false);
  (await request('GET', '/posts/bus')).flush(null, { status: 403, statusText: '-' });
  expect(await isAllSaved(0)).toBe(false);
  sent.leave(post.id);
  expect(await isAllSaved(0)).toBe(true);
});

it('lets a post be sent again when no answer comes', async () => {
  vi.useFakeTimers();
  const { request, shown } = startStore([providePostsStore()]);
  const sent = TestBed.inject(SentPosts);
  const post = { ...emptyPostContent, title: 'Bus', groupId: 'shift', clientContentId: 'c' };
  sent.create(post, false, {});
  const unanswered = await request('POST', '/posts');
  expect(sent.isRunning('c')).toBe(true);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(unanswered.cancelled).toBe(true);
  expect(sent.isRunning('c')).toBe(false);
  expect(shown).toHaveLength(1);
});

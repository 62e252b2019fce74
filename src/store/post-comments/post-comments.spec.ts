import { TestBed } from '@angular/core/testing';
import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { fromPostCommentDto } from '@kavo/model/comments/comment.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { combineLatest } from 'rxjs';
import { latest, startStore } from '../store.fixture';
import { PostCommentsFacade } from './post-comments.facade';
import { postCommentWrites } from './post-comments.writes';

const dto = (id: string, more: Partial<CommentDTO> = {}): CommentDTO => ({
  comment_id: id,
  client_content_id: id,
  post_id: 'post',
  group_id: 'shift',
  author_id: 'ben',
  created_at: '2026-03-01T10:00:00Z',
  sequence_number: 1,
  body: id,
  reactions: [],
  attachments: [],
  deleted: false,
  ...more,
});

function start() {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const started = startStore([postCommentWrites]);
  TestBed.inject(OptimisticContentHandlerService).init();
  const comments = TestBed.inject(PostCommentsFacade);
  const thread = latest(comments.getFeed());
  comments.initComments({ id: 'post', parentId: 'shift' });
  return {
    ...started,
    told: started.shown,
    comments,
    find: (id: string) => thread()!.find((comment) => comment.id === id)!,
    /** Each with its reaction by the user, or marked as deleted. */
    shown: () =>
      thread()?.map(({ id, deleted, reactions }) =>
        [id, deleted ? 'deleted' : (reactions.find(({ byActor }) => byActor)?.reactionType ?? '')]
          .join(' ')
          .trim(),
      ),
    answer: async (...list: CommentDTO[]) =>
      (await started.request('GET', '/comments')).flush({
        comments: list,
        cursor: { after: 'end', has_more: true },
      }),
  };
}

describe('the comments on a post', () => {
  beforeEach(() => pendingActionsTable.clearAll());
  afterEach(() => vi.useRealTimers());

  it('stay deleted, and keep their reactions, when an answer comes that is older', async () => {
    const { store, request, shown, answer, comments, find } = start();
    const first = await request('GET', '/comments');
    const deleted = fromPostCommentDto(dto('a', { deleted: true, body: '' }));
    store.dispatch(RealTimeActions.commentDeleted({ deletedComment: deleted }));
    first.flush({ comments: [dto('a'), dto('b'), dto('c')], cursor: {} });
    expect(shown()).toEqual(['a deleted', 'b', 'c']);

    comments.addReaction('heart', true, find('b'));
    store.dispatch(RealTimeActions.socketOpened());
    const again = await request('GET', '/comments');
    store.dispatch(
      RealTimeActions.commentDeleted({ deletedComment: fromPostCommentDto(dto('c', { deleted: true })) }),
    );
    (await request('POST', '/reactions')).flush(null);
    again.flush({ comments: [dto('b'), dto('c'), dto('d')], cursor: {} });
    expect(shown()).toEqual(['b heart', 'c deleted', 'd']);

    store.dispatch(RealTimeActions.socketOpened());
    await answer(dto('b', { reactions: [{ reaction_type: 'HEART', count: 1, by_viewer: true }] }));
    expect(shown()).toEqual(['b heart']);
  });

  it('are loaded again whenever somebody comes back to them, and after a lost connection only then', async () => {
    const { store, http, comments, request, shown } = start();
    (await request('GET', '/comments')).flush({ comments: [dto('a')], cursor: {} });
    comments.leaveComments('post');
    store.dispatch(RealTimeActions.socketOpened());
    http.expectNone(({ url }) => url.includes('/comments'));
    comments.initComments({ id: 'post', parentId: 'shift' });
    expect(shown()).toEqual(['a']);
    (await request('GET', '/comments')).flush({ comments: [dto('a'), dto('b')], cursor: {} });
    expect(shown()).toEqual(['a', 'b']);

    comments.leaveComments('post');
    comments.initComments({ id: 'post', parentId: 'shift' });
    (await request('GET', '/comments')).flush({ comments: [dto('a'), dto('b'), dto('c')], cursor: {} });
    expect(shown()).toEqual(['a', 'b', 'c']);
  });

  it('get the former reaction back when another one is refused, and the user is told', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const { request, shown, answer, comments, find, told } = start();
    await answer(dto('a', { reactions: [{ reaction_type: 'SAD', count: 1, by_viewer: true }] }));
    comments.addReaction('heart', true, find('a'));
    expect(shown()).toEqual(['a heart']);
    (await request('POST', '/reactions')).flush(null, { status: 403, statusText: 'Forbidden' });
    await vi.waitFor(() => expect(shown()).toEqual(['a sad']));
    expect(told).toEqual(['COMMENT.error.403']);
  });

  it('can be reacted to while they are on their way', async () => {
    const { request, shown, answer, comments } = start();
    await answer();
    comments.submitComment({ parentId: 'post', groupId: 'shift', body: 'x', attachments: [] });
    const [pending] = latest(comments.getFeed())()!;
    comments.addReaction('heart', true, pending!);
    const creation = await request('POST', '/comments');
    creation.flush(dto('saved', { client_content_id: pending!.clientMessageId, author_id: 'ada' }));
    await request('POST', '/comments/saved/reactions');
    expect(shown()).toEqual(['saved heart']);
  });

  it('say when they cannot be loaded for long, and are loaded when asked again', async () => {
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
    const { request, comments, answer, shown } = start();
    const state = latest(combineLatest([comments.getIsLoading(), comments.getHasFailed()]));
    expect(state()).toEqual([true, false]);
    for (let tries = 0; tries < 3; tries++) {
      (await request('GET', '/comments')).flush(null, { status: 502, statusText: 'Bad Gateway' });
      vi.advanceTimersByTime(5000);
    }
    expect(state()).toEqual([false, true]);
    const next = await request('GET', '/comments');
    comments.loadMore();
    expect(next.cancelled).toBe(true);
    expect(state()).toEqual([true, false]);
    await answer(dto('a'));
    expect([state(), shown()]).toEqual([[false, false], ['a']]);

    // They come as a whole, whatever the server says of more.
    comments.loadMore();
    expect(state()).toEqual([false, false]);
  });
});

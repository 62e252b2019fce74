/*
 * Plays the server to the comments on one task: the tests act through the facade, dispatch live
 * channel actions and flush HTTP answers in a chosen order. They look at the thread as a list of
 * ids and at the task's comment count. Paging, matching of pending comments, reloading after a
 * lost connection and counting are covered, above all where the same news comes twice.
 */
import { TestBed } from '@angular/core/testing';
import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { fromTaskCommentDto } from '@kavo/model/comments/comment.mapper';
import { type Task } from '@kavo/model/tasks/task';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { latest, startStore } from '../store.fixture';
import { TaskFacade } from '../tasks/task.facade';
import { TaskCommentFacade } from './task-comment.facade';
import { taskCommentWrites } from './task-comments.writes';

/**
 * The place serves as both id and sequence number, so the order of a list can be read off its ids.
 */
const dto = (place: number, more: Partial<CommentDTO> = {}): CommentDTO => ({
  comment_id: `${place}`,
  task_id: 'task',
  author_id: 'ben',
  created_at: '2026-03-01T10:00:00Z',
  sequence_number: place,
  body: '',
  reactions: [],
  attachments: [],
  ...more,
});

/**
 * Signs in and starts the handler of pending writes before the thread is opened. Opening it sends
 * the first GET, which each test has to answer.
 */
function start() {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const started = startStore([taskCommentWrites]);
  TestBed.inject(OptimisticContentHandlerService).init();
  const comments = TestBed.inject(TaskCommentFacade);
  const thread = latest(comments.getFeed());
  comments.initComments({ id: 'task' });
  return {
    ...started,
    comments,
    find: (id: string) => thread()!.find((comment) => comment.id === id)!,
    // A pending comment has no place yet and shows as '…'; a deleted one keeps its place and is
    // marked.
    shown: () =>
      thread()!.map(({ id, pending, deleted }) => (pending ? '…' : id + (deleted ? ' deleted' : ''))),
    tell: (comment: CommentDTO) =>
      started.store.dispatch(RealTimeActions.taskCommentCreated({ comment: fromTaskCommentDto(comment) })),
    /** Two to a page; the cursor is the place of the last one. */
    answer: async (after: number | undefined, places: number[], has_more: boolean) => {
      // Matches by method too, since '/comments' is also part of the DELETE paths.
      const page = await started.request('GET', '/comments');
      // The cursor may have been set as a request parameter or written into the URL; both are
      // read.
      expect(
        page.request.params.get('after') ??
          new URL(page.request.urlWithParams, 'http://x').searchParams.get('after'),
      ).toBe(after === undefined ? null : `${after}`);
      page.flush({
        comments: places.map((place) => dto(place)),
        cursor: { after: `${places.at(-1)}`, has_more },
      });
    },
  };
}

describe('the comments on a task', () => {
  // Pending writes are kept in a table outside the store, so those of one test would reach the
  // next.
  beforeEach(() => pendingActionsTable.clearAll());

  it('come in pages, and whoever writes gets all that stand before', async () => {
    const { comments, shown, answer, tell, request } = start();
    await answer(undefined, [1, 2], true);
    // Comment 8 arrives while only 1 and 2 are loaded. Showing it would hide the gap from 3 to 7,
    // so it stays out until the pages reach it.
    tell(dto(8));
    expect(shown()).toEqual(['1', '2']);
    comments.loadMore();
    await answer(2, [3, 4], true);

    // Writing makes the thread load the remaining pages without loadMore: after 4 and then after
    // 6, until has_more is false.
    comments.submitComment({ parentId: 'task', body: 'mine', attachments: [] });
    expect(shown()).toEqual(['1', '2', '3', '4', '…']);
    await answer(4, [5, 6], true);
    await answer(6, [7, 8], false);
    // The end has been loaded by now, so 9 shows at once, ahead of the pending comment.
    tell(dto(9));
    expect(shown()).toEqual(['1', '2', '3', '4', '5', '6', '7', '8', '9', '…']);

    // The live message comes before the answer.
    const creation = await request('POST', '/comments');
    // The client's own id comes back in the saved comment, so 10 takes the place of '…' and the
    // later answer adds no second 10.
    const saved = dto(10, { client_content_id: (creation.request.body as CommentDTO).client_content_id });
    tell(saved);
    tell(dto(11));
    creation.flush(saved);
    expect(shown().slice(-3)).toEqual(['9', '10', '11']);
  });

  it('are what the server has after the live channel was lost, as far as they had been loaded', async () => {
    const { store, comments, find, shown, answer, request } = start();
    await answer(undefined, [1, 2], true);
    comments.loadMore();
    await answer(2, [3, 4], true);
    comments.deleteComment(find('2'));
    // Claimed but never answered, so the deletion is still under way during the reload.
    await request('DELETE', '/comments/2');
    store.dispatch(RealTimeActions.socketOpened());
    // The server still lists 2 as not deleted, yet the user's pending deletion stays on top. 3 and
    // 4 remain until their page is fetched again.
    await answer(undefined, [1, 2], true);
    expect(shown()).toEqual(['1', '2 deleted', '3', '4']);
    // The second page now holds 4 and 5, so 3, which the server no longer has, drops out. Two
    // pages had been loaded, so the reload ends here and the next cursor is 5.
    await answer(2, [4, 5], true);
    expect(shown()).toEqual(['1', '2 deleted', '4', '5']);
    comments.loadMore();
    await answer(5, [6], false);
    expect(shown()).toEqual(['1', '2 deleted', '4', '5', '6']);
  });

  it('are counted once each, whoever tells of them first', async () => {
    const { store, comments, find, answer, tell, request } = start();
    const task = latest(TestBed.inject(TaskFacade).getTaskById$('task'));
    // Puts the task into the store with a count of 1, which the changes below start from.
    store.dispatch(RealTimeActions.receivedTaskCreated({ task: { id: 'task', commentCount: 1 } as Task }));
    await answer(undefined, [1], false);
    comments.submitComment({ parentId: 'task', body: 'mine', attachments: [] });
    (await request('POST', '/comments')).flush(dto(2));
    await vi.waitFor(() => expect(task()?.commentCount).toBe(2));
    // The answer has already counted 2, so only 3 adds to the count: 2 becomes 3.
    tell(dto(2));
    tell(dto(3));
    expect(task()?.commentCount).toBe(3);

    comments.deleteComment(find('1'));
    const deleted = dto(1, { deleted: true });
    // Here the live channel is first and the answer second, the reverse of the creation above.
    store.dispatch(RealTimeActions.taskCommentDeleted({ deletedComment: fromTaskCommentDto(deleted) }));
    (await request('DELETE', '/comments/1')).flush(deleted);
    // An empty table shows that the answer has been dealt with; checking earlier could miss a
    // second subtraction.
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    expect(task()?.commentCount).toBe(2);
  });
});

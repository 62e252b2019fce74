import { TestBed } from '@angular/core/testing';
import { type DistributedTaskDTO, type ReceivedTaskDTO } from '@kavo/core-api/tasks/tasks.dto';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { parseDueDate } from '@kavo/model/tasks/due-date';
import {
  type RecipientStatus,
  type Task,
  type TaskCreationRequest,
  type TaskUpdateRequest,
} from '@kavo/model/tasks/task';
import { fromDistributedTaskDto, fromOwnTaskDto, fromReceivedTaskDto } from '@kavo/model/tasks/task.mapper';
import { requestOf } from '@kavo/model/tasks/task.requests';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { Actions } from '@ngrx/effects';
import { type Action, type ActionCreator } from '@ngrx/store';
import { latest, startStore } from '../store.fixture';
import { provideUsersStore } from '../users/provide-users-store';
import { type TaskDraft, taskDraftIdentity } from './task-draft';
import { TaskActions } from './task.actions';
import { TaskFacade } from './task.facade';
import { tasksFeature } from './tasks.reducer';
import { type TasksState } from './tasks.state';
import { taskWrites } from './tasks.writes';

const information = (id: string, client_content_id?: string) => ({
  task_id: id,
  client_content_id,
  title: id,
  author_id: 'ada',
  created_at: '2026-03-01T10:00:00Z',
  attachments: [],
});
const received = (
  id: string,
  status: ReceivedTaskDTO['recipient_user']['status'] = 'OPEN',
  clientId?: string,
): ReceivedTaskDTO => ({ information: information(id, clientId), recipient_user: { status } });
const distributed = (id: string, clientId?: string): DistributedTaskDTO => ({
  information: information(id, clientId),
  task_status: 'OPEN',
  detail_status: [
    { status: 'NEW', count: 2 },
    { status: 'OPEN', count: 1 },
  ],
});
const newTask: TaskCreationRequest = {
  clientContentId: 'c',
  title: 'Sweep the yard',
  body: 'With the big broom',
  attachments: [],
  recipients: ['ada', 'ben'],
  groupIds: [],
  dueDate: null,
  dueTime: null,
};

/** The state after these actions. */
const after = (...actions: Action[]): TasksState =>
  actions.reduce<TasksState | undefined>(tasksFeature.reducer, undefined) as TasksState;
const loaded = (tasks: Task[], asked: TasksState['entities'] = {}) =>
  TaskActions.tasksLoaded({ tasks, asked, goneIds: [], requestUserIds: [] });

describe('the list of tasks', () => {
  const orders = [
    ['answer', 'echo', 'list'],
    ['echo', 'answer', 'list'],
    ['list', 'echo', 'answer'],
    ['echo', 'list', 'answer'],
  ] as const;

  it.each([
    { kind: 'handed out', id: 'c' },
    { kind: 'handed out', id: 's' },
    { kind: 'own', id: 'c' },
    { kind: 'own', id: 's' },
  ])('holds a new task once, whoever confirms it first ($kind, named $id)', ({ kind, id }) => {
    const isOwn = kind === 'own';
    const told = isOwn
      ? fromReceivedTaskDto(received(id, 'OPEN', 'c'))
      : fromDistributedTaskDto(distributed(id, 'c'));
    const confirmations = {
      answer: isOwn
        ? TaskActions.ownTaskAdded({ task: fromOwnTaskDto(distributed(id, 'c')) })
        : TaskActions.taskDistributedAdded({ task: told }),
      echo: isOwn
        ? RealTimeActions.receivedTaskCreated({ task: told })
        : RealTimeActions.distributedTaskCreated({ task: told }),
      list: loaded([told]),
    };
    const submitted = { task: newTask, clientMessageId: 'c', authorId: 'ada', distributed: !isOwn };
    const pending = isOwn
      ? TaskActions.addPendingTaskOwn(submitted)
      : TaskActions.addPendingTaskDistributed(submitted);
    expect(after(pending).entities).toMatchObject({ c: { title: 'Sweep the yard', pending: true } });

    for (const order of orders) {
      const { entities } = after(pending, ...order.map((name) => confirmations[name]));
      expect(Object.keys(entities)).toEqual([id]);
      expect(entities[id]).toMatchObject({ distributed: !isOwn, taskStatus: 'open' });
      expect(entities[id]?.pending).toBeFalsy();
    }
    const done = {
      taskId: id,
      recipientStatus: 'finished',
      finishedAt: new Date(),
      clientMessageId: 'm',
    } as const;
    const { echo, answer } = confirmations;
    const { entities } = after(pending, echo, TaskActions.myRecipientStatusUpdated(done), answer);
    expect(entities[id]?.taskStatus).toBe('finished');
  });

  it.each<{ meanwhile: string; actions: Action[]; held: string[] }>([
    { meanwhile: 'nothing happened', actions: [], held: ['a open', 'b new', 'gone open'] },
    {
      meanwhile: 'one was deleted',
      actions: [RealTimeActions.receivedTaskDeleted({ task: fromReceivedTaskDto(received('a')) })],
      held: ['b new', 'gone open'],
    },
    {
      meanwhile: 'one was finished',
      actions: [
        TaskActions.myRecipientStatusUpdated({
          taskId: 'a',
          recipientStatus: 'finished',
          finishedAt: new Date(),
          clientMessageId: 'm',
        }),
      ],
      held: ['a finished', 'b new', 'gone open'],
    },
  ])('believes a list of the server but for what is newer: $meanwhile', ({ actions, held }) => {
    const before = [loaded(['a', 'gone'].map((id) => fromReceivedTaskDto(received(id))))];
    const list = loaded(
      [fromReceivedTaskDto(received('a')), fromReceivedTaskDto(received('b', 'NEW'))],
      after(...before).entities,
    );
    const { entities, isLoading } = after(...before, ...actions, list);
    expect(
      Object.values(entities)
        .map((task) => `${task?.id} ${task?.taskStatus}`)
        .sort(),
    ).toEqual(held);
    expect(isLoading).toBe(false);
  });

  it('has what the author changed on another device', () => {
    const task = fromDistributedTaskDto(distributed('a'));
    const { entities } = after(
      loaded([task]),
      RealTimeActions.distributedTaskUpdated({ task: { ...task, title: 'Changed' } }),
    );
    expect(entities['a']?.title).toBe('Changed');
  });
});

describe('tasks', () => {
  function start(config = { tasksEnabled: true }) {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const started = startStore([provideUsersStore(), taskWrites], config);
    TestBed.inject(OptimisticContentHandlerService).init();
    const facade = TestBed.inject(TaskFacade);
    /** For whoever has asked; gives how many that were. */
    const answerAsked = (...received_tasks: ReceivedTaskDTO[]) => {
      const requests = started.http.match(({ method, url }) => method === 'GET' && url.endsWith('/tasks'));
      requests.forEach((request) => request.flush({ received_tasks, distributed_tasks: [] }));
      return requests.length;
    };
    return {
      ...started,
      facade,
      answerAsked,
      shownTasks: latest(facade.myTasksOpen$),
      isLoading: latest(facade.isLoading$),
      /** As the dialog does, which has the whole task. */
      edit: (id: string, changes: Partial<TaskUpdateRequest>) => {
        const task = latest(facade.getTaskById$(id))();
        facade.updateTask(id, { ...requestOf(task as Task), ...changes });
      },
      /** Waits until somebody asks. */
      answerLists: (...lists: ReceivedTaskDTO[]) =>
        vi.waitFor(() => expect(answerAsked(...lists)).toBeGreaterThan(0)),
    };
  }
  const refusal = (status: number) => [null, { status, statusText: 'Refused' }] as const;

  beforeEach(async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    vi.spyOn(console, 'warn').mockReturnValue();
    await Promise.all([keyValueStore.remove('tasks'), pendingActionsTable.clearAll()]);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
    vi.unstubAllEnvs();
  });

  it('are asked for again after a failure', async () => {
    const { facade, isLoading, shownTasks, answerLists, request, http } = start();
    (await request('GET', '/tasks')).flush(...refusal(403));
    expect([isLoading(), latest(facade.hasFailed$)()]).toEqual([false, true]);

    facade.requestTasks();
    await answerLists(received('a'));
    expect([isLoading(), latest(facade.hasFailed$)()]).toEqual([false, false]);
    expect(shownTasks()).toMatchObject([{ id: 'a', authorName: '' }]);
    http.verify();
  });

  it('that no list holds any more are gone, but for those finished elsewhere or still to be created', async () => {
    const { facade, store, shownTasks, answerLists, request } = start();
    const finished = latest(facade.myTasksCompleted$);
    await answerLists(...['a', 'b', 'c'].map((id) => received(id)));
    facade.addPendingTaskOwn(newTask, 'p', 'ada');
    await request('POST', '/tasks');
    const shownIds = () => shownTasks()?.map(({ id }) => id);

    store.dispatch(RealTimeActions.socketOpened());
    await answerLists(received('a'));
    (await request('GET', '/tasks/completed')).flush(...refusal(502));
    await vi.waitFor(() => expect(latest(facade.isLoading$)()).toBe(false));
    expect(shownIds()).toEqual(['p', 'a', 'b', 'c']);

    facade.requestTasks();
    await answerLists(received('a'));
    (await request('GET', '/tasks/completed')).flush({ tasks: [information('b')], has_more: false });
    await vi.waitFor(() => expect(shownIds()).toEqual(['p', 'a']));
    expect(finished()).toMatchObject([{ id: 'b' }]);
  });

  it('are asked for once more if the live channel opened after the server was asked', async () => {
    const { store, shownTasks, request, answerLists } = start();
    const early = await request('GET', '/tasks');
    store.dispatch(RealTimeActions.socketOpened());
    early.flush({ received_tasks: [], distributed_tasks: [] });
    await answerLists(received('a'));
    await vi.waitFor(() => expect(shownTasks()).toHaveLength(1));
  });

  it('stay unasked for where the company has none', async () => {
    const { facade, http, isLoading, request } = start({ tasksEnabled: false });
    facade.requestTasks();
    expect(isLoading()).toBe(false);
    facade.fetchCompletedTasks(20);
    facade.updateMyRecipientStatus('a', 'open');
    await request('PUT', '/a/');
    http.verify();
    expect(latest(facade.isCompletedTasksLoading$)()).toBe(false);
    expect(latest(facade.isInitialized$)()).toBe(false);
  });

  it('that are finished come in pages, also after one has failed', async () => {
    const { facade, answerLists, request, shown } = start();
    const page = async (after?: string) => {
      facade.fetchCompletedTasks(1, after);
      return request('GET', '/tasks/completed');
    };
    const answer = (id: string, cursor: string, has_more: boolean) => ({
      tasks: [{ ...information(id), updated_at: '2026-03-02T10:00:00Z' }],
      task_finished_at: { b: '2026-03-09T10:00:00Z' },
      cursor,
      has_more,
    });
    // The cached tasks are not read yet.
    (await page()).flush(answer('a', 'next', true));
    await answerLists();
    (await page('next')).flush(...refusal(403));
    expect(latest(facade.isCompletedTasksLoading$)()).toBe(false);
    expect(shown).toEqual(['TASKS.RECIPIENTS.error.default']);

    const second = await page(latest(facade.cursorForCompletedTasks$)() ?? '');
    expect(second.request.urlWithParams).toContain('count=1&cursor=next');
    second.flush(answer('b', 'end', false));
    expect(latest(facade.hasMoreCompletedTasks$)()).toBe(false);
    expect(latest(facade.myTasksCompleted$)()).toMatchObject([
      { id: 'b', finishedAt: new Date('2026-03-09T10:00:00Z') },
      { id: 'a', finishedAt: new Date('2026-03-02T10:00:00Z') },
    ]);
  });

  it('that were finished leave their list when they are deleted or taken back elsewhere', async () => {
    const { facade, shownTasks, answerLists, request } = start();
    const finished = latest(facade.myTasksCompleted$);
    const answerPage = async (...ids: string[]) => {
      facade.fetchCompletedTasks(20);
      (await request('GET', '/tasks/completed')).flush({
        tasks: ids.map((id) => ({ ...information(id), updated_at: '2026-03-02T10:00:00Z' })),
        has_more: false,
      });
    };
    await answerLists();
    await answerPage('a', 'deleted', 'reopened');
    expect(finished()).toHaveLength(3);

    await answerPage('a');
    await answerLists(received('reopened'));
    expect(finished()).toMatchObject([{ id: 'a' }]);
    expect(shownTasks()).toMatchObject([{ id: 'reopened' }]);
  });

  it.each([
    { status: 403, isKept: false, message: 'TASK.info.dialog.delete.content' },
    { status: 404, isKept: false, message: 'TASK.info.dialog.delete.content' },
    { status: 410, isKept: false, message: 'TASK.info.dialog.delete.content' },
    { status: 400, isKept: true, message: 'TASKS.RECIPIENTS.error.default' },
  ])('that cannot be finished are deleted only if $status says so', async ({ status, isKept, message }) => {
    const { facade, shownTasks, answerLists, request, shown } = start();
    await answerLists(received('a'));
    facade.updateMyRecipientStatus('a', 'finished');
    expect(shownTasks()).toMatchObject([{ status: 'open', isTicked: true }]);
    (await request('PUT', '/a/recipients/@me')).flush(...refusal(status));
    await vi.waitFor(() => expect(shown).toEqual([message]));
    expect(shownTasks()).toMatchObject(isKept ? [{ isTicked: false }] : []);
  });

  const removal = { taskId: 'a', recipientIds: ['ben'] };

  it.each<{
    what: string;
    change: (facade: TaskFacade) => void;
    status: number;
    results: ActionCreator[];
    message: string;
  }>([
    {
      what: 'a change',
      change: (facade) => facade.updateTask('a', newTask),
      status: 400,
      results: [TaskActions.taskUpdateFailed],
      message: 'TASKS.RECIPIENTS.error.default',
    },
    {
      what: 'a change',
      change: (facade) => facade.updateTask('a', newTask),
      status: 404,
      results: [TaskActions.taskUpdateFailed, TaskActions.taskRemoved],
      message: 'TASK.info.dialog.delete.content',
    },
    {
      what: 'the removal of a recipient',
      change: (facade) => facade.removeRecipientFromTask(removal),
      status: 403,
      results: [TaskActions.removeRecipientError],
      message: 'TASKS.RECIPIENTS.error.403',
    },
  ])('say that $what was refused with $status', async ({ what, change, status, results, message }) => {
    const { facade, answerLists, request, shown } = start();
    await answerLists(received('a'));
    const told: string[] = [];
    TestBed.inject(Actions).subscribe(({ type }) => told.push(type));
    change(facade);
    if (what === 'a change') {
      await answerLists(received('a'));
    }
    (await request('PATCH', '/tasks/a')).flush(...refusal(status));
    await vi.waitFor(() => expect(told.slice(1)).toEqual(results.map(({ type }) => type)));
    expect(shown).toEqual([message]);
  });

  it('end where the user put them last', async () => {
    const { facade, answerLists, request, http } = start();
    await answerLists(received('a', 'NEW'), received('b', 'NEW'));
    const say = (status: RecipientStatus) => facade.updateMyRecipientStatus('a', status);
    facade.setStatusFromNewToOpen(new Set(['a', 'b']));
    say('finished');
    say('open');
    await answerLists(received('a', 'NEW'), received('b', 'NEW'));
    const b = await request('PUT', '/b/');
    for (const status of ['FINISHED', 'OPEN']) {
      const change = await request('PUT', '/a/');
      expect(change.request.body).toEqual({ status });
      change.flush({ status });
    }
    await vi.waitFor(() => expect(latest(facade.myTasksNew$)()).toMatchObject([{ id: 'b' }]));
    b.flush({ status: 'OPEN' });
    await vi.waitFor(() => expect(latest(facade.myTasksOpen$)()).toHaveLength(2));
    http.verify();
  });

  it('stay finished when the user leaves before this device has heard of it', async () => {
    const { facade, answerLists, request, http } = start();
    const finishedCount = latest(facade.myTasksCompletedCount$);
    await answerLists(received('a', 'NEW'), received('b', 'NEW'));
    facade.updateMyRecipientStatus('a', 'finished');
    const change = await request('PUT', '/a/');
    facade.setStatusFromNewToOpen(new Set(['a', 'b']));
    await answerLists(received('a', 'NEW'));
    (await request('GET', '/tasks/completed')).flush({ tasks: [information('b')], has_more: false });
    await vi.waitFor(() => expect(finishedCount()).toBe(1));
    change.flush({ status: 'FINISHED' });
    await vi.waitFor(() => expect(finishedCount()).toBe(2));
    http.verify();
  });

  it('show what the user made of them, also after a reload, until the server has taken or refused it', async () => {
    const first = start();
    await first.answerLists(received('a'), received('b'));
    first.facade.updateMyRecipientStatus('a', 'finished');
    first.facade.updateTask('b', { ...newTask, title: 'Changed' });
    const changed = [
      { id: 'a', status: 'open', isTicked: true },
      { title: 'Changed', isTicked: false },
    ];
    expect(first.shownTasks()).toMatchObject(changed);
    await vi.waitFor(async () => {
      expect(await pendingActionsTable.listPendingActions()).toHaveLength(2);
      expect(await keyValueStore.get<TasksState>('tasks')).toMatchObject({ ids: ['a', 'b'] });
    });

    TestBed.resetTestingModule();
    const { facade, http, request, answerAsked, answerLists, shownTasks } = start();
    await vi.waitFor(() => expect(shownTasks()).toMatchObject(changed));
    await answerLists(received('a'), received('b'));
    expect(shownTasks()).toMatchObject(changed);
    const edit = await vi.waitFor(() => {
      // The edit asks on its own, maybe later.
      answerAsked(received('a'), received('b'));
      return http.expectOne(({ method }) => method === 'PATCH');
    });
    (await request('PUT', '/a/')).flush({ status: 'FINISHED' });
    edit.flush(...refusal(400));
    await vi.waitFor(() => expect(shownTasks()).toMatchObject([{ id: 'b', title: 'b' }]));
    expect(latest(facade.myTasksCompleted$)()).toMatchObject([{ id: 'a' }]);

    // The dialog ends with its page, and then by itself.
    const back: string[] = [];
    const open = (isReloaded = false) =>
      facade
        .giveBackEdits('b', async ({ title }) => {
          back.push(title);
          await (isReloaded && Promise.reject(new Error('Reloaded')));
        })
        .subscribe();
    open(true);
    await vi.waitFor(() => expect(back).toEqual(['Changed']));
    await vi.waitFor(() => expect(console.error).toHaveBeenCalled());
    open();
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    expect(back).toEqual(['Changed', 'Changed']);
  });

  it('are changed in what was touched alone, however long that waits, also when it was refused', async () => {
    const { facade, request, answerLists, store, edit } = start();
    const dueOn = (day: string) => {
      const task = received('b');
      task.information.due_date = `2026-05-${day}T00:00:00.000Z`;
      return task;
    };
    await answerLists(dueOn('01'));
    edit('b', { title: 'Changed' });
    edit('b', { body: 'With the big broom' });
    const back: TaskUpdateRequest[] = [];
    facade.giveBackEdits('b', async (changes) => void back.push(changes)).subscribe();

    for (const [day, title, body] of [
      ['02', 'Changed', ''],
      ['03', 'b', 'With the big broom'],
    ] as const) {
      await answerLists(dueOn(day));
      const change = await request('PATCH', '/tasks/b');
      expect(change.request.body).toMatchObject({ title, body, due_date: `2026-05-${day}T00:00:00.000Z` });
      expect(back).toEqual([]);
      store.dispatch(RealTimeActions.receivedTaskUpdated({ task: fromReceivedTaskDto(dueOn('04')) }));
      change.flush(...refusal(400));
    }
    const dueDate = '2026-05-04T00:00:00.000Z';
    await vi.waitFor(() =>
      expect(back).toMatchObject([
        { title: 'b', body: 'With the big broom', dueDate },
        { title: 'Changed', body: '', dueDate },
      ]),
    );
  });

  it('are saved and shown with what was told live while the server answered', async () => {
    const { facade, request, answerLists, store, edit } = start();
    const task = (title: string, body: string) => ({ ...information('b'), title, body });
    const tell = (body: string) =>
      store.dispatch(
        RealTimeActions.receivedTaskUpdated({
          task: fromReceivedTaskDto({ ...received('b'), information: task('b', body) }),
        }),
      );
    await answerLists(received('b'));
    edit('b', { title: 'Changed' });
    const lists = await request('GET', '/tasks');
    tell('Told');
    lists.flush({ received_tasks: [received('b')], distributed_tasks: [] });
    const change = await request('PATCH', '/tasks/b');
    expect(change.request.body).toMatchObject({ title: 'Changed', body: 'Told' });
    tell('Told later');
    change.flush({ ...distributed('b'), information: task('Changed', 'Told') });
    const shown = latest(facade.getTaskById$('b'));
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    expect(shown()).toMatchObject({ title: 'Changed', body: 'Told later' });
  });

  it('get back of what was refused only that which no later change has written over', async () => {
    const { facade, request, answerLists, edit } = start();
    await answerLists(received('b'));
    edit('b', { title: 'Refused', body: 'With the big broom' });
    edit('b', { title: 'Refused as well' });
    edit('b', { title: 'Taken' });
    const back: TaskUpdateRequest[] = [];
    facade.giveBackEdits('b', async (changes) => void back.push(changes)).subscribe();
    for (const refused of [1, 2]) {
      await answerLists(received('b'));
      (await request('PATCH', '/tasks/b')).flush(...refusal(400));
      await vi.waitFor(() => expect(TestBed.inject(RefusedWrites).list()).toHaveLength(refused));
    }
    await answerLists(received('b'));
    const taken = distributed('b');
    taken.information.title = 'Taken';
    (await request('PATCH', '/tasks/b')).flush(taken);
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    expect(back).toMatchObject([{ title: 'Taken', body: 'With the big broom' }]);
  });

  it('give back a refused change, though a list that was asked for before they existed lacks them', async () => {
    const { facade, request, answerLists, isLoading, edit } = start();
    await answerLists();
    facade.addPendingTaskOwn(newTask, 'c', 'ada');
    const creation = await request('POST', '/tasks');
    facade.requestTasks();
    const early = await request('GET', '/tasks');
    creation.flush(distributed('c', 'c'));
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
    early.flush({ received_tasks: [], distributed_tasks: [] });
    await vi.waitFor(() => expect(isLoading()).toBe(false));

    edit('c', { title: 'Refused' });
    await answerLists();
    (await request('PATCH', '/tasks/c')).flush(...refusal(400));
    const back: string[] = [];
    facade.giveBackEdits('c', async ({ title }) => void back.push(title)).subscribe();
    await vi.waitFor(() => expect(back).toEqual(['Refused']));
  });

  it('leave nothing of their changes behind once they are gone', async () => {
    const { facade, request, answerLists } = start();
    await answerLists(received('a'));
    facade.updateTask('a', newTask);
    await answerLists(received('a'));
    (await request('PATCH', '/tasks/a')).flush(...refusal(404));
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));

    facade.requestTasks();
    await answerLists(received('b'));
    facade.updateTask('b', newTask);
    await answerLists(received('b'));
    (await request('PATCH', '/tasks/b')).flush(...refusal(403));
    const refused = TestBed.inject(RefusedWrites);
    await vi.waitFor(() => expect(refused.list()).toHaveLength(1));
    // Deleted elsewhere while nobody told of it.
    facade.requestTasks();
    await answerLists();
    (await request('GET', '/tasks/completed')).flush({ tasks: [], has_more: false });
    await vi.waitFor(() => expect(refused.list()).toEqual([]));
  });

  it('disappear at once when they are deleted, also over a reload, and come back when that is refused', async () => {
    const first = start();
    await first.answerLists(...['a', 'b', 'c'].map((id) => received(id)));
    ['a', 'b', 'c'].forEach((id) => first.facade.removeTask(id));
    expect(first.shownTasks()).toEqual([]);
    (await first.request('DELETE', '/tasks/c')).flush(distributed('c'));
    await vi.waitFor(async () => {
      expect(await pendingActionsTable.listPendingActions()).toHaveLength(2);
      expect(await keyValueStore.get<TasksState>('tasks')).toMatchObject({ ids: ['a', 'b'] });
    });

    TestBed.resetTestingModule();
    const { request, answerLists, shownTasks, isLoading, shown } = start();
    await answerLists(received('a'), received('b'));
    await vi.waitFor(() => expect(isLoading()).toBe(false));
    expect(shownTasks()).toEqual([]);
    (await request('DELETE', '/tasks/a')).flush(...refusal(404));
    (await request('DELETE', '/tasks/b')).flush(...refusal(403));
    await vi.waitFor(() => expect(shown).toEqual(['TASKS.RECIPIENTS.error.403']));
    expect(shownTasks()).toMatchObject([{ id: 'b' }]);
  });

  it('that are refused wait, also over a reload, until the dialog for new ones has room for them', async () => {
    const { facade, request, shown, answerLists } = start();
    await answerLists();
    const shared = latest(facade.distributedTasks$);
    facade.addPendingTaskDistributed(newTask, 'c', 'ada');
    expect(shared()).toMatchObject([{ id: 'c', pending: true }]);
    (await request('POST', '/tasks')).flush(...refusal(400));
    await vi.waitFor(() => expect(shown).toEqual(['TASKS.RECIPIENTS.error.default']));
    expect(shared()).toEqual([]);

    TestBed.resetTestingModule();
    const next = start().facade;
    const drafts = TestBed.inject(DraftsService);
    const summary = async () => (await drafts.getDraft<TaskDraft>(taskDraftIdentity('ada')))?.summary;
    drafts.saveDraft(taskDraftIdentity('ada'), { summary: 'Begun since' });
    await vi.waitFor(() => expect(TestBed.inject(RefusedWrites).list()).toHaveLength(1));
    await next.takeBackRefused();
    expect(await summary()).toBe('Begun since');
    await drafts.clearDraft(taskDraftIdentity('ada'));
    await next.takeBackRefused();
    expect(await summary()).toBe('Sweep the yard');
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
  });

  it('are due on the same day when the device comes to another time zone', async () => {
    const due: ReceivedTaskDTO = received('a');
    due.information.due_date = '2026-05-01T00:00:00';
    vi.stubEnv('TZ', 'Europe/Berlin');
    const { answerLists, shownTasks } = start();
    await answerLists(due);
    await vi.waitFor(() => expect(shownTasks()).toHaveLength(1));
    vi.stubEnv('TZ', 'America/New_York');
    expect(parseDueDate(shownTasks()?.[0]?.dueDate)).toEqual(new Date(2026, 4, 1));
  });

  it('that are still to be created show again after a reload, but for what another tab has sent', async () => {
    const first = start();
    await first.answerLists(received('a'));
    for (const id of ['c', 'd']) {
      first.facade.addPendingTaskOwn(newTask, id, 'ada');
      await first.request('POST', '/tasks');
    }
    await vi.waitFor(async () => {
      expect(await pendingActionsTable.listPendingActions()).toHaveLength(2);
      expect(await keyValueStore.get<TasksState>('tasks')).toMatchObject({ ids: ['a', 'c', 'd'] });
    });
    await pendingActionsTable.clearPendingAction('d');

    TestBed.resetTestingModule();
    const second = start();
    const creation = await second.request('POST', '/tasks');
    expect(second.shownTasks()).toMatchObject([{ id: 'c', pending: true }, { id: 'a' }]);
    creation.flush(distributed('s', 'c'));
    await vi.waitFor(() =>
      expect(
        second
          .shownTasks()
          ?.map(({ id }) => id)
          .sort(),
      ).toEqual(['a', 's']),
    );
  });
});

/*
 * Runs the task API from request to answer on a demo company at a fixed time, with different
 * people asking. Most tests create one task, "sweep", change it as its author or a recipient, and
 * then compare the lists both sides see and the live news that went out. Reading the news also
 * empties it, so each check covers only what happened since the one before. Several numbers rest
 * on the demo tasks.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { type CommentDTO, type CommentsPageDTO } from '../../../src/core-api/comment.dto';
import {
  type CompletedTasksDTO,
  type DistributedTaskDTO,
  type TaskCreationDTO,
  type TaskListsDTO,
  type TaskRecipientsPageDTO,
} from '../../../src/core-api/tasks/tasks.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { forkliftLicence } from '../groups/groups.demo';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben, carla, deniz, emil } from '../users/users.demo';
import { palletCount } from './tasks.demo';

const HOUR = 60 * 60 * 1000;

describe('tasks', () => {
  let acme: AskedCompany;

  // The time is faked before the company is built, so that it starts at nine in the morning on 4
  // March 2026; months count from 0. The demo dates are reckoned from that day.
  beforeEach(() => {
    vi.useFakeTimers({ now: new Date(2026, 2, 4, 9) });
    acme = new AskedCompany();
  });
  // The company is closed while the fake timers are still in place; only then do the real ones
  // return.
  afterEach(() => {
    acme.company.close();
    vi.useRealTimers();
  });

  // Due at noon, three hours after the tests begin. It has no recipients and is refused as it
  // stands, so a test has to add some.
  const draft: TaskCreationDTO = {
    client_content_id: 'sweep',
    title: 'Sweep the yard',
    attachments: [],
    recipients: [],
    group_ids: [],
    due_date: '2026-03-04T00:00:00.000Z',
    due_time: '12:00',
    comments_enabled: true,
  };
  // The client id stays the same unless a test changes it, so a second call counts as the same
  // task sent again.
  const create = (author: UserDTO, changes: Partial<TaskCreationDTO>) =>
    acme.ask<DistributedTaskDTO>(author, 'POST /api/v1/tasks', { ...draft, ...changes });
  const stand = (user: UserDTO, status: string) =>
    acme.ask(user, 'PUT /api/v1/tasks/sweep/recipients/@me', { status });
  // The task as its author sees it, or undefined if it is not among those given to others.
  const given = (author: UserDTO) =>
    acme
      .ask<TaskListsDTO>(author, 'GET /api/v1/tasks')
      .distributed_tasks.find(({ information }) => information.task_id === 'sweep');
  // The task as a recipient sees it, or undefined if it is not, or no longer, in the list of
  // received ones.
  const received = (user: UserDTO) =>
    acme
      .ask<TaskListsDTO>(user, 'GET /api/v1/tasks')
      .received_tasks.find(({ information }) => information.task_id === 'sweep');

  it('shows the author how far the members of a group are, and each of them their own standing', () => {
    // Carla is named directly, the others come in through the group, and three people get the task
    // in the end.
    const created = create(ada, { recipients: [carla.user_id], group_ids: [forkliftLicence.group_id] });
    // The repeat names no recipients, yet it is not refused: the first task comes back before the
    // new content matters.
    expect(create(ada, {})).toEqual(created);
    // The draft's due date ends in ".000Z", which is cut off: the day and time hold on the local
    // clock.
    expect(created).toMatchObject({
      information: { task_id: 'sweep', due_date: '2026-03-04T00:00:00', recipient_count: 3 },
      task_status: 'NEW',
    });
    // Each line appears once although the task was sent twice.
    expect(acme.news()).toEqual([
      'Ada: DistributedTaskDTO CREATE',
      'Ben: ActivitiesUnreadDTO UPDATE',
      'Ben: ReceivedTaskDTO CREATE',
      'Carla: ActivitiesUnreadDTO UPDATE',
      'Carla: ReceivedTaskDTO CREATE',
      'Deniz: ActivitiesUnreadDTO UPDATE',
      'Deniz: ReceivedTaskDTO CREATE',
    ]);
    expect(received(ada)).toBeUndefined();

    // Finishing a second time changes nothing, so the news below shows a single update.
    stand(ben, 'FINISHED');
    stand(ben, 'FINISHED');
    expect(acme.news()).toEqual([
      'Ada: ActivitiesUnreadDTO UPDATE',
      'Ada: DistributedTaskDTO UPDATE',
      'Ben: ReceivedTaskDTO UPDATE',
    ]);
    // A finished task leaves the list of received ones.
    expect(received(ben)).toBeUndefined();
    expect(received(carla)?.recipient_user.status).toBe('NEW');
    // One of three has finished and noon has not come yet, which makes the whole task IN_PROGRESS.
    expect(given(ada)).toMatchObject({
      task_status: 'IN_PROGRESS',
      detail_status: [
        { status: 'NEW', count: 2 },
        { status: 'OPEN', count: 0 },
        { status: 'FINISHED', count: 1 },
      ],
    });

    // Nine o'clock plus four hours is 13:00, past the due time of 12:00. The author hears of it
    // without anybody having made a request.
    acme.company.clock.forward(4 * HOUR);
    expect(acme.news()).toEqual(['Ada: DistributedTaskDTO UPDATE']);
    expect(given(ada)?.task_status).toBe('OVERDUE');
  });

  it('gives a task an id of its own if asked, and the same one when it is sent again', () => {
    // From here on the task id differs from the client id, and a repeat is recognised by the
    // client id alone.
    acme.company.givesOwnIds = true;
    const { information } = create(ada, { recipients: [ada.user_id] });
    expect(information.client_content_id).toBe('sweep');
    expect(information.task_id).not.toBe('sweep');
    expect(create(ada, {}).information).toEqual(information);
  });

  it('changes who has to do a task', () => {
    create(ada, { recipients: [ben.user_id, carla.user_id] });
    stand(ben, 'OPEN');
    // Throws away the news so far, so that the check below sees only the change of recipients.
    acme.news();
    // Ben has the task already, so adding him does nothing: he keeps his OPEN and is missing from
    // both the answer and the news.
    const changes = { [ben.user_id]: 'ADD', [carla.user_id]: 'REMOVE', [deniz.user_id]: 'ADD' };
    const changed = acme.ask(ada, 'PATCH /api/v1/tasks/sweep/recipients', { recipient_updates: changes });
    expect(changed).toMatchObject([
      { short_user: { first_name: 'Carla' }, deleted: true },
      { short_user: { first_name: 'Deniz' }, status: 'NEW' },
    ]);
    expect(acme.news()).toEqual([
      'Ada: DistributedTaskDTO UPDATE',
      'Carla: ActivitiesUnreadDTO UPDATE',
      'Carla: ReceivedTaskDTO DELETE',
      'Deniz: ActivitiesUnreadDTO UPDATE',
      'Deniz: ReceivedTaskDTO CREATE',
    ]);

    // Gives a first name and a status for each person, with a dash for those who have no standing
    // in the task.
    const find = (query: string) =>
      acme
        .ask<TaskRecipientsPageDTO>(ada, `GET /api/v1/tasks/sweep/recipients-v2?count=50&${query}`)
        .recipients.map(({ short_user: user, status }) => `${user.first_name} ${status ?? '-'}`);
    // The status may be given more than once, and either one matches.
    expect(find('filter=MEMBER&status=OPEN&status=FINISHED')).toEqual(['Ben OPEN']);
    // Carla shows a dash again after her removal. Only some of the people are listed here, hence
    // arrayContaining.
    expect(find('filter=ALL&status=ALL')).toEqual(
      expect.arrayContaining(['Ada -', 'Ben OPEN', 'Carla -', 'Deniz NEW']),
    );
  });

  it('keeps a task for oneself among the received ones', () => {
    // The due date is three days past, but a task for oneself takes the status of its only
    // standing and is never OVERDUE. That standing begins as OPEN, not NEW.
    expect(create(ada, { recipients: [ada.user_id], due_date: '2026-03-01T00:00:00Z' }).task_status).toBe(
      'OPEN',
    );
    expect(received(ada)?.recipient_user.status).toBe('OPEN');
    // Such a task is shown once, not also among those given to others.
    expect(given(ada)).toBeUndefined();
    expect(acme.news()).toEqual(['Ada: ReceivedTaskDTO CREATE']);
  });

  it('has a task reach its recipients when it starts', () => {
    const upcoming = () =>
      acme
        .ask<TaskListsDTO>(ada, 'GET /api/v1/tasks')
        .distributed_tasks.filter(({ task_status: status }) => status === 'UPCOMING');
    // This is the demo task about decorating hall 1, which starts in two days.
    expect(upcoming()).toHaveLength(1);
    acme.company.clock.forward(48 * HOUR);
    expect(upcoming()).toEqual([]);
    // Other news may come up within the 48 hours, so only the two recipients of that task are
    // looked for.
    expect(acme.news()).toEqual(
      expect.arrayContaining(['Carla: ReceivedTaskDTO CREATE', 'Emil: ReceivedTaskDTO CREATE']),
    );
  });

  it('pages through what is finished, the latest first', () => {
    // Finished just now, this task must come before all the demo ones.
    create(ben, { recipients: [ada.user_id] });
    stand(ada, 'FINISHED');
    const page = (cursor = '') =>
      acme.ask<CompletedTasksDTO>(ada, `GET /api/v1/tasks/completed?count=20${cursor}`);
    const first = page();
    // The cursor is encoded because it travels in a query string.
    const second = page(`&cursor=${encodeURIComponent(first.cursor ?? '')}`);
    const tasks = [...first.tasks, ...second.tasks].map(({ task_id: id }) => id);
    const finishedAt = { ...first.task_finished_at, ...second.task_finished_at };
    const times = tasks.map((id) => finishedAt[id]);
    expect(tasks[0]).toBe('sweep');
    // The 26 generated tasks, the winter gloves and this one make 28, unless DEMO_TASKS is set to
    // another number. Counting distinct ids shows that the pages do not overlap: 20 on the first,
    // 8 on the second.
    expect(new Set(tasks).size).toBe(28);
    expect([first.has_more, second.has_more]).toEqual([true, false]);
    // Timestamps in ISO form sort as text in the order of time, so reversed they must equal the
    // list as it came.
    expect(times).toEqual([...times].sort().reverse());
  });

  it('lets those who know a task talk about it', () => {
    create(ada, { recipients: [ben.user_id] });
    acme.news();
    const address = '/api/v1/tasks/sweep/comments';
    const comment = { client_content_id: 'c', body: 'With which broom?', attachments: [] };
    const write = () => acme.ask<CommentDTO>(ben, `POST ${address}`, comment);
    // The comment is sent twice, and the news below still holds one CREATE for each of the two.
    expect(write()).toEqual(write());
    acme.ask(ada, `POST ${address}/c/reactions/HAPPY/@me`);
    // Both hear of the comment and the reaction, but only Ada gets an activity, as Ben wrote the
    // comment himself.
    expect(acme.news()).toEqual([
      'Ada: ActivitiesUnreadDTO UPDATE',
      'Ada: TaskCommentDTO CREATE',
      'Ada: TaskCommentReactionUpdateDTO CREATE',
      'Ben: TaskCommentDTO CREATE',
      'Ben: TaskCommentReactionUpdateDTO CREATE',
    ]);
    const seenBy = (user: UserDTO) =>
      acme.ask<CommentsPageDTO>(user, `GET ${address}?count=40`).comments[0]?.reactions;
    // The same count reaches both, but only Ada is marked as having reacted.
    expect(seenBy(ada)).toEqual([{ reaction_type: 'HAPPY', count: 1, by_viewer: true }]);
    expect(seenBy(ben)).toEqual([{ reaction_type: 'HAPPY', count: 1, by_viewer: false }]);
    expect(received(ben)?.information.comment_count).toBe(1);

    // Ada did not write the comment but may delete it as the author of the task. It stays as an
    // empty entry and no longer counts.
    expect(acme.ask(ada, `DELETE ${address}/c`)).toMatchObject({ deleted: true, body: '' });
    expect(received(ben)?.information.comment_count).toBe(0);
    // Carla neither wrote the task nor received it.
    expect(() => acme.ask(carla, `GET ${address}?count=40`)).toThrow('403');
  });

  it('tells push notifications what they are about', () => {
    // Ada received this task and may ask about it, while Emil has no part in it. The notification
    // uses the title as its body, not the longer text.
    const address = `GET /api/v1/content/notifications/tasks/${palletCount}`;
    expect(acme.ask(ada, address)).toEqual({
      author_name: 'Ben Okafor',
      body: 'Count the pallets',
      attachments: [],
    });
    expect(() => acme.ask(emil, address)).toThrow('403');
  });

  // The rows hold the request, its body and the expected status. Ada is a recipient of task-1,
  // which Ben wrote, so she may not change it. The plain draft fails for want of recipients. With
  // an id already taken the same draft gives 409 instead, so the id is checked first.
  it.each([
    ['PATCH /api/v1/tasks/task-1', { ...draft }, '403'],
    ['DELETE /api/v1/tasks/task-1', undefined, '403'],
    ['PATCH /api/v1/tasks/task-1/recipients', { recipient_updates: {} }, '403'],
    ['DELETE /api/v1/tasks/nothing', undefined, '404'],
    ['POST /api/v1/tasks', draft, '400'],
    ['POST /api/v1/tasks', { ...draft, client_content_id: palletCount }, '409'],
    ['POST /api/v1/tasks', { ...draft, recipients: ['nobody'] }, '404'],
    ['PUT /api/v1/tasks/task-1/recipients/@me', { status: 'DONE' }, '400'],
  ])('refuses %s from a recipient, with %j', (request, body, status) => {
    // The status is looked for within the text of the error that was thrown.
    expect(() => acme.ask(ada, request, body)).toThrow(status);
  });
});

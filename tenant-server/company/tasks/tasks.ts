/*
 * Holds the tasks of a company and answers what authors and recipients ask or change about them.
 * Each task carries its information and a map of standings by user id, and both are changed in
 * place on the stored record. The public methods first fetch the task through a guard for the
 * author or for the people it concerns, then change it, then tell the author and the recipients
 * separately, because the two get different entities. Activities are reported beside that. Timers
 * on the company's clock announce the start and the end of a task, and while a task is upcoming
 * its recipients are neither told nor shown anything.
 */
import { type ActivityDTO } from '../../../src/core-api/activities/activities.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import {
  type CompletedTasksDTO,
  type DistributedTaskDTO,
  type ReceivedTaskDTO,
  type RecipientStatusDTO,
  type RecipientStatusUpdateDTO,
  type RecipientUpdateDTO,
  type TaskCreationDTO,
  type TaskInformationDTO,
  type TaskListsDTO,
  type TaskRecipientDTO,
  type TaskRecipientsPageDTO,
  type TaskUpdateDTO,
} from '../../../src/core-api/tasks/tasks.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { daysFrom } from '../days';
import { pageOf, pageOfPeople } from '../paging';
import { Records } from '../records';
import { contentOf, endOf, isOwn, isUpcoming, type Standing, statusOf, type Task } from './task';
import { TaskComments } from './task-comments';
import { demoTasks } from './tasks.demo';

/**
 * Serves twice: as the list of statuses accepted from clients, and as the order of the counts in
 * `detail_status`.
 */
const STATUSES: readonly RecipientStatusDTO[] = ['NEW', 'OPEN', 'FINISHED'];

/** Why people are told what was done to a task. */
const reasons = {
  RECIPIENT_TASK_FINISHED: 'TASK_AUTHOR',
  TASK_DELETED: 'TASK_RECIPIENT',
  TASK_RECIPIENT_ADDED: 'TASK_RECIPIENT_ADDED',
  TASK_RECIPIENT_REMOVED: 'TASK_RECIPIENT_REMOVED',
  TASK_UPDATED: 'TASK_RECIPIENT',
} as const satisfies Partial<Record<ActivityDTO['activity_type'], ActivityDTO['topic_type']>>;

/**
 * Who gives a task to others sees how far all of them are; anybody else sees where they stand themselves, and so do
 * those who keep a task to themselves.
 */
export class Tasks {
  readonly comments: TaskComments;
  private readonly tasks: Records<Task>;

  constructor(private readonly company: Company) {
    // The demo tasks and the demo comments get the same `days`, so both are dated from one moment.
    const days = daysFrom(company.clock.now());
    this.tasks = new Records('task', ({ information }) => information.task_id, atStart(demoTasks(days)));
    this.comments = new TaskComments(company, days);
    // Runs last, since the timers look tasks up in `tasks` and count their comments through
    // `comments` when they go off.
    this.tasks.all().forEach((task) => {
      this.awaitStart(task);
      this.awaitEnd(task);
    });
  }

  /** Without what the person has finished. */
  lists({ user_id: userId }: UserDTO): TaskListsDTO {
    // The two lists are filtered independently. A task kept to oneself is excluded from the
    // distributed ones by `isOwn` and appears among the received ones, as `recipientsOf` lets its
    // author through.
    const tasks = this.tasks.all();
    return {
      received_tasks: tasks
        .filter((task) => this.recipientsOf(task).includes(userId))
        .filter((task) => task.standings[userId]?.status !== 'FINISHED')
        .map((task) => this.received(task, userId)),
      distributed_tasks: tasks
        .filter((task) => task.information.author_id === userId && !isOwn(task))
        .map((task) => this.distributed(task)),
    };
  }

  /** What the person has finished, the latest first. */
  completed({ user_id: userId }: UserDTO, query: URLSearchParams): CompletedTasksDTO {
    // Reversing the page at the end matters: entries are keyed by the time of finishing and taken
    // from the end, and the client wants the latest on top.
    const finished = this.tasks
      .all()
      .filter((task) => this.recipientsOf(task).includes(userId))
      .flatMap((task) => {
        // Somebody without a standing yields no status and so drops out. The empty default for
        // `at` only satisfies the type when `updated_at` is absent.
        const { status, updated_at: at = '' } = task.standings[userId] ?? {};
        return status === 'FINISHED' ? [{ information: this.informationOf(task), at }] : [];
      });
    // A copy, so that setting `before` leaves the caller's query as it was. The client sends back
    // the `cursor` it was given, which is the `before` of the previous page, and here it is put
    // under the name that `pageOf` is given.
    const pageQuery = new URLSearchParams(query);
    const former = query.get('cursor');
    if (former) {
      pageQuery.set('before', former);
    }
    // The id follows the time in the key, so two tasks finished at the same moment still have
    // different keys and a cursor can point between them.
    const page = pageOf(finished, pageQuery, ({ information, at }) => `${at} ${information.task_id}`, 'end');
    return {
      tasks: page.entries.map(({ information }) => information).reverse(),
      task_finished_at: Object.fromEntries(
        page.entries.map(({ information, at }) => [information.task_id, at]),
      ),
      cursor: page.cursor.before,
      has_more: page.cursor.has_more,
    };
  }

  /** The client names the task, so that one written without a connection has its id from the start. */
  create(author: UserDTO, creation: TaskCreationDTO): DistributedTaskDTO {
    const { user_id: authorId } = author;
    const { client_content_id: clientId, recipients, group_ids: groupIds } = creation;
    const id = this.company.idFor(clientId);
    const task = this.tasks.once(clientId, () => {
      // Inside the callback, so the check belongs to the writing of a new task and not to the
      // lookup by client id.
      refuseUnless(!this.tasks.find(id), 409, `There is a task ${id} already`);
      const now = this.company.clock.timestamp();
      // Authors are taken out of the groups they belong to, but stay if they are named in
      // `recipients`. With author A, recipients [A] and a group of A and B, the result is [A, B];
      // with no recipients and the same group it is [B].
      const members = groupIds
        .flatMap((groupId) => this.company.groups.memberIds(groupId))
        .filter((userId) => userId !== authorId);
      // Somebody named directly and also in a group, or in two groups, counts once.
      const userIds = [...new Set([...recipients, ...members])];
      refuseUnless(userIds.length > 0, 400, 'A task needs somebody to do it');
      // A task given only to its author starts as OPEN, since there is nobody to whom it would be
      // new. One further recipient makes it NEW for all, the author included.
      const status = userIds.every((userId) => userId === authorId) ? 'OPEN' : 'NEW';
      const written = this.tasks.add({
        information: {
          task_id: id,
          client_content_id: clientId,
          author_id: authorId,
          created_at: now,
          ...this.contentOf(creation),
        },
        standings: this.newStandings(userIds, status),
      });
      // The task has to be stored with its standings before this, because both messages are built
      // from the record.
      this.tellAuthor(written, 'CREATE');
      this.tellRecipients(written, 'CREATE');
      this.report(author, written, 'TASK_RECIPIENT_ADDED', userIds);
      this.awaitEnd(written);
      return written;
    });
    return this.distributed(task);
  }

  change(actor: UserDTO, taskId: string, changes: TaskUpdateDTO): DistributedTaskDTO {
    const task = this.taskBy(actor, taskId);
    // Assigned into the existing object, so the stored record changes with it. Standings are
    // untouched: a change of content doesn't reset anybody's progress.
    Object.assign(task.information, this.contentOf(changes), { updated_at: this.company.clock.timestamp() });
    this.tellAuthor(task, 'UPDATE');
    this.tellRecipients(task, 'UPDATE');
    this.report(actor, task, 'TASK_UPDATED', this.recipientsOf(task));
    // The end may have moved, so a timer is set for the new one. The message is built when a timer
    // goes off and shows the task as it is by then.
    this.awaitEnd(task);
    return this.distributed(task);
  }

  delete(actor: UserDTO, taskId: string): DistributedTaskDTO {
    const task = this.taskBy(actor, taskId);
    // Set before anybody is told, so that the entities sent out and the answer carry the flag. The
    // record is removed last, and the methods here go on working with the object in hand.
    task.information.deleted = true;
    this.tellAuthor(task, 'DELETE');
    this.tellRecipients(task, 'DELETE');
    this.report(actor, task, 'TASK_DELETED', this.recipientsOf(task));
    this.tasks.delete(taskId);
    return this.distributed(task);
  }

  /** Where the person stands. Saying it again changes nothing, so what was finished stays finished since then. */
  changeStanding(
    actor: UserDTO,
    taskId: string,
    { status }: RecipientStatusUpdateDTO,
  ): RecipientStatusUpdateDTO {
    const task = this.taskFor(actor, taskId);
    // `taskFor` also lets the author in, who may have no standing. Authors can look at such a task
    // but have nothing to set in it.
    const standing = task.standings[actor.user_id];
    refuseUnless(standing, 403, 'The task is not yours to do');
    refuseUnless(STATUSES.includes(status), 400, `There is no status ${status}`);
    // Skipping an equal status keeps `updated_at`, by which `completed` sorts, and sends no second
    // report of finishing.
    if (standing.status !== status) {
      Object.assign(standing, { status, updated_at: this.company.clock.timestamp() });
      this.tellAuthor(task, 'UPDATE');
      // Only the actor's own entity shows this status, so the other recipients aren't told. The
      // author gets new counts through `tellAuthor`.
      this.tellRecipients(task, 'UPDATE', [actor.user_id]);
      if (status === 'FINISHED') {
        this.report(actor, task, 'RECIPIENT_TASK_FINISHED', [task.information.author_id]);
      }
    }
    return { status };
  }

  recipients(actor: UserDTO, taskId: string): TaskRecipientDTO[] {
    const task = this.taskFor(actor, taskId);
    // Built from the standings and not from `recipientsOf`, so an author among the recipients is
    // listed as well.
    return Object.keys(task.standings).map((userId) => this.recipient(task, userId));
  }

  /** With the filter "ALL" everybody who works here, recipient or not. */
  recipientsPage(actor: UserDTO, taskId: string, query: URLSearchParams): TaskRecipientsPageDTO {
    const task = this.taskFor(actor, taskId);
    // "ALL" is no status of its own: `status=ALL` alone leaves an empty list, which filters
    // nothing, whereas `ALL` together with `NEW` leaves only `NEW`.
    const statuses = query.getAll('status').filter((status) => status !== 'ALL');
    const userIds =
      query.get('filter') === 'ALL'
        ? this.company.users.present().map(({ user_id: id }) => id)
        : Object.keys(task.standings);
    // With the filter "ALL", people without a standing have no status. They appear as long as no
    // status is asked for and drop out as soon as one is.
    const people = userIds
      .map((userId) => this.recipient(task, userId))
      .filter(({ status }) => statuses.length === 0 || (status && statuses.includes(status)));
    const { entries: recipients, cursor } = pageOfPeople(people, query);
    return { recipients, cursor };
  }

  /** Answers those for whom something changed. */
  changeRecipients(
    actor: UserDTO,
    taskId: string,
    { recipient_updates: updates }: RecipientUpdateDTO,
  ): TaskRecipientDTO[] {
    const task = this.taskBy(actor, taskId);
    const userIds = Object.keys(updates).map((userId) => this.company.users.get(userId).user_id);
    // Adding somebody who has a standing, or removing somebody who has none, is ignored. Otherwise
    // a repeated request would put a finished recipient back to NEW.
    const added = userIds.filter((userId) => updates[userId] === 'ADD' && !task.standings[userId]);
    const removed = userIds.filter((userId) => updates[userId] === 'REMOVE' && task.standings[userId]);

    // Copied while the standings still exist; afterwards `recipient` would find none and fall back
    // to the task's creation time.
    const left = removed.map((userId) => ({ ...this.recipient(task, userId), deleted: true }));
    // Has to come before the standings are deleted, because `tellRecipients` lets through only
    // those whom `recipientsOf` finds there. For the same reason the added ones are told only
    // after theirs are assigned.
    this.tellRecipients(task, 'DELETE', removed);
    removed.forEach((userId) => delete task.standings[userId]);
    Object.assign(task.standings, this.newStandings(added, 'NEW'));
    this.tellRecipients(task, 'CREATE', added);
    this.tellAuthor(task, 'UPDATE');
    this.report(actor, task, 'TASK_RECIPIENT_REMOVED', removed);
    this.report(actor, task, 'TASK_RECIPIENT_ADDED', added);
    return [...left, ...added.map((userId) => this.recipient(task, userId))];
  }

  notification(actor: UserDTO, taskId: string): NotificationContentDTO {
    // The content is attributed to the author of the task, not to the actor, who is only checked
    // for access.
    const { author_id: authorId, title, attachments } = this.taskFor(actor, taskId).information;
    return this.company.content.by(authorId, title, attachments);
  }

  /** Refuses people whom the task doesn't concern. */
  taskFor({ user_id: userId }: UserDTO, taskId: string): Task {
    const task = this.tasks.get(taskId);
    refuseUnless(this.peopleOf(task).includes(userId), 403, 'The task is not yours');
    return task;
  }

  /** Everybody who knows of the task. */
  peopleOf(task: Task): string[] {
    // When `isOwn` holds, the author can be in here twice. `taskFor` only asks whether somebody is
    // included.
    return [task.information.author_id, ...this.recipientsOf(task)];
  }

  /** Refuses everybody but the author. */
  private taskBy({ user_id: userId }: UserDTO, taskId: string): Task {
    const task = this.tasks.get(taskId);
    refuseUnless(task.information.author_id === userId, 403, 'Only its author may change a task');
    return task;
  }

  /** Those who see where they stand themselves. A task reaches nobody before it starts. */
  private recipientsOf(task: Task): string[] {
    const { author_id: authorId } = task.information;
    // Authors among the recipients of a task shared with others are left out: they follow it as a
    // distributed task, not as a received one. Being empty before the start, this also keeps
    // recipients out of `taskFor` until then.
    return isUpcoming(task, this.company.clock.now())
      ? []
      : Object.keys(task.standings).filter((userId) => userId !== authorId || isOwn(task));
  }

  private contentOf(task: TaskUpdateDTO) {
    // The attachments come after the spread, so their descriptions replace whatever `contentOf`
    // from `./task` returns under that name.
    return { ...contentOf(task), attachments: this.company.files.describe(task.attachments) };
  }

  private newStandings(userIds: string[], status: RecipientStatusDTO): Record<string, Standing> {
    const now = this.company.clock.timestamp();
    // A function, so that each person gets an object of their own. `changeStanding` writes into
    // it, and a shared one would change the status of all recipients at once.
    const standing = () => ({ status, created_at: now, updated_at: now });
    return Object.fromEntries(userIds.map((id) => [this.company.users.get(id).user_id, standing()]));
  }

  /**
   * Both counts are worked out for every answer and not stored, so adding a comment or a recipient
   * needs no update here.
   */
  private informationOf({ information, standings }: Task): TaskInformationDTO {
    return {
      ...information,
      comment_count: this.comments.countOf(information.task_id),
      recipient_count: Object.keys(standings).length,
    };
  }

  private received(task: Task, userId: string): ReceivedTaskDTO {
    const { status = 'NEW', updated_at } = task.standings[userId] ?? {};
    return { information: this.informationOf(task), recipient_user: { status, updated_at } };
  }

  private distributed(task: Task): DistributedTaskDTO {
    const standings = Object.values(task.standings);
    // A status nobody has is listed with 0: two NEW and one FINISHED give NEW 2, OPEN 0, FINISHED
    // 1.
    return {
      information: this.informationOf(task),
      task_status: statusOf(task, this.company.clock.now()),
      detail_status: STATUSES.map((status) => ({
        status,
        count: standings.filter((standing) => standing.status === status).length,
      })),
    };
  }

  private recipient(task: Task, userId: string): TaskRecipientDTO {
    const { created_at: createdAt } = task.information;
    // People without a standing are shown with the creation time of the task and no status, which
    // is what the "ALL" filter of `recipientsPage` relies on.
    const standing = task.standings[userId] ?? { created_at: createdAt, updated_at: createdAt };
    return { short_user: this.company.users.get(userId), ...standing };
  }

  private awaitStart(task: Task): void {
    // For recipients the start is a CREATE, as they haven't heard of the task before; the author
    // has known it all along and gets an UPDATE.
    if (isUpcoming(task, this.company.clock.now())) {
      this.await(task, new Date(task.information.start_date ?? ''), () => {
        this.tellRecipients(task, 'CREATE');
        this.tellAuthor(task, 'UPDATE');
      });
    }
  }

  /** From then on the author sees that the task is overdue. */
  private awaitEnd(task: Task): void {
    const end = endOf(task);
    // Without an end, or with one already past, there is nothing left to announce.
    if (end && end > this.company.clock.now()) {
      this.await(task, end, () => this.tellAuthor(task, 'UPDATE'));
    }
  }

  private await(task: Task, moment: Date, action: () => void): void {
    this.company.clock.at(moment, () => {
      // Timers aren't cancelled when a task is deleted, so each looks whether the task still
      // exists before it acts.
      if (this.tasks.find(task.information.task_id)) {
        action();
      }
    });
  }

  /** Among the activities of those whom it concerns. */
  private report(actor: UserDTO, task: Task, type: keyof typeof reasons, userIds: string[]): void {
    // An upcoming task leaves no activities, whatever is done to it, as its recipients don't know
    // of it yet.
    if (!isUpcoming(task, this.company.clock.now())) {
      const { task_id: id, title } = task.information;
      this.company.activities.report(
        actor,
        { activity_type: type, entity_id: id, entity_content: title },
        userIds.map((userId) => [userId, reasons[type]]),
      );
    }
  }

  private tellAuthor(task: Task, action: RealTimeChangeKind): void {
    // Authors of a task kept to themselves get it through `tellRecipients`, as a received one;
    // telling them here too would list it twice.
    if (!isOwn(task)) {
      const entity = this.distributed(task);
      this.company.tell([task.information.author_id], { type: 'DistributedTaskDTO', action, entity });
    }
  }

  private tellRecipients(
    task: Task,
    action: RealTimeChangeKind,
    userIds = Object.keys(task.standings),
  ): void {
    // Whoever is passed in, only those who may see the task now are told: nobody before the start,
    // and not the author of a task shared with others.
    const recipients = this.recipientsOf(task);
    this.company.tell(
      userIds.filter((userId) => recipients.includes(userId)),
      (userId) => ({ type: 'ReceivedTaskDTO', action, entity: this.received(task, userId) }),
    );
  }
}

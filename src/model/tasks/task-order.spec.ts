import { toDueDateText } from './due-date';
import { type Task } from './task';
import { sortDistributedTasks, sortMyFinishedTasks, sortMyNewTasks, sortMyOpenTasks } from './task-order';

const task = (id: string, fields: Partial<Task> = {}): Task => ({
  id,
  title: id,
  body: null,
  attachments: [],
  authorId: 'u',
  createdAt: new Date(2024, 4, 1),
  updatedAt: null,
  taskStatus: 'open',
  distributed: false,
  dueDate: null,
  dueTime: null,
  commentsEnabled: false,
  ...fields,
});
const due = (id: string, day: number, dueTime: string | null = null) =>
  task(id, { dueDate: toDueDateText(new Date(2024, 4, day)), dueTime });
const ids = (tasks: Task[]) => tasks.map(({ id }) => id).join(' ');

describe('task orders', () => {
  it.each([
    {
      tasks: [
        due('A', 2, '10:00'),
        due('B', 1),
        due('C', 2, '08:00'),
        task('D'),
        task('E', { createdAt: new Date(2024, 4, 3) }),
      ],
      order: 'B C A E D',
    },
    { tasks: [due('A', 1, '09:00'), due('B', 1)], order: 'A B' },
    { tasks: [due('A', 1, '09:00'), due('B', 1), due('C', 1, '08:00'), due('D', 1)], order: 'C B A D' },
  ])('puts the most urgent open tasks first: $order', ({ tasks, order }) => {
    expect(ids(sortMyOpenTasks(tasks))).toBe(order);
  });

  it('keeps each task in the list of its standing, newest first', () => {
    const on = (day: number) => new Date(2024, 4, day);
    const tasks = [
      task('new1', { taskStatus: 'new', createdAt: on(1) }),
      task('new2', { taskStatus: 'new', createdAt: on(2) }),
      task('done1', { taskStatus: 'finished', finishedAt: on(3) }),
      task('done2', { taskStatus: 'finished', finishedAt: on(3) }),
      task('done3', { taskStatus: 'finished', finishedAt: on(4) }),
      task('late', { taskStatus: 'overdue' }),
      task('shared1', { taskStatus: 'finished', distributed: true, createdAt: on(1) }),
      task('shared2', { taskStatus: 'new', distributed: true, createdAt: on(2) }),
    ];

    expect(ids(sortMyNewTasks(tasks))).toBe('new2 new1');
    expect(ids(sortMyOpenTasks(tasks))).toBe('');
    expect(ids(sortMyFinishedTasks(tasks))).toBe('done3 done1 done2');
    expect(ids(sortDistributedTasks(tasks))).toBe('shared2 shared1');
  });
});

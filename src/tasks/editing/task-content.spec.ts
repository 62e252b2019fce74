import { type Task } from '@kavo/model/tasks/task';
import { contentOfTask, toTaskUpdate } from './task-content';

it('a description that holds only a video is kept', () => {
  const formattedBody = [{ insert: { video: 'https://player.example/1' } }, { insert: '\n' }];
  const task: Partial<Task> = {
    title: 'Watch this',
    body: null,
    formattedBody,
    attachments: [],
    dueDate: null,
  };
  expect(toTaskUpdate(contentOfTask(task as Task))).toMatchObject({ body: '', formattedBody });
});

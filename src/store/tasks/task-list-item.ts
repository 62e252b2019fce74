import { type Task } from '@kavo/model/tasks/task';
import { isTicked } from '@kavo/model/tasks/task-status';
import { isNormalUser, type User } from '@kavo/model/users/user';

/** A task of the signed-in user as the lists show it. */
export interface TaskListItem extends Pick<
  Task,
  'id' | 'title' | 'authorId' | 'finishedAt' | 'body' | 'dueDate' | 'dueTime' | 'pending'
> {
  /** Empty while the author is unknown. */
  authorName: string;
  status: Task['taskStatus'];
  /** What its box shows: the user has just said so, or the server. */
  isTicked: boolean;
  hasAttachment: boolean;
}

export function setTaskWithAuthorName(task: Task, users: Partial<Record<string, User>>): TaskListItem {
  const author = users[task.authorId];
  return {
    id: task.id,
    title: task.title,
    authorId: task.authorId,
    authorName: (isNormalUser(author) && author.displayName) || '',
    status: task.taskStatus,
    isTicked: isTicked(task),
    finishedAt: task.finishedAt,
    body: task.body,
    hasAttachment: task.attachments.length > 0,
    dueDate: task.dueDate,
    dueTime: task.dueTime,
    pending: task.pending,
  };
}

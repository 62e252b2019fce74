import { type Task } from '@kavo/model/tasks/task';
import { isNormalUser, type User } from '@kavo/model/users/user';

/** A task of the signed-in user as the lists show it. */
export interface TaskListItem extends Pick<
  Task,
  'id' | 'title' | 'authorId' | 'finishedAt' | 'body' | 'dueDate' | 'dueTime' | 'pending'
> {
  /** Empty while the author is unknown. */
  authorName: string;
  status: Task['taskStatus'];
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
    finishedAt: task.finishedAt,
    body: task.body,
    hasAttachment: task.attachments.length > 0,
    dueDate: task.dueDate,
    dueTime: task.dueTime,
    pending: task.pending,
  };
}

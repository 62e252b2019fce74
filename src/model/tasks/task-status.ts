import { type RecipientStatusDTO, type TaskStatusDTO } from '@kavo/core-api/tasks/tasks.dto';
import { findKey } from '../find-key';
import { type RecipientStatus, type Task, type TaskStatus } from './task';

const taskStatuses: Record<TaskStatus, TaskStatusDTO> = {
  upcoming: 'UPCOMING',
  new: 'NEW',
  open: 'OPEN',
  in_progress: 'IN_PROGRESS',
  finished: 'FINISHED',
  overdue: 'OVERDUE',
};

const recipientStatuses: Record<RecipientStatus, RecipientStatusDTO> = {
  new: 'NEW',
  open: 'OPEN',
  finished: 'FINISHED',
};

/** What the box of a task shows. */
export const isTicked = ({ markedAs, taskStatus }: Pick<Task, 'markedAs' | 'taskStatus'>): boolean =>
  (markedAs ?? taskStatus) === 'finished';

export function toTaskStatus(status: string | null | undefined): TaskStatus {
  return findKey(taskStatuses, status) ?? 'open';
}

export function toRecipientStatus(status: string | null | undefined): RecipientStatus | undefined {
  return findKey(recipientStatuses, status);
}

export function toRecipientStatusDto(status: RecipientStatus | undefined): RecipientStatusDTO {
  return recipientStatuses[status ?? 'open'];
}

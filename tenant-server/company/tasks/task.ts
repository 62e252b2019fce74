import {
  type RecipientStatusDTO,
  type TaskInformationDTO,
  type TaskStatusDTO,
  type TaskUpdateDTO,
} from '../../../src/core-api/tasks/tasks.dto';
import { refuseUnless } from '../../http/answer';

export type Task = {
  information: TaskInformationDTO;
  /** Where everybody stands who got it, by user id. */
  standings: Record<string, Standing>;
};

export type Standing = { status: RecipientStatusDTO; created_at: string; updated_at: string };

/** Whether the author gave the task to nobody else. */
export function isOwn({ information: { author_id: authorId }, standings }: Task): boolean {
  return authorId in standings && Object.keys(standings).length === 1;
}

export function isUpcoming({ information: { start_date: start } }: Task, now: Date): boolean {
  return !!start && new Date(start) > now;
}

/** A task that is due on a day without a time has until the end of it. */
export function endOf({ information: { due_date: day, due_time: time } }: Task): Date | undefined {
  return day ? new Date(`${day.slice(0, 10)}T${time || '24:00'}`) : undefined;
}

/** How a task stands as a whole. */
export function statusOf(task: Task, now: Date): TaskStatusDTO {
  const statuses = Object.values(task.standings).map(({ status }) => status);
  if (isOwn(task)) {
    return statuses[0] ?? 'OPEN';
  }
  if (isUpcoming(task, now)) {
    return 'UPCOMING';
  }
  if (statuses.length > 0 && statuses.every((status) => status === 'FINISHED')) {
    return 'FINISHED';
  }
  const end = endOf(task);
  if (end && end <= now) {
    return 'OVERDUE';
  }
  if (statuses.every((status) => status === 'NEW')) {
    return 'NEW';
  }
  return statuses.includes('FINISHED') ? 'IN_PROGRESS' : 'OPEN';
}

/** What its author writes. The due date is a day and a time on the clock, whatever zone was sent with it. */
export function contentOf(task: TaskUpdateDTO) {
  const { title, body, formatted_body, attachments, due_date, due_time, comments_enabled } = task;
  refuseUnless(title, 400, 'A task needs a title');
  return {
    title,
    body,
    formatted_body,
    attachments,
    due_date: due_date && due_date.slice(0, 'yyyy-mm-ddThh:mm:ss'.length),
    due_time,
    comments_enabled,
  } satisfies TaskUpdateDTO;
}

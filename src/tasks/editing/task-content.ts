import { type FormattedText, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { parseDueDate, toDueDateText } from '@kavo/model/tasks/due-date';
import { type Task, type TaskUpdateRequest } from '@kavo/model/tasks/task';
import { requestOf } from '@kavo/model/tasks/task.requests';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { type DueDateSelection } from './due-date-selection';

/** What the author of a task can change. What belongs together is one field: it is changed as a whole. */
interface TaskContent extends Omit<TaskUpdateRequest, 'body' | 'formattedBody' | 'dueDate' | 'dueTime'> {
  body: FormattedText;
  due: DueDateSelection;
  commentsEnabled: boolean;
}

export const contentOfTask = (task: Task): TaskContent => toTaskContent(requestOf(task));

export function toTaskContent(request: TaskUpdateRequest): TaskContent {
  const { body = '', formattedBody, dueDate, dueTime, commentsEnabled = false, ...others } = request;
  return {
    ...others,
    commentsEnabled,
    body: { text: body, ops: formattedBody },
    due: { date: parseDueDate(dueDate), time: dueTime },
  };
}

export function toTaskUpdate({ body, attachments, due, ...task }: TaskContent): TaskUpdateRequest {
  return {
    ...task,
    attachments: [...attachments],
    body: body.text,
    formattedBody: hasBodyContent(body) ? body.ops : undefined,
    dueDate: due.date ? toDueDateText(due.date) : null,
    dueTime: due.time || null,
  } satisfies EveryFieldOf<TaskUpdateRequest>;
}

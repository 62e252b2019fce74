import { type TaskCreationDTO, type TaskUpdateDTO } from '@kavo/core-api/tasks/tasks.dto';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { toAttachmentDTOs } from '../attachments/attachment.mapper';
import { applyEdit, type RecordEdit } from '../changes';
import { hasBodyContent, sanitizeOps } from '../rich-text/formatted-body';
import { type Task, type TaskCreationRequest, type TaskUpdateRequest } from './task';
import { toTaskAttachment } from './task-files';

export function toTaskCreationDto(request: TaskCreationRequest): TaskCreationDTO {
  return {
    client_content_id: request.clientContentId,
    ...toTaskUpdateDto(request),
    recipients: request.recipients,
    group_ids: request.groupIds,
  };
}

export function toTaskUpdateDto(request: TaskUpdateRequest): TaskUpdateDTO {
  return {
    title: request.title.trim(),
    body: request.body?.trim(),
    formatted_body: sanitizeOps(request.formattedBody, request.attachments),
    attachments: toAttachmentDTOs(request.attachments),
    due_date: request.dueDate || null,
    due_time: request.dueTime || null,
    comments_enabled: request.commentsEnabled ?? false,
  } satisfies EveryFieldOf<TaskUpdateDTO>;
}

/** What its author can change of a task, as it is now. */
export function requestOf(task: Task): TaskUpdateRequest {
  const { title, formattedBody, attachments, dueDate, dueTime, commentsEnabled } = task;
  const body = task.body ?? '';
  return {
    title,
    body,
    formattedBody: hasBodyContent({ text: body, ops: formattedBody }) ? formattedBody : undefined,
    attachments: attachments.map(({ file }) => file),
    dueDate,
    dueTime: dueTime || null,
    commentsEnabled,
  } satisfies EveryFieldOf<TaskUpdateRequest>;
}

/** The fields of a task that are changed as one. */
export const changedTogether: (keyof TaskUpdateRequest)[][] = [
  ['body', 'formattedBody'],
  ['dueDate', 'dueTime'],
];

/** The task as it is now with what somebody has changed of it. */
export const withTaskEdit = (task: Task, edit: RecordEdit<TaskUpdateRequest>): TaskUpdateRequest =>
  applyEdit(requestOf(task), edit, changedTogether);

/** What a task shows of changes until the server has taken them. */
export function contentOf(taskId: string, request: TaskUpdateRequest) {
  return {
    ...request,
    body: request.body ?? null,
    attachments: request.attachments.map((file) => toTaskAttachment(taskId, file)),
    commentsEnabled: request.commentsEnabled ?? false,
  } satisfies Partial<Task>;
}

/** What is shown of a new task until the server has taken it. */
export function buildPendingTask(
  { clientContentId, recipients, groupIds, ...content }: TaskCreationRequest,
  clientMessageId: string,
  authorId: string,
  distributed: boolean,
): Task {
  return {
    ...contentOf(clientMessageId, content),
    id: clientMessageId,
    authorId,
    createdAt: new Date(),
    updatedAt: null,
    attachments: [],
    distributed,
    taskStatus: 'open',
    pending: true,
  };
}

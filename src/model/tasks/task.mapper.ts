import {
  type DistributedTaskDTO,
  type ReceivedTaskDTO,
  type TaskDetailStatusDTO,
  type TaskInformationDTO,
  type TaskRecipientDTO,
} from '@kavo/core-api/tasks/tasks.dto';
import { parseDate } from '../parse-date';
import { mapUser } from '../users/user.mapper';
import { parseDueDate } from './due-date';
import { type Task, type TaskDetailStatus, type TaskRecipient } from './task';
import { resolveTaskBodyImages, toTaskAttachments } from './task-files';
import { toRecipientStatus, toTaskStatus } from './task-status';

/** A task as one of its recipients sees it. */
export function fromReceivedTaskDto({ information, recipient_user }: ReceivedTaskDTO): Task {
  return {
    ...fromTaskInformationDto(information),
    distributed: false,
    taskStatus: toTaskStatus(recipient_user.status),
    finishedAt: parseDate(recipient_user.updated_at ?? information.updated_at),
  };
}

/** A task as its author sees it. */
export function fromDistributedTaskDto(dto: DistributedTaskDTO): Task {
  return {
    ...fromTaskInformationDto(dto.information),
    distributed: true,
    taskStatus: toTaskStatus(dto.task_status),
    detailStatus: dto.detail_status.map(fromTaskDetailStatusDto),
    pending: false,
  };
}

/** A task that its author gave to nobody else. */
export function fromOwnTaskDto(dto: DistributedTaskDTO): Task {
  return { ...fromDistributedTaskDto(dto), distributed: false };
}

export function fromCompletedTaskDto(dto: TaskInformationDTO): Task {
  return {
    ...fromTaskInformationDto(dto),
    distributed: false,
    taskStatus: 'finished',
    finishedAt: parseDate(dto.updated_at),
  };
}

export function fromTaskRecipientDto(dto: TaskRecipientDTO): TaskRecipient {
  return {
    user: mapUser(dto.short_user),
    status: toRecipientStatus(dto.status),
    createdAt: new Date(dto.created_at),
    updatedAt: new Date(dto.updated_at),
    deleted: dto.deleted,
  };
}

export function fromTaskDetailStatusDto({ status, count }: TaskDetailStatusDTO): TaskDetailStatus {
  return { status: toRecipientStatus(status), count };
}

function fromTaskInformationDto(dto: TaskInformationDTO) {
  return {
    id: dto.task_id,
    clientContentId: dto.client_content_id,
    title: dto.title,
    authorId: dto.author_id,
    createdAt: new Date(dto.created_at),
    updatedAt: new Date(dto.updated_at ?? dto.created_at),
    attachments: toTaskAttachments(dto.task_id, dto.attachments),
    body: dto.body || null,
    formattedBody: resolveTaskBodyImages(dto.task_id, dto.formatted_body),
    dueDate: dto.due_date ? parseDueDate(dto.due_date) : null,
    dueTime: dto.due_time || null,
    startDate: dto.start_date,
    deleted: dto.deleted || null,
    commentsEnabled: dto.comments_enabled ?? false,
    commentCount: dto.comment_count ?? 0,
    recipientCount: dto.recipient_count ?? 0,
  } satisfies Partial<Task>;
}

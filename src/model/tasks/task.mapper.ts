import {
  type DistributedTaskDTO,
  type ReceivedTaskDTO,
  type TaskDetailStatusDTO,
  type TaskInformationDTO,
  type TaskRecipientDTO,
} from '@kavo/core-api/tasks/tasks.dto';
import { readParts } from '../read-all';
import { EPOCH, parseDate, readCount, readDate, readId, readName, readText } from '../read-field';
import { mapUserOrDeleted } from '../users/user.mapper';
import { readDueDate } from './due-date';
import { type Task, type TaskDetailStatus, type TaskRecipient } from './task';
import { resolveTaskBodyImages, toTaskAttachments } from './task-files';
import { toRecipientStatus, toTaskStatus } from './task-status';

/** A task as one of its recipients sees it. */
export function fromReceivedTaskDto({ information, recipient_user }: ReceivedTaskDTO): Task {
  return {
    ...fromTaskInformationDto(information),
    distributed: false,
    taskStatus: toTaskStatus(recipient_user?.status),
    finishedAt: parseDate(recipient_user?.updated_at ?? information.updated_at),
  };
}

/** A task as its author sees it. */
export function fromDistributedTaskDto(dto: DistributedTaskDTO): Task {
  return {
    ...fromTaskInformationDto(dto.information),
    distributed: true,
    taskStatus: toTaskStatus(dto.task_status),
    detailStatus: readParts(dto.detail_status, fromTaskDetailStatusDto),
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
    user: mapUserOrDeleted(dto.short_user),
    status: toRecipientStatus(dto.status),
    createdAt: readDate(dto.created_at, EPOCH),
    updatedAt: readDate(dto.updated_at, EPOCH),
    deleted: dto.deleted,
  };
}

export function fromTaskDetailStatusDto({ status, count }: TaskDetailStatusDTO): TaskDetailStatus {
  return { status: toRecipientStatus(status), count: readCount(count) };
}

function fromTaskInformationDto(dto: TaskInformationDTO) {
  const id = readId(dto.task_id);
  const createdAt = readDate(dto.created_at);
  return {
    id,
    clientContentId: dto.client_content_id,
    title: readName(dto.title),
    authorId: readText(dto.author_id),
    createdAt,
    updatedAt: readDate(dto.updated_at, createdAt),
    attachments: toTaskAttachments(id, dto.attachments),
    body: readText(dto.body) || null,
    formattedBody: resolveTaskBodyImages(id, dto.formatted_body),
    dueDate: readDueDate(dto.due_date),
    dueTime: readText(dto.due_time) || null,
    startDate: dto.start_date,
    deleted: dto.deleted || null,
    commentsEnabled: dto.comments_enabled ?? false,
    commentCount: readCount(dto.comment_count),
    recipientCount: readCount(dto.recipient_count),
  } satisfies Partial<Task>;
}

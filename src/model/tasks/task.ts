import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { type FormattedBody } from '../rich-text/formatted-body';
import { type User } from '../users/user';

/** Recipients in one page of a list. */
export const TASK_RECIPIENTS_PAGE_SIZE = 50;

export type TaskStatus = 'upcoming' | 'new' | 'open' | 'in_progress' | 'finished' | 'overdue';

/** How one recipient stands with a task. */
export type RecipientStatus = 'new' | 'open' | 'finished';

/** A piece of work that users give to themselves or hand out to others. */
export interface Task {
  /** Until the server has taken the task, its `clientContentId`. */
  id: string;
  clientContentId?: string | null;
  title: string;
  body: string | null;
  formattedBody?: FormattedBody;
  attachments: Attachment[];
  authorId: string;
  createdAt: Date;
  updatedAt: Date | null;
  /** When the signed-in user's own standing last changed. */
  finishedAt?: Date;
  /** The standing of the signed-in user or, of a task handed out to others, that of the whole task. */
  taskStatus: TaskStatus;
  /** What the signed-in user has just made of their standing, while the server does not know it yet. */
  markedAs?: RecipientStatus;
  /** Whether the signed-in user handed the task out to others. */
  distributed: boolean;
  detailStatus?: TaskDetailStatus[];
  /** As it travels (`toDueDateText`), so that it keeps its day when the device comes to another time zone. */
  dueDate: string | null;
  /** In the form "09:30". */
  dueTime: string | null;
  startDate?: string | null;
  deleted?: boolean | null;
  pending?: boolean;
  commentsEnabled: boolean;
  commentCount?: number;
  recipientCount?: number;
}

/** How many recipients stand where; without a status for a standing that this client does not know. */
export interface TaskDetailStatus {
  status?: RecipientStatus;
  count: number;
}

/** A user in a list of a task's recipients; without a status in lists that also hold others. */
export interface TaskRecipient {
  user: User;
  status?: RecipientStatus;
  createdAt: Date;
  updatedAt: Date;
  deleted?: boolean | null;
}

/** What somebody entered to change a task. */
export interface TaskUpdateRequest {
  title: string;
  body?: string;
  formattedBody?: FormattedBody;
  attachments: AttachmentFile[];
  dueDate: string | null;
  dueTime: string | null;
  commentsEnabled?: boolean;
}

/** What somebody entered to create a task. */
export interface TaskCreationRequest extends TaskUpdateRequest {
  clientContentId: string;
  /** The ids of users; of the signed-in user alone for a task of their own. */
  recipients: string[];
  groupIds: string[];
}

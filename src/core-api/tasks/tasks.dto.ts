import { type AttachmentDTO } from '../attachment.dto';
import { type CursorDTO } from '../cursor.dto';
import { type FormattedBodyDTO } from '../rich-text.dto';
import { type UserDTO } from '../users/users.dto';

export interface TaskInformationDTO {
  task_id: string;
  client_content_id?: string;
  title: string;
  author_id: string;
  created_at: string;
  updated_at?: string | null;
  body?: string | null;
  formatted_body?: FormattedBodyDTO | null;
  attachments: AttachmentDTO[];
  /** The day and time on the author's clock, written as if they were UTC. */
  due_date?: string | null;
  /** Hours and minutes on the reader's clock. */
  due_time?: string | null;
  start_date?: string | null;
  deleted?: boolean | null;
  comments_enabled?: boolean | null;
  comment_count?: number | null;
  recipient_count?: number | null;
}

export type TaskStatusDTO = 'UPCOMING' | 'NEW' | 'OPEN' | 'IN_PROGRESS' | 'FINISHED' | 'OVERDUE';

/** Where one recipient stands. */
export type RecipientStatusDTO = 'NEW' | 'OPEN' | 'FINISHED';

/** A task as one of its recipients sees it. */
export interface ReceivedTaskDTO {
  information: TaskInformationDTO;
  recipient_user: { status: TaskStatusDTO; updated_at?: string | null };
}

export interface TaskDetailStatusDTO {
  status: TaskStatusDTO;
  count: number;
}

/** A task as its author sees it. */
export interface DistributedTaskDTO {
  information: TaskInformationDTO;
  task_status: TaskStatusDTO;
  detail_status: TaskDetailStatusDTO[];
}

export interface TaskListsDTO {
  received_tasks: ReceivedTaskDTO[];
  distributed_tasks: DistributedTaskDTO[];
}

export interface CompletedTasksDTO {
  tasks: TaskInformationDTO[];
  /** By task id. */
  task_finished_at: Record<string, string>;
  cursor?: string | null;
  has_more: boolean;
}

/** A user found among the recipients, or among all users: those who did not get the task have no status. */
export interface TaskRecipientDTO {
  short_user: UserDTO;
  status?: RecipientStatusDTO | null;
  created_at: string;
  updated_at: string;
  deleted?: boolean;
}

export interface TaskRecipientsPageDTO {
  recipients: TaskRecipientDTO[];
  cursor: CursorDTO;
}

/** What is added to tasks is sent with it, unless it is named here. */
export interface TaskUpdateDTO extends Omit<
  TaskInformationDTO,
  | 'task_id'
  | 'client_content_id'
  | 'author_id'
  | 'created_at'
  | 'updated_at'
  | 'start_date'
  | 'deleted'
  | 'comment_count'
  | 'recipient_count'
> {
  due_date: string | null;
  due_time: string | null;
  comments_enabled: boolean;
}

export interface TaskCreationDTO extends TaskUpdateDTO {
  client_content_id: string;
  /** User ids. */
  recipients: string[];
  group_ids: string[];
}

export interface RecipientStatusUpdateDTO {
  status: RecipientStatusDTO;
}

export interface RecipientUpdateDTO {
  /** By user id. */
  recipient_updates: Record<string, 'ADD' | 'REMOVE'>;
}

export interface CreateTaskCommentDTO {
  client_content_id: string;
  body: string;
  attachments: AttachmentDTO[];
}

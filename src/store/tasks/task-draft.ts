import { type DraftIdentity } from '@kavo/core/databases/drafts-table';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type FormattedBody, withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { type TaskCreationRequest } from '@kavo/model/tasks/task';

/** What the dialog for new tasks keeps until the task is created. */
export interface TaskDraft {
  summary: string;
  body: string;
  formattedBody?: FormattedBody;
  /** Only of a task that was refused: their uploads are done. */
  attachments?: readonly AttachmentFile[];
  /** As it travels. */
  dueDate?: string | null;
  dueTime?: string | null;
  /** Without the author. */
  selectedUserIds: string[];
  selectedGroupIds: string[];
  commentsEnabled: boolean;
}

export const emptyTaskDraft: TaskDraft = {
  summary: '',
  body: '',
  selectedUserIds: [],
  selectedGroupIds: [],
  commentsEnabled: false,
};

export const taskDraftIdentity = (authorId: string): DraftIdentity => ({
  owner: 'create-task',
  ID: authorId,
});

/** The pictures in its text stand among its files. */
export function toTaskDraft(request: TaskCreationRequest, authorId: string): TaskDraft {
  const { title, body, formattedBody, attachments, dueDate, dueTime, recipients, groupIds, commentsEnabled } =
    request;
  return {
    summary: title,
    body: body ?? '',
    formattedBody: withoutPictures(formattedBody),
    attachments,
    dueDate,
    dueTime,
    selectedUserIds: recipients.filter((id) => id !== authorId),
    selectedGroupIds: groupIds,
    commentsEnabled: commentsEnabled ?? false,
  };
}

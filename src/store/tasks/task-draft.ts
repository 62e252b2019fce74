import { type DraftIdentity } from '@kavo/core/databases/drafts-table';
import { embedOf, type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { type TaskCreationRequest } from '@kavo/model/tasks/task';

/** What the dialog for new tasks keeps until the task is created. */
export interface TaskDraft {
  summary: string;
  body: string;
  formattedBody?: FormattedBody;
  dueDate?: Date | null;
  dueTime?: string | null;
  /** Without the author. */
  selectedUserIds: string[];
  selectedGroupIds: string[];
  commentsEnabled: boolean;
}

export const taskDraftIdentity = (authorId: string): DraftIdentity => ({
  owner: 'create-task',
  ID: authorId,
});

/** Files are uploaded for one task only, so its pictures do not come back. */
export function toTaskDraft(request: TaskCreationRequest, authorId: string): TaskDraft {
  const { title, body, formattedBody, dueDate, dueTime, recipients, groupIds, commentsEnabled } = request;
  return {
    summary: title,
    body: body ?? '',
    formattedBody: formattedBody?.filter((op) => !embedOf(op)?.image),
    dueDate,
    dueTime,
    selectedUserIds: recipients.filter((id) => id !== authorId),
    selectedGroupIds: groupIds,
    commentsEnabled: commentsEnabled ?? false,
  };
}

import { type NewItemIdentity } from '@kavo/core/databases/drafts-table';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import { withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { type TaskCreationRequest, type TaskUpdateRequest } from '@kavo/model/tasks/task';
import { toTaskAttachment } from '@kavo/model/tasks/task-files';

/**
 * What the dialog for new tasks keeps until the task is created. Of attachments the uploads are done.
 */
export interface TaskDraft extends Partial<Omit<TaskUpdateRequest, 'title'>> {
  summary: string;
  body: string;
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

export const taskDraftIdentity = (authorId: string): NewItemIdentity => ({
  owner: 'create-task',
  ID: authorId,
});

/** The pictures in its text stand among its files. */
export function toTaskDraft(
  { clientContentId, title, recipients, groupIds, ...content }: TaskCreationRequest,
  authorId: string,
): TaskDraft {
  return {
    ...content,
    summary: title,
    body: content.body ?? '',
    formattedBody: withoutPictures(content.formattedBody),
    attachments: content.attachments.map((file) => withPreview(toTaskAttachment(clientContentId, file))),
    selectedUserIds: recipients.filter((id) => id !== authorId),
    selectedGroupIds: groupIds,
    commentsEnabled: content.commentsEnabled ?? false,
  };
}

import { type Attachment, type AttachmentFile } from '../attachments/attachment';
import { groupFileSrcSet } from '../groups/group-files';
import { toTaskAttachment } from '../tasks/task-files';
import { type Comment } from './comment';

/** A comment as somebody has just written it. */
export interface CommentSubmitInput {
  parentId: string;
  body: string;
  attachments: AttachmentFile[];
  clientMessageId: string;
  /** In milliseconds since 1970. */
  timestamp: number;
  actorId: string;
}

/** A file that is to go with a comment on a post of a group, or else on a task. */
export function toCommentAttachment(
  { parentId, groupId }: { parentId: string; groupId?: string },
  file: AttachmentFile,
): Attachment {
  return groupId ? groupFileSrcSet(groupId, file) : toTaskAttachment(parentId, file);
}

export const pendingTaskComment = (input: CommentSubmitInput): Comment => pendingComment(input);

export const pendingPostComment = (input: CommentSubmitInput & { groupId: string }): Comment => ({
  ...pendingComment(input),
  groupId: input.groupId,
});

function pendingComment(input: CommentSubmitInput & { groupId?: string }): Comment {
  const { parentId, body, clientMessageId, timestamp, actorId, attachments } = input;
  return {
    id: clientMessageId,
    clientMessageId,
    replyCommentId: '',
    parentId,
    authorId: actorId,
    createdAt: timestamp,
    sequenceNumber: -1,
    body,
    reactions: [],
    attachments: attachments.map((file) => toCommentAttachment(input, file)),
    pending: true,
    translation: { status: 'INITIAL' },
  };
}

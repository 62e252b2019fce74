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

export function pendingPostComment(input: CommentSubmitInput & { groupId: string }): Comment {
  const { groupId, attachments } = input;
  return {
    ...pendingComment(
      input,
      attachments.map((file) => groupFileSrcSet(groupId, file)),
    ),
    groupId,
  };
}

export function pendingTaskComment(input: CommentSubmitInput): Comment {
  return pendingComment(
    input,
    input.attachments.map((file) => toTaskAttachment(input.parentId, file)),
  );
}

function pendingComment(input: CommentSubmitInput, attachments: Attachment[]): Comment {
  const { parentId, body, clientMessageId, timestamp, actorId } = input;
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
    attachments,
    pending: true,
    translation: { status: 'INITIAL' },
  };
}

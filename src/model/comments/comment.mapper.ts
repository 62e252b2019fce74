import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { groupFilePath } from '../groups/group-files';
import { mapReactionCounts } from '../reactions';
import { taskFilePath } from '../tasks/task-files';
import { type Comment } from './comment';

export function fromPostCommentDto(dto: CommentDTO): Comment {
  return { ...fromTaskCommentDto(dto), groupId: dto.group_id };
}

/** A live update may leave some fields out: laid over the held comment, the new one must not take them away. */
export function fromTaskCommentDto(dto: CommentDTO): Comment {
  const { group_id: groupId } = dto;
  const parentId = dto.post_id ?? dto.task_id ?? '';
  return {
    id: dto.comment_id,
    ...(dto.client_content_id && { clientMessageId: dto.client_content_id }),
    replyCommentId: dto.parent_message_id ?? '',
    parentId,
    authorId: dto.author_id,
    createdAt: Date.parse(dto.created_at),
    sequenceNumber: dto.sequence_number,
    body: dto.body,
    reactions: mapReactionCounts(dto.reactions),
    pending: false,
    ...('deleted' in dto && { deleted: dto.deleted }),
    ...('language' in dto && { language: dto.language }),
    translation: { status: 'INITIAL' },
    attachments: toAttachments(dto.attachments, (fileId) =>
      groupId ? groupFilePath(groupId, fileId) : taskFilePath(parentId, fileId),
    ),
  };
}

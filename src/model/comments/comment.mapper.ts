import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { groupFilePath } from '../groups/group-files';
import { readDate, readId, readPlace, readText } from '../read-field';
import { mapReactionCounts } from '../reactions';
import { taskFilePath } from '../tasks/task-files';
import { type Comment } from './comment';

export function fromPostCommentDto(dto: CommentDTO): Comment {
  return { ...fromTaskCommentDto(dto), groupId: dto.group_id };
}

/** A live update may leave some fields out: laid over the held comment, the new one must not take them away. */
export function fromTaskCommentDto(dto: CommentDTO): Comment {
  const { group_id: groupId } = dto;
  const parentId = readText(dto.post_id) || readText(dto.task_id);
  return {
    id: readId(dto.comment_id),
    ...(dto.client_content_id && { clientMessageId: dto.client_content_id }),
    replyCommentId: dto.parent_message_id ?? '',
    parentId,
    authorId: readText(dto.author_id),
    createdAt: readDate(dto.created_at).getTime(),
    sequenceNumber: readPlace(dto.sequence_number),
    body: readText(dto.body),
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

import { type MessageSearchHitDTO, type PostSearchHitDTO } from '@kavo/core-api/search/search.dto';
import { readFileName } from '@kavo/model/attachments/attachment.mapper';
import { type Mention } from '@kavo/model/mentions/mention';
import { fromMentionDtos } from '@kavo/model/mentions/mention.mapper';
import { readParts } from '@kavo/model/read-all';
import { readDate, readId, readName, readText } from '@kavo/model/read-field';
import { isNamedById } from '@kavo/platform/text/uuid';

interface SearchResult {
  id: string;
  /** The chat or group. */
  parentId: string;
  authorId: string;
  title: string;
  /** What was found stands in bold tags. */
  body: string;
  createdAt: Date;
  fileNames: string[];
  imageId?: string | null;
}

export interface SearchMessageResult extends SearchResult {
  privateChat: boolean;
  mentions: Mention[];
  sequenceNumber: number;
}

export interface SearchPostResult extends SearchResult {
  isPlannedPost: boolean;
}

export function toMessageResult(hit: MessageSearchHitDTO): SearchMessageResult {
  return {
    ...toResult(hit),
    id: readId(hit.message_id),
    parentId: readId(hit.chat_id),
    title: readName(hit.chat_title),
    privateChat: hit.private_chat,
    mentions: fromMentionDtos(hit.mentions),
    sequenceNumber: hit.sequence_number,
  };
}

export function toPostResult(hit: PostSearchHitDTO): SearchPostResult {
  return {
    ...toResult(hit),
    id: readId(hit.post_id),
    parentId: readId(hit.group_id),
    title: readName(hit.title),
    isPlannedPost: !hit.published,
  };
}

const toResult = (hit: MessageSearchHitDTO | PostSearchHitDTO) => ({
  authorId: readText(hit.author_id),
  body: readText(hit.body),
  createdAt: readDate(hit.created_at),
  fileNames: readParts(hit.file_names, readFileName).filter(
    (name) => !isNamedById(name.replace(/<\/?b>/g, '')),
  ),
  imageId: hit.image_id,
});

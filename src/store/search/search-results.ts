import { type MessageSearchHitDTO, type PostSearchHitDTO } from '@kavo/core-api/search/search.dto';
import { type Mention } from '@kavo/model/mentions/mention';
import { fromMentionDtos } from '@kavo/model/mentions/mention.mapper';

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
    id: hit.message_id,
    parentId: hit.chat_id,
    title: hit.chat_title ?? '',
    privateChat: hit.private_chat,
    mentions: fromMentionDtos(hit.mentions),
    sequenceNumber: hit.sequence_number,
  };
}

export function toPostResult(hit: PostSearchHitDTO): SearchPostResult {
  return {
    ...toResult(hit),
    id: hit.post_id,
    parentId: hit.group_id,
    title: hit.title,
    isPlannedPost: !hit.published,
  };
}

const toResult = (hit: MessageSearchHitDTO | PostSearchHitDTO) => ({
  authorId: hit.author_id,
  body: hit.body,
  createdAt: new Date(hit.created_at),
  fileNames: hit.file_names ?? [],
  imageId: hit.image_id,
});

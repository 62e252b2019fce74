import { type MentionDTO } from '@kavo/core-api/mention.dto';
import { readParts } from '../read-all';
import { readId, readName } from '../read-field';
import { type Mention } from './mention';

export function mapMention(dto: MentionDTO): Mention {
  return {
    id: readId(dto.mentioned_user_id),
    name: readName(dto.mention_name),
    deleted: dto.user_is_deleted,
  };
}

export function fromMentionDtos(dtos: readonly MentionDTO[] | null | undefined): Mention[] {
  return readParts(dtos, mapMention);
}

export function mapMentionsToDto(mentions: readonly Mention[]): MentionDTO[] {
  return mentions.map(({ id, name, deleted }) => ({
    mention_name: name,
    mentioned_user_id: id,
    user_is_deleted: deleted,
  }));
}

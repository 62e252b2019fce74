import { type MentionDTO } from '@kavo/core-api/mention.dto';
import { type Mention } from './mention';

export function mapMention(dto: MentionDTO): Mention {
  return { id: dto.mentioned_user_id, name: dto.mention_name, deleted: dto.user_is_deleted };
}

export function fromMentionDtos(dtos: readonly MentionDTO[]): Mention[] {
  return dtos.map(mapMention);
}

export function mapMentionsToDto(mentions: readonly Mention[]): MentionDTO[] {
  return mentions.map(({ id, name, deleted }) => ({
    mention_name: name,
    mentioned_user_id: id,
    user_is_deleted: deleted,
  }));
}

import {
  type PostDTO,
  type SurveyChoiceDTO,
  type SurveyChoiceUpdateDTO,
} from '@kavo/core-api/groups/posts.dto';
import { type FormattedBodyDTO } from '@kavo/core-api/rich-text.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { groupFilePath } from '../groups/group-files';
import { parseDate } from '../parse-date';
import { mapReactionCounts } from '../reactions';
import { withImageUrls } from '../rich-text/body-images';
import { type FormattedBody } from '../rich-text/formatted-body';
import { type Post, type SurveyChoice, type SurveyChoiceUpdate } from './post';

/** Names every field: laid over the held post, the new one also takes away a survey or highlight that is gone. */
export function fromPostDto(dto: PostDTO): Post {
  return {
    id: dto.post_id,
    groupId: dto.group_id,
    authorId: dto.author_id,
    createdAt: new Date(dto.created_at),
    updatedAt: new Date(dto.updated_at ?? dto.created_at),
    deleted: dto.deleted,
    pending: false,
    title: dto.title,
    formattedBody: withPostImageUrls(dto.group_id, dto.formatted_body),
    body: dto.body,
    attachments: toAttachments(dto.attachments, (fileId) => groupFilePath(dto.group_id, fileId)),
    reactions: mapReactionCounts(dto.reactions),
    commentsCount: dto.comment_count,
    sequenceNumber: dto.sequence_number,
    interactionEnabled: dto.post_interaction_features_enabled,
    scheduledAt: parseDate(dto.scheduled_at),
    publishedAt: parseDate(dto.published_at),
    published: dto.published ?? true,
    language: dto.language,
    translation: { status: 'INITIAL' },
    surveyType: dto.survey_choice_set?.survey_type,
    surveyChoices: dto.survey_choice_set?.choices.map(fromSurveyChoiceDto),
    highlightedUntil: parseDate(dto.highlighted_until),
  };
}

export function withPostImageUrls(
  groupId: string,
  ops: FormattedBodyDTO | null | undefined,
): FormattedBody | undefined {
  return withImageUrls(ops, (imageId) => groupFilePath(groupId, imageId));
}

export function fromSurveyChoiceDto(dto: SurveyChoiceDTO): SurveyChoice {
  return {
    id: dto.survey_choice_id,
    title: dto.title,
    checked: dto.checked,
    voteCountAbsolute: dto.vote_count_absolute,
    voteCountPercent: dto.vote_count_in_percent,
  };
}

export function fromSurveyChoiceUpdateDto(dto: SurveyChoiceUpdateDTO): SurveyChoiceUpdate {
  return {
    id: dto.survey_choice_id,
    voteCountAbsolute: dto.vote_count_absolute,
    voteCountPercent: dto.vote_count_in_percent,
    ...(dto.checked != null && { checked: dto.checked }),
  };
}

/*
 * Turns posts, survey choices and new survey counts from the server into the app's own shapes. An
 * unreadable id or creation date throws and so rejects the record, while counts and most texts
 * fall back to zero or an empty string. Paths of pictures and files are built from the id of the
 * post's group.
 */
import {
  type PostDTO,
  type SurveyChoiceDTO,
  type SurveyChoiceUpdateDTO,
} from '@kavo/core-api/groups/posts.dto';
import { type FormattedBodyDTO } from '@kavo/core-api/rich-text.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { groupFilePath } from '../groups/group-files';
import { readParts } from '../read-all';
import { parseDate, readCount, readDate, readId, readName, readText } from '../read-field';
import { mapReactionCounts } from '../reactions';
import { withImageUrls } from '../rich-text/body-images';
import { type FormattedBody } from '../rich-text/formatted-body';
import { type Post, type SurveyChoice, type SurveyChoiceUpdate } from './post';

/** Names every field: laid over the held post, the new one also takes away a survey or highlight that is gone. */
export function fromPostDto(dto: PostDTO): Post {
  // Read ahead of the rest because the paths of body pictures and attachments need it; a post
  // without a group id throws here.
  const groupId = readId(dto.group_id);
  // Throws when missing or unreadable. It also stands in for an `updated_at` that cannot be read.
  const createdAt = readDate(dto.created_at);
  return {
    id: readId(dto.post_id),
    groupId,
    authorId: readText(dto.author_id),
    createdAt,
    updatedAt: readDate(dto.updated_at, createdAt),
    deleted: dto.deleted,
    pending: false,
    title: readName(dto.title),
    formattedBody: withPostImageUrls(groupId, dto.formatted_body),
    body: readText(dto.body),
    attachments: toAttachments(dto.attachments, (fileId) => groupFilePath(groupId, fileId)),
    reactions: mapReactionCounts(dto.reactions),
    commentsCount: readCount(dto.comment_count),
    sequenceNumber: readCount(dto.sequence_number),
    interactionEnabled: dto.post_interaction_features_enabled,
    scheduledAt: parseDate(dto.scheduled_at),
    publishedAt: parseDate(dto.published_at),
    published: dto.published ?? true,
    language: dto.language,
    translation: { status: 'INITIAL' },
    surveyType: dto.survey_choice_set?.survey_type,
    surveyChoices: dto.survey_choice_set
      ? readParts(dto.survey_choice_set.choices, fromSurveyChoiceDto)
      : undefined,
    highlightedUntil: parseDate(dto.highlighted_until),
  };
}

/**
 * Image ids are looked up among the files of `groupId`, so pass the group that the post itself
 * belongs to.
 */
export function withPostImageUrls(
  groupId: string,
  ops: FormattedBodyDTO | null | undefined,
): FormattedBody | undefined {
  return withImageUrls(ops, (imageId) => groupFilePath(groupId, imageId));
}

export function fromSurveyChoiceDto(dto: SurveyChoiceDTO): SurveyChoice {
  return {
    id: readId(dto.survey_choice_id),
    title: readName(dto.title),
    checked: dto.checked,
    voteCountAbsolute: readCount(dto.vote_count_absolute),
    voteCountPercent: readCount(dto.vote_count_in_percent),
  };
}

export function fromSurveyChoiceUpdateDto(dto: SurveyChoiceUpdateDTO): SurveyChoiceUpdate {
  // `checked` must be absent, not undefined, when the server does not name it: spread over a held
  // choice, an undefined value would erase the user's own mark. A `false` is still passed on.
  return {
    id: readId(dto.survey_choice_id),
    voteCountAbsolute: readCount(dto.vote_count_absolute),
    voteCountPercent: readCount(dto.vote_count_in_percent),
    ...(dto.checked != null && { checked: dto.checked }),
  };
}

import { type PostCreateDTO, type PostUpdateDTO, type SurveyVoteDTO } from '@kavo/core-api/groups/posts.dto';
import { type AttachmentFile } from '../attachments/attachment';
import { toAttachmentDTOs } from '../attachments/attachment.mapper';
import { type FormattedBody, sanitizeOps } from '../rich-text/formatted-body';
import { type Post, type SurveyChoice } from './post';

const SURVEY_TYPE = 'SINGLE_CHOICE';

interface PostInput {
  groupId: string;
  body?: string;
  formattedBody?: FormattedBody;
  attachments: AttachmentFile[];
  scheduledAt?: Date;
  highlightedUntil?: Date;
  /** Their titles. */
  surveyChoices?: string[];
}

/** What somebody entered to write a post. */
export interface PostCreateInput extends PostInput {
  title: string;
  clientContentId: string;
  commentsEnabled?: boolean;
}

/** What somebody entered to change a post. */
export interface PostUpdateInput extends PostInput {
  postId: string;
  title?: string;
  published: boolean;
  surveyType?: string;
}

/** The whole post as it is: what a change leaves out is lost. */
export function toPostUpdateInput(post: Post): PostUpdateInput {
  return {
    ...post,
    postId: post.id,
    attachments: post.attachments.map(({ file }) => file),
    surveyChoices: post.surveyChoices?.map(({ title }) => title),
  };
}

export function toPostCreateDto(input: PostCreateInput): PostCreateDTO {
  return {
    title: input.title.trim(),
    ...toContentDto(input),
    client_content_id: input.clientContentId,
    ...toDatesDto(input),
    create_survey_choice_set_dto: input.surveyChoices?.length
      ? { titles: input.surveyChoices, type: SURVEY_TYPE }
      : null,
  };
}

export function toPostUpdateDto(input: PostUpdateInput): PostUpdateDTO {
  return {
    title: input.title?.trim(),
    ...toContentDto(input),
    published: input.published,
    ...toDatesDto(input),
    update_survey_choice_set_dto: input.surveyChoices?.length
      ? { titles: input.surveyChoices, survey_type: SURVEY_TYPE }
      : null,
  };
}

export function toSurveyVoteDto(choices: readonly SurveyChoice[]): SurveyVoteDTO {
  return { updates: choices.map(({ id, checked }) => ({ checked, survey_choice_id: id })) };
}

function toContentDto(input: PostInput) {
  return {
    body: input.body?.trim(),
    formatted_body: sanitizeOps(input.formattedBody, input.attachments),
    attachments: toAttachmentDTOs(input.attachments),
  };
}

function toDatesDto({ scheduledAt, highlightedUntil }: PostInput) {
  return {
    scheduled_at: scheduledAt?.toISOString(),
    highlighted_until: highlightedUntil?.toISOString(),
  };
}

/*
 * Builds the request bodies that create a post, change it and vote in its survey, and leads from a
 * held post back to the content people can edit. Creating and updating share `toContentDto` and
 * differ in how they treat the schedule and name the survey. To tell whether a post was stored as
 * written, both sides go through the update form, so trimming and sanitizing affect them alike.
 */
import {
  type PostContentDTO,
  type PostCreateDTO,
  type PostUpdateDTO,
  type SurveyVoteDTO,
} from '@kavo/core-api/groups/posts.dto';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { type AttachmentFile } from '../attachments/attachment';
import { toAttachmentDTOs } from '../attachments/attachment.mapper';
import { type FormattedText, sanitizeOps } from '../rich-text/formatted-body';
import { type Post, type SurveyChoice } from './post';

/**
 * Sent by both requests, but under different keys: `type` on creation, `survey_type` on a change.
 */
const SURVEY_TYPE = 'SINGLE_CHOICE';

/** What people write of a post. */
export interface PostContent {
  title: string;
  body: FormattedText;
  attachments: readonly AttachmentFile[];
  /** Their titles. */
  surveyChoices: readonly string[];
  /** Without a time it is published at once. */
  scheduledAt?: Date;
  /** When it stops being a highlight. */
  highlightedUntil?: Date;
}

export interface PostCreateInput extends PostContent {
  groupId: string;
  clientContentId: string;
}

/**
 * One shared object: spread it into a new one rather than writing to it or its lists.
 */
export const emptyPostContent: PostContent = {
  title: '',
  body: { text: '' },
  attachments: [],
  surveyChoices: [],
};

export function toPostContent(post: Post): PostContent {
  // Only the titles of survey choices survive, in their order; ids and votes are dropped. A
  // published post yields no `scheduledAt`, even if it still holds the time it was once planned
  // for.
  return {
    title: post.title,
    body: { text: post.body, ops: post.formattedBody },
    attachments: post.attachments.map(({ file }) => file),
    surveyChoices: post.surveyChoices?.map(({ title }) => title) ?? [],
    scheduledAt: post.published ? undefined : post.scheduledAt,
    highlightedUntil: post.highlightedUntil,
  } satisfies EveryFieldOf<PostContent>;
}

export function toPostCreateDto(input: PostCreateInput): PostCreateDTO {
  // Without a time `scheduled_at` is undefined and vanishes from the JSON. An empty list of
  // choices becomes null, not a survey without choices.
  return {
    ...toContentDto(input),
    client_content_id: input.clientContentId,
    scheduled_at: input.scheduledAt?.toISOString(),
    create_survey_choice_set_dto: input.surveyChoices.length
      ? { titles: [...input.surveyChoices], type: SURVEY_TYPE }
      : null,
  };
}

/** The whole post: what a change leaves out is lost. */
export function toPostUpdateDto({ published }: Post, content: PostContent): PostUpdateDTO {
  // `published` comes from the held post, so editing the content cannot change it. A published
  // post ignores a given time; an unpublished one without a time is sent with the present moment.
  return {
    ...toContentDto(content),
    published,
    scheduled_at: published ? undefined : (content.scheduledAt ?? new Date()).toISOString(),
    update_survey_choice_set_dto: content.surveyChoices.length
      ? { titles: [...content.surveyChoices], survey_type: SURVEY_TYPE }
      : null,
  };
}

/** Whether the server holds a post as it was written. */
export function isAsWritten(post: Post, written: PostContent): boolean {
  // Both sides take `published` from the same post, so only the content can differ. Attachments
  // count by file id and position alone. The trip through JSON drops undefined keys, so a field
  // left out equals one set to undefined.
  const [held, wanted] = [toPostContent(post), written].map((content) => {
    const { attachments, ...text } = toPostUpdateDto(post, content);
    // As it travels.
    return JSON.parse(JSON.stringify([text, attachments.map(({ file_id: id }) => id)])) as unknown;
  });
  return deepEqual(held, wanted);
}

/**
 * An unchecked choice is sent as `checked: false` rather than left out.
 */
export function toSurveyVoteDto(choices: readonly SurveyChoice[]): SurveyVoteDTO {
  return { updates: choices.map(({ id, checked }) => ({ checked, survey_choice_id: id })) };
}

/**
 * The part that both requests have in common. Only the plain texts are trimmed here; the formatted
 * body goes through `sanitizeOps` together with the attachments.
 */
function toContentDto({ title, body, attachments, highlightedUntil }: PostContent) {
  return {
    title: title.trim(),
    body: body.text.trim(),
    formatted_body: sanitizeOps(body.ops, attachments),
    attachments: toAttachmentDTOs(attachments),
    highlighted_until: highlightedUntil?.toISOString(),
  } satisfies EveryFieldOf<Omit<PostContentDTO, 'scheduled_at'>>;
}

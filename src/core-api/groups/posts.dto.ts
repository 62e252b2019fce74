import { type AttachmentDTO } from '../attachment.dto';
import { type CursorDTO } from '../cursor.dto';
import { type LanguageCoreApiModel } from '../language.dto';
import { type ReactionCountDTO } from '../reaction.dto';
import { type FormattedBodyDTO } from '../rich-text.dto';
import { type TranslationDTO } from '../translation.dto';

export interface PostDTO {
  post_id: string;
  group_id: string;
  author_id: string;
  created_at: string;
  updated_at?: string | null;
  deleted: boolean;
  title: string;
  formatted_body?: FormattedBodyDTO | null;
  body: string;
  attachments: AttachmentDTO[];
  reactions: ReactionCountDTO[];
  comment_count: number;
  /** The place of the post in its group. */
  sequence_number: number;
  /** Whether the post can be commented and reacted to. */
  post_interaction_features_enabled: boolean;
  scheduled_at?: string | null;
  published_at?: string | null;
  published?: boolean | null;
  language?: LanguageCoreApiModel | null;
  survey_choice_set?: SurveyChoiceSetDTO | null;
  highlighted_until?: string | null;
}

export interface PostsPageDTO {
  posts: PostDTO[];
  cursor: CursorDTO;
}

/** The kind of survey that this client creates; other clients may know more. */
type SurveyTypeDTO = 'SINGLE_CHOICE';

export interface SurveyChoiceSetDTO {
  survey_type: string;
  choices: SurveyChoiceDTO[];
}

export interface SurveyChoiceDTO {
  survey_choice_id: string;
  title: string;
  /** Whether the signed-in user chose it. */
  checked: boolean;
  vote_count_absolute: number;
  vote_count_in_percent: number;
}

/** A live change of the counts. Without `checked` the choice of the signed-in user stays as it was. */
export type SurveyChoiceUpdateDTO = Omit<SurveyChoiceDTO, 'title' | 'checked'> & { checked?: boolean | null };

export interface SurveyVoteDTO {
  updates: Pick<SurveyChoiceDTO, 'checked' | 'survey_choice_id'>[];
}

export interface SurveyVoteAnswerDTO {
  survey_choice_set?: SurveyChoiceSetDTO | null;
}

/** What people write. What is added to posts is sent with it, unless it is named here. */
export type PostContentDTO = Omit<
  PostDTO,
  | 'post_id'
  | 'group_id'
  | 'author_id'
  | 'created_at'
  | 'updated_at'
  | 'deleted'
  | 'reactions'
  | 'comment_count'
  | 'sequence_number'
  | 'post_interaction_features_enabled'
  | 'published_at'
  | 'published'
  | 'language'
  | 'survey_choice_set'
>;

export interface PostCreateDTO extends PostContentDTO {
  client_content_id: string;
  create_survey_choice_set_dto: { titles: string[]; type: SurveyTypeDTO } | null;
}

/** A post without `highlighted_until` loses its highlight. */
export interface PostUpdateDTO extends PostContentDTO {
  published?: boolean;
  update_survey_choice_set_dto: { titles: string[]; survey_type: SurveyTypeDTO } | null;
}

export interface PostTranslationDTO extends TranslationDTO {
  post_id: string;
  translated_title?: string;
  translated_body?: FormattedBodyDTO;
  translated_survey_choices?: { survey_choice_id: string; translated_title: string }[];
  target_language?: string;
}

export interface CreatePostCommentDTO {
  client_content_id: string;
  body: string;
  attachments: AttachmentDTO[];
  device_language: string;
}

export interface PostSeenDTO {
  /** When the user saw the post. */
  created_at: string;
  post_id: string;
}

export interface CreateOrUpdatePostSeenRequest {
  postSeenDTOs: { post_seens: PostSeenDTO[] };
}

import { type Attachment } from '../attachments/attachment';
import { type ReactionCount } from '../reactions';
import { type FormattedBody } from '../rich-text/formatted-body';
import { type Translation } from '../translation';

export interface Post {
  id: string;
  groupId: string;
  authorId: string;
  createdAt: Date;
  updatedAt: Date;
  deleted: boolean;
  pending: boolean;
  title: string;
  formattedBody?: FormattedBody;
  body: string;
  attachments: Attachment[];
  reactions: ReactionCount[];
  commentsCount: number;
  /** The place of the post among those of its group. */
  sequenceNumber: number;
  /** Whether people may comment and react. */
  interactionEnabled: boolean;
  scheduledAt?: Date;
  publishedAt?: Date;
  published: boolean;
  /** As the server detected it. */
  language?: string | null;
  translation: PostTranslation;
  surveyType?: string;
  surveyChoices?: SurveyChoice[];
  /** Until then the newsfeed shows the post among its highlights. */
  highlightedUntil?: Date;
  /** Whether a vote of the signed-in user is on its way. */
  votingLoading?: boolean;
}

export interface PostTranslation extends Translation<FormattedBody> {
  title?: string;
  surveyChoices?: Pick<SurveyChoice, 'id' | 'title'>[];
}

export interface SurveyChoice {
  id: string;
  title: string;
  /** Whether the signed-in user chose it. */
  checked: boolean;
  voteCountAbsolute: number;
  voteCountPercent: number;
}

/** New counts of a choice. Votes of others leave the signed-in user's own mark out. */
export type SurveyChoiceUpdate = Pick<SurveyChoice, 'id' | 'voteCountAbsolute' | 'voteCountPercent'> &
  Partial<Pick<SurveyChoice, 'checked'>>;

/** Of which no more is known than that it is, or was, there. */
export function emptyPost(id: string, groupId: string): Post {
  const unknown = new Date(0);
  return {
    id,
    groupId,
    authorId: '',
    createdAt: unknown,
    updatedAt: unknown,
    deleted: false,
    pending: false,
    title: '',
    body: '',
    attachments: [],
    reactions: [],
    commentsCount: 0,
    sequenceNumber: 0,
    interactionEnabled: false,
    published: false,
    translation: { status: 'INITIAL' },
  };
}

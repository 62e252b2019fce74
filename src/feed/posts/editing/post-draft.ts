import { type ItemDraft } from '@kavo/content/editors/item-draft';
import { type NewItemIdentity } from '@kavo/core/databases/drafts-table';
import { type Post } from '@kavo/model/posts/post';
import { emptyPostContent, type PostContent, toPostContent } from '@kavo/model/posts/post.requests';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';

export interface CreatePostDialogData {
  groupId: string;
  /** Posts that are begun in the news share one draft, whatever their group. */
  isNewsfeed?: boolean;
  /** Data URLs of photos that were taken before the app had to start anew. */
  photosToRestore?: readonly string[];
}

/** A draft that was sent as a post. */
interface SentDraft {
  /** Its signature. */
  content: string;
  clientContentId: string;
  /** Something else was sent under the same id before. */
  isCorrected?: boolean;
  /** When the newest post was made that the page knew then. An older one may have said the same. */
  after?: Date;
}

/** What the dialog for new posts keeps until the post is published. */
export interface PostDraft extends ItemDraft {
  scheduledAt?: Date;
  surveyChoices: readonly string[];
  highlightedUntil?: Date;
  /** The answer may have got lost. */
  sent?: SentDraft;
}

export const emptyPostDraft: PostDraft = { summary: '', body: '', surveyChoices: [] };

export const postDraftIdentity = ({ groupId, isNewsfeed }: CreatePostDialogData): NewItemIdentity => ({
  owner: 'create-post',
  ID: isNewsfeed ? 'newsfeed' : groupId,
});

export function contentOfDraft(draft?: PostDraft): PostContent {
  if (!draft) {
    return emptyPostContent;
  }
  const { summary: title, body: text, formattedBody: ops } = draft;
  const { scheduledAt, surveyChoices, highlightedUntil } = draft;
  return {
    ...{ title, surveyChoices, scheduledAt, highlightedUntil },
    body: { text, ops },
    attachments: [],
  } satisfies EveryFieldOf<PostContent>;
}

/** Without files: drafts come back without their pictures. */
export function signatureOf(
  groupId: string,
  { title, body, surveyChoices, highlightedUntil, scheduledAt }: PostContent,
): string {
  const content = { title, body: body.text, surveyChoices, highlightedUntil, scheduledAt };
  return JSON.stringify({ groupId, ...(content satisfies EveryFieldOf<Omit<PostContent, 'attachments'>>) });
}

/** Whether the post is among these. */
export const isPublished = (sent: SentDraft | undefined, posts: readonly Post[]): boolean =>
  posts.some(
    (post) =>
      !!sent?.after &&
      post.createdAt > sent.after &&
      signatureOf(post.groupId, toPostContent(post)) === sent.content,
  );

import { type Asked } from '@kavo/model/answers';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { type Comment } from '@kavo/model/comments/comment';
import { type ReactionType } from '@kavo/model/reactions';
import { type TranslationStatus } from '@kavo/model/translation-status';
import { createActionGroup, emptyProps, props } from '@ngrx/store';

interface CommentAddress {
  groupId: string;
  postId: string;
  commentId: string;
}

interface CommentReaction extends CommentAddress {
  reaction: ReactionType;
  /** What the user had chosen before. */
  former?: ReactionType;
}

interface Refusal {
  error: unknown;
}

interface LoadedComments {
  postId: string;
  comments: Comment[];
  /** What was held when the server was asked. */
  asked: Asked<ThreadComment>;
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

const storeActions = createActionGroup({
  source: 'Store/Comments',
  events: {
    'Init Comments Feed': props<{ id: string; parentId: string }>(),
    /** After a failure. */
    'Comments Requested': emptyProps(),
    'Update Show Translation': props<{ commentId: string; showTranslation: boolean }>(),
    'Translate Comment': props<CommentAddress & { language: string }>(),
  },
});

const apiActions = createActionGroup({
  source: 'API/Comments',
  events: {
    'Comments Loaded': props<LoadedComments>(),
    'Unsent Comments Found': props<{ postId: string; comments: Comment[] }>(),
    /** They cannot be loaded for long, or are refused. */
    'Comments Failed': props<{ postId: string }>(),
    'Add Pending Comment': props<{ comment: Comment; clientMessageId: string }>(),
    'Pending Comment Saved': props<{ comment: Comment }>(),
    'Pending Comment Deleted': props<{ comment: Comment }>(),
    'Delete Comment': props<CommentAddress>(),
    'Delete Comment Success': props<{ deletedComment: Comment }>(),
    'Comment Deleted Failure': props<CommentAddress & Refusal>(),
    'Actor Added Reaction': props<CommentReaction>(),
    'Actor Added Reaction Failure': props<CommentReaction & Refusal>(),
    'Actor Removed Reaction': props<CommentReaction>(),
    'Actor Removed Reaction Failure': props<CommentReaction & Refusal>(),
    'Update Translate Comment Status': props<{ commentId: string; status: TranslationStatus }>(),
    'Translate Comment Complete': props<{ commentId: string; body: string; language: string }>(),
  },
});

/** The thread of the post whose page is open. */
export const CommentsActions = { ...storeActions, ...apiActions };

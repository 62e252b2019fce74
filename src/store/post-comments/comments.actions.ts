import { type Comment } from '@kavo/model/comments/comment';
import { type ReactionType } from '@kavo/model/reactions';
import { type TranslationStatus } from '@kavo/model/translation-status';
import { createActionGroup, props } from '@ngrx/store';

interface CommentAddress {
  groupId: string;
  postId: string;
  commentId: string;
}

interface CommentReaction extends CommentAddress {
  reaction: ReactionType;
}

interface LoadedComments {
  postId: string;
  comments: Comment[];
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

const storeActions = createActionGroup({
  source: 'Store/Comments',
  events: {
    'Init Comments Feed': props<{ id: string; parentId: string }>(),
    'Update Show Translation': props<{ commentId: string; showTranslation: boolean }>(),
    'Translate Comment': props<CommentAddress & { language: string }>(),
  },
});

const apiActions = createActionGroup({
  source: 'API/Comments',
  events: {
    'Comments Loaded': props<LoadedComments>(),
    'Comments Loaded Forwards': props<LoadedComments>(),
    'Unsent Comments Found': props<{ postId: string; comments: Comment[] }>(),
    'Comments Refused': props<{ postId: string }>(),
    'Add Pending Comment': props<{ comment: Comment; clientMessageId: string }>(),
    'Pending Comment Saved': props<{ comment: Comment }>(),
    'Pending Comment Deleted': props<{ comment: Comment }>(),
    'Delete Comment': props<CommentAddress>(),
    'Delete Comment Success': props<{ deletedComment: Comment }>(),
    'Comment Deleted Failure': props<CommentAddress>(),
    'Actor Added Reaction': props<CommentReaction>(),
    'Actor Added Reaction Failure': props<CommentReaction>(),
    'Actor Removed Reaction': props<CommentReaction>(),
    'Actor Removed Reaction Failure': props<CommentReaction>(),
    'Update Translate Comment Status': props<{ commentId: string; status: TranslationStatus }>(),
    'Translate Comment Complete': props<{ commentId: string; body: string; language: string }>(),
  },
});

/** The thread of the post whose page is open. */
export const CommentsActions = { ...storeActions, ...apiActions };

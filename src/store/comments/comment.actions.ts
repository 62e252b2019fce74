import { type Asked } from '@kavo/model/answers';
import { type Comment } from '@kavo/model/comments/comment';
import { type ThreadComment } from '@kavo/model/comments/comment-thread';
import { type ReactionType } from '@kavo/model/reactions';
import { type TranslationStatus } from '@kavo/model/translation-status';
import { createActionGroup, props } from '@ngrx/store';

/** A comment on a post, in its group, or on a task. */
export interface CommentAddress {
  groupId?: string;
  postId?: string;
  taskId?: string;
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

/** Where a page of a thread begins. */
export interface PageStart {
  /** The server's word for it; none for the first page. */
  after?: string;
  /** Of the last comment before it. */
  place: number;
}

/** The pages from here on, until one reaches a place. */
export interface WantedPages extends PageStart {
  until: number;
}

interface LoadedComments {
  parentId: string;
  comments: Comment[];
  page: WantedPages;
  /** Where the next page begins, if there is one. */
  next?: string;
  /** What was held when the server was asked. */
  asked: Asked<ThreadComment>;
  /** The authors; the users store asks for them. */
  requestUserIds: string[];
}

/** The name of each kind of comments in the store. The queue of pending writes has to know them all. */
export type CommentSource = 'Store/Comments' | 'Store/Comments-Tasks';

/** What can happen to the thread of a post or a task. */
export function createCommentActions(store: CommentSource, api: 'API/Comments' | 'API/Comments-Task') {
  const storeActions = createActionGroup({
    source: store,
    events: {
      'Init Comments Feed': props<{ id: string; parentId?: string }>(),
      'Comments Feed Left': props<{ id: string }>(),
      /** The next page, or all that are left; after a failure another try. */
      'Load More': props<{ all: boolean }>(),
      'Update Show Translation': props<{ commentId: string; showTranslation: boolean }>(),
      'Translate Comment': props<CommentAddress & { language: string }>(),
    },
  });
  const apiActions = createActionGroup({
    source: api,
    events: {
      'Comments Loaded': props<LoadedComments>(),
      'Unsent Comments Found': props<{ parentId: string; comments: Comment[] }>(),
      /** They cannot be loaded for long, or are refused. */
      'Comments Failed': props<{ parentId: string }>(),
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
  return { ...storeActions, ...apiActions };
}

export type CommentActions = ReturnType<typeof createCommentActions>;

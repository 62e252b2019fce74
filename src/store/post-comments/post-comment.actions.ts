import { createCommentActions } from '../comments/comment.actions';

/** Apart from the slice because the queue of pending writes knows them from the start. */
export const PostCommentActions = createCommentActions('Store/Comments', 'API/Comments');

import { type Provider } from '@angular/core';
import { absenceNoteWrites } from '@kavo/store/absence-notes/absence-notes.writes';
import { bookmarkWrites } from '@kavo/store/bookmarks/bookmarks.writes';
import { calendarWrites } from '@kavo/store/calendar/calendar.writes';
import { chatWrites } from '@kavo/store/chats/chats.writes';
import { type CommentSource } from '@kavo/store/comments/comment.actions';
import { postCommentWrites } from '@kavo/store/post-comments/post-comments.writes';
import { postWrites } from '@kavo/store/posts/posts.writes';
import { taskCommentWrites } from '@kavo/store/task-comments/task-comments.writes';
import { taskWrites } from '@kavo/store/tasks/tasks.writes';

const commentWrites: Record<CommentSource, Provider[]> = {
  'Store/Comments': postCommentWrites,
  'Store/Comments-Tasks': taskCommentWrites,
};

/** Every kind of write that the queue sends. What is missing here would never be sent: `scripts/imports.mjs` looks for it. */
export const pendingWrites: Provider[] = [
  ...postWrites,
  ...Object.values(commentWrites),
  ...chatWrites,
  ...taskWrites,
  ...calendarWrites,
  ...bookmarkWrites,
  ...absenceNoteWrites,
];

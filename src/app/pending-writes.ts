import { type Provider } from '@angular/core';
import { absenceNoteWrites } from '@kavo/store/absence-notes/absence-notes.writes';
import { bookmarkWrites } from '@kavo/store/bookmarks/bookmarks.writes';
import { calendarWrites } from '@kavo/store/calendar/calendar.writes';
import { chatWrites } from '@kavo/store/chats/chats.writes';
import { commentWrites } from '@kavo/store/post-comments/comments.writes';
import { postWrites } from '@kavo/store/posts/posts.writes';
import { taskCommentWrites } from '@kavo/store/task-comments/task-comments.writes';
import { taskWrites } from '@kavo/store/tasks/tasks.writes';

/** Every kind of write that the queue sends; what is missing here waits unsent after a reload. */
export const pendingWrites: Provider[] = [
  ...postWrites,
  ...commentWrites,
  ...chatWrites,
  ...taskWrites,
  ...taskCommentWrites,
  ...calendarWrites,
  ...bookmarkWrites,
  ...absenceNoteWrites,
];

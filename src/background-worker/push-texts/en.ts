import { type CountedText } from '@kavo/translations/count-forms';

/** Titles that end in a preposition or a sign are followed by a name, stacked ones follow a count. */
export const en = {
  'attachment.file': '📎 File',
  'attachment.image': '📸 Image',
  'attachment.voice': '🎤 Voice message',
  'calendar.created.title': '🗓️ Appointment from',
  'calendar.deleted.title': '🗓️ Appointment has been deleted',
  'calendar.edited.title': '🗓️ Appointment has been edited',
  'fallback.body': 'New content available!',
  'fallback.calendar': '🗓️ New appointment',
  'fallback.comment': 'New Comment',
  'fallback.message': 'New Message',
  'fallback.post': 'New post',
  'fallback.task': 'New Task',
  'fallback.taskcomment': 'New task comment',
  'fallback.title': '🔔 Notification',
  'message.group.stacked': 'Messages @',
  'message.mentioned': 'Mention from',
  'message.quoted': 'Response from',
  'message.single.stacked': 'Messages by',
  'post.comment.stacked': '💬 Comments on',
  'post.comment.title': '💬 Comment on',
  'post.title': '📣 Post @',
  'summary.body': 'See what you missed',
  'summary.title': 'New content available',
  'task.comment.stacked': '💬 task comments',
  'task.comment.title': '💬 Task comment',
  'task.deleted.title': 'One of your tasks has been deleted.',
  'task.duedate.body': 'Check out what there is to do',
  'task.duedate.title': 'Your tasks for today',
  'task.duetime.title': '🔜 Task due',
  'task.edited.title': 'has been edited.',
  'task.title': '✔️ Task from',
};

export type StackedTextKey = Extract<keyof typeof en, `${string}.stacked`>;
export type PushTextKey = Exclude<keyof typeof en, StackedTextKey>;
export type PushTexts<Language extends string> = Record<PushTextKey, string> &
  Record<StackedTextKey, CountedText<Language>>;

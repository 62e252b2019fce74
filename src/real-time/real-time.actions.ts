/*
 * Defines the NgRx actions through which the live channel reaches the stores. `RealTimeEffects`
 * turns each socket event into one of them and dispatches it, unless the event cannot be read or a
 * newer reaction of the actor has overtaken it. The connection pair drives the `socketOpen` state
 * and the facade's reopening signal, while the others carry one change of content each. Both
 * groups are spread into one object at the end, so an event name used in both would keep only the
 * one from the second group.
 */
import { type CalendarEvent } from '@kavo/model/calendar/calendar-event';
import { type Chat, type ChatLastSeen } from '@kavo/model/chats/chat';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { type Comment } from '@kavo/model/comments/comment';
import { type Group, type GroupLastSeen } from '@kavo/model/groups/group';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { type Post, type SurveyChoiceUpdate } from '@kavo/model/posts/post';
import {
  type CommentReactionUpdate,
  type MessageReactionUpdate,
  type PostReactionUpdate,
} from '@kavo/model/reactions';
import { type Task } from '@kavo/model/tasks/task';
import { type User } from '@kavo/model/users/user';
import { createActionGroup, emptyProps, props } from '@ngrx/store';

/** People whom an action brings along; the users store records them. */
export interface AttachedUsers {
  /**
   * In the mapper's spec, a new post, comment or message brings exactly one user here, its author.
   */
  users: User[];
  timestamp: Date;
}

/**
 * NgRx builds the type from source and event, such as `[RealTime] Socket Opened`, and the
 * creator's name from the event alone, `socketOpened`. This source has no space, unlike the one
 * below, so a filter on the type's prefix finds only one of the groups.
 */
const connectionActions = createActionGroup({
  source: 'RealTime',
  events: { 'Socket Opened': emptyProps(), 'Socket Closed': emptyProps() },
});

/**
 * Several messages can end in the same action, so a field that only some of them fill is optional:
 * `Chat Created` has `requestUserIds` when the chat came with its members, but not when it came
 * alone. Reactions must stay under the key `reaction`, because the effects look there, on whatever
 * action comes, for the user and the record. `Unmapped` nests the unknown `type`, which at the top
 * would collide with the action's own.
 */
const updateActions = createActionGroup({
  source: 'Real Time',
  events: {
    'User Upserted': props<{ user: User }>(),
    'User Deleted': props<{ user: User }>(),

    'Group Upserted': props<{ group: Group }>(),
    'Group Updated': props<{ group: Group }>(),
    'Group Deleted': props<{ group: Group }>(),
    'Group Last Seen': props<{ lastSeen: GroupLastSeen }>(),
    'Mute Group': props<{ groupId: string; notificationOff: boolean }>(),

    'Post Created': props<{ post: Post; actorId?: string; attachedUsers: AttachedUsers }>(),
    'Post Updated': props<{ post: Post }>(),
    'Post Deleted': props<{ postId: string; groupId: string }>(),
    'PostSeen Count Updated': props<{ postId: string; count: number }>(),
    'Update Survey Choices': props<{ postId: string; surveyChoicesUpdates: SurveyChoiceUpdate[] }>(),
    'Update reactions on Posts': props<{ reaction: PostReactionUpdate }>(),
    'Remove reactions on Posts': props<{ reaction: PostReactionUpdate }>(),

    'Comment Created': props<{ comment: Comment; attachedUsers: AttachedUsers }>(),
    'Update Comment': props<{ comment: Comment }>(),
    'Comment Deleted': props<{ deletedComment: Comment }>(),
    'Update reactions on Comments': props<{ reaction: CommentReactionUpdate }>(),
    'Remove reactions on Comments': props<{ reaction: CommentReactionUpdate }>(),

    'Chat Created': props<{ chat: Chat; requestUserIds?: (string | null | undefined)[] }>(),
    'Chat Updated': props<{ chat: Chat }>(),
    'Chat Deleted': props<{ chat: Chat }>(),
    'Actor Added To Chat': props<{ chat: Chat }>(),
    'Actor Removed From Chat': props<{ chat: Chat }>(),
    'Chat Members Updated': props<{ chat: Chat }>(),
    'Chat Last Seen': props<{ chat: ChatLastSeen }>(),
    'Change chat member settings': props<{ chatId: string; notificationOff: boolean; isArchived: boolean }>(),

    'Message Created': props<{ message: ChatMessage; actorId?: string; attachedUsers: AttachedUsers }>(),
    'Message Updated': props<{ message: ChatMessage; actorId?: string; attachedUsers: AttachedUsers }>(),
    'Message Deleted': props<{ deletedMessage: ChatMessage }>(),
    'Update reactions on Messages': props<{ reaction: MessageReactionUpdate }>(),
    'Remove reactions on Messages': props<{ reaction: MessageReactionUpdate }>(),

    'Received Task Created': props<{ task: Task; requestUserIds?: string[] }>(),
    'Received Task Updated': props<{ task: Task }>(),
    'Received Task Deleted': props<{ task: Task }>(),
    'Distributed Task Created': props<{ task: Task }>(),
    'Distributed Task Updated': props<{ task: Task }>(),
    'Distributed Task Deleted': props<{ task: Task }>(),

    'Task Comment Created': props<{ comment: Comment }>(),
    'Update Task Comment': props<{ comment: Comment }>(),
    'Task Comment Deleted': props<{ deletedComment: Comment }>(),
    'Update reactions on Task Comments': props<{ reaction: CommentReactionUpdate }>(),
    'Remove reactions on Task Comments': props<{ reaction: CommentReactionUpdate }>(),

    'Calendar Event Created': props<{ event: CalendarEvent }>(),
    'Calendar Event Updated': props<{ event: CalendarEvent }>(),
    'Calendar Event Deleted': props<{ eventId: string }>(),

    'MenuItem Created': props<{ menuItem: MenuItem }>(),
    'MenuItem Updated': props<{ menuItem: MenuItem }>(),
    'MenuItem Deleted': props<{ menuItemId: string }>(),

    'Activities Unread': props<{ unread: boolean }>(),

    /** A message that this client does not know; it leaves a trace in the action log. */
    Unmapped: props<{ unmappedThing: { type?: string; action?: string } }>(),
  },
});

/** What the live channel tells the stores. */
export const RealTimeActions = { ...connectionActions, ...updateActions };

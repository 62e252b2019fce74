import {
  type GroupWithRoleDTO,
  type MessageWithShortAuthorDTO,
  type RealTimeChangeKind,
  type RealTimeDtoType,
  type RealTimeEntities,
} from '@kavo/core-api/real-time-update.dto';
import { type UserDTO } from '@kavo/core-api/users/users.dto';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { fromCalendarEventDetailsDto } from '@kavo/model/calendar/calendar-event.mapper';
import { personInRow } from '@kavo/model/chats/chat';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import {
  fromChatDto,
  fromChatLastSeenDto,
  fromChatOverviewDto,
  fromChatWithMembersDto,
} from '@kavo/model/chats/chat.mapper';
import { fromPostCommentDto, fromTaskCommentDto } from '@kavo/model/comments/comment.mapper';
import { type Group, withGroupActor } from '@kavo/model/groups/group';
import { fromGroupDto, fromGroupLastSeenDto, fromGroupRoleDto } from '@kavo/model/groups/group.mapper';
import { fromMenuItemDto } from '@kavo/model/menu-items/menu-item.mapper';
import { fromPostDto, fromSurveyChoiceUpdateDto } from '@kavo/model/posts/post.mapper';
import {
  mapCommentReactionUpdate,
  mapMessageReactionUpdate,
  mapPostReactionUpdate,
  mapTaskCommentReactionUpdate,
} from '@kavo/model/reactions';
import { readAll } from '@kavo/model/read-all';
import { fromDistributedTaskDto, fromReceivedTaskDto } from '@kavo/model/tasks/task.mapper';
import { mapDeletedUser, mapUserOrDeleted } from '@kavo/model/users/user.mapper';
import { type Action } from '@ngrx/store';
import { type AttachedUsers, RealTimeActions as Actions } from './real-time.actions';
import { type SocketEvent } from './socket-event';

type ActionMap = {
  [Type in RealTimeDtoType]: Partial<Record<RealTimeChangeKind, (entity: RealTimeEntities[Type]) => Action>>;
};

const attached = (author: UserDTO): AttachedUsers => ({
  users: readAll([author], mapUserOrDeleted),
  timestamp: new Date(),
});

const message = ({ message_dto, short_user_dto }: MessageWithShortAuthorDTO) => ({
  message: fromMessageDto(message_dto),
  actorId: currentActor.id,
  attachedUsers: attached(short_user_dto),
});

/** The role in the message may be another member's; only the signed-in user's own counts here. */
function groupWithRole({ group, user_id, role }: GroupWithRoleDTO): Group {
  return withGroupActor(
    fromGroupDto(group),
    user_id === currentActor.id ? fromGroupRoleDto(role) : undefined,
  );
}

/** What each kind of message means to the stores. */
export const REAL_TIME_ACTION_MAP: ActionMap = {
  UserDTO: {
    CREATE: (dto) => Actions.userUpserted({ user: mapUserOrDeleted(dto) }),
    UPDATE: (dto) => Actions.userUpserted({ user: mapUserOrDeleted(dto) }),
    DELETE: (dto) => Actions.userDeleted({ user: mapDeletedUser(dto.user_id) }),
  },
  GroupWithRoleDTO: {
    CREATE: (dto) => Actions.groupUpserted({ group: groupWithRole(dto) }),
    UPDATE: (dto) => Actions.groupUpdated({ group: groupWithRole(dto) }),
    DELETE: (dto) => Actions.groupDeleted({ group: groupWithRole(dto) }),
  },
  PostDTO: {
    UPDATE: (dto) => Actions.postUpdated({ post: fromPostDto(dto) }),
  },
  PostWithShortAuthorDTO: {
    CREATE: ({ post, author }) =>
      Actions.postCreated({
        post: fromPostDto(post),
        actorId: currentActor.id,
        attachedUsers: attached(author),
      }),
    DELETE: ({ post }) => Actions.postDeleted({ postId: post.post_id, groupId: post.group_id }),
  },
  PostSurveyChoiceSetUpdateDTO: {
    UPDATE: (dto) =>
      Actions.updateSurveyChoices({
        postId: dto.post_id,
        surveyChoicesUpdates: readAll(dto.choice_updates, fromSurveyChoiceUpdateDto),
      }),
  },
  MessageWithShortAuthorDTO: {
    CREATE: (dto) => Actions.messageCreated(message(dto)),
    UPDATE: (dto) => Actions.messageUpdated(message(dto)),
    DELETE: (dto) => Actions.messageDeleted({ deletedMessage: fromMessageDto(dto.message_dto) }),
  },
  ChatDTO: {
    CREATE: (dto) => Actions.chatCreated({ chat: fromChatDto(dto) }),
    UPDATE: (dto) => Actions.chatUpdated({ chat: fromChatDto(dto) }),
    DELETE: (dto) => Actions.chatDeleted({ chat: fromChatDto(dto) }),
  },
  MenuItemDTO: {
    CREATE: (dto) => Actions.menuItemCreated({ menuItem: fromMenuItemDto(dto) }),
    UPDATE: (dto) => Actions.menuItemUpdated({ menuItem: fromMenuItemDto(dto) }),
  },
  MenuItemIdDTO: {
    DELETE: (dto) => Actions.menuItemDeleted({ menuItemId: dto.menu_item_id }),
  },
  ChatWithMembersDTO: {
    CREATE: (dto) => {
      const chat = fromChatWithMembersDto(dto);
      return Actions.chatCreated({ chat, requestUserIds: [personInRow(chat, currentActor.id ?? '')] });
    },
    UPDATE: (dto) => Actions.chatUpdated({ chat: fromChatWithMembersDto(dto) }),
    DELETE: (dto) => Actions.chatDeleted({ chat: fromChatWithMembersDto(dto) }),
  },
  ChatOverviewDTO: {
    CREATE: (dto) => Actions.actorAddedToChat({ chat: fromChatOverviewDto(dto) }),
    UPDATE: (dto) => Actions.chatMembersUpdated({ chat: fromChatOverviewDto(dto) }),
    DELETE: (dto) => Actions.actorRemovedFromChat({ chat: fromChatOverviewDto(dto) }),
  },
  PostCommentWithShortAuthorDTO: {
    CREATE: ({ comment_dto, short_user_dto }) =>
      Actions.commentCreated({
        comment: fromPostCommentDto(comment_dto),
        attachedUsers: attached(short_user_dto),
      }),
    DELETE: ({ comment_dto }) => Actions.commentDeleted({ deletedComment: fromPostCommentDto(comment_dto) }),
  },
  TaskCommentDTO: {
    CREATE: (dto) => Actions.taskCommentCreated({ comment: fromTaskCommentDto(dto) }),
    UPDATE: (dto) => Actions.updateTaskComment({ comment: fromTaskCommentDto(dto) }),
    DELETE: (dto) => Actions.taskCommentDeleted({ deletedComment: fromTaskCommentDto(dto) }),
  },
  LastSeenDTO: {
    UPDATE: (dto) => Actions.chatLastSeen({ chat: fromChatLastSeenDto(dto) }),
  },
  GroupLastSeenDTO: {
    UPDATE: (dto) => Actions.groupLastSeen({ lastSeen: fromGroupLastSeenDto(dto) }),
  },
  ActivitiesUnreadDTO: {
    UPDATE: ({ unread }) => Actions.activitiesUnread({ unread }),
  },
  ChatMemberSettingsDispatchDTO: {
    UPDATE: ({ chat_id, member_settings }) =>
      Actions.changeChatMemberSettings({
        chatId: chat_id,
        notificationOff: member_settings.muted,
        isArchived: member_settings.archived,
      }),
  },
  GroupMemberSettingsDispatchDTO: {
    UPDATE: ({ group_id, member_settings }) =>
      Actions.muteGroup({ groupId: group_id, notificationOff: member_settings.muted }),
  },
  CommentReactionUpdateDTO: {
    CREATE: (dto) => Actions.updateReactionsOnComments({ reaction: mapCommentReactionUpdate(dto) }),
    DELETE: (dto) => Actions.removeReactionsOnComments({ reaction: mapCommentReactionUpdate(dto) }),
  },
  MessageReactionUpdateDTO: {
    CREATE: (dto) => Actions.updateReactionsOnMessages({ reaction: mapMessageReactionUpdate(dto) }),
    DELETE: (dto) => Actions.removeReactionsOnMessages({ reaction: mapMessageReactionUpdate(dto) }),
  },
  PostReactionUpdateDTO: {
    CREATE: (dto) => Actions.updateReactionsOnPosts({ reaction: mapPostReactionUpdate(dto) }),
    DELETE: (dto) => Actions.removeReactionsOnPosts({ reaction: mapPostReactionUpdate(dto) }),
  },
  DistributedTaskDTO: {
    CREATE: (dto) => Actions.distributedTaskCreated({ task: fromDistributedTaskDto(dto) }),
    UPDATE: (dto) => Actions.distributedTaskUpdated({ task: fromDistributedTaskDto(dto) }),
    DELETE: (dto) => Actions.distributedTaskDeleted({ task: fromDistributedTaskDto(dto) }),
  },
  ReceivedTaskDTO: {
    CREATE: (dto) =>
      Actions.receivedTaskCreated({
        task: fromReceivedTaskDto(dto),
        requestUserIds: [dto.information.author_id],
      }),
    UPDATE: (dto) => Actions.receivedTaskUpdated({ task: fromReceivedTaskDto(dto) }),
    DELETE: (dto) => Actions.receivedTaskDeleted({ task: fromReceivedTaskDto(dto) }),
  },
  CalendarEventDetailsDTO: {
    CREATE: (dto) => Actions.calendarEventCreated({ event: fromCalendarEventDetailsDto(dto) }),
    UPDATE: (dto) => Actions.calendarEventUpdated({ event: fromCalendarEventDetailsDto(dto) }),
    DELETE: (dto) => Actions.calendarEventDeleted({ eventId: dto.event_id }),
  },
  ReadPostSeenCountResponseDTO: {
    UPDATE: ({ post_id, count }) => Actions.postSeenCountUpdated({ postId: post_id, count }),
  },
  TaskCommentReactionUpdateDTO: {
    CREATE: (dto) => Actions.updateReactionsOnTaskComments({ reaction: mapTaskCommentReactionUpdate(dto) }),
    DELETE: (dto) => Actions.removeReactionsOnTaskComments({ reaction: mapTaskCommentReactionUpdate(dto) }),
  },
};

/** Throws for a message that is no object and for an entity that its mapper cannot read. */
export function toRealTimeAction(event: SocketEvent): Action {
  switch (event.tag) {
    case 'SocketOpened':
      return Actions.socketOpened();
    case 'SocketClosed':
      return Actions.socketClosed();
    case 'SocketContent': {
      if (typeof event.content !== 'object') {
        throw new TypeError('A live update must be an object');
      }
      const { type, action, entity } = event.content;
      const toAction = own(own(REAL_TIME_ACTION_MAP, type), action) as
        ((entity: unknown) => Action) | undefined;
      return toAction?.(entity) ?? Actions.unmapped({ unmappedThing: { type, action } });
    }
  }
}

/** The names come from outside: "constructor" must find nothing. */
function own<Table extends object>(
  table: Table | undefined,
  name: keyof Table,
): Table[keyof Table] | undefined {
  return table && Object.hasOwn(table, name) ? table[name] : undefined;
}

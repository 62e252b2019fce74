import { type Type } from '@angular/core';
import { ActivitiesApiService } from './activities/activities-api.service';
import { AssistantApiService } from './assistant/assistant-api.service';
import { CalendarsApiService } from './calendars/calendars-api.service';
import { ChatsApiService } from './chats/chats-api.service';
import { ContentApiService } from './content/content-api.service';
import { ExternalPostApiService } from './external-post/external-post-api.service';
import { FilesApiService } from './files/files-api.service';
import { GroupsApiService } from './groups/groups-api.service';
import { MenuItemsApiService } from './menu-items/menu-items-api.service';
import { MetabaseApiService } from './metabase/metabase-api.service';
import { SearchApiService } from './search/search-api.service';
import { SettingsApiService } from './settings/settings-api.service';
import { TasksApiService } from './tasks/tasks-api.service';
import { UsersApiService } from './users/users-api.service';

/** What the operations are called with, by the name of the argument. Bodies are not listed: any will do. */
export const ARGUMENTS: Readonly<Record<string, unknown>> = {
  absenceId: 'an=absence',
  calendarOwnerId: 'an owner',
  chatId: 'a chat',
  commentId: 'a+comment',
  eventId: 'an/event',
  groupId: 'a/group',
  menuItemId: 'a#item',
  messageId: 'a/message',
  postId: 'a post',
  taskId: 'a&task',
  userId: 'a?user',
  videoId: 'a;video',
  reactionType: 'HEART',

  adminsFirst: false,
  after: 'x/y=',
  before: 'p+q',
  count: 0,
  cursor: 'c&d',
  endDate: '2024-03-01',
  filter: 'MEMBER',
  highlighted: false,
  memberRoleCanPublish: false,
  notificationToken: 'id:x/y+z',
  orderBy: 'FIRSTNAME',
  published: true,
  restriction: 'CHAT',
  searchStrings: ['Zoë & Co', 'a+b'],
  startDate: '2024-02-28',
  status: ['OPEN', 'NEW'],
  timeZone: 'Europe/Berlin',

  kavoPwa: false,
};

/** Each operation with its arguments, the optional ones marked "?", and the request that it makes of them. */
export const OPERATIONS: readonly (readonly [Type<object>, Readonly<Record<string, string>>])[] = [
  [
    ActivitiesApiService,
    {
      'getMyActivities(count, after?)': 'GET /api/v1/activities?count=0&after=x%2Fy%3D',
      'lastSeenForActivities(activitiesLastSeenDTOCoreApiModel)': 'POST /api/v1/activities/last-seen',
    },
  ],
  [
    AssistantApiService,
    {
      'summarize(summarizeRequestDTOCoreApiModel)': 'POST /api/v1/assistant/summarize',
    },
  ],
  [
    CalendarsApiService,
    {
      'createEvent(calendarOwnerId, calendarEventCreationDTOCoreApiModel)':
        'POST /api/v1/calendars/an%20owner',
      'deleteEvent(calendarOwnerId, eventId)': 'DELETE /api/v1/calendars/an%20owner/an%2Fevent',
      'getEvent(calendarOwnerId, eventId)': 'GET /api/v1/calendars/an%20owner/an%2Fevent',
      'getEvents(calendarOwnerId, timeZone, startDate, endDate)':
        'GET /api/v1/calendars/an%20owner?timeZone=Europe%2FBerlin&startDate=2024-02-28&endDate=2024-03-01',
      'getParticipants(calendarOwnerId, eventId, count, orderBy?, filter?, after?, searchStrings?)':
        'GET /api/v1/calendars/an%20owner/an%2Fevent/participants?orderBy=FIRSTNAME&filter=MEMBER&count=0&after=x%2Fy%3D&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb',
      'updateEvent(calendarOwnerId, eventId, calendarEventUpdateDTOCoreApiModel)':
        'PATCH /api/v1/calendars/an%20owner/an%2Fevent',
      'updateParticipants(calendarOwnerId, eventId, calendarEventParticipantUpdateDTOCoreApiModel)':
        'PATCH /api/v1/calendars/an%20owner/an%2Fevent/participants',
    },
  ],
  [
    ChatsApiService,
    {
      'addMessageReaction(chatId, messageId, reactionType, body?)':
        'POST /api/v1/chats/a%20chat/messages/a%2Fmessage/reactions/HEART/@me without Accept',
      'createChat(chatCreationDTOCoreApiModel)': 'POST /api/v1/chats',
      'createMessageForChat(chatId, createChatMessageDTOCoreApiModel)':
        'POST /api/v1/chats/a%20chat/messages',
      'deleteChat(chatId)': 'DELETE /api/v1/chats/a%20chat',
      'deleteChatMessage(chatId, messageId)': 'DELETE /api/v1/chats/a%20chat/messages/a%2Fmessage',
      'getChat(chatId)': 'GET /api/v1/chats/a%20chat',
      'getChatMembersV2(chatId, count, after?, orderBy?, searchStrings?, filter?, adminsFirst?)':
        'GET /api/v1/chats/a%20chat/members-v2?count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb&filter=MEMBER&adminsFirst=false',
      'getChatMessageReactions(chatId, messageId, count, reactionType?, after?, orderBy?, searchStrings?)':
        'GET /api/v1/chats/a%20chat/messages/a%2Fmessage/reactions/users?reactionType=HEART&count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb',
      'getChatMessages(chatId, count, before?, after?)':
        'GET /api/v1/chats/a%20chat/messages?count=0&before=p%2Bq&after=x%2Fy%3D',
      'getChats()': 'GET /api/v1/chats',
      'lastSeenForChat(chatId, updateLastSeenDTOCoreApiModel)': 'POST /api/v1/chats/a%20chat/last-seen',
      'leaveChat(chatId)': 'DELETE /api/v1/chats/a%20chat/members/@me',
      'removeMessageReaction(chatId, messageId)':
        'DELETE /api/v1/chats/a%20chat/messages/a%2Fmessage/reactions/@me without Accept',
      'translateMessage(chatId, messageId, translationCreationDTOCoreApiModel)':
        'POST /api/v1/chats/a%20chat/messages/a%2Fmessage/translations',
      'updateChat(chatId, updatedChatDTOCoreApiModel)': 'PUT /api/v1/chats/a%20chat',
      'updateChatMemberSettings(chatId, updateChatMemberSettingsDTOCoreApiModel)':
        'PATCH /api/v1/chats/a%20chat/member-settings/@me',
      'updateChatMembers(chatId, updateChatMemberDTOCoreApiModel)': 'PATCH /api/v1/chats/a%20chat/members',
    },
  ],
  [
    ContentApiService,
    {
      'getChatMessageNotification(messageId, chatId)':
        'GET /api/v1/content/notifications/messages/a%2Fmessage?chatId=a%20chat',
      'getCommentNotification(commentId, groupId)':
        'GET /api/v1/content/notifications/comments/a%2Bcomment?groupId=a%2Fgroup',
      'getCommentNotification1(taskId, commentId)':
        'GET /api/v1/content/notifications/tasks/a%26task/comments/a%2Bcomment',
      'getEventNotification(eventId)': 'GET /api/v1/content/notifications/calendars/events/an%2Fevent',
      'getNewsfeed(count, before?, after?, published?, highlighted?)':
        'GET /api/v1/content/newsfeed?count=0&before=p%2Bq&after=x%2Fy%3D&published=true&highlighted=false',
      'getPostNotification(postId, groupId)':
        'GET /api/v1/content/notifications/posts/a%20post?groupId=a%2Fgroup',
      'getTaskNotification(taskId)': 'GET /api/v1/content/notifications/tasks/a%26task',
      'lastSeenForNewsfeed(newsfeedLastSeenDTOCoreApiModel)': 'POST /api/v1/content/newsfeed/last-seen',
    },
  ],
  [
    ExternalPostApiService,
    {
      'getPostSeenCount(postId)': 'GET /api/external/post/v1/posts/a%20post/post-seen-count',
    },
  ],
  [
    FilesApiService,
    {
      'createConversion(body?)': 'POST /api/v1/files/video-conversions',
      'createUploadUrl(body?)': 'POST /api/v1/files/upload-urls',
      'getConversion(videoId)': 'GET /api/v1/files/video-conversions/a%3Bvideo',
      'updateConversion(videoId, updateVideoConversionDTOCoreApiModel)':
        'PUT /api/v1/files/video-conversions/a%3Bvideo',
    },
  ],
  [
    GroupsApiService,
    {
      'addCommentReaction(groupId, postId, commentId, reactionType, body?)':
        'POST /api/v1/groups/a%2Fgroup/posts/a%20post/comments/a%2Bcomment/reactions/HEART/@me without Accept',
      'addPostReaction(groupId, postId, reactionType, body?)':
        'POST /api/v1/groups/a%2Fgroup/posts/a%20post/reactions/HEART/@me without Accept',
      'createGroup(groupCreationDTOCoreApiModel)': 'POST /api/v1/groups',
      'createOrUpdatePostSeen(createOrUpdatePostSeenRequestCoreApiModel)':
        'POST /api/v1/post-seens without Accept',
      'createPost(groupId, postCreationDTOCoreApiModel)': 'POST /api/v1/groups/a%2Fgroup/posts',
      'createPostComment(groupId, postId, createPostCommentDTOCoreApiModel)':
        'POST /api/v1/groups/a%2Fgroup/posts/a%20post/comments',
      'deleteGroup(groupId)': 'DELETE /api/v1/groups/a%2Fgroup',
      'deletePost(groupId, postId)': 'DELETE /api/v1/groups/a%2Fgroup/posts/a%20post',
      'deletePostComment(groupId, postId, commentId)':
        'DELETE /api/v1/groups/a%2Fgroup/posts/a%20post/comments/a%2Bcomment',
      'getAllPosts(groupId, count, before?, after?, published?)':
        'GET /api/v1/groups/a%2Fgroup/posts?count=0&before=p%2Bq&after=x%2Fy%3D&published=true',
      'getCommentReactions(groupId, postId, commentId, count, reactionType?, after?, orderBy?, searchStrings?)':
        'GET /api/v1/groups/a%2Fgroup/posts/a%20post/comments/a%2Bcomment/reactions/users?reactionType=HEART&count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb',
      'getCommentTranslation(groupId, postId, commentId, translationCreationDTOCoreApiModel)':
        'POST /api/v1/groups/a%2Fgroup/posts/a%20post/comments/a%2Bcomment/translations',
      'getGroup(groupId)': 'GET /api/v1/groups/a%2Fgroup',
      'getGroupMembersV2(groupId, count, after?, orderBy?, searchStrings?, filter?, adminsFirst?)':
        'GET /api/v1/groups/a%2Fgroup/members-v2?count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb&filter=MEMBER&adminsFirst=false',
      'getGroups()': 'GET /api/v1/groups',
      'getOpenGroups()': 'GET /api/v1/groups/open',
      'getPost(groupId, postId)': 'GET /api/v1/groups/a%2Fgroup/posts/a%20post',
      'getPostComments(groupId, postId, count, before?, after?)':
        'GET /api/v1/groups/a%2Fgroup/posts/a%20post/comments?count=0&before=p%2Bq&after=x%2Fy%3D',
      'getPostReactions(groupId, postId, count, reactionType?, after?, orderBy?, searchStrings?)':
        'GET /api/v1/groups/a%2Fgroup/posts/a%20post/reactions-v2/users?reactionType=HEART&count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb',
      'getTranslation(groupId, postId, translationCreationDTOCoreApiModel)':
        'POST /api/v1/groups/a%2Fgroup/posts/a%20post/translations',
      'joinGroup(groupId)': 'POST /api/v1/groups/a%2Fgroup/join',
      'lastSeenForGroup(groupId, updateGroupLastSeenDTOCoreApiModel)':
        'POST /api/v1/groups/a%2Fgroup/last-seen',
      'leaveGroup(groupId)': 'POST /api/v1/groups/a%2Fgroup/leave',
      'removeCommentReaction(groupId, postId, commentId)':
        'DELETE /api/v1/groups/a%2Fgroup/posts/a%20post/comments/a%2Bcomment/reactions/@me without Accept',
      'removePostReaction(groupId, postId)':
        'DELETE /api/v1/groups/a%2Fgroup/posts/a%20post/reactions/@me without Accept',
      'updateAvatar(groupId, body?)': 'PUT /api/v1/groups/a%2Fgroup/avatar without Accept',
      'updateGroupMemberSettings(groupId, updateGroupMemberSettingsDTOCoreApiModel)':
        'PATCH /api/v1/groups/a%2Fgroup/member-settings/@me',
      'updateGroupMembers(groupId, updateGroupMemberDTOCoreApiModel)':
        'PATCH /api/v1/groups/a%2Fgroup/members',
      'updateGroupV2(groupId, groupUpdateDTOV2CoreApiModel)': 'PUT /api/v1/groups/a%2Fgroup',
      'updateGroupV3(groupId, groupUpdateDTOV3CoreApiModel)': 'PUT /api/v1/groups/a%2Fgroup/temporary',
      'updatePostV2(groupId, postId, updatePostDTOV2CoreApiModel)':
        'PUT /api/v1/groups/a%2Fgroup/posts/a%20post',
      'updateRole(groupId, memberRoleCanPublish, body?)':
        'PATCH /api/v1/groups/a%2Fgroup/roles?memberRoleCanPublish=false',
      'updateSurveyVotes(groupId, postId, updateSurveyVotesRequestDTOCoreApiModel)':
        'PUT /api/v1/groups/a%2Fgroup/posts/a%20post/surveys/votes',
    },
  ],
  [
    MenuItemsApiService,
    {
      'createMenuItem(menuItemCreationDTOCoreApiModel)': 'POST /api/v2/menu-items',
      'createMenuItemOld(menuItemCreationDTOCoreApiModel)': 'POST /api/v1/menu-items',
      'deleteMenuItem(menuItemId)': 'DELETE /api/v2/menu-items/a%23item without Accept',
      'deleteMenuItemOld(menuItemId)': 'DELETE /api/v1/menu-items/a%23item without Accept',
      'getAllMenuItems()': 'GET /api/v2/menu-items',
      'getAllMenuItemsOld()': 'GET /api/v1/menu-items',
      'getGroupsMenuItems(menuItemId)': 'GET /api/v2/menu-items/a%23item/groups',
      'getGroupsMenuItemsOld(menuItemId)': 'GET /api/v1/menu-items/a%23item/groups',
      'getMenuItem(menuItemId)': 'GET /api/v2/menu-items/a%23item',
      'getMenuItemOld(menuItemId)': 'GET /api/v1/menu-items/a%23item',
      'getMyMenuItems()': 'GET /api/v2/menu-items/@me',
      'getMyMenuItemsOld()': 'GET /api/v1/menu-items/@me',
      'updateGroupsMenuItems(menuItemId, menuItemGroupUpdateDTOCoreApiModel)':
        'POST /api/v2/menu-items/a%23item/groups',
      'updateGroupsMenuItemsOld(menuItemId, menuItemGroupUpdateDTOCoreApiModel)':
        'POST /api/v1/menu-items/a%23item/groups',
      'updateMenuItemOrder(requestBody)': 'POST /api/v1/menu-items/order',
      'updateMenuItemOrder1(requestBody)': 'POST /api/v2/menu-items/order',
      'updateMenuItemV2(menuItemId, menuItemUpdateDTOV2CoreApiModel)': 'PUT /api/v2/menu-items/a%23item',
      'updateMenuItemV2Old(menuItemId, menuItemUpdateDTOV2CoreApiModel)': 'PUT /api/v1/menu-items/a%23item',
    },
  ],
  [
    MetabaseApiService,
    {
      'generateUrl()': 'POST /api/v1/metabase',
    },
  ],
  [
    SearchApiService,
    {
      'search(searchRequestDTOCoreApiModel)': 'POST /api/v1/searches',
    },
  ],
  [
    SettingsApiService,
    {
      'getNotificationTimeSettings()': 'GET /api/v1/settings/notification/quiet-time',
      'updateNotificationTimeSettings(updateNotificationTimeSettingsDTOCoreApiModel)':
        'PATCH /api/v1/settings/notification/quiet-time',
    },
  ],
  [
    TasksApiService,
    {
      'addCommentReaction1(taskId, commentId, reactionType, body?)':
        'POST /api/v1/tasks/a%26task/comments/a%2Bcomment/reactions/HEART/@me without Accept',
      'createTask(taskCreationDTOCoreApiModel)': 'POST /api/v1/tasks',
      'createTaskComment(taskId, createTaskCommentDTOCoreApiModel)': 'POST /api/v1/tasks/a%26task/comments',
      'deleteTask(taskId)': 'DELETE /api/v1/tasks/a%26task',
      'deleteTaskComment(taskId, commentId)': 'DELETE /api/v1/tasks/a%26task/comments/a%2Bcomment',
      'getCommentReactions1(taskId, commentId, count, reactionType?, after?, orderBy?, searchStrings?)':
        'GET /api/v1/tasks/a%26task/comments/a%2Bcomment/reactions/users?reactionType=HEART&count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb',
      'getCompletedTasks(count, cursor?)': 'GET /api/v1/tasks/completed?count=0&cursor=c%26d',
      'getRecipients(taskId)': 'GET /api/v1/tasks/a%26task/recipients',
      'getRecipientsV2(taskId, count, after?, orderBy?, searchStrings?, filter?, status?)':
        'GET /api/v1/tasks/a%26task/recipients-v2?count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb&filter=MEMBER&status=OPEN&status=NEW',
      'getTaskComments(taskId, count, before?, after?)':
        'GET /api/v1/tasks/a%26task/comments?count=0&before=p%2Bq&after=x%2Fy%3D',
      'getTasks()': 'GET /api/v1/tasks',
      'removeCommentReaction1(taskId, commentId)':
        'DELETE /api/v1/tasks/a%26task/comments/a%2Bcomment/reactions/@me without Accept',
      'updateMyRecipientStatus(taskId, recipientStatusUpdateDTOCoreApiModel)':
        'PUT /api/v1/tasks/a%26task/recipients/@me',
      'updateRecipients(taskId, recipientUpdateDTOCoreApiModel)': 'PATCH /api/v1/tasks/a%26task/recipients',
      'updateTask(taskId, taskUpdateDTOCoreApiModel)': 'PATCH /api/v1/tasks/a%26task',
    },
  ],
  [
    UsersApiService,
    {
      'active()': 'POST /api/v2/users/@me/logged-in without Accept',
      'createAbsence(writeAbsenceDTOCoreApiModel)': 'POST /api/v2/users/@me/absences',
      'createPostBookmark(postBookmarkCoreApiModel)': 'POST /api/v2/users/@me/bookmarks',
      'createUserV2(userCreationDTOCoreApiModel)': 'POST /api/v2/users',
      'deleteAbsence(absenceId)': 'DELETE /api/v2/users/@me/absences/an%3Dabsence',
      'deleteNotificationDeviceV2(notificationToken)':
        'DELETE /api/v2/users/@me/devices?notificationToken=id%3Ax%2Fy%2Bz',
      'deletePostBookmark(postId)': 'DELETE /api/v2/users/@me/bookmarks/a%20post',
      'getAbsences(after?)': 'GET /api/v2/users/@me/absences?after=x%2Fy%3D',
      'getMeV2()': 'GET /api/v2/users/@me',
      'getMyGroupsV2(cursor?)': 'GET /api/v2/users/@me/groups?cursor=c%26d',
      'getPostBookmark()': 'GET /api/v2/users/@me/bookmarks',
      'getProfileV2(userId)': 'GET /api/v2/users/a%3Fuser/profile',
      'getShortProfilesForUsersV2(requestBody)': 'POST /api/v2/users/short-profiles',
      'getShortProfilesV2(count, after?, orderBy?, searchStrings?, restriction?)':
        'GET /api/v2/users/short-profiles?count=0&after=x%2Fy%3D&orderBy=FIRSTNAME&searchStrings=Zo%C3%AB%20%26%20Co&searchStrings=a%2Bb&restriction=CHAT',
      'getUserGroupsV2(userId)': 'GET /api/v2/users/a%3Fuser/groups',
      'getUsersPaginatedV2(count, after?)': 'GET /api/v2/users?count=0&after=x%2Fy%3D',
      'getV2(userId)': 'GET /api/v2/users/a%3Fuser',
      'isChatMemberV2(chatId)': 'GET /api/v2/users/@me/chats/a%20chat/member-checks',
      'isGroupMemberV2(groupId)': 'GET /api/v2/users/@me/groups/a%2Fgroup/member-checks',
      'updateAbsence(absenceId, writeAbsenceDTOCoreApiModel)': 'PUT /api/v2/users/@me/absences/an%3Dabsence',
      'updateMyProfileV2Put(updateUserProfileDTOCoreApiModel)': 'PUT /api/v2/users/@me/profile',
      'updateNotificationDeviceV2(notificationDeviceCreationDTOCoreApiModel, kavoPwa?)':
        'POST /api/v2/users/@me/devices',
      'updateProfileV2Put(userId, updateUserProfileDTOCoreApiModel)': 'PUT /api/v2/users/a%3Fuser/profile',
    },
  ],
];

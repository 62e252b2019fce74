/*
 * Declares the events around the user's groups: what the server delivers, what the user wishes and
 * how each wish ended. Most wishes are paired with an outcome, which the effects dispatch once the
 * request is answered. The seen marks have none here.
 */
import { type Asked } from '@kavo/model/answers';
import { type Group, type GroupMember } from '@kavo/model/groups/group';
import { type GroupMembersUpdate } from '@kavo/model/groups/group.requests';
import { createActionGroup, emptyProps, props } from '@ngrx/store';
import { type GroupsState } from './groups.state';

export const GroupsApiActions = createActionGroup({
  source: 'API/Groups',
  events: {
    Loaded: props<{
      groups: Group[];
      /**
       * Built by the load effect from the groups held at the request and the ids of groups left or
       * deleted.
       */
      asked: Asked<Group>;
      cursor?: string | null;
      newsfeedIsUnread: boolean;
    }>(),
    'Load Failed': emptyProps(),
    'Update Group': props<{ groupId: string; changes: Partial<Group> }>(),
  },
});

/**
 * A refused mute also ends in `Group Muted`, then with the opposite value.
 */
export const GroupsActions = createActionGroup({
  source: 'Store/Groups',
  events: {
    'Loaded from Cache': props<{ loadedState: GroupsState }>(),
    'Groups Requested': emptyProps(),
    'Group Seen': props<{ groupId: string; postSequenceNumber: number }>(),
    'Group Unread Count Decremented': props<{ groupId: string; postId: string }>(),
    'Group Members Loaded': props<{ groupId: string; members: GroupMember[] }>(),
    'Marked Newsfeed as Seen': emptyProps(),
    'Group Member Removed': props<{
      /**
       * The effect for member updates sends this for each `updateType` but 'REPLACE'.
       */
      groupId: string;
      /**
       * Not set by that effect, which describes the change in `params` instead.
       */
      memberId?: string;
      params?: GroupMembersUpdate;
      /** How many members there were when the request was sent, if the live channel tells of the change too. */
      formerCount?: number;
    }>(),
    'Group Members Added': props<{ groupId: string; membersCount: number }>(),
    'Mute Group': props<{ groupId: string; notificationOff: boolean }>(),
    'Group Muted': props<{ groupId: string; notificationOff: boolean }>(),
    'Group Update Complete': props<{ group: Group }>(),
    'Group Update Error': props<{ error: unknown }>(),
    'Update Group Member': props<{ groupId: string; params: GroupMembersUpdate }>(),
    'Group Member Updated': props<{ groupId: string; params: GroupMembersUpdate }>(),
    'Manage Group Member Error': props<{ error: unknown; params: GroupMembersUpdate }>(),
    'Join Open Group': props<{ group: Group }>(),
    'Join Open Group Success': props<{ group: Group }>(),
    'Leave Open Group': props<{ group: Group }>(),
    'Leave Open Group Success': props<{ group: Group }>(),
  },
});

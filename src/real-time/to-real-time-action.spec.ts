/*
 * Checks how messages from the server become store actions. Two tables drive the tests: `entities`
 * holds a sample for each DTO type, and `actions` names the expected action and payload for each
 * change kind that means something. A pair without an entry there must come out as `Unmapped`. The
 * same samples are then broken field by field, to see that no invalid date gets into an action.
 * They are shared by all tests, so the code under test must not change them.
 */
import { type CommentDTO } from '@kavo/core-api/comment.dto';
import { type ChatDTO, type ChatOverviewDTO, type MessageDTO } from '@kavo/core-api/chats/chats.dto';
import { type GroupDTO } from '@kavo/core-api/groups/groups.dto';
import { type PostDTO } from '@kavo/core-api/groups/posts.dto';
import { type MenuItemDTO } from '@kavo/core-api/menu-items/menu-items.dto';
import {
  type ReactionUpdateDTO,
  type RealTimeChangeKind,
  type RealTimeDtoType,
  type RealTimeEntities,
} from '@kavo/core-api/real-time-update.dto';
import { type TaskInformationDTO } from '@kavo/core-api/tasks/tasks.dto';
import { type UserDTO } from '@kavo/core-api/users/users.dto';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { toRealTimeAction } from './to-real-time-action';

/**
 * The calendar sample starts at this moment, and the table expects `startDate` to equal `new
 * Date(at)`.
 */
const at = '2026-05-04T08:00:00Z';
/**
 * Author of the post, comment, message and task samples. The id differs from the signed-in `me`
 * and from the reacting `u2`, so that mixed-up ids fail a comparison.
 */
const user: UserDTO = { user_id: 'u1', first_name: 'Ada', user_profile: {}, last_modified: at };
const group = { group_id: 'g1', name: 'Group', description: '', roles: { member: ['PUBLISH'] } } as GroupDTO;
/**
 * The spreads merge into one flat object. Because of the cast, the compiler does not tell when
 * `PostDTO` gains a field that is absent here.
 */
const post = {
  ...{ post_id: 'p1', group_id: 'g1', author_id: 'u1', created_at: at, title: 'Post', body: '' },
  ...{ attachments: [], reactions: [], sequence_number: 1, comment_count: 0 },
} as unknown as PostDTO;
/**
 * Serves as a task comment too, with `post_id` emptied and `task_id` added: `parentId` must then
 * be `t1` instead of `p1`.
 */
const comment: CommentDTO = {
  ...{ comment_id: 'c1', post_id: 'p1', author_id: 'u1', created_at: at, sequence_number: 1 },
  ...{ body: 'Comment', reactions: [], attachments: [] },
};
const message: MessageDTO = {
  ...{ message_id: 'm1', chat_id: 'ch1', author_id: 'u1', client_content_id: 'x', body: 'Hi' },
  ...{ sequence_number: 1, attachments: [], created_at: at, deleted: false, reactions: [], mentions: [] },
};
const chat = { chat_id: 'ch1', title: 'Chat', created_at: at, updated_at: at } as ChatDTO;
const chatWithMembers = { chat, members: [{ user_id: 'u1' }, { user_id: 'u2' }] } as ChatOverviewDTO;
/**
 * Shared by the distributed and the received task, which the expected actions tell apart by
 * `distributed`. Its `author_id` is what `requestUserIds` must hold when a received task is
 * created.
 */
const information: TaskInformationDTO = {
  ...{ task_id: 't1', title: 'Task', author_id: 'u1', created_at: at, attachments: [] },
};
const menuItem = { menu_item_id: 'i1', name: 'Item', created_at: at, updated_at: at } as MenuItemDTO;
const reaction: ReactionUpdateDTO = {
  reaction_count_dto_list: [{ count: 1, reaction_type: 'HEART', by_viewer: false }],
  reacting_user_id: 'u2',
  reaction_type: 'HEART',
};
/**
 * What `reaction` has to become: `HEART` turns into `heart`, and `reacting_user_id` into `userId`.
 * A `by_viewer` left in the counts would go unnoticed, as `toMatchObject` ignores additional
 * nested fields.
 */
const mappedReaction = {
  userId: 'u2',
  reactionType: 'heart',
  reactionCount: [{ count: 1, reactionType: 'heart' }],
};

/**
 * Each key is also sent as the message's `type`, so it has to match the sample below it.
 */
const entities: RealTimeEntities = {
  UserDTO: user,
  GroupWithRoleDTO: { group, user_id: 'me', role: 'MODERATOR' },
  PostDTO: post,
  PostWithShortAuthorDTO: { post, author: user },
  PostSurveyChoiceSetUpdateDTO: {
    post_id: 'p1',
    choice_updates: [{ survey_choice_id: 's1', vote_count_absolute: 1, vote_count_in_percent: 100 }],
  },
  MessageWithShortAuthorDTO: { message_dto: message, short_user_dto: user },
  ChatDTO: chat,
  MenuItemDTO: menuItem,
  MenuItemIdDTO: { menu_item_id: 'i1' },
  ChatWithMembersDTO: chatWithMembers,
  ChatOverviewDTO: chatWithMembers,
  PostCommentWithShortAuthorDTO: { comment_dto: comment, short_user_dto: user },
  TaskCommentDTO: { ...comment, post_id: undefined, task_id: 't1' },
  LastSeenDTO: { chat_id: 'ch1', message_sequence_number: 7 },
  GroupLastSeenDTO: { group_id: 'g1', post_sequence_number: 7 },
  ActivitiesUnreadDTO: { unread: true },
  ChatMemberSettingsDispatchDTO: { chat_id: 'ch1', member_settings: { muted: true, archived: false } },
  GroupMemberSettingsDispatchDTO: { group_id: 'g1', member_settings: { muted: true } },
  CommentReactionUpdateDTO: { ...reaction, comment_id: 'c1' },
  MessageReactionUpdateDTO: { ...reaction, message_id: 'm1', chat_id: 'ch1' },
  PostReactionUpdateDTO: { ...reaction, post_id: 'p1' },
  DistributedTaskDTO: { information, task_status: 'OPEN', detail_status: [] },
  ReceivedTaskDTO: { information, recipient_user: { status: 'NEW' } },
  CalendarEventDetailsDTO: {
    ...{ event_id: 'e1', title: 'Event', owner_id: 'u1', created_at: at, participants: 2, attachments: [] },
    time_slot: { all_day: false, start: at, end: at, time_zone: 'UTC' },
  },
  ReadPostSeenCountResponseDTO: { post_id: 'p1', count: 3 },
  TaskCommentReactionUpdateDTO: { ...reaction, task_comment_id: 'c1' },
};

/**
 * The timestamp is matched by its kind alone, as no sample fixes its value.
 */
const author = { attachedUsers: { users: [{ id: 'u1', status: 'normal' }], timestamp: expect.any(Date) } };
/**
 * `MODERATOR` is taken over, in lower case, only because the sample's `user_id` is the signed-in
 * `me`.
 */
const moderated = { group: { id: 'g1', actor: { role: 'moderator' } } };
/**
 * No message sample contains `me`: this `actorId` has to come from `currentActor`.
 */
const newMessage = { message: { id: 'm1' }, actorId: 'me', ...author };
/**
 * Adds the id of what was reacted to. Comments on tasks use `commentId` just as those on posts do.
 */
const own = (target: object) => ({ reaction: { ...mappedReaction, ...target } });

/** Every pair that means something; the rest is unmapped. */
const actions: Record<
  RealTimeDtoType,
  Partial<Record<RealTimeChangeKind, [name: string, payload: object]>>
> = {
  UserDTO: {
    CREATE: ['User Upserted', { user: { id: 'u1', status: 'normal' } }],
    UPDATE: ['User Upserted', { user: { id: 'u1', status: 'normal' } }],
    DELETE: ['User Deleted', { user: { id: 'u1', status: 'deleted' } }],
  },
  GroupWithRoleDTO: {
    CREATE: ['Group Upserted', moderated],
    UPDATE: ['Group Updated', moderated],
    DELETE: ['Group Deleted', moderated],
  },
  PostDTO: { UPDATE: ['Post Updated', { post: { id: 'p1' } }] },
  PostWithShortAuthorDTO: {
    CREATE: ['Post Created', { post: { id: 'p1' }, actorId: 'me', ...author }],
    DELETE: ['Post Deleted', { postId: 'p1', groupId: 'g1' }],
  },
  PostSurveyChoiceSetUpdateDTO: {
    UPDATE: ['Update Survey Choices', { postId: 'p1', surveyChoicesUpdates: [{ id: 's1' }] }],
  },
  MessageWithShortAuthorDTO: {
    CREATE: ['Message Created', newMessage],
    UPDATE: ['Message Updated', newMessage],
    DELETE: ['Message Deleted', { deletedMessage: { id: 'm1' } }],
  },
  ChatDTO: {
    CREATE: ['Chat Created', { chat: { id: 'ch1' } }],
    UPDATE: ['Chat Updated', { chat: { id: 'ch1' } }],
    DELETE: ['Chat Deleted', { chat: { id: 'ch1' } }],
  },
  MenuItemDTO: {
    CREATE: ['MenuItem Created', { menuItem: { id: 'i1' } }],
    UPDATE: ['MenuItem Updated', { menuItem: { id: 'i1' } }],
  },
  MenuItemIdDTO: { DELETE: ['MenuItem Deleted', { menuItemId: 'i1' }] },
  ChatWithMembersDTO: {
    CREATE: ['Chat Created', { chat: { id: 'ch1' }, requestUserIds: [undefined] }],
    UPDATE: ['Chat Updated', { chat: { id: 'ch1', members: [{ memberId: 'u1' }, { memberId: 'u2' }] } }],
    DELETE: ['Chat Deleted', { chat: { id: 'ch1' } }],
  },
  ChatOverviewDTO: {
    CREATE: ['Actor Added To Chat', { chat: { id: 'ch1' } }],
    UPDATE: ['Chat Members Updated', { chat: { id: 'ch1' } }],
    DELETE: ['Actor Removed From Chat', { chat: { id: 'ch1' } }],
  },
  PostCommentWithShortAuthorDTO: {
    CREATE: ['Comment Created', { comment: { id: 'c1', parentId: 'p1' }, ...author }],
    DELETE: ['Comment Deleted', { deletedComment: { id: 'c1' } }],
  },
  TaskCommentDTO: {
    CREATE: ['Task Comment Created', { comment: { id: 'c1', parentId: 't1' } }],
    UPDATE: ['Update Task Comment', { comment: { id: 'c1' } }],
    DELETE: ['Task Comment Deleted', { deletedComment: { id: 'c1' } }],
  },
  LastSeenDTO: { UPDATE: ['Chat Last Seen', { chat: { id: 'ch1', lastSequenceNumber: 7 } }] },
  GroupLastSeenDTO: { UPDATE: ['Group Last Seen', { lastSeen: { groupId: 'g1', sequenceNumber: 7 } }] },
  ActivitiesUnreadDTO: { UPDATE: ['Activities Unread', { unread: true }] },
  ChatMemberSettingsDispatchDTO: {
    UPDATE: ['Change chat member settings', { chatId: 'ch1', notificationOff: true, isArchived: false }],
  },
  GroupMemberSettingsDispatchDTO: { UPDATE: ['Mute Group', { groupId: 'g1', notificationOff: true }] },
  CommentReactionUpdateDTO: {
    CREATE: ['Update reactions on Comments', own({ commentId: 'c1' })],
    DELETE: ['Remove reactions on Comments', own({ commentId: 'c1' })],
  },
  MessageReactionUpdateDTO: {
    CREATE: ['Update reactions on Messages', own({ messageId: 'm1', chatId: 'ch1' })],
    DELETE: ['Remove reactions on Messages', own({ messageId: 'm1', chatId: 'ch1' })],
  },
  PostReactionUpdateDTO: {
    CREATE: ['Update reactions on Posts', own({ postId: 'p1' })],
    DELETE: ['Remove reactions on Posts', own({ postId: 'p1' })],
  },
  DistributedTaskDTO: {
    CREATE: ['Distributed Task Created', { task: { id: 't1', distributed: true } }],
    UPDATE: ['Distributed Task Updated', { task: { id: 't1', distributed: true } }],
    DELETE: ['Distributed Task Deleted', { task: { id: 't1', distributed: true } }],
  },
  ReceivedTaskDTO: {
    CREATE: ['Received Task Created', { task: { id: 't1', distributed: false }, requestUserIds: ['u1'] }],
    UPDATE: ['Received Task Updated', { task: { id: 't1', distributed: false } }],
    DELETE: ['Received Task Deleted', { task: { id: 't1', distributed: false } }],
  },
  CalendarEventDetailsDTO: {
    CREATE: ['Calendar Event Created', { event: { id: 'e1', startDate: new Date(at) } }],
    UPDATE: ['Calendar Event Updated', { event: { id: 'e1' } }],
    DELETE: ['Calendar Event Deleted', { eventId: 'e1' }],
  },
  ReadPostSeenCountResponseDTO: { UPDATE: ['PostSeen Count Updated', { postId: 'p1', count: 3 }] },
  TaskCommentReactionUpdateDTO: {
    CREATE: ['Update reactions on Task Comments', own({ commentId: 'c1' })],
    DELETE: ['Remove reactions on Task Comments', own({ commentId: 'c1' })],
  },
};

/** Copies of an entity of which one field, however deep, holds something else. */
function brokenCopies(value: unknown): unknown[] {
  // Stand for a field that is missing, empty, of the wrong type, or text that is no date: `new
  // Date('x')` is invalid, whereas `new Date(5)` is a valid moment in 1970.
  const others = [undefined, null, 5, 'x', {}, [null]];
  // Ends the recursion. `null` needs its own check, as its `typeof` is `object` too and
  // `Object.entries` would throw on it.
  if (typeof value !== 'object' || !value) {
    return others;
  }
  // A broken array keeps nothing but the broken element, while a broken object keeps its other
  // fields.
  const copy = (key: string, broken: unknown) =>
    Array.isArray(value) ? [broken] : { ...value, [key]: broken };
  // First the whole value is replaced, then each part in turn. `{ post_id: 'p1', count: 3 }` gives
  // 6 copies for itself and 6 for each field, 18 in all.
  return [
    ...others,
    ...Object.entries(value).flatMap(([key, part]) => brokenCopies(part).map((broken) => copy(key, broken))),
  ];
}

/**
 * True when an invalid `Date` sits anywhere inside. Dates are tested first, since they have no
 * enumerable values to descend into and would pass unseen.
 */
const holdsNoDate = (value: unknown): boolean =>
  value instanceof Date
    ? Number.isNaN(value.getTime())
    : typeof value === 'object' && !!value && Object.values(value).some(holdsNoDate);

/**
 * The cast lets tests send types, kinds and entities that the DTO types forbid.
 */
const content = (type: string, action: string, entity?: unknown) =>
  toRealTimeAction({ tag: 'SocketContent', content: { type, action, entity } as never });

describe('toRealTimeAction', () => {
  // Roles and `actorId` depend on who is signed in, and `currentActor` is shared state outside the
  // tests.
  beforeEach(() => currentActor.set({ id: 'me', firstName: '', lastName: '', email: '', username: '' }));

  // Crosses the 26 samples with three kinds, which makes 78 cases.
  it.each(
    (Object.keys(entities) as RealTimeDtoType[]).flatMap((type) =>
      (['CREATE', 'UPDATE', 'DELETE'] as const).map((action) => ({ type, action })),
    ),
  )('knows what $action of $type means', ({ type, action }) => {
    // `PostDTO` with `CREATE`, for example, has no entry, so `Unmapped` with that very pair is
    // expected.
    const [name, payload] = actions[type][action] ?? ['Unmapped', { unmappedThing: { type, action } }];
    const result = content(type, action, entities[type]);
    expect(result).toMatchObject({ type: `[Real Time] ${name}`, ...payload });
    // `toMatchObject` accepts additional fields, so the top-level keys are compared on their own.
    // A key that is present but undefined fails here as well.
    expect(Object.keys(result).sort()).toEqual(['type', ...Object.keys(payload)].sort());
  });

  // A broken entity may give an action without invalid dates or throw a `TypeError`, upon which
  // the effect drops the message. A failed expectation inside the `try` lands in the `catch` too,
  // but it is no `TypeError`, so the test still fails.
  it.each(Object.keys(entities) as RealTimeDtoType[])('takes no invalid date from a broken %s', (type) => {
    vi.spyOn(console, 'error').mockReturnValue();
    for (const entity of brokenCopies(entities[type])) {
      for (const kind of Object.keys(actions[type])) {
        try {
          expect(holdsNoDate(content(type, kind, entity)), JSON.stringify(entity)).toBe(false);
        } catch (error) {
          // Then the message is left out.
          expect(error).toBeInstanceOf(TypeError);
        }
      }
    }
  });

  it("takes no role from another member's message", () => {
    // The same message as in the table, except that the role now belongs to `u2`, while `me` is
    // signed in.
    const { group } = content('GroupWithRoleDTO', 'UPDATE', {
      ...entities.GroupWithRoleDTO,
      user_id: 'u2',
    }) as unknown as { group: { actor: { role?: string } } };
    expect(group.actor.role).toBeUndefined();
  });

  // `constructor` and `toString` are inherited by plain objects, so a lookup by bare key would
  // find a function instead of nothing.
  it.each([
    ['constructor', 'CREATE'],
    ['UserDTO', 'toString'],
    ['NewThingDTO', 'CREATE'],
    [undefined, undefined],
  ])('leaves a trace of the unknown pair %s and %s', (type, action) => {
    // `toEqual` treats undefined fields as absent, so the last pair would match an empty
    // `unmappedThing` too.
    expect(content(type as string, action as string)).toEqual({
      type: '[Real Time] Unmapped',
      unmappedThing: { type, action },
    });
  });

  // All three are valid JSON and can therefore arrive. Reading `type` from `null` throws by
  // itself, but from a text or number it gives undefined, which must not pass for an unknown pair.
  it.each([null, 'text', 5])('finds no update in %j', (message) => {
    expect(() => toRealTimeAction({ tag: 'SocketContent', content: message as never })).toThrow(TypeError);
  });

  it('tells the connection apart from its messages', () => {
    // The sources differ by one space: `[RealTime]` for the connection, `[Real Time]` for content.
    expect(toRealTimeAction({ tag: 'SocketOpened' }).type).toBe('[RealTime] Socket Opened');
    expect(toRealTimeAction({ tag: 'SocketClosed' }).type).toBe('[RealTime] Socket Closed');
  });
});

/*
 * Checks how chats and messages from the server are mapped, and that the other ways to make a
 * message agree with that mapping. One message and one chat serve as samples throughout. The
 * mapped message is the yardstick for quotes, deleted copies and pending messages, so a field
 * added to the mapper may need its counterpart there.
 */
import { type ChatOverviewDTO, type MessageDTO } from '@kavo/core-api/chats/chats.dto';
import { chatPartnerId } from './chat';
import { asDeletedChatMessage, toQuotedMessage } from './chat-message';
import { fromMessageDto } from './chat-message.mapper';
import { fromChatListEntryDto, fromChatMembershipDto, fromChatOverviewDto } from './chat.mapper';
import { pendingChatMessage } from './pending-chat-message';

const file = { file_id: 'f', file_name: 'f.txt', mime_type: 'text/plain', streamable_video: false };
/**
 * Its time is a day later than the chat's updated_at, so the two possible sort times can be told
 * apart.
 */
const message: MessageDTO = {
  message_id: 'm',
  chat_id: 'c',
  author_id: 'u',
  client_content_id: 'x',
  body: 'Hello @v',
  sequence_number: 12,
  attachments: [file],
  created_at: '2024-03-02T10:00:00Z',
  deleted: false,
  reactions: [{ count: 1, reaction_type: 'CLAPPING', by_viewer: true }],
  mentions: [{ mention_name: '@Ben', mentioned_user_id: 'v', user_is_deleted: false }],
};
/**
 * Holds neither a latest message nor settings, so the defaults for both are exercised.
 */
const overview: ChatOverviewDTO = {
  chat: {
    chat_id: 'c',
    private_chat: true,
    created_at: '2024-03-01T10:00:00Z',
    updated_at: '2024-03-01T11:00:00Z',
  },
  members: [
    { user_id: 'u', role: 'ADMIN' },
    { user_id: 'v', role: 'MEMBER' },
  ],
  unread_count: 3,
};
/**
 * The replaced list has a single member who has left, which is enough for the private chat to
 * count as abandoned.
 */
const abandoned = { ...overview, members: [{ user_id: 'v', deleted: true }] };

describe('chat', () => {
  // The same data goes through both mappers. With the message, the list clears the 3 unread and
  // sorts by the message's time, while the live update keeps the 3 and sorts by updated_at.
  // Without it, the list reports nothing older and the live update still assumes there is more.
  it.each([
    { from: 'list', dto: overview, unreadCount: 3, hasMore: false, sortedBy: overview.chat.updated_at },
    { from: 'live', dto: overview, unreadCount: 3, hasMore: true, sortedBy: overview.chat.updated_at },
    {
      from: 'list',
      dto: { ...abandoned, latest_message: message },
      unreadCount: 0,
      hasMore: true,
      sortedBy: message.created_at,
    },
    {
      from: 'live',
      dto: { ...abandoned, latest_message: message },
      unreadCount: 3,
      hasMore: true,
      sortedBy: overview.chat.updated_at,
    },
  ])(
    'comes from the $from with $unreadCount unread, by $sortedBy',
    ({ from, dto, sortedBy, ...expected }) => {
      const chat = from === 'list' ? fromChatListEntryDto(dto) : fromChatOverviewDto(dto);
      // The cases without a message also expect an empty chatMessages and no `before`.
      const latest = 'latest_message' in dto ? fromMessageDto(message) : undefined;

      expect(chat).toMatchObject({
        ...expected,
        updatedAtForSort: Date.parse(sortedBy),
        latestMessage: latest,
        chatMessages: latest ? [latest] : [],
        before: latest?.sequenceNumber,
        notificationOff: false,
      });
    },
  );

  // One member alone has no partner, even if it is somebody else's chat by its type; with two, the
  // order in the list makes no difference.
  it.each([
    [[], null],
    [['u'], null],
    [['u', 'v'], 'v'],
    [['v', 'u'], 'v'],
  ])('with the members %s is one with %s', (ids, partner) => {
    const members = ids.map((id) => fromChatMembershipDto({ user_id: id }));

    expect(chatPartnerId(members, 'u')).toBe(partner);
  });
});

describe('chat message', () => {
  // The translation is no part of the mapped message, so a copy that loses it can be noticed.
  const held = { ...fromMessageDto(message), translation: { status: 'SUCCESS' as const } };

  it('quotes a message with its first file, as the server does', () => {
    // The server names the first file apart from the attachments, whereas toQuotedMessage takes it
    // from the head of the list. Both must lead to the same quote.
    const quoted_message = { ...message, first_attachment: file };

    expect(fromMessageDto({ ...message, quoted_message }).quotedMessage).toEqual(toQuotedMessage(held));
    expect(toQuotedMessage(held).firstAttachment?.srcSet.download).toBe('/media/chats/c/f');
  });

  it('keeps its translation and own id when its deleted copy is laid over it', () => {
    // The copy leaves out translation and clientMessageId altogether. Were they named with
    // undefined, the spread would wipe the held values.
    expect({ ...held, ...asDeletedChatMessage(held) }).toEqual({ ...held, deleted: true });
  });

  it('stands under its own id while it is pending', () => {
    const { chatId, authorId, createdAt, updatedAt, reactions, mentions, quotedMessage } = held;
    // Id, body and files are left out here, since a pending message gets them in another form: a
    // client id, a raw body and bare files.
    const content = { chatId, authorId, createdAt, updatedAt, reactions, mentions, quotedMessage };
    const attachments = held.attachments.map((attachment) => attachment.file);

    // Apart from id, number and the pending flag, the result has to equal what the server's
    // message is mapped to. toEqual treats a key with undefined like a missing one.
    expect(
      pendingChatMessage({ ...content, clientMessageId: 'x', rawBody: message.body, attachments }),
    ).toEqual({
      ...fromMessageDto(message),
      id: 'x',
      sequenceNumber: undefined,
      pending: true,
    });
  });
});

import { TestBed } from '@angular/core/testing';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Attachment, type AttachmentTag } from '@kavo/model/attachments/attachment';
import { type Chat } from '@kavo/model/chats/chat';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { type User } from '@kavo/model/users/user';
import { provideAppState } from '@kavo/store/app-state/provide-app-state';
import { ChatsActions } from '@kavo/store/chats/chats.actions';
import { startStore } from '@kavo/store/store.fixture';
import { provideUsersStore } from '@kavo/store/users/provide-users-store';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { en } from '@kavo/translations/tables/en';
import { TextService } from '@kavo/translations/text.service';
import { type InboxItem } from './inbox-item';
import { InboxService } from './inbox.service';

const ben = { id: 'ben', status: 'normal', firstName: 'Ben', displayName: 'Ben Okafor' } as User;
const gone = { id: 'gone', status: 'deleted' } as User;

const message = (changes: Partial<ChatMessage>): ChatMessage => ({
  id: 'm1',
  chatId: 'yard',
  authorId: 'ben',
  body: 'Gate 4 is open',
  sequenceNumber: 1,
  attachments: [],
  createdAt: 1000,
  updatedAt: 1000,
  pending: false,
  deleted: false,
  reactions: [],
  mentions: [],
  quotedMessage: null,
  ...changes,
});

const files = (...tags: AttachmentTag[]) => tags.map((tag) => ({ tag }) as Attachment);

const chat = (changes: Partial<Chat>, ...chatMessages: ChatMessage[]): Chat => ({
  id: 'yard',
  title: 'Yard',
  isPrivate: false,
  createdAt: '2026-03-01T10:00:00Z',
  updatedAt: '2026-03-01T10:00:00Z',
  updatedAtForSort: Date.parse('2026-03-01T10:00:00Z'),
  unreadCount: 0,
  chatMessages,
  latestMessage: chatMessages.at(-1),
  members: ['ada', 'ben'].map((memberId) => ({ memberId, deleted: false })),
  ...changes,
});

describe('the rows of the inbox', () => {
  function start(...users: User[]) {
    currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
    const { store } = startStore([provideAppState(), provideUsersStore()], {
      groupChatEnabled: true,
    });
    TestBed.inject(TextService).use({ en });
    const directory = TestBed.inject(UsersFacade);
    users.forEach((user) => directory.upsertUser(user));
    const load = (...chats: Chat[]) =>
      store.dispatch(ChatsActions.chatsLoaded({ chats, asked: {}, askedMessages: {}, requestUserIds: [] }));
    const rows: InboxItem[][] = [];
    TestBed.inject(InboxService).orderedChats$.subscribe((items) => rows.push(items));
    return { directory, load, rows };
  }

  beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }));
  afterEach(() => vi.useRealTimers());

  it.each<[string, Partial<ChatMessage>, InboxItem['lastMessage']]>([
    ['deleted', { deleted: true, authorId: 'ada' }, { kind: 'deleted' }],
    ['one’s own', { authorId: 'ada' }, { kind: 'byActor', previewText: 'Gate 4 is open' }],
    ['of a colleague', {}, { kind: 'byOther', previewText: 'Gate 4 is open', authorName: 'Ben' }],
    [
      'of somebody who has left',
      { authorId: 'gone' },
      { kind: 'byDeleted', previewText: 'Gate 4 is open', isUnknown: false },
    ],
    [
      'with a mention',
      { authorId: 'ada', body: 'Ask @ben', mentions: [{ id: 'ben', name: '@Ben Okafor', deleted: false }] },
      { kind: 'byActor', previewText: 'Ask @Ben Okafor' },
    ],
    [
      'with a picture first',
      { authorId: 'ada', body: '', attachments: files('Image', 'PDF') },
      { kind: 'byActor', previewText: '📸 Image' },
    ],
    [
      'with a PDF',
      { authorId: 'ada', body: '', attachments: files('PDF') },
      { kind: 'byActor', previewText: '📎 PDF' },
    ],
    ['with nothing', { authorId: 'ada', body: '' }, { kind: 'byActor', previewText: '' }],
  ])('preview a message %s', (_, changes, expected) => {
    const { load, rows } = start(ben, gone);
    load(chat({}, message(changes)));
    vi.advanceTimersByTime(100);
    expect(rows.at(-1)?.[0]?.lastMessage).toEqual(expected);
  });

  it('are there with the first chats, follow the directory at once, and changes at most ten times a second', () => {
    const { directory, load, rows } = start();
    const last = () => rows.at(-1)?.map(({ info, lastMessage }) => [info.name, lastMessage.kind]);
    const privateChat = { id: 'with ben', title: null, isPrivate: true };
    const empty = chat({
      id: 'party',
      title: 'Party',
      updatedAt: '1970-01-01T00:00:00Z',
      updatedAtForSort: 0,
    });
    load(empty);
    expect(last()).toEqual([['Party', 'notExisting']]);
    const before = rows.length;
    load(chat({ ...privateChat }), empty);
    vi.advanceTimersByTime(30);
    load(chat({ ...privateChat, notificationOff: true }, message({ chatId: 'with ben' })), empty);
    vi.advanceTimersByTime(69);
    expect(rows).toHaveLength(before);
    vi.advanceTimersByTime(1);
    expect(rows).toHaveLength(before + 1);
    expect(last()).toEqual([
      [undefined, 'byDeleted'],
      ['Party', 'notExisting'],
    ]);

    directory.upsertUser(ben);
    expect(last()?.[0]).toEqual(['Ben Okafor', 'byOther']);
    expect(rows.at(-1)?.map(({ notificationOff }) => notificationOff)).toEqual([false, false]);
  });
});

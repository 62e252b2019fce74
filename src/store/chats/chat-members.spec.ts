import { type ChatDTO } from '@kavo/core-api/chats/chats.dto';
import { fromChatDto, fromChatOverviewDto } from '@kavo/model/chats/chat.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { latest } from '../store.fixture';
import { CHAT, ChatServer, startChats } from './chat-server.fixture';

it('hides several chats at once, each with one request, and says which was refused', async () => {
  const { chats, request, shown, http } = startChats();
  ['yard', 'yard', 'party'].forEach((chatId) => chats.archiveChat(chatId, true));
  const refused = await request('PATCH', '/chats/yard/');
  const taken = await request('PATCH', '/chats/party/');
  refused.flush({}, { status: 403, statusText: 'Forbidden' });
  taken.flush(null);
  expect(shown).toEqual(['CHAT.MEMBERS.error.403']);

  chats.archiveChat('yard', true);
  http.expectOne(({ method }) => method === 'PATCH');
});

it.each(['mutes', 'hides'])('%s a chat though the first answer never comes', async (wish) => {
  const { chats, http, request } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
  vi.useFakeTimers();
  if (wish === 'mutes') {
    chats.muteGroupChat(CHAT, true);
  } else {
    chats.archiveChat(CHAT, true);
  }
  const change = () => http.expectOne(({ method }) => method === 'PATCH');
  change();
  vi.advanceTimersByTime(31_000);
  change().flush(null);
  vi.useRealTimers();
  expect(chat()).toMatchObject(wish === 'mutes' ? { notificationOff: true } : { isArchived: true });
});

it.each(['mutes', 'hides'])(
  'says that the server never %s a chat, and tries again at the next wish',
  async (wish) => {
    const { chats, http, shown } = startChats();
    vi.useFakeTimers();
    const change = () => (wish === 'mutes' ? chats.muteGroupChat(CHAT, true) : chats.archiveChat(CHAT, true));
    const answer = (status: number) => {
      http.expectOne(({ method }) => method === 'PATCH').flush(null, { status, statusText: '-' });
      vi.advanceTimersByTime(5000);
    };
    change();
    [500, 502, 500, 500, 500].forEach(answer);
    expect(shown).toEqual(['CHAT.MEMBERS.error.default']);
    change();
    answer(200);
    vi.useRealTimers();
  },
);

it('brings a hidden chat back for what was written before the server hid it', async () => {
  const { chats, request, store } = startChats();
  const server = new ChatServer(1);
  const chat = latest(chats.getChatById(CHAT));
  (await request('GET', '/chats')).flush([server.overview()]);
  chats.archiveChat(CHAT, true);
  const answer = await request('PATCH', CHAT);
  server.isOpen = true;
  server.write('ben');
  store.dispatch(server.nextLive()!);
  store.dispatch(
    RealTimeActions.changeChatMemberSettings({ chatId: CHAT, notificationOff: false, isArchived: true }),
  );
  answer.flush(null);
  const correction = await request('PATCH', CHAT);
  expect(correction.request.body).toEqual({ archived: false });
  correction.flush(null);
  expect(chat()).toMatchObject({ isArchived: false, unreadCount: 2 });
});

it('keeps the newest name of a chat, also when the answer to an earlier change comes last', async () => {
  const { chats, request, store } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  const { chat: information, ...overview } = new ChatServer(1).overview();
  (await request('GET', '/chats')).flush([{ ...overview, chat: information }]);
  const named = (title: string, second: number): ChatDTO => ({
    ...information,
    title,
    updated_at: new Date(second * 1000).toISOString(),
  });

  chats.updateChat(CHAT, { title: 'Ours' }).subscribe();
  const answer = await request('PUT', CHAT);
  store.dispatch(RealTimeActions.chatUpdated({ chat: fromChatDto(named('Theirs', 2)) }));
  answer.flush(named('Ours', 1));
  expect(chat()?.title).toBe('Theirs');

  chats.updateChat(CHAT, { title: 'Ours again' }).subscribe();
  (await request('PUT', CHAT)).flush(named('Ours again', 3));
  expect(chat()?.title).toBe('Ours again');
});

it('knows what an administrator has changed while the live channel is down', async () => {
  const { chats, request } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
  chats.addUsersToGroup({ chatId: CHAT, memberIds: ['carla'] }).subscribe();
  (await request('PATCH', '/members')).flush([]);
  chats.updateUserRole({ chatId: CHAT, memberId: 'carla', role: 'admin' });
  (await request('PATCH', '/members')).flush([]);
  chats.removeUserFromGroup({ chatId: CHAT, memberIds: ['ada', 'ben'] });
  (await request('PATCH', '/members')).flush([]);
  expect(chat()?.members).toEqual([{ memberId: 'carla', role: 'admin', deleted: false }]);
});

it('knows both of two changes that were made at once', async () => {
  const { chats, request } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  const members = ['ada', 'ben', 'carla'].map((id) => ({ user_id: id, role: 'MEMBER' as const }));
  (await request('GET', '/chats')).flush([{ ...new ChatServer(1).overview(), members }]);
  chats.removeUserFromGroup({ chatId: CHAT, memberIds: ['ben'] });
  const removal = await request('PATCH', '/members');
  chats.updateUserRole({ chatId: CHAT, memberId: 'carla', role: 'admin' });
  (await request('PATCH', '/members')).flush([]);
  removal.flush([]);
  expect(chat()?.members).toMatchObject([
    { memberId: 'carla', role: 'admin' },
    { memberId: 'ada', role: 'user' },
  ]);
});

it('keeps what the live channel has told of members since they were changed here', async () => {
  const { chats, request, store } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  const overview = new ChatServer(1).overview();
  (await request('GET', '/chats')).flush([overview]);
  chats.updateUserRole({ chatId: CHAT, memberId: 'ben', role: 'user' });
  const answer = await request('PATCH', '/members');
  const members = [{ user_id: 'ben', role: 'ADMIN' as const }];
  store.dispatch(RealTimeActions.chatMembersUpdated({ chat: fromChatOverviewDto({ ...overview, members }) }));
  answer.flush([]);
  expect(chat()?.members).toMatchObject([{ memberId: 'ben', role: 'admin' }]);
});

it('stays muted or not as another tab has wished since, whenever the answer comes', async () => {
  const { chats, request, store } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
  chats.muteGroupChat(CHAT, true);
  const answer = await request('PATCH', '/member-settings');
  for (const notificationOff of [true, false]) {
    store.dispatch(
      RealTimeActions.changeChatMemberSettings({ chatId: CHAT, notificationOff, isArchived: false }),
    );
  }
  expect([answer.cancelled, chat()?.notificationOff]).toEqual([true, false]);
});

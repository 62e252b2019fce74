import { type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type CreateChatMessageDTO } from '@kavo/core-api/chats/chats.dto';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { pendingActionsTable } from '@kavo/core/databases/pending-actions-table';
import { type Chat } from '@kavo/model/chats/chat';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { fromChatListEntryDto } from '@kavo/model/chats/chat.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { combineLatest } from 'rxjs';
import { latest } from '../store.fixture';
import { CHAT, ChatServer, startChats } from './chat-server.fixture';
import { ChatWritesService } from './chat-writes.service';
import { toCachedState } from './chats-cache';
import { ChatsActions } from './chats.actions';
import { chatsAdapter, type ChatListState, initialChatListState } from './chats.state';

const numbers = (from: number, to: number) =>
  Array.from({ length: to - from + 1 }, (_, index) => from + index);

/** The same for the same seed, each below its limit. */
function randomNumbers(seed: number): (limit: number) => number {
  return (limit) => {
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
}

const message = { chatId: CHAT, body: '', files: [], mentions: [] };

/** Lets what the client began come to an end, its database included. */
async function pause(): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve, 2));
  // It answers in turn, however busy the machine is.
  await pendingActionsTable.listPendingActions();
}

const pretendToWait = () => vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });

/** Longer than anybody waits without being told. Gives the next try, which is on its way. */
async function failForLong(
  request: ReturnType<typeof startChats>['request'],
  path: string,
): Promise<TestRequest> {
  for (let tries = 0; tries < 3; tries++) {
    (await request('GET', path)).flush(null, { status: 502, statusText: 'Bad Gateway' });
    vi.advanceTimersByTime(5000);
  }
  return request('GET', path);
}

async function start(server: ChatServer) {
  const client = startChats();
  const items = latest(client.feed.chatFeed$);
  const chat = latest(client.chats.getChatById(CHAT));
  const live = () => {
    for (let action = server.nextLive(); action; action = server.nextLive()) {
      client.store.dispatch(action);
    }
  };
  /** Until nothing is on its way in either direction. */
  const settle = async () => {
    for (let quiet = 0; quiet < 3; quiet++) {
      await pause();
      server.takeRequests();
      live();
      while (server.deliver()) {
        quiet = 0;
      }
    }
  };
  const isInitialized = latest(client.chats.isInitialized());
  await vi.waitFor(() => expect(isInitialized()).toBe(true));
  return {
    ...client,
    chat,
    items,
    live,
    settle,
    said: client.shown,
    shown: () => items()?.map(({ sequenceNumber, body }) => sequenceNumber ?? body),
  };
}

describe('chats', () => {
  beforeEach(async () => {
    await Promise.all([keyValueStore.clearAll(), pendingActionsTable.clearAll()]);
  });
  afterEach(() => vi.useRealTimers());

  it('are read in pages, each message once, also from the middle on', async () => {
    const server = new ChatServer(300);
    const { feed, shown, settle, chats } = await start(server);
    await settle();
    feed.open(CHAT, 101);
    await settle();
    expect(shown()).toEqual(numbers(61, 100));

    const newest = latest(chats.getLastSequenceNumberByChatId(CHAT));
    for (let last = 100; last < (newest() ?? 0); last = Number(shown()?.at(-1))) {
      feed.loadBefore(last + 40);
      await settle();
    }
    for (let pages = 0; pages < 2; pages++) {
      feed.loadMore();
      await settle();
    }
    expect(shown()).toEqual(numbers(1, 300));
    server.openChannel();
    server.write('ben');
    await settle();
    expect(shown()).toEqual(numbers(1, 301));
  });

  it.each(numbers(1, 30))('end as the server has them, whatever comes first (%i)', async (seed) => {
    const random = randomNumbers(seed);
    const server = new ChatServer(120);
    const { store, feed, chats, items, chat, settle } = await start(server);
    server.openChannel();
    await settle();
    feed.open(CHAT, random(3) === 0 ? 41 + random(100) : undefined);

    let sent = 0;
    const events = [
      () => server.write('ben'),
      () => chats.sendMessage({ ...message, body: `from ada ${++sent}` }),
      () => server.delete(1 + random(server.messages.length)),
      () => server.dropChannel(),
      () => server.openChannel(),
      () => feed.loadMore(),
      () => chats.markChatAsSeen(CHAT),
    ];
    for (let step = 0; step < 150; step++) {
      const live = random(2) && server.nextLive();
      if (live) {
        store.dispatch(live);
      }
      if (random(2)) {
        server.takeRequests(1 + random(2));
        server.deliver(random(10));
      }
      if (random(3) === 0) {
        events[random(events.length)]?.();
        await pause();
      }
    }
    if (!server.isOpen) {
      server.openChannel();
    }
    await settle();

    const stored = server.messages.slice((items()?.[0]?.sequenceNumber ?? 0) - 1);
    expect(items()?.map(({ id, body, deleted }) => ({ id, body, deleted }))).toEqual(
      stored.slice(0, items()?.length).map(({ message_id: id, body, deleted }) => ({ id, body, deleted })),
    );
    expect(chat()?.latestMessage?.sequenceNumber).toBe(server.messages.length);
    expect(chat()?.unreadCount).toBe(server.unread);
    expect(server.messages.filter(({ author_id: id }) => id === 'ada').map(({ body }) => body)).toEqual(
      numbers(1, sent).map((number) => `from ada ${number}`),
    );
  });

  it('show what could not be sent again after a reload, and send it once and in order', async () => {
    const server = new ChatServer(3);
    const first = await start(server);
    await first.settle();
    first.feed.open(CHAT);
    await first.settle();
    ['one', 'two'].forEach((body) => first.chats.sendMessage({ ...message, body }));
    expect(first.shown()).toEqual([1, 2, 3, 'one', 'two']);
    await vi.waitFor(async () => {
      expect(await pendingActionsTable.listPendingActions()).toHaveLength(2);
      const cached = await keyValueStore.get<ChatListState>('chat');
      expect(cached?.entities[CHAT]?.chatMessages).toHaveLength(3);
    });
    // The first one arrives, but the page does not hear of it.
    server.takeRequests();

    TestBed.resetTestingModule();
    const second = await start(server);
    second.feed.open(CHAT);
    expect(second.shown()).toEqual([1, 2, 3, 'one', 'two']);
    expect(second.chat()?.latestMessage).toMatchObject({ body: 'two', pending: true });
    await second.settle();
    expect(second.shown()).toEqual(numbers(1, 5));
    expect(server.messages.slice(3).map(({ body }) => body)).toEqual(['one', 'two']);
    expect(await pendingActionsTable.listPendingActions()).toEqual([]);
  });

  it('give a refused message back, and send the answer to it without it', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const server = new ChatServer(1);
    const { chats, feed, items, settle, request } = await start(server);
    await settle();
    feed.open(CHAT);
    await settle();
    const rejected = latest(feed.getRejectedMessages(CHAT));
    chats.sendMessage({ ...message, body: 'question' });
    chats.sendMessage({ ...message, body: 'answer', quotedMessageId: items()?.at(-1)?.id });
    expect(items()?.at(-1)?.quotedMessage?.body).toBe('question');

    (await request('POST', '/messages')).flush(null, { status: 400, statusText: 'Bad Request' });
    const answer = await request('POST', '/messages');
    expect(answer.request.body).toMatchObject({ body: 'answer', quoted_message_id: undefined });
    // Its text has to wait while another one is on its way: only then there may be room for it.
    expect(rejected()).toEqual([]);
    answer.flush(server.write('ada', (answer.request.body as CreateChatMessageDTO).client_content_id));
    await settle();
    expect(rejected()).toMatchObject([{ body: 'question' }]);

    // Another tab writes the chats meanwhile, and this one is closed.
    await keyValueStore.remove('chat');
    TestBed.resetTestingModule();
    const next = await start(server);
    await next.settle();
    const kept = latest(next.feed.getRejectedMessages(CHAT));
    await vi.waitFor(() => expect(kept()).toMatchObject([{ body: 'question' }]));
    next.feed.giveBack(kept()![0]!, () => Promise.resolve(true));
    await vi.waitFor(async () => expect(await pendingActionsTable.listPendingActions()).toEqual([]));
  });

  it.each([
    [403, 'GROUP.memberNoLonger'],
    [404, 'CHAT.MEMBERS.error.default'],
  ])('keep what was refused from a field that goes with the chat (%i)', async (status, text) => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const { chats, chat, feed, settle, request, said } = await start(new ChatServer(1));
    await settle();
    const [rejected, lost] = [latest(feed.getRejectedMessages(CHAT)), latest(feed.getLostMessages())];
    chats.sendMessage({ ...message, body: 'Gate 4 is shut' });
    (await request('POST', '/messages')).flush(null, { status, statusText: 'Refused' });
    const list = await request('GET', '/chats');
    expect([rejected(), lost(), said]).toEqual([[], [], [text]]);
    list.flush([]);
    expect(chat()).toBeUndefined();
    expect([rejected(), lost()]).toMatchObject([[], [{ body: 'Gate 4 is shut' }]]);
  });

  it('count what is unread once, whichever tells first of a message', async () => {
    const server = new ChatServer(1);
    const { chats, chat, feed, settle, live, store } = await start(server);
    const unread = () => chat()?.unreadCount;
    server.openChannel();
    await settle();
    expect(unread()).toBe(1);

    chats.requestChats();
    server.write('ben');
    server.write('ben');
    server.takeRequests();
    server.deliver();
    expect(unread()).toBe(3);
    live();
    expect(unread()).toBe(3);

    feed.open(CHAT);
    server.write('ben');
    server.takeRequests();
    while (server.deliver());
    live();
    expect(unread()).toBe(4);

    // The list that is on its way does not know yet that they are seen, nor of the next message.
    chats.requestChats();
    server.takeRequests();
    chats.markChatAsSeen(CHAT);
    server.write('ben');
    live();
    server.deliver();
    expect(unread()).toBe(1);

    // Another device may be late to tell how far one has read there.
    server.write('ben');
    server.write('ben');
    live();
    const lastSequenceNumber = server.messages.length - 1;
    store.dispatch(RealTimeActions.chatLastSeen({ chat: { id: CHAT, lastSequenceNumber } }));
    expect(unread()).toBe(1);

    // Nobody would find out where it comes from.
    const unreadChats = latest(chats.getAllMessagesUnreadCount());
    expect(unreadChats()).toBe(1);
    store.dispatch(ChatsActions.chatArchived({ chatId: CHAT, isArchived: true }));
    expect(unreadChats()).toBe(0);
  });

  it('stay unread before an own message that comes late, whichever page has sent it', async () => {
    const server = new ChatServer(1);
    const { chats, chat, feed, settle, live, shown } = await start(server);
    const unread = () => chat()?.unreadCount;
    server.openChannel();
    await settle();
    feed.open(CHAT);
    chats.markChatAsSeen(CHAT);
    await settle();

    // Somebody who writes on another device has usually seen them there; the server knows.
    server.write('ben');
    numbers(1, 2).forEach(() => server.write('ada'));
    live();
    expect(chat()).toMatchObject({ unreadCount: 0, isReadAssumed: true });
    chats.requestChats();
    await settle();
    expect(chat()).toMatchObject({ unreadCount: 1, isReadAssumed: false });

    // A closed page has left it to this one.
    server.write('ben');
    const left = { chatId: CHAT, body: 'late', clientMessageId: 'late', attachments: [], mentions: [] };
    TestBed.inject(ChatWritesService)
      .createMessage({ ...left, actorId: 'ada', timestamp: 0 })
      .subscribe();
    live();
    expect(shown()).toEqual([1, 2, 3, 4, 5, 'late']);
    await settle();
    expect([shown(), unread()]).toEqual([numbers(1, 6), 2]);
  });

  it('have nothing unread after own messages, though the server counts those', async () => {
    const server = new ChatServer(1);
    server.seen = 1;
    const { chats, chat, settle, request } = await start(server);
    await settle();
    ['one', 'two'].forEach((body) => chats.sendMessage({ ...message, body }));
    await settle();
    chats.requestChats();
    (await request('GET', '/chats')).flush([{ ...server.overview(), unread_count: 2 }]);
    expect(chat()?.unreadCount).toBe(0);
  });

  it('are stored with many messages where somebody may look soon, of the others the list needs one', () => {
    const { chat } = new ChatServer(1).overview();
    const messages = new ChatServer(2).messages.map((dto) => fromMessageDto(dto));
    const chats = numbers(1, 21).map((number): Chat => ({
      ...fromChatListEntryDto({ ...new ChatServer(1).overview(), chat: { ...chat, chat_id: `${number}` } }),
      chatMessages: messages,
      updatedAtForSort: number,
    }));
    const { entities } = toCachedState(chatsAdapter.setAll(chats, initialChatListState));
    expect(chats.map(({ id }) => entities[id]?.chatMessages.length)).toEqual([1, ...Array(20).fill(2)]);
  });

  it('keep one that was made while the list was on its way', async () => {
    const server = new ChatServer(1);
    const { chats, request, settle } = await start(server);
    const list = latest(chats.getOrderedChats());
    const first = await request('GET', '/chats');
    const created = latest(chats.createGroupChat({ title: 'Gate 4', memberIds: [] }));
    const { chat } = server.overview();
    (await request('POST', '/chats')).flush({ chat: { ...chat, chat_id: 'gate' }, members: [] });
    expect(created()).toBe('gate');
    first.flush([server.overview()]);
    expect(
      list()
        ?.map(({ id }) => id)
        .sort(),
    ).toEqual(['gate', CHAT]);

    chats.requestChats();
    await settle();
    expect(list()?.map(({ id }) => id)).toEqual([CHAT]);
  });

  it('are there as they were last when the server fails for long, and asking again is another try at once', async () => {
    pretendToWait();
    const { chats, request } = startChats();
    const state = latest(combineLatest([chats.isSettled(), chats.isLoading(), chats.hasFailed()]));
    expect(state()).toEqual([false, true, false]);
    const next = await failForLong(request, '/chats');
    expect(state()).toEqual([true, false, true]);
    chats.requestChats();
    expect(next.cancelled).toBe(true);
    expect(state()).toEqual([true, true, true]);
    (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
    expect(state()).toEqual([true, false, false]);
  });

  it('are looked for now and then without a live channel, and at once for whoever comes back', async () => {
    pretendToWait();
    const { http, request, store } = startChats();
    const list = [new ChatServer(1).overview()];
    (await request('GET', '/chats')).flush(list);
    const nextLook = () => {
      for (let seconds = 1; seconds < 200; seconds++) {
        vi.advanceTimersByTime(1000);
        const [look] = http.match(({ url }) => url.endsWith('/chats'));
        if (look) {
          return { look, seconds };
        }
      }
      throw new Error('Nobody looks any more');
    };
    const failing = { status: 502, statusText: '' };
    for (let looks = 0; looks < 4; looks++) {
      const { look, seconds } = nextLook();
      expect(seconds).toBeGreaterThan(28);
      look.flush(null, failing);
    }

    // The next one has more patience with a slow server.
    nextLook();
    vi.advanceTimersByTime(31_000);
    const slow = nextLook().look;
    vi.advanceTimersByTime(35_000);
    expect(slow.cancelled).toBe(false);

    store.dispatch(ChatsActions.chatSelected({ chatId: CHAT }));
    for (let looks = 0; looks < 4; looks++) {
      const { look, seconds } = nextLook();
      expect(seconds).toBeLessThan(5);
      look.flush(null, failing);
    }
    expect(slow.cancelled).toBe(true);
    nextLook().look.flush(list);
    expect(nextLook().seconds).toBeGreaterThan(28);
  });

  it('miss nothing when the live channel is lost while pages are on their way', async () => {
    const server = new ChatServer(100);
    const { feed, items, shown, settle, live } = await start(server);
    const reopen = (change: () => void) => {
      server.dropChannel();
      live();
      change();
      server.openChannel();
      live();
    };
    await settle();
    feed.open(CHAT);
    await settle();

    feed.loadMore();
    server.takeRequests();
    reopen(() => server.delete(50));
    await settle();
    expect(items()?.filter(({ deleted }) => deleted)).toMatchObject([{ sequenceNumber: 50 }]);

    reopen(() => server.write('ben'));
    server.takeRequests();
    reopen(() => numbers(1, 3).forEach(() => server.write('ben')));
    await settle();
    expect(shown()).toEqual(numbers(20, 104));

    const pages = vi.spyOn(TestBed.inject(ChatsApiService), 'getChatMessages');
    reopen(() => numbers(1, 1500).forEach(() => server.write('ben')));
    await settle();
    expect(shown()).toEqual(numbers(20, 1604));
    expect(pages).toHaveBeenCalledTimes(2);
  });

  it('show what others wrote while the live channel is down, once anything tells of newer messages', async () => {
    const server = new ChatServer(100);
    const { chats, feed, shown, settle } = await start(server);
    await settle();
    feed.open(CHAT);
    await settle();
    numbers(1, 2).forEach(() => server.write('ben'));
    chats.sendMessage({ ...message, body: 'answer' });
    await settle();
    expect(shown()).toEqual(numbers(60, 103));
    numbers(1, 2).forEach(() => server.write('ben'));
    chats.requestChats();
    await settle();
    expect(shown()).toEqual(numbers(60, 105));
  });

  it('keep what was deleted, and what one has chosen, while an older page was on its way', async () => {
    vi.spyOn(console, 'warn').mockReturnValue();
    const server = new ChatServer(60);
    const { chats, feed, items, settle, request, live } = await start(server);
    server.openChannel();
    await settle();
    feed.open(CHAT);
    await settle();
    const find = (number: number) => items()?.find(({ sequenceNumber }) => sequenceNumber === number);

    feed.loadMore();
    server.takeRequests();
    server.delete(10);
    live();
    server.deliver();
    expect(find(10)?.deleted).toBe(true);

    const { id, reactions } = find(60)!;
    expect(reactions).toEqual([]);
    chats.addReaction('heart', true, id, CHAT);
    (await request('POST', '/reactions')).flush(null);
    chats.addReaction('sad', true, id, CHAT);
    const refused = await request('POST', '/reactions');
    server.dropChannel();
    server.openChannel();
    live();
    const again = await request('GET', '/messages');
    refused.flush(null, { status: 403, statusText: 'Forbidden' });
    again.flush({ messages: server.messages.slice(20), cursor: { has_more: false } });
    await vi.waitFor(() =>
      expect(find(60)?.reactions).toEqual([{ reactionType: 'heart', count: 1, byActor: true }]),
    );
  });

  it('can be read to both ends, whatever is still on its way from another place', async () => {
    const server = new ChatServer(120);
    const { feed, shown, settle } = await start(server);
    await settle();
    feed.open(CHAT, 61);
    await settle();
    feed.loadMessagesUpToIndex$(CHAT, 40, 21).subscribe();
    server.takeRequests();
    feed.open(CHAT);
    await settle();
    expect(shown()).toEqual(numbers(80, 120));
    feed.loadMore();
    await settle();
    feed.loadMore();
    await settle();
    expect(shown()).toEqual(numbers(1, 120));

    // Nothing lies before the first message.
    feed.open(CHAT, 1);
    await settle();
    expect(shown()?.at(-1)).toBe(120);
  });

  it('say when their messages cannot be loaded for long, and load them when asked again', async () => {
    pretendToWait();
    const { feed, settle, shown, request } = await start(new ChatServer(100));
    await settle();
    const [hasFailed, isLoading] = [latest(feed.hasFailed$), latest(feed.isLoadingRemote$)];
    const hasNewerFailed = latest(feed.hasNewerFailed$);
    feed.open(CHAT, 51);
    await failForLong(request, '/messages');
    expect([hasFailed(), isLoading(), shown()]).toEqual([true, false, []]);
    feed.loadBefore(51);
    await settle();
    expect([hasFailed(), isLoading(), shown()]).toEqual([false, false, numbers(11, 50)]);

    feed.loadMore();
    await failForLong(request, '/messages');
    expect([hasFailed(), isLoading()]).toEqual([true, false]);
    feed.loadMore();
    await settle();
    expect(shown()).toEqual(numbers(1, 50));

    feed.loadBefore(90);
    await failForLong(request, '/messages');
    expect([hasFailed(), hasNewerFailed(), isLoading()]).toEqual([false, true, false]);
    feed.loadBefore(90);
    expect(hasNewerFailed()).toBe(false);
  });

  it('vanish from the answers that quote them once they are deleted', async () => {
    const server = new ChatServer(1);
    const [quoted] = server.messages;
    server.messages.push({ ...server.write('ben'), quoted_message: quoted });
    server.messages.splice(1, 1);
    const { feed, items, settle } = await start(server);
    feed.open(CHAT);
    await settle();
    expect(items()?.at(-1)?.quotedMessage).toMatchObject({ id: 'm1', deleted: false });

    server.isOpen = true;
    server.delete(1);
    await settle();
    expect(items()?.at(-1)?.quotedMessage).toMatchObject({ id: 'm1', deleted: true });
  });
});

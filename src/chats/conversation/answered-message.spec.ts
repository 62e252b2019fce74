import { TestBed } from '@angular/core/testing';
import { draftsTable } from '@kavo/core/databases/drafts-table';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { CHAT, ChatServer, startChats } from '@kavo/store/chats/chat-server.fixture';
import { firstValueFrom } from 'rxjs';
import { AnsweredMessage } from './answered-message';

it('whoever goes on with an answer sees that the message was deleted meanwhile, however old it is', async () => {
  const server = new ChatServer(2);
  const [old] = server.messages;
  const { request } = startChats();
  TestBed.inject(DraftsService).saveDraft({ owner: 'quotedMessage', ID: CHAT }, fromMessageDto(old!));
  (await request('GET', '/chats')).flush([server.overview()]);

  const answered = TestBed.runInInjectionContext(() => new AnsweredMessage());
  await answered.open(CHAT);
  expect(answered.current()).toMatchObject({ body: 'sent 1' });
  server.delete(1);
  (await request('GET', '/messages')).flush({ messages: server.messages.slice(0, 1), cursor: {} });
  TestBed.tick();
  expect(answered.current()).toMatchObject({ id: old!.message_id, deleted: true });
});

it('what one chat answers is not shown in the next, however late the device tells of it', async () => {
  startChats();
  const [message] = new ChatServer(1).messages;
  const draft = { owner: 'quotedMessage', ID: CHAT };
  await draftsTable.put({ ...draft, payload: fromMessageDto(message!), id: 'stored' });
  const answered = TestBed.runInInjectionContext(() => new AnsweredMessage());
  const first = answered.open(CHAT);
  TestBed.tick();
  const next = answered.open('another');
  await Promise.all([first, next]);
  expect(answered.chosen()).toBeUndefined();
});

it('a message that is refused while somebody answers it is not answered any more', async () => {
  const { request, chats } = startChats();
  (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
  const answered = TestBed.runInInjectionContext(() => new AnsweredMessage());
  await answered.open(CHAT);
  chats.sendMessage({ chatId: CHAT, body: 'Gate 4', files: [], mentions: [] });
  const chat = await firstValueFrom(chats.getChatById(CHAT));
  answered.choose(chat!.latestMessage!);
  TestBed.tick();
  expect(answered.current()).toMatchObject({ body: 'Gate 4', pending: true });

  (await request('POST', '/messages')).flush({}, { status: 400, statusText: 'Refused' });
  await vi.waitFor(() => {
    TestBed.tick();
    expect(answered.current()).toBeUndefined();
  });
});

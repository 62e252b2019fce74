import { TestBed } from '@angular/core/testing';
import { CHAT, ChatServer, startChats } from '@kavo/store/chats/chat-server.fixture';
import { latest } from '@kavo/store/store.fixture';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { GroupChatExitService } from './group-chat-exit.service';

it.each([
  [200, 'gone', []],
  [403, 'gone', []],
  [409, 'kept', ['CHAT.MEMBERS.error.default']],
])('leaves a group chat, also one that has lost its member already (%i: %s)', async (status, end, said) => {
  const { chats, request, shown } = startChats();
  const chat = latest(chats.getChatById(CHAT));
  (await request('GET', '/chats')).flush([new ChatServer(1).overview()]);
  const answer = new DialogReference<unknown, boolean>();
  vi.spyOn(TestBed.inject(DialogService), 'confirm').mockReturnValue(answer);

  TestBed.inject(GroupChatExitService).leave(chat()!).subscribe();
  answer.close(true);
  (await request('DELETE', '/members/@me')).flush(null, { status, statusText: 'Answer' });
  expect([chat() ? 'kept' : 'gone', shown]).toEqual([end, said]);
});

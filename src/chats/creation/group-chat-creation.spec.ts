import { TestBed } from '@angular/core/testing';
import { type ChatOverviewDTO } from '@kavo/core-api/chats/chats.dto';
import { CHAT, ChatServer, startChats } from '@kavo/store/chats/chat-server.fixture';
import { latest } from '@kavo/store/store.fixture';
import { GroupChatCreation } from './group-chat-creation';

const listed = (id: string, ...members: string[]): ChatOverviewDTO => {
  const { chat } = new ChatServer(0).overview();
  return {
    chat: { ...chat, chat_id: id },
    members: members.map((user_id) => ({ user_id })),
    unread_count: 0,
  };
};

it.each([
  ['was made, although its answer was lost', ['ada', 'ben'], 'made'],
  ['is another one, which somebody has made meanwhile', ['ada', 'carla'], 'second'],
])('looks at the next try whether a group chat %s', async (_, members, expected) => {
  const { request } = startChats();
  (await request('GET', '/chats')).flush([listed(CHAT, 'ada', 'ben')]);
  const creation = TestBed.runInInjectionContext(() => new GroupChatCreation());
  creation.name.set('Yard');

  const failed = vi.fn();
  creation.create(['ben']).subscribe({ error: failed });
  (await request('POST', '/chats')).error(new ProgressEvent('error'));
  expect(failed).toHaveBeenCalled();

  const opened = latest(creation.create(['ben']));
  (await request('GET', '/chats')).flush([listed(CHAT, 'ada', 'ben'), listed('made', ...members)]);
  if (expected === 'second') {
    (await request('POST', '/chats')).flush(listed('second', 'ada', 'ben'));
  }
  expect(opened()).toBe(expected);
});

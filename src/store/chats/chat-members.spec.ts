import { startChats } from './chat-server.fixture';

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

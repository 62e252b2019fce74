import { TestBed } from '@angular/core/testing';
import { pendingActionsTable, toPendingAction } from '@kavo/core/databases/pending-actions-table';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { startStore } from '../store.fixture';
import { ChatsActions } from './chats.actions';
import { chatWrites } from './chats.writes';

it('sends the messages of the last visit before any screen asks for the chats, and says what was refused', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  await pendingActionsTable.clearAll();
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const { type, ...message } = ChatsActions.messageSubmitted({
    chatId: 'yard',
    body: 'x',
    attachments: [],
    mentions: [],
    clientMessageId: 'sent',
    actorId: 'ada',
    timestamp: 0,
  });
  await pendingActionsTable.create({ ...toPendingAction(type, message), ownerId: 'ada' });

  const { request, shown } = startStore([chatWrites]);
  TestBed.inject(OptimisticContentHandlerService).init();
  (await request('POST', '/chats/yard/messages')).flush(null, { status: 403, statusText: 'Forbidden' });
  await vi.waitFor(() => expect(shown).toEqual(['GROUP.memberNoLonger']));
});

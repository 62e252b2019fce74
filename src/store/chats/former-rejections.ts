import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { toPendingAction } from '@kavo/core/databases/pending-actions-table';
import { type OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { type RefusedWrites } from '@kavo/core/pending-writes/refused-writes';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { ChatsActions } from './chats.actions';
import { type SubmittedMessage } from './submitted-message';

const KEY = 'rejected messages';

/** An earlier version kept refused messages apart from the queue. They come back as all others do. */
export async function takeOverFormerRejections(
  writes: OptimisticContentHandlerService,
  refused: RefusedWrites,
): Promise<void> {
  // By then the queue has read what is stored, and does not do so again.
  await writes.listUnsent(ChatsActions.messageSubmitted);
  const messages = await keyValueStore.get<SubmittedMessage[]>(KEY);
  const { id: ownerId } = currentActor;
  for (const message of messages ?? []) {
    if (message.actorId === ownerId) {
      const action = toPendingAction(ChatsActions.messageSubmitted.type, { ...message });
      await refused.add({ ...action, timestamp: new Date(message.timestamp), ownerId });
    }
  }
  if (messages) {
    await keyValueStore.remove(KEY);
  }
}

import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type SubmittedMessage } from './submitted-message';

const KEY = 'rejected messages';

async function write(messages: SubmittedMessage[]): Promise<void> {
  // What is written after a sign-out would outlive the user.
  if (currentActor.id) {
    await keyValueStore.put(KEY, messages);
  }
}

/** Kept apart from the chats, which other tabs write too without knowing of these. */
export const rejectedMessages = {
  list: async (): Promise<SubmittedMessage[]> => {
    const messages = (await keyValueStore.get<SubmittedMessage[]>(KEY)) ?? [];
    return messages.filter(({ actorId }) => actorId === currentActor.id);
  },

  add: async (message: SubmittedMessage): Promise<void> =>
    write([...(await rejectedMessages.list()), message]),

  remove: async (id: string): Promise<void> =>
    write((await rejectedMessages.list()).filter(({ clientMessageId }) => clientMessageId !== id)),
};

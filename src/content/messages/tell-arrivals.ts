import { effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { isNormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { Announcer } from '@kavo/ui/feedback/announcer';
import { MessagePreview } from './message-preview';

type Message = Parameters<MessagePreview['textOf']>[0] & { id: string; authorId: string };

/** Tells what others write while a conversation is open, to those who can't see it come in. */
export function tellArrivals(arrived: () => readonly Message[]): void {
  const announcer = inject(Announcer);
  const preview = inject(MessagePreview);
  const people = toSignal(inject(UsersFacade).getUserDictionary(), { requireSync: true });
  let told: Set<string> | undefined;
  effect(() => {
    const messages = arrived();
    // The first ones were there before.
    const news = told ? messages.filter(({ id }) => !told?.has(id)) : [];
    told = new Set(messages.map(({ id }) => id));
    untracked(() => {
      for (const message of news.filter(({ authorId }) => authorId !== currentActor.id)) {
        const author = people()[message.authorId];
        const name = isNormalUser(author) ? `${author.displayName}: ` : '';
        announcer.tell(name + preview.textOf(message));
      }
    });
  });
}

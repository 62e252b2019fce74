import { effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { isNormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { Announcer } from '@kavo/ui/feedback/announcer';
import { MessagePreview } from './message-preview';

type Message = Parameters<MessagePreview['textOf']>[0] & { id: string; authorId: string; deleted?: boolean };

/** Of more that come at once, as after a night's sleep, only the number is told. */
const MOST_READ_OUT = 3;

/**
 * Tells what others write while a conversation is open, to those who can't see it come in. `countText` takes the "amount" of
 * what is too much to be read out.
 */
export function tellArrivals(arrived: () => readonly Message[], countText: TextKey): void {
  const announcer = inject(Announcer);
  const preview = inject(MessagePreview);
  const texts = inject(TextService);
  const people = toSignal(inject(UsersFacade).getUserDictionary(), { requireSync: true });
  let told: Set<string> | undefined;
  effect(() => {
    const messages = arrived();
    // The first ones were there before.
    const news = messages.filter(
      ({ id, authorId, deleted }) => told && !told.has(id) && authorId !== currentActor.id && !deleted,
    );
    told = new Set(messages.map(({ id }) => id));
    untracked(() => {
      if (news.length > MOST_READ_OUT) {
        announcer.tell(texts.get(countText, { amount: news.length }));
        return;
      }
      for (const message of news) {
        const author = people()[message.authorId];
        const name = isNormalUser(author) ? `${author.displayName}: ` : '';
        announcer.tell(name + preview.textOf(message));
      }
    });
  });
}

import { inject, Injectable } from '@angular/core';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { type SubmittedMessage } from '@kavo/store/chats/submitted-message';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { debounceTime, lastValueFrom, map, type Observable, switchMap, tap } from 'rxjs';

/** In milliseconds: the server refuses one message after the other. */
const LAST_REFUSAL = 1000;

/** Shows once what somebody wrote for a group chat that is no longer theirs: there is no field for it to come back to. */
@Injectable({ providedIn: 'root' })
export class LostMessagesService {
  private readonly feed = inject(ChatFeedFacade);
  private readonly dialogs = inject(DialogService);
  private readonly mentions = inject(MentionsService);
  private readonly texts = inject(TextService);

  /** As long as somebody listens. */
  show(): Observable<unknown> {
    return this.feed.getLostMessages().pipe(
      debounceTime(LAST_REFUSAL),
      tap((messages) => this.giveBack(messages)),
    );
  }

  /** The first one stands for all, so that one tab shows them. */
  private giveBack(messages: readonly SubmittedMessage[]): void {
    const [first, ...others] = messages;
    if (first) {
      this.feed.giveBack(first, async () => {
        const isShown = await this.tell(messages);
        if (isShown) {
          others.forEach((message) => this.feed.giveBack(message, () => Promise.resolve(true)));
        }
        return isShown;
      });
    }
  }

  /** Ends with whether it could be read: the dialog's code may not come. */
  private tell(messages: readonly SubmittedMessage[]): Promise<boolean> {
    const quotes = messages
      .map(({ body, mentions }) => this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions))
      // A message may be nothing but a file.
      .filter(Boolean)
      .map((text) => `"${text}"`);
    const contentText = [this.texts.get('GROUP.memberNoLonger'), ...quotes].join('\n\n');
    const dialog = this.dialogs.info({ contentText: contentText as TranslatedText });
    return lastValueFrom(
      dialog.afterOpened().pipe(
        switchMap(() => dialog.afterClosed()),
        map(() => true),
      ),
      { defaultValue: false },
    );
  }
}

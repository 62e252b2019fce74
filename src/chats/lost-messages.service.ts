import { inject, Injectable } from '@angular/core';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { type SubmittedMessage } from '@kavo/store/chats/submitted-message';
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
    // A message may be nothing but a file.
    const quotes = messages.flatMap(
      ({ body, mentions }) => this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions) || [],
    );
    const dialog = this.dialogs.info({ contentText: 'GROUP.memberNoLonger', quotes });
    return lastValueFrom(
      dialog.afterOpened().pipe(
        switchMap(() => dialog.afterClosed()),
        map(() => true),
      ),
      { defaultValue: false },
    );
  }
}

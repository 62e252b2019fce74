import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { reportAndComplete } from '@kavo/core/error-reporting/report-and-complete';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { filter, map, switchMap } from 'rxjs';

/** The message that is being answered. Each chat keeps its own until the answer is sent, the same in all tabs. */
@Injectable()
export class AnsweredMessage {
  private readonly chats = inject(ChatsFacade);
  private readonly drafts = inject(DraftsService);
  private readonly feed = inject(ChatFeedFacade);

  private readonly chatId = signal('');
  private readonly draft = computed(() => ({ owner: 'quotedMessage', ID: this.chatId() }));
  /** Also those that are not shown now. */
  private readonly held = toSignal(
    toObservable(this.chatId).pipe(
      switchMap((chatId) => this.chats.getChatById(chatId)),
      map((chat) => chat?.chatMessages),
    ),
  );
  private readonly chosenMessage = signal<ChatMessage | undefined>(undefined);

  /** As it was when it was chosen. */
  readonly chosen = this.chosenMessage.asReadonly();
  /** As it is now: the server may have taken it since, and given it an id, or its author may have deleted it. */
  readonly current = computed(() => {
    const chosen = this.chosen();
    // One that the server has refused stands in the field again, and nobody can answer it.
    return chosen && (this.find(chosen.id) ?? (chosen.pending ? undefined : chosen));
  });

  constructor() {
    toObservable(this.draft)
      .pipe(
        // It still follows a chat for a moment after that was left.
        switchMap((draft) =>
          this.drafts.changes$<ChatMessage>(draft).pipe(filter(() => draft === this.draft())),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ before, now }) => {
        // What the device tells late does not take the place of a choice.
        if (before || !this.chosen()) {
          this.chosenMessage.set(now);
        }
      });
  }

  async open(chatId: string): Promise<void> {
    this.chatId.set(chatId);
    this.chosenMessage.set(undefined);
    const draft = await this.drafts.getDraft<ChatMessage>(this.draft());
    const chosen = this.chosen() ?? draft;
    if (chatId !== this.chatId() || !draft || chosen !== draft) {
      return;
    }
    this.chosenMessage.set(draft);
    if (draft.sequenceNumber !== undefined) {
      // Its author may have deleted it since, and it may be older than what the chat opens with.
      this.feed
        .loadMessagesUpToIndex$(chatId, 1, draft.sequenceNumber + 1)
        .pipe(reportAndComplete())
        .subscribe();
    }
  }

  choose(message: ChatMessage): void {
    this.chosenMessage.set(message);
    this.drafts.saveDraft(this.draft(), message);
  }

  /** For an answer that could not be sent. */
  chooseAgain(messageId: string | undefined): void {
    const message = messageId && this.find(messageId);
    if (message && !this.current()) {
      this.choose(message);
    }
  }

  clear(): void {
    this.chosenMessage.set(undefined);
    void this.drafts.clearDraft(this.draft());
  }

  /** Until the server has taken a message, its client's id is its only one. */
  private find(messageId: string): ChatMessage | undefined {
    return this.held()?.findLast(({ id, clientMessageId }) => [id, clientMessageId].includes(messageId));
  }
}

import { computed, effect, inject, linkedSignal, type Signal, untracked } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { pageFocus$ } from '@kavo/platform/page/page-focus';
import { ChatFeedFacade } from '@kavo/store/chats/chat-feed.facade';
import { type ChatNews } from '@kavo/store/chats/chat-feed.reducer';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { Layers } from '@kavo/ui/dialogs/layers';
import { filter } from 'rxjs';
import { type ChatFeedComponent } from './chat-feed.component';
import { type NewMessages, UnreadLines } from './unread-lines';

/**
 * What is read in the open chat: all that is new, once it is loaded (of more than a page, the newest page) and the chat's newest
 * message is in view, if only in part, in a window that has the focus, with no dialog over it.
 *
 * What comes in before one's eyes is read as it comes. All else has a line where it begins, unless it was read on another
 * device.
 */
export class ChatReading {
  private readonly feed = inject(ChatFeedFacade);
  private readonly chats = inject(ChatsFacade);
  private readonly unreadLines = inject(UnreadLines);

  private readonly news = toSignal(this.feed.news$, { requireSync: true });
  private readonly isUnreadKnown = toSignal(this.chats.isUnreadKnown(), { requireSync: true });
  private readonly hasFocus = toSignal(pageFocus$, { requireSync: true });
  private readonly isPageCovered = inject(Layers).isPageCovered;
  private readonly isPresent = computed(() => this.hasFocus() && !this.isPageCovered());
  private readonly isRead = computed(() => this.isPresent() && !!this.messages()?.isEndInView());

  /**
   * Those that one has come to stay until one comes back to the window: of what was missed, some may be there at once and the
   * rest only later.
   */
  readonly lines = linkedSignal<{ chatId: string; hasFocus: boolean }, NewMessages>({
    source: () => ({ chatId: this.chatId(), hasFocus: this.hasFocus() }),
    computation: ({ chatId, hasFocus }, former) =>
      former && chatId === former.source.chatId && !hasFocus ? former.value : this.unreadLines.of(chatId),
  });

  /** All has been read, and what has come in since was before one's eyes. */
  private isUpToDate = false;

  /** To be made as the chat's page is built. */
  constructor(
    private readonly chatId: Signal<string>,
    private readonly messages: Signal<ChatFeedComponent | undefined>,
  ) {
    // At once: the list may come before an effect runs.
    this.chats
      .isUnreadKnown()
      .pipe(
        filter((isKnown) => !isKnown),
        takeUntilDestroyed(),
      )
      .subscribe(() => (this.isUpToDate = false));
    effect(() => {
      const [news, isPresent, isRead] = [this.news(), this.isPresent(), this.isRead()];
      if (news && this.isUnreadKnown()) {
        untracked(() => {
          // What has just come in has yet to be drawn.
          this.isUpToDate = !news.count || (this.isUpToDate && isPresent && !!this.messages()?.followsNews());
          if (isRead || (this.isUpToDate && news.count > 0)) {
            this.see(news);
            this.isUpToDate = true;
          }
        });
      }
    });
  }

  /** The chat is left. The list that tells what was read on another device may be late, but all was read here. */
  end(): void {
    const news = this.news();
    if (news && this.isRead()) {
      this.see(news);
    }
    this.isUpToDate = false;
  }

  private see({ chatId, first, count, isReadAssumed }: ChatNews): void {
    if (count > 0 && !this.isUpToDate) {
      this.unreadLines.add(chatId, first, count);
      this.lines.update((shown) => new Map([...shown, ...this.unreadLines.of(chatId)]));
    }
    if (count > 0 || isReadAssumed) {
      this.chats.markChatAsSeen(chatId);
    }
  }
}

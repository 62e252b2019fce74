import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { ListPageComponent } from '@kavo/ui/frame/list-page.component';
import { InboxComponent } from './inbox/inbox.component';
import { LostMessagesService } from './lost-messages.service';

/** The chats, and the one that is open. */
@Component({
  selector: 'kavo-messages-page',
  imports: [InboxComponent, ListPageComponent],
  template: `
    <kavo-list-page
      picture="chatList"
      emptyText="INBOX.placeholder"
      hasComposer
      [isEmpty]="isEmpty()"
      [isSearching]="isSearching()"
      (searchLeft)="inbox.cancelSearch()"
    >
      <kavo-inbox #inbox (searchFocused)="isSearching.set($event)" />
    </kavo-list-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessagesPageComponent {
  private readonly chats = inject(ChatsFacade);
  private readonly firstId = toSignal(this.chats.getFirstChatIdInList());
  private readonly isFresh = toSignal(this.chats.isFresh());
  protected readonly isEmpty = computed(() => !!this.isFresh() && !this.firstId());
  protected readonly isSearching = signal(false);

  constructor() {
    inject(LostMessagesService).show().pipe(takeUntilDestroyed()).subscribe();
  }
}

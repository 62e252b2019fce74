import { ChangeDetectionStrategy, Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { MESSAGES_ROUTE_NAME, NavigationService } from '@kavo/core/navigation/navigation.service';
import { type Chat } from '@kavo/model/chats/chat';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { SearchHeaderComponent } from '@kavo/ui/inputs/search/search-header.component';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { filter } from 'rxjs';
import { ChatListItemComponent } from './chat-list-item.component';

/** The chats, the latest first. */
@Component({
  selector: 'kavo-inbox',
  imports: [
    BannerComponent,
    ChatListItemComponent,
    ContentComponent,
    LoadFailedComponent,
    NetworkBannerComponent,
    PlaceholderPictureComponent,
    PullToRefreshDirective,
    SearchHeaderComponent,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-search-header
      [translatedTitle]="'CHAT.titleChatOverview' | translate"
      [hasShadow]="isScrolled()"
      [hidden]="false"
    />
    <kavo-content
      #content
      kavoPullToRefresh
      (pulledToRefresh)="chats.requestChats()"
      (scroll)="isScrolled.set(content.element.scrollTop > 0)"
    >
      <kavo-banner />
      <kavo-network-banner />
      @if (shown().length) {
        <kavo-virtual-list [items]="shown()" [key]="idOf" [scroller]="content.element" [estimate]="rowHeight">
          <ng-template let-chat><kavo-chat-list-item [chat]="chat" /></ng-template>
        </kavo-virtual-list>
      } @else if (hasFailed()) {
        <kavo-load-failed (retry)="chats.requestChats()" />
      } @else if (isLoading()) {
        <kavo-spinner [diameter]="36" />
      } @else {
        <kavo-svg-placeholder-container [placeholderText]="'INBOX.placeholder' | translate">
          <kavo-placeholder-picture picture="chatList" />
        </kavo-svg-placeholder-container>
      }
    </kavo-content>
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      height: 100%;
      background: var(--bg-1);
    }

    kavo-spinner {
      margin: 24px auto;
    }

    kavo-svg-placeholder-container {
      height: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InboxComponent {
  protected readonly chats = inject(ChatsFacade);
  protected readonly isScrolled = signal(false);
  private readonly ordered = toSignal(this.chats.getOrderedChats(), { requireSync: true });
  protected readonly shown = computed(() => this.ordered().filter(({ isArchived }) => !isArchived));
  protected readonly isLoading = toSignal(this.chats.isLoading());
  protected readonly hasFailed = toSignal(this.chats.hasFailed());
  protected readonly idOf = ({ id }: Chat) => id;
  protected readonly rowHeight = () => 80;

  private readonly content = viewChild.required(ContentComponent);

  constructor() {
    inject(NavigationService)
      .getScrollableRouteName(MESSAGES_ROUTE_NAME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => (this.content().element.scrollTop = 0));
    const pullToRefresh = inject(PullToRefreshService);
    this.chats
      .isLoading()
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }
}

import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import {
  CombinedViewComponent,
  CombinedViewDetailDirective,
  CombinedViewEmptyPlaceholderDirective,
} from '@kavo/ui/frame/combined-view.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { InboxComponent } from './inbox/inbox.component';

/** The chats, and the one that is open. */
@Component({
  selector: 'kavo-messages-page',
  imports: [
    CombinedViewComponent,
    CombinedViewDetailDirective,
    CombinedViewEmptyPlaceholderDirective,
    FooterNavigationComponent,
    InboxComponent,
    PageComponent,
    PlaceholderPictureComponent,
    RouterOutlet,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-combined-view>
        <kavo-inbox (searchFocused)="isSearching.set($event)" />
        <div kavoCombinedViewDetail [active]="isOpen()">
          <router-outlet (activate)="isOpen.set(true)" (deactivate)="isOpen.set(false)" />
        </div>
        <div kavoCombinedViewEmptyPlaceholder>
          <kavo-svg-placeholder-container
            [placeholderText]="isEmpty() ? ('INBOX.placeholder' | translate) : undefined"
          >
            <kavo-placeholder-picture picture="chatList" />
          </kavo-svg-placeholder-container>
        </div>
      </kavo-combined-view>
      <!-- In an open chat the composer stands in this place. -->
      @if (!isOpen() && !isSearching()) {
        <kavo-footer-navigation />
      }
    </kavo-page>
  `,
  styles: `
    kavo-combined-view {
      flex: 1;
      min-height: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MessagesPageComponent {
  private readonly chats = inject(ChatsFacade);
  private readonly firstId = toSignal(this.chats.getFirstChatIdInList());
  private readonly isFresh = toSignal(this.chats.isFresh());
  protected readonly isEmpty = computed(() => this.isFresh() && !this.firstId());
  protected readonly isOpen = signal(false);
  protected readonly isSearching = signal(false);
}

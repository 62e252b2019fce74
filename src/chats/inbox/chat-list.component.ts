/*
 * Lays out the scrolling part of the inbox: projected content first, then a notice of failure, and
 * below it the chats, a spinner or a placeholder. The chats come in as an input, but loading and
 * failure are read from the store, so rows already there stay visible during a reload and after a
 * failure. Pulling down and retrying both request the chats again, and the end of loading finishes
 * the pull gesture. The virtual list, the jump to the top and the scrolled output all work on the
 * one scrolling element of the content component.
 */
import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { MESSAGES_ROUTE_NAME, NavigationService } from '@kavo/core/navigation/navigation.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { filter } from 'rxjs';
import { ChatListItemComponent } from './chat-list-item.component';
import { type InboxItem } from './inbox-item';

/** What scrolls in the inbox: whatever the screen puts first, then the chats. */
@Component({
  selector: 'kavo-chat-list',
  imports: [
    ChatListItemComponent,
    ContentComponent,
    LoadFailedComponent,
    PlaceholderPictureComponent,
    PullToRefreshDirective,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  template: `
    <kavo-content
      #content
      kavoPullToRefresh
      (pulledToRefresh)="chatsFacade.requestChats()"
      (scroll)="onScroll()"
    >
      <ng-content />
      @if (hasFailed() && !isLoading()) {
        <kavo-load-failed (retry)="chatsFacade.requestChats()" />
      }
      @if (chats().length) {
        <kavo-virtual-list
          #rows
          tabindex="-1"
          [items]="chats()"
          [key]="idOf"
          [scroller]="content.element"
          [estimate]="heightOf"
        >
          <ng-template let-chat><kavo-chat-list-item [chat]="chat" /></ng-template>
        </kavo-virtual-list>
      } @else if (isLoading()) {
        <kavo-spinner [diameter]="36" />
      } @else if (!hasFailed()) {
        <kavo-svg-placeholder-container
          placeholderTextWidth280
          [placeholderText]="'INBOX.placeholder' | translate"
        >
          <kavo-placeholder-picture picture="chatList" />
        </kavo-svg-placeholder-container>
      }
    </kavo-content>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
      min-height: 0;
    }

    kavo-virtual-list {
      outline: 0;
      user-select: none;
    }

    /* The last row can be read beside the floating button. */
    :host(.with-button) kavo-virtual-list {
      margin-bottom: 76px;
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
export class ChatListComponent {
  readonly chats = input<readonly InboxItem[]>([]);
  /** Whether the list is scrolled away from its top. */
  readonly scrolled = output<boolean>();

  protected readonly chatsFacade = inject(ChatsFacade);
  /**
   * Both signals are undefined until their stream emits, which the template treats as neither
   * loading nor failed.
   */
  protected readonly isLoading = toSignal(this.chatsFacade.isLoading());
  protected readonly hasFailed = toSignal(this.chatsFacade.hasFailed());
  /**
   * Reading a required view child before the view has been created throws, so scrolling and its
   * report work only from then on.
   */
  private readonly content = viewChild.required(ContentComponent);
  /**
   * Without the read option the reference would give the list component itself instead of its
   * element, which is what takes the focus. It is undefined while there are no chats, as the list
   * is not rendered then.
   */
  private readonly rows = viewChild<unknown, ElementRef<HTMLElement>>('rows', { read: ElementRef });

  /**
   * Kept as fields so that the virtual list is handed the same functions at each change detection.
   * The id identifies a chat wherever it moves in the order.
   */
  protected readonly idOf = ({ id }: InboxItem) => id;
  protected readonly heightOf = () => 80;

  /**
   * Both inject and takeUntilDestroyed without an argument need an injection context, so the
   * subscriptions are set up here; they end with the component.
   */
  constructor() {
    inject(NavigationService)
      .getScrollableRouteName(MESSAGES_ROUTE_NAME)
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.scrollToTop());
    // Fetched ahead of the subscription, since inject would throw in a callback that runs later.
    const pullToRefresh = inject(PullToRefreshService);
    // Each false from the store calls finish, also when the loading was not started by pulling.
    this.chatsFacade
      .isLoading()
      .pipe(
        filter((isLoading) => !isLoading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }

  /** Keys go on from the first chat, unless something else has the focus. */
  takeFocus(): void {
    // The body is the active element when nothing else has the focus, so a field in which somebody
    // is typing keeps it.
    if (document.activeElement === document.body) {
      // The list's tabindex of -1 lets code focus it while the Tab key passes it by. Without
      // preventScroll the browser could move the list into view and shift what is being read.
      this.rows()?.nativeElement.focus({ preventScroll: true });
    }
  }

  scrollToTop(): void {
    this.content().element.scrollTop = 0;
  }

  /**
   * Emits at each scroll event, not just when the answer changes: a scrollTop of 0 gives false, 1
   * gives true.
   */
  protected onScroll(): void {
    this.scrolled.emit(this.content().element.scrollTop > 0);
  }
}

import {
  afterNextRender,
  ApplicationRef,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  Injector,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { SearchHeaderComponent } from '@kavo/ui/inputs/search/search-header.component';
import { SearchInputComponent } from '@kavo/ui/inputs/search/search-input.component';
import { ChatListComponent } from './chat-list.component';
import { InboxSearchComponent } from './inbox-search.component';
import { InboxService } from './inbox.service';

/** The chats, the latest first, and the search for them, for people and for messages. */
@Component({
  selector: 'kavo-inbox',
  imports: [
    BannerComponent,
    ChatListComponent,
    FloatingActionButtonComponent,
    IconComponent,
    InboxSearchComponent,
    NetworkBannerComponent,
    SearchHeaderComponent,
    SearchInputComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-search-header
      [translatedTitle]="'CHAT.titleChatOverview' | translate"
      [hasShadow]="chatsScrolled() && !isSearching()"
      [hidden]="isSearching() && isSingleView()"
    >
      @if (!isSingleView()) {
        <button
          type="button"
          class="icon-btn small create"
          [attr.aria-label]="'CHAT.createChat' | translate"
          (click)="createChat()"
        >
          <kavo-icon class="s" name="add" />
        </button>
      }
    </kavo-search-header>
    @if (isSearching()) {
      <kavo-inbox-search [class.alone]="isSingleView()" [chats]="chats()" (closed)="setSearching(false)" />
    } @else {
      <kavo-chat-list
        [chats]="shown()"
        [class.with-button]="isSingleView()"
        (scrolled)="chatsScrolled.set($event)"
      >
        <kavo-search-input (click)="setSearching(true)" (keydown)="onFieldKey($event)" />
        <kavo-banner />
        <kavo-network-banner />
      </kavo-chat-list>
      @if (isSingleView()) {
        <kavo-floating-action-button [text]="'CHAT.chatFAB' | translate" (buttonClick)="createChat()" />
      }
    }
  `,
  styles: `
    :host {
      position: relative;
      display: flex;
      flex-direction: column;
      height: 100%;
      background: var(--bg-1);
    }

    .create {
      background: var(--theme-color-primary);
      color: var(--theme-color-primary-contrast);
    }

    @media (hover: hover) {
      .create:hover:enabled {
        background: var(--theme-color-primary-hover);
      }
    }

    kavo-search-input {
      padding: 10px 16px 12px;
    }

    /* No space above the field: the title's own line is higher than its letters. */
    .with-button kavo-search-input {
      padding-top: 0;
    }

    kavo-inbox-search {
      padding-top: 10px;
    }

    kavo-inbox-search.alone {
      padding-top: calc(10px + var(--safe-area-inset-top));
    }
  `,
  host: { '(document:keydown.escape)': 'onEscape($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class InboxComponent {
  readonly searchFocused = output<boolean>();

  private readonly dialogs = inject(DialogService);
  private readonly app = inject(ApplicationRef);
  private readonly injector = inject(Injector);
  private readonly list = viewChild(ChatListComponent);
  private readonly search = viewChild(InboxSearchComponent);
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly isSearching = signal(false);
  protected readonly chatsScrolled = signal(false);
  protected readonly chats = toSignal(inject(InboxService).orderedChats$, { requireSync: true });
  protected readonly shown = computed(() => this.chats().filter(({ isArchived }) => !isArchived));

  /** The next search begins anew. */
  cancelSearch(): void {
    this.search()?.cancel();
    this.setSearching(false);
  }

  protected setSearching(isSearching: boolean): void {
    if (this.isSearching() && !isSearching) {
      // The field before the list would begin the search again.
      afterNextRender(() => this.list()?.takeFocus(), { injector: this.injector });
    }
    this.isSearching.set(isSearching);
    this.chatsScrolled.set(false);
    this.searchFocused.emit(isSearching);
  }

  /** Whoever only passes the field on the way to the chats does not search. */
  protected onFieldKey({ key }: KeyboardEvent): void {
    if (!['Tab', 'Shift', 'Escape'].includes(key)) {
      this.setSearching(true);
      // The field of the search has the focus then, and gets the letter.
      this.app.tick();
    }
  }

  /** Unless it has closed something over the page. */
  protected onEscape(event: Event): void {
    if (!event.defaultPrevented) {
      this.setSearching(false);
      this.list()?.scrollToTop();
    }
  }

  protected createChat(): void {
    this.dialogs.modal(() => import('../creation/create-chat.component').then((m) => m.CreateChatComponent));
  }
}

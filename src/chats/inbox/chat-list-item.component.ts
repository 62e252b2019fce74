/*
 * Prepares what a row about one chat displays, and opens its options menu. Computed signals turn
 * the chat input into title, date, preview line and quiet state, while the partner of a private
 * chat is looked up in the users store and feeds both the quiet state and the menu. A null search
 * term marks an ordinary inbox row; any string, even an empty one, marks a search result. What is
 * chosen in the menu goes back to the options service, which also built the entries.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { isDeletedUser } from '@kavo/model/users/user';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { RelativeDatePipe } from '@kavo/translations/relative-date.pipe';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SearchHitsComponent } from '@kavo/ui/inputs/search/search-hits.component';
import { of, switchMap } from 'rxjs';
import { ChatListAvatarComponent } from './chat-list-avatar.component';
import { type ChatAction, ChatOptionsService } from './chat-options.service';
import { type InboxItem } from './inbox-item';
import { SearchResultUserNameComponent } from './search-result-user-name.component';

/** In milliseconds. Where there are no options, however long a press takes, it opens the chat. */
const [LONG_PRESS, NO_LONG_PRESS] = [500, 1e9];

/** One chat of the inbox, or of what was found there: then without options. */
@Component({
  selector: 'kavo-chat-list-item',
  imports: [
    ChatListAvatarComponent,
    CountBadgeComponent,
    IconComponent,
    LongPressDirective,
    RelativeDatePipe,
    RouterLink,
    RouterLinkActive,
    SearchHitsComponent,
    SearchResultUserNameComponent,
    TranslatePipe,
  ],
  templateUrl: './chat-list-item.component.html',
  styleUrl: './chat-list-item.component.scss',
  host: { '[class.with-options]': 'searchTerm() === null', '[class.menu-open]': 'isMenuOpen()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatListItemComponent {
  readonly chat = input.required<InboxItem>();
  readonly searchTerm = input<string | null>(null);

  private readonly users = inject(UsersFacade);
  private readonly texts = inject(TextService);
  private readonly results = inject(SearchResultService);
  private readonly options = inject(ChatOptionsService);
  private readonly optionsMenu = inject(OptionsMenuService);
  /**
   * With requireSync, toSignal throws unless the facade emits at once on subscription; in return
   * the signal has a value from the start.
   */
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly isMenuOpen = signal(false);

  /**
   * Null for a group, and for a private chat whose partner has no id; both skip the lookup and the
   * request for the user.
   */
  private readonly partnerId = computed(() => {
    const { info } = this.chat();
    return info.kind === 'private' ? info.userId : null;
  });
  /**
   * When the row is given another chat, switchMap drops the stream of the former partner. A null
   * id puts undefined in its place, so a group does not keep a partner from before.
   */
  protected readonly partner = toSignal(
    toObservable(this.partnerId).pipe(switchMap((id) => (id ? this.users.getUserById(id) : of(undefined)))),
  );
  protected readonly formattedChatTitle = computed(() =>
    this.results.convertTextWithSearchTerm(this.chat().info.name ?? '', this.searchTerm() ?? ''),
  );
  /**
   * An invalid date would make toISOString throw a RangeError, so a timestamp whose time is NaN
   * gives null. A time of 0 still counts as valid.
   */
  protected readonly dateString = computed(() => {
    const { timestamp } = this.chat();
    return isNaN(timestamp.getTime()) ? null : timestamp.toISOString();
  });
  /**
   * The larger threshold, 1e9 milliseconds, is more than eleven days.
   */
  protected readonly threshold = computed(() => (this.searchTerm() === null ? LONG_PRESS : NO_LONG_PRESS));
  /** Nobody writes there any more, or nobody has yet. */
  protected readonly isQuiet = computed(() => {
    // An author who is still being looked up does not make the row quiet yet. The partner is
    // checked besides the message, because a chat with a deleted partner may well end with the
    // actor's own message.
    const { lastMessage } = this.chat();
    return (
      lastMessage.kind === 'notExisting' ||
      lastMessage.kind === 'deleted' ||
      (lastMessage.kind === 'byDeleted' && !lastMessage.isUnknown) ||
      isDeletedUser(this.partner())
    );
  });
  private readonly lastMessage = computed((): { by?: string; text: string } => {
    const { lastMessage, info } = this.chat();
    // Names an author only in a group: "Ann" becomes "Ann:". In a private chat, or with an empty
    // or missing name, it gives undefined and the line is text alone.
    const by = (name?: string | null) => (name && info.kind === 'multi' ? `${name}:` : undefined);
    // There is no default on purpose of the types: each kind returns, so under strict null checks
    // a new kind without a case here does not compile.
    switch (lastMessage.kind) {
      case 'notExisting':
        return { text: this.texts.get('INBOX.noMessage') };
      case 'deleted':
        return { text: this.texts.get('CHAT.feed.messageDeleted') };
      case 'byActor':
        // previewOf puts this same text straight in front of the message, so it may end in a
        // space, which is cut off here where the two parts stand apart. The actor is named in
        // private chats too.
        return { by: this.texts.get('INBOX.you').trim(), text: lastMessage.previewText };
      case 'byOther':
        return { by: by(lastMessage.authorName), text: lastMessage.previewText };
      case 'byDeleted':
        // An empty name makes the helper return undefined, so nobody is called deleted while the
        // lookup is still going on.
        return {
          by: by(lastMessage.isUnknown ? '' : this.texts.get('USER.DELETED.name')),
          text: lastMessage.previewText,
        };
    }
  });
  /** The message decides where its line begins, for the end may be cut off; one without letters runs as the name does. */
  protected readonly preview = computed(() => {
    // \p{L} matches a letter of any script. With "Ann:" as author, the text "12!" has none and
    // gives the single text "Ann: 12!", whereas "ok" stays a part of its own beside the author.
    const { by, text } = this.lastMessage();
    return by && !/\p{L}/u.test(text) ? { text: `${by} ${text}` } : { by, text };
  });

  protected openOptions(anchor: HTMLElement, isPressed = false): void {
    const partnerId = this.partnerId();
    if (partnerId) {
      // Lists bring people without their phone numbers.
      this.users.requestUser(partnerId);
    }
    // Only a menu opened without a long press marks the row as open.
    this.isMenuOpen.set(!isPressed);
    // The entries are passed as a computed, not as a finished list, because the user requested
    // above may arrive after the menu has opened; a phone number then adds the call entry.
    this.optionsMenu
      .open(
        anchor,
        computed(() => this.options.optionsOf(this.chat(), { partner: this.partner(), isPressed })),
        { isPressed },
      )
      .subscribe((action) => {
        this.isMenuOpen.set(false);
        if (action) {
          // Chat and partner are read at the moment of choice, so the action works on their
          // present state and not on that of the opening. The cast holds because optionsOf builds
          // its entries with a ChatAction as their result.
          this.options.performAction(action as ChatAction, this.chat(), this.partner());
        }
      });
  }
}

import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { type User } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { UserItemComponent } from '@kavo/ui/people/user-item.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { MentionCandidates } from './mention-candidates';
import { roomAround } from './room-around';

const ROW_HEIGHT = 76;
const MAX_HEIGHT = 180;
const DISTANCE = 8;
/** How long the Enter key waits for an answer, in milliseconds. */
const LONGEST_WAIT = 1500;

/**
 * The people who can be mentioned, floating at the field that searches them. The focus stays in the field: this list
 * makes it a combobox and takes its keys while somebody is found.
 */
@Component({
  selector: 'kavo-user-list-mentions',
  imports: [TranslatePipe, UserItemComponent, UserListComponent],
  template: `
    <kavo-user-list
      role="listbox"
      [attr.aria-label]="'CHAT.people' | translate"
      [id]="id"
      [users]="candidates.users()"
      [loading]="candidates.isLoading()"
      [hasMore]="candidates.hasMore()"
      [userTemplateRef]="option"
      (loadMore)="candidates.loadMore()"
      (userSelected)="userSelected.emit($event)"
    />
    <ng-template #option let-user>
      <kavo-user-item
        role="option"
        [id]="optionId(user)"
        [class.active]="user === activeUser()"
        [attr.aria-selected]="user === activeUser()"
        (mousemove)="activeId.set(user.id)"
        [user]="user"
        [showReaction]="true"
      />
    </ng-template>
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 2;
      inset-inline: 0;
      display: flex;
      flex-direction: column;
      overflow: hidden;
      border-radius: var(--radius-control);
      background: var(--surface);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);
    }

    :host(.closed) {
      display: none;
    }

    /* Above a composer. */
    :host(.mentions) {
      inset-inline: 28px;
      max-width: 540px;
    }

    :host(.mentions.touch) {
      inset-inline: 0;
      max-width: none;
      border-end-start-radius: 0;
      border-end-end-radius: 0;
    }

    kavo-user-list {
      --ground: var(--surface);

      height: auto;
      min-height: 0;
    }
  `,
  providers: [MentionCandidates, PaginationStore],
  host: {
    '[class.mentions]': 'alignTop()',
    '[class.touch]': 'isTouched',
    '[class.closed]': '!isShown()',
    '[style.max-height.px]': 'height()',
    '[style.bottom]': 'bottom()',
    '[style.top]': 'top()',
    // The field keeps the focus, and a phone its keyboard.
    '(mousedown)': '$event.preventDefault()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserListMentionsComponent {
  /** The chat or group whose members are meant. */
  readonly parentId = input<string>();
  readonly searchString = input('');
  readonly isOpen = input(false);
  /** The element that one writes in. */
  readonly field = input<HTMLElement>();
  /** Keeps above a composer at the foot of the page; otherwise it goes above or below the element around it, as there is room. */
  readonly alignTop = input(false);
  /** The height of that composer. */
  readonly additionalHeight = input(0);
  readonly userSelected = output<User>();
  readonly dismissed = output();
  /** The Enter key was pressed while somebody was looked for, and nobody was found. */
  readonly nobodyFound = output();

  protected readonly candidates = inject(MentionCandidates);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly list = viewChild.required(UserListComponent, { read: ElementRef<HTMLElement> });

  protected readonly id = uniqueId('mention-candidates');
  protected readonly isTouched = isMobileDevice() || isNativeApp;
  protected readonly isShown = computed(() => this.isOpen() && this.candidates.users().length > 0);
  /** The one that keys or the mouse have moved to; a new search starts from who is named. */
  protected readonly activeId = linkedSignal<string | undefined>(() => {
    this.isOpen();
    this.searchString();
    return undefined;
  });
  /** Whom the Enter key takes. "Thanks @all" means nobody in hall 4, and is sent. */
  protected readonly activeUser = computed(
    () => this.candidates.users().find(({ id }) => id === this.activeId()) ?? this.candidates.firstNamed(),
  );

  /** What stood in the field when the Enter key was pressed, as long as that waits for somebody to be found. */
  private readonly entered = signal<string | null | undefined>(undefined);

  private readonly room = signal({ above: MAX_HEIGHT, below: 0 });
  private readonly isBelow = computed(
    () =>
      !this.alignTop() && this.room().above < MAX_HEIGHT + DISTANCE && this.room().below > this.room().above,
  );
  protected readonly height = computed(() => {
    const { length } = this.candidates.users();
    const room = this.isBelow() ? this.room().below : this.room().above;
    return Math.min(length < 3 ? length * ROW_HEIGHT : MAX_HEIGHT, room - DISTANCE);
  });
  protected readonly top = computed(() => (this.isBelow() ? `calc(100% + ${DISTANCE}px)` : null));
  protected readonly bottom = computed(() => {
    if (this.alignTop()) {
      return `${this.additionalHeight() + (this.isTouched ? 0 : DISTANCE)}px`;
    }
    return this.isBelow() ? null : `calc(100% + ${DISTANCE}px)`;
  });

  constructor() {
    effect(() => this.candidates.connect(this.parentId()));
    effect(() => {
      this.candidates.search(this.searchString());
      this.list().nativeElement.scrollTop = 0;
    });
    effect((onCleanup) => {
      if (this.entered() !== undefined) {
        const isDecided = !this.isOpen() || !this.candidates.isAwaited();
        const timer = setTimeout(() => this.endEnter(), isDecided ? 0 : LONGEST_WAIT);
        onCleanup(() => clearTimeout(timer));
      }
    });
    effect((onCleanup) => {
      const listening = new AbortController();
      // This list takes the keys before the editor does.
      const options = { capture: true, signal: listening.signal };
      this.field()?.addEventListener('keydown', (event) => this.onKey(event), options);
      // A click may lead to the next conversation.
      this.field()?.addEventListener('blur', () => this.endEnter(), options);
      onCleanup(() => listening.abort());
    });
    effect(() => {
      const field = this.field();
      if (field) {
        field.role = 'combobox';
        field.ariaHasPopup = 'listbox';
        field.ariaAutoComplete = 'list';
        field.ariaExpanded = String(this.isShown());
        field.setAttribute('aria-controls', this.id);
        const active = this.isShown() && this.activeUser();
        field.setAttribute('aria-activedescendant', active ? this.optionId(active) : '');
      }
    });
    afterRenderEffect(() => {
      const anchor = this.isShown() && (this.alignTop() ? this.element : this.element.offsetParent);
      if (anchor instanceof HTMLElement) {
        const { above, below } = roomAround(anchor);
        // The list itself ends where its composer starts.
        this.room.set({ above: this.alignTop() ? above + anchor.offsetHeight : above, below });
      }
    });
  }

  protected optionId(user: User): string {
    return `${this.id}-${user.id}`;
  }

  private onKey(event: KeyboardEvent): void {
    // In Safari the word has ended already when the Enter key that ended it comes, with this code.
    const isComposing = event.isComposing || event.keyCode === 229;
    const isEnter = event.key === 'Enter' && !event.shiftKey && !isComposing && !this.isTouched;
    if (isEnter && this.isOpen() && !this.activeUser() && this.candidates.isAwaited()) {
      stopEvent(event);
      this.entered.set(this.field()?.textContent);
      return;
    }
    // Whoever types on has meant to be done.
    this.endEnter();
    const user = this.activeUser();
    const actions: Partial<Record<string, () => void>> = {
      ArrowDown: () => this.move(1),
      ArrowUp: () => this.move(-1),
      Enter: user && (() => this.userSelected.emit(user)),
      Escape: () => this.dismissed.emit(),
    };
    const action = actions[event.key];
    // While an input method shows words to choose from, the keys are its own.
    if (action && this.isShown() && !isComposing) {
      stopEvent(event);
      action();
    }
  }

  /** Sent at once, "@den" would reach everybody but Deniz, who is still being looked for. */
  private endEnter(): void {
    const entered = this.entered();
    this.entered.set(undefined);
    // It may show another conversation by now.
    if (entered === undefined || entered !== this.field()?.textContent) {
      return;
    }
    const user = this.isShown() ? this.activeUser() : undefined;
    if (user) {
      this.userSelected.emit(user);
    } else {
      this.nobodyFound.emit();
    }
  }

  private move(step: 1 | -1): void {
    const candidates = this.candidates.users();
    const next = candidates[candidates.findIndex((user) => user === this.activeUser()) + step];
    if (next) {
      this.activeId.set(next.id);
      document.getElementById(this.optionId(next))?.scrollIntoView({ block: 'nearest' });
    }
  }
}

import { NgTemplateOutlet } from '@angular/common';
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  HostAttributeToken,
  inject,
  input,
  output,
  signal,
  type TemplateRef,
  untracked,
  viewChild,
} from '@angular/core';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '../feedback/load-failed.component';
import { tellResults } from '../inputs/search/tell-results';
import { BlurOnDragDirective } from './blur-on-drag.directive';
import { UserItemComponent } from './user-item.component';

/** Larger text makes all rows higher alike. */
const LEAST_ROW_HEIGHT = 72;
/** Rows that are kept above and below those in sight. */
const BUFFER = 5;

/**
 * People in rows, loaded page by page by the host; only the rows near the visible part exist. With the role
 * `listbox` and a name on the element, its rows are options, which bring their role with their template.
 */
@Component({
  selector: 'kavo-user-list',
  imports: [LoadFailedComponent, NgTemplateOutlet, TranslatePipe, UserItemComponent],
  hostDirectives: [BlurOnDragDirective],
  template: `
    <ng-content select="kavo-user-list-start, [kavoUserListStart]" />
    <div
      #rows
      class="rows"
      [attr.role]="isListbox || !users().length ? null : 'list'"
      [style.height.px]="users().length * rowHeight()"
      [style.padding-top.px]="start() * rowHeight()"
    >
      @for (user of nearUsers(); track user.id) {
        <div
          class="entry"
          [style.min-height.px]="rowHeight()"
          [attr.data-user]="user.id"
          [attr.role]="isListbox ? null : 'listitem'"
          [attr.aria-posinset]="isListbox ? null : start() + $index + 1"
          [attr.aria-setsize]="isListbox ? null : hasMore() ? -1 : users().length"
        >
          <ng-container
            [ngTemplateOutlet]="userTemplateRef() ?? plainRow"
            [ngTemplateOutletContext]="{ $implicit: user }"
          />
          @if (!isListbox) {
            <button
              type="button"
              [attr.aria-label]="nameOf(user) ?? ('USER.DELETED.name' | translate)"
            ></button>
          }
        </div>
      }
    </div>
    @if (loading()) {
      <div aria-hidden="true">
        @for (placeholder of [1, 2, 3]; track placeholder) {
          <kavo-user-item [user]="undefined" />
        }
      </div>
    } @else if (hasFailed()) {
      <kavo-load-failed (retry)="retry.emit()" />
    } @else if (searchTerm() && hasMore() === false && !users().length) {
      <p>{{ 'SEARCH.noResultsPlaceholder' | translate }}</p>
    }
    <ng-template #plainRow let-user>
      <kavo-user-item [user]="user" [showReaction]="showReaction()" [isAdmin]="isAdmin(user)" />
    </ng-template>
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      height: 100%;
      padding-inline: var(--list-margin, 0);
      padding-bottom: calc(0.25rem + env(safe-area-inset-bottom));
    }

    .entry {
      position: relative;
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      cursor: pointer;
    }

    p {
      max-width: 280px;
      margin: 32px auto;
      color: var(--text-medium);
      text-align: center;
      text-wrap: balance;
    }

    /* For keys and screen readers. The pointer meets the row below, which may hold more buttons. */
    button {
      position: absolute;
      inset: 0;
      pointer-events: none;

      &:focus-visible {
        outline-offset: -2px;
      }
    }
  `,
  host: {
    class: 'scroll',
    tabindex: '-1',
    '(scroll)': 'measure()',
    '(click)': 'choose($event)',
    '(keydown.arrowDown)': 'step($event, 1)',
    '(keydown.arrowUp)': 'step($event, -1)',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserListComponent<Item extends User = User> {
  readonly users = input<readonly Item[]>([]);
  readonly hasMore = input<boolean | undefined>(true);
  readonly loading = input(false);
  readonly hasFailed = input(false);
  /** What the rows were found for. */
  readonly searchTerm = input<string | null>('');
  /** A row of the host's own; it gets the user. */
  readonly userTemplateRef = input<TemplateRef<{ $implicit: Item }>>();
  /** How to tell an administrator: by this value in the field `key` of the record. */
  readonly showAdmin = input<{ key: string | null; value: unknown }>({ key: null, value: null });
  /** A click turns the `selected` of a user on or off: the records must be the host's own. */
  readonly multiple = input(false);
  readonly showReaction = input(false);
  readonly userSelected = output<Item>();
  readonly loadMore = output();
  readonly retry = output();

  protected readonly rowHeight = signal(LEAST_ROW_HEIGHT);
  protected readonly isListbox = inject(new HostAttributeToken('role'), { optional: true }) === 'listbox';
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly rows = viewChild.required<ElementRef<HTMLElement>>('rows');
  /** Of the rows in sight, the first one and the one after the last. */
  private readonly firstInSight = signal(0);
  private readonly endOfSight = signal(0);

  protected readonly start = computed(() =>
    Math.max(0, Math.min(this.firstInSight(), this.users().length) - BUFFER),
  );
  protected readonly nearUsers = computed(() => this.users().slice(this.start(), this.endOfSight() + BUFFER));
  private readonly isEndInSight = computed(
    () => this.endOfSight() > 0 && this.endOfSight() >= this.users().length,
  );
  /** For which users the next page was asked for: one that failed is not asked for at once again. */
  private askedFor?: readonly Item[];

  constructor() {
    tellResults(this.searchTerm, () =>
      this.loading() || this.hasFailed() ? undefined : this.users().length,
    );
    const observer = new ResizeObserver(() => {
      // Those who are picked may take their place from this list: one goes on with the row that one has picked.
      this.focusedRow()?.scrollIntoView({ block: 'nearest' });
      this.measure();
    });
    observer.observe(this.element);
    inject(DestroyRef).onDestroy(() => observer.disconnect());

    let former: { users: readonly Item[]; term?: string | null } = { users: [] };
    afterRenderEffect(() => {
      const users = this.users();
      const term = untracked(this.searchTerm);
      if (term === former.term) {
        untracked(() => this.keepPlace(former.users, users));
      } else {
        // Whoever types another word looks at the first hits first.
        this.element.scrollTop = 0;
      }
      former = { users, term };
      // What stands above the rows may have come or gone with them.
      this.measure();
    });
    effect(() => {
      const users = this.users();
      if (!this.isEndInSight()) {
        this.askedFor = undefined;
      } else if (this.hasMore() && !this.loading() && this.askedFor !== users) {
        this.askedFor = users;
        this.loadMore.emit();
      }
    });
  }

  /** Those in sight stay where they are when others above them come or go. */
  private keepPlace(former: readonly Item[], users: readonly Item[]): void {
    // Whoever shows the list may have scrolled it to its top just now.
    const first = this.element.scrollTop > 0 ? this.firstInSight() : 0;
    const placeOf = (id: string) => users.findIndex((user) => user.id === id);
    const held = first > 0 ? former.slice(first).find(({ id }) => placeOf(id) >= 0) : undefined;
    if (held) {
      this.element.scrollTop += (placeOf(held.id) - former.indexOf(held)) * this.rowHeight();
    }
  }

  protected measure(): void {
    const { scrollTop, clientHeight } = this.element;
    const rows = this.rows().nativeElement;
    const heights = this.drawnRows().map((row) => row.offsetHeight);
    const height = Math.max(this.rowHeight(), ...heights);
    this.rowHeight.set(height);
    const top = scrollTop - rows.offsetTop;
    this.firstInSight.set(Math.floor(top / height));
    this.endOfSight.set(Math.ceil((top + clientHeight) / height));
    const focused = this.focusedRow();
    if (focused && !this.isInSight(focused)) {
      // The next key would press what nobody sees, or whatever gets the focus once the row is gone.
      this.element.focus({ preventScroll: true });
    }
  }

  protected choose({ target }: Event): void {
    const id = entryOf(target)?.dataset['user'];
    const user = this.users().find((user) => user.id === id);
    if (user) {
      if (this.multiple()) {
        const record = user as { selected?: boolean };
        record.selected = !record.selected;
      }
      this.userSelected.emit(user);
    }
  }

  /** From the list itself, which has the focus when its row was scrolled away, one goes on among those in sight. */
  protected step(event: Event, direction: 1 | -1): void {
    const entry = entryOf(event.target);
    const inSight = this.drawnRows().filter((row) => this.isInSight(row));
    const [next, previous] =
      event.target === this.element
        ? [inSight[0], inSight.at(-1)]
        : [entry?.nextElementSibling, entry?.previousElementSibling];
    const target = (direction === 1 ? next : previous)?.querySelector<HTMLElement>(
      '[role="option"], :scope > button',
    );
    if (target) {
      event.preventDefault();
      target.focus();
    }
  }

  private drawnRows(): HTMLElement[] {
    return [...this.rows().nativeElement.children] as HTMLElement[];
  }

  private focusedRow(): HTMLElement | undefined {
    return this.drawnRows().find((row) => row.contains(document.activeElement));
  }

  private isInSight({ offsetTop, offsetHeight }: HTMLElement): boolean {
    const { scrollTop, clientHeight } = this.element;
    return offsetTop + offsetHeight > scrollTop && offsetTop < scrollTop + clientHeight;
  }

  protected nameOf(user: User): string | null {
    return isNormalUser(user) ? user.displayName : null;
  }

  protected isAdmin(user: Item): boolean {
    const { key, value } = this.showAdmin();
    return key !== null && Object.entries(user).some(([name, own]) => name === key && own === value);
  }
}

const entryOf = (target: EventTarget | null) =>
  target instanceof Element ? target.closest<HTMLElement>('.entry') : null;

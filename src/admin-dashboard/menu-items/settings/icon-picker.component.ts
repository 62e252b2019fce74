/*
 * Offers a text field with a list below it, so that an icon's name can be typed or picked. What is
 * typed lives in a signal of its own and lies over the icon that the parent passes in; the text
 * shown, and from it the suggestions, follow from these two. The picker stores no choice: it emits
 * the name and shows it once the parent hands it back through the input. The focus stays in the
 * field while the arrow keys move a highlighted index through the list.
 */
import { CdkConnectedOverlay, CdkOverlayOrigin } from '@angular/cdk/overlay';
import { ChangeDetectionStrategy, Component, computed, input, output, signal } from '@angular/core';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { asIcon, MENU_ITEM_ICON_NAMES } from './menu-item-icon-names';

/** An icon by its name, typed or chosen from those that begin with what is typed. */
@Component({
  selector: 'kavo-icon-picker',
  imports: [CdkConnectedOverlay, CdkOverlayOrigin, IconComponent],
  template: `
    <span class="lead">
      @if (asIcon(icon()); as name) {
        <kavo-icon [name]="name" />
      }
    </span>
    <label class="field-box" cdkOverlayOrigin #origin="cdkOverlayOrigin">
      <input
        #field
        role="combobox"
        autocomplete="off"
        autocapitalize="none"
        spellcheck="false"
        aria-autocomplete="list"
        aria-label="Icon"
        [value]="text()"
        [attr.aria-expanded]="isOpen()"
        [attr.aria-controls]="isOpen() ? id : null"
        [attr.aria-activedescendant]="isOpen() && active() >= 0 ? id + '-' + active() : null"
        (focus)="field.select()"
        (click)="isOpen.set(true)"
        (input)="onChange(field.value)"
        (blur)="leave()"
        (keydown)="onKey($event)"
      />
      <span>Icon</span>
    </label>
    <ng-template
      cdkConnectedOverlay
      [cdkConnectedOverlayOrigin]="origin"
      [cdkConnectedOverlayOpen]="isOpen()"
      [cdkConnectedOverlayWidth]="field.offsetWidth"
      [cdkConnectedOverlayDisableClose]="true"
    >
      <div class="menu" role="listbox" aria-label="Icon" [id]="id" (mousedown)="$event.preventDefault()">
        @for (name of suggestions(); track name; let index = $index) {
          <button
            type="button"
            role="option"
            tabindex="-1"
            [id]="id + '-' + index"
            [class.active]="index === active()"
            [attr.aria-selected]="name === icon()"
            (click)="choose(name)"
          >
            @if (name) {
              <kavo-icon [name]="name" />{{ name }}
            } @else {
              --
            }
          </button>
        }
      </div>
    </ng-template>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 16px;
    }

    .field-box {
      flex: 1;
      min-width: 0;
    }

    .menu {
      width: 100%;
      max-height: 304px;
      overflow: hidden auto;
    }

    .active {
      background: var(--gray-100);
    }

    @media (forced-colors: active) {
      .active {
        outline: 2px solid;
        outline-offset: -2px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class IconPickerComponent {
  readonly icon = input('');
  /** A whole name, or nothing for none. */
  readonly iconChange = output<string>();

  protected readonly id = uniqueId('icons');
  protected readonly asIcon = asIcon;
  /**
   * Undefined while nobody is typing, which lets the icon of the parent show. An empty string
   * counts as typed: the field stays empty and every icon is suggested.
   */
  private readonly typed = signal<string | undefined>(undefined);
  protected readonly text = computed(() => this.typed() ?? this.icon());
  /**
   * The empty name comes first, so the list is never empty, and its row at index 0 takes the icon
   * away.
   */
  protected readonly suggestions = computed(() => ['' as const, ...filterIcons(this.text())]);
  protected readonly isOpen = signal(false);
  /**
   * An index into the suggestions, or -1 for no row. Typing sets it back, because the rows change
   * under it.
   */
  protected readonly active = signal(-1);

  protected onChange(text: string): void {
    this.typed.set(text);
    this.active.set(-1);
    this.isOpen.set(true);
    // Only a whole name goes out while somebody types. Emptying the field emits nothing; the icon
    // is taken away by choosing the empty row.
    const name = MENU_ITEM_ICON_NAMES.find((each) => each === text.trim().toLowerCase());
    if (name) {
      this.emit(name);
    }
  }

  protected choose(name: string): void {
    this.emit(name);
    this.typed.set(undefined);
    this.isOpen.set(false);
  }

  /** What names no icon is forgotten. */
  protected leave(): void {
    this.typed.set(undefined);
    this.isOpen.set(false);
  }

  protected onKey(event: KeyboardEvent): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    // Compared with undefined below, not tested for truth, since the empty name is a choice as
    // well.
    const chosen = this.isOpen() ? this.suggestions()[this.active()] : undefined;
    if (step) {
      this.move(step);
    } else if (event.key === 'Enter' && chosen !== undefined) {
      this.choose(chosen);
    } else if (['Enter', 'Escape'].includes(event.key) && this.isOpen()) {
      // Neither sends nor closes the dialog around it.
      this.isOpen.set(false);
    } else {
      // Leaves before preventDefault, so other keys keep their effect in the browser, and so does
      // Enter when the list is closed.
      return;
    }
    event.preventDefault();
  }

  private move(step: number): void {
    const { length } = this.suggestions();
    // A closed list starts without a row, whatever was highlighted in it before.
    const from = this.isOpen() ? this.active() : -1;
    this.isOpen.set(true);
    // With 5 rows, down from 4 gives (4 + 1 + 5) % 5 = 0, and up from 0 gives 4. From -1, down
    // gives 0, but up would give 3, so the last row is set directly.
    this.active.set(from < 0 && step < 0 ? length - 1 : (from + step + length) % length);
    // The rows of a list that opens just now are not in the document yet, so scrolling waits for a
    // later turn.
    setTimeout(() =>
      document.getElementById(`${this.id}-${this.active()}`)?.scrollIntoView({ block: 'nearest' }),
    );
  }

  private emit(name: string): void {
    if (name !== this.icon()) {
      this.iconChange.emit(name);
    }
  }
}

export function filterIcons(text: string) {
  return MENU_ITEM_ICON_NAMES.filter((name) => name.startsWith(text.trim().toLowerCase()));
}

import {
  afterNextRender,
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  model,
  output,
  viewChild,
} from '@angular/core';
import { isIosDevice, isIosNative } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../../icon/icon.component';

/** By then the keyboard of an iPhone has risen; before that it forgets the selection. */
const KEYBOARD_RISE = 400;

@Component({
  selector: 'kavo-search-input',
  imports: [IconComponent, TranslatePipe],
  template: `
    @if (hasCancelButton() && searchFocused()) {
      <button
        type="button"
        class="icon-btn accent"
        [attr.aria-label]="'SPOKEN.back' | translate"
        (click)="onCancelPress()"
      >
        <kavo-icon class="way" name="arrow_back" />
      </button>
    }
    <div class="search">
      <kavo-icon name="search" />
      <input
        #field
        type="search"
        autocomplete="off"
        [attr.aria-label]="'SEARCH.placeholder' | translate"
        [placeholder]="'SEARCH.placeholder' | translate"
        [value]="searchTerm()"
        (input)="searchTerm.set(field.value)"
        (focus)="searchFocused.set(true); isFocused.emit(true)"
      />
      @if (searchTerm()) {
        <button
          type="button"
          animate.enter="fade-in"
          [attr.aria-label]="'SPOKEN.clearSearch' | translate"
          (click)="clearSearch()"
        >
          <kavo-icon name="close" />
        </button>
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
      min-width: 0;
    }

    .search {
      flex: 1;
      min-width: 0;
    }

    .search > button {
      display: grid;
      border-radius: 50%;
    }

    .icon-btn {
      margin: -4px -4px -4px -12px;
    }
  `,
  host: { '(keydown.escape)': 'onEscape($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchInputComponent {
  readonly searchTerm = model('');
  readonly searchFocused = model(false);
  /** Shows a way back while the search is on. */
  readonly hasCancelButton = input(false, { transform: booleanAttribute });
  readonly isFocused = output<boolean>();
  readonly cancelPressed = output();
  readonly clearClicked = output();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  constructor() {
    afterNextRender(() => this.searchFocused() && this.focus());
  }

  focus(): void {
    this.field().nativeElement.focus();
    this.searchFocused.set(true);
  }

  select(): void {
    this.focus();
    const select = () => this.field().nativeElement.select();
    if (isIosNative || isIosDevice) {
      setTimeout(select, KEYBOARD_RISE);
    } else {
      select();
    }
  }

  blur(): void {
    this.hideKeyboard();
    this.searchFocused.set(false);
    this.isFocused.emit(false);
  }

  hideKeyboard(): void {
    this.field().nativeElement.blur();
  }

  cancelSearch(): void {
    this.searchTerm.set('');
    this.blur();
  }

  protected clearSearch(): void {
    this.searchTerm.set('');
    this.clearClicked.emit();
    this.focus();
  }

  protected onCancelPress(): void {
    this.cancelPressed.emit();
    this.cancelSearch();
  }

  /** An empty field leaves the key to the page. A search without a way back goes on with the next term. */
  protected onEscape(event: Event): void {
    if (this.searchTerm()) {
      stopEvent(event);
      this.onCancelPress();
      if (!this.hasCancelButton()) {
        this.focus();
      }
    }
  }
}

import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Asks for the address of a link or a video, beside the words that it is for. */
@Component({
  selector: 'kavo-address-prompt',
  imports: [TranslatePipe],
  template: `
    <!-- In Safari buttons take no focus: the prompt would be left, and gone before the click. -->
    <form (submit)="save($event)" (mousedown)="$event.target === field || $event.preventDefault()">
      <input
        #field
        type="text"
        inputmode="url"
        dir="ltr"
        autocapitalize="off"
        autocomplete="off"
        spellcheck="false"
        [attr.aria-label]="label() | translate"
        [attr.aria-invalid]="isRefused()"
        [placeholder]="example()"
        [value]="address()"
      />
      <button class="btn small text">{{ 'GLOBAL.SAVE' | translate }}</button>
      @if (address()) {
        <button type="button" class="btn small text danger" (click)="removed.emit()">
          {{ 'GLOBAL.DELETE' | translate }}
        </button>
      }
      @if (isRefused()) {
        <small role="alert">{{ 'EDITOR.addressRefused' | translate }}</small>
      }
    </form>
  `,
  styles: `
    :host {
      position: absolute;
      z-index: 1;
      width: min(400px, 100%);
      animation: appear var(--motion-enter);
    }

    form {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 4px;
      padding: 8px;
      border-radius: var(--radius-control);
      background: var(--surface);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);
    }

    input {
      flex: 1;
      min-width: 120px;
      height: 40px;
      padding: 0 12px;
      border-radius: 8px;
      outline: 0;
      box-shadow: inset 0 0 0 1px var(--gray-400);

      &::placeholder {
        color: var(--gray-500);
        opacity: 1;
      }

      &:focus {
        box-shadow: inset 0 0 0 2px var(--theme-color-primary-text);
      }

      &[aria-invalid='true'] {
        box-shadow: inset 0 0 0 2px var(--warn);
      }
    }

    small {
      flex-basis: 100%;
      padding: 0 12px 4px;
      color: var(--warn);
      font: var(--font-caption);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressPromptComponent {
  readonly label = input.required<Text>();
  readonly address = input('');
  readonly example = input('');
  /** The last address led nowhere. */
  readonly isRefused = input(false);
  /** For a link that is only being passed by, the text keeps the focus. */
  readonly takesFocus = input(false);
  readonly saved = output<string>();
  readonly removed = output();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  /** As it stands in the field now. */
  get written(): string {
    return this.field().nativeElement.value.trim();
  }

  constructor() {
    afterNextRender(() => {
      if (this.takesFocus()) {
        this.field().nativeElement.focus();
      }
    });
  }

  protected save(event: Event): void {
    stopEvent(event);
    this.saved.emit(this.written);
  }
}

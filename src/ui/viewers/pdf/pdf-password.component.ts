/*
 * Shows a small form that asks for a password and hands the typed text to its parent. It does not
 * check the answer: the parent does, and sets `wasWrong` to have the error shown for another try.
 * The trap moves the focus into the form at once and keeps Tab within it.
 */
import { CdkTrapFocus } from '@angular/cdk/a11y';
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** Asks for the password of a protected document. */
@Component({
  selector: 'kavo-pdf-password',
  imports: [CdkTrapFocus, TranslatePipe],
  template: `
    <form cdkTrapFocus cdkTrapFocusAutoCapture (submit)="$event.preventDefault(); answered.emit(field.value)">
      <p id="pdf-password">{{ 'PDF.password' | translate }}</p>
      <label class="field-box" [class.error]="wasWrong()">
        <span>{{ 'LOGIN.password' | translate }}</span>
        <input #field type="password" autocomplete="off" required aria-describedby="pdf-password" />
        @if (wasWrong()) {
          <small role="alert">{{ 'PDF.wrongPassword' | translate }}</small>
        }
      </label>
      <button type="submit" class="btn primary">{{ 'PDF.open' | translate }}</button>
    </form>
  `,
  styles: `
    :host {
      --field-ground: var(--surface);

      position: absolute;
      top: calc(25 * var(--vh));
      left: 50%;
      z-index: 1;
      width: clamp(232px, 100vw - 5rem, 296px);
      padding: 24px;
      border-radius: var(--radius-dialog);
      background: var(--surface);
      color: var(--text);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);
      translate: -50%;
    }

    form {
      display: grid;
      gap: 20px;
    }

    p {
      text-align: center;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PdfPasswordComponent {
  readonly wasWrong = input(false);
  /**
   * Not told for an empty field, since `required` stops the browser before `submit` fires. The
   * template prevents the default of that event, which would load the page anew.
   */
  readonly answered = output<string>();
}

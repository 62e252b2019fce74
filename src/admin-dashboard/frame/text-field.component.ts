import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { uniqueId } from '@kavo/platform/page/unique-id';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { MaxLengthDirective } from '@kavo/ui/inputs/max-length.directive';
import { switchMap } from 'rxjs';

/** Blanks alone are no name. */
export const nameValidators = [Validators.required, Validators.pattern(/\S/)];

/** A name or a description. What is wrong with it is told once somebody has been there. */
@Component({
  selector: 'kavo-text-field',
  imports: [MaxLengthDirective, ReactiveFormsModule, TranslatePipe],
  template: `
    <label class="field-box" [class.error]="isWrong()" [htmlFor]="id">
      @if (isLong()) {
        <textarea
          rows="4"
          dir="auto"
          [id]="id"
          [attr.aria-describedby]="id + '-error'"
          [attr.aria-invalid]="isWrong()"
          [attr.maxlength]="isStored() ? room() : null"
          [formControl]="control()"
          [kavoMaxLength]="longest()"
        ></textarea>
      } @else {
        <input
          cdkFocusInitial
          dir="auto"
          autocomplete="off"
          [id]="id"
          [attr.aria-describedby]="id + '-error'"
          [attr.aria-invalid]="isWrong()"
          [attr.maxlength]="isStored() ? room() : null"
          [formControl]="control()"
          [kavoMaxLength]="longest()"
        />
      }
      <span>{{ label() | translate }}</span>
      <small aria-live="polite" [id]="id + '-error'">
        @if (isWrong()) {
          @if (control().hasError('maxlength')) {
            {{ tooLong() | translate }}
            <ng-content />
          } @else if (empty(); as text) {
            {{ text | translate }}
          }
        }
      </small>
    </label>
  `,
  styles: `
    textarea {
      resize: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TextFieldComponent {
  readonly label = input.required<Text>();
  readonly control = input.required<FormControl<string>>();
  /** From so many characters on it is too long; nobody can type more. */
  readonly room = input.required<number>();
  /** It holds what was stored, which may be longer than that and is never cut. */
  readonly isStored = input(false);
  /** With more about it, if need be, as content. */
  readonly tooLong = input.required<Text>();
  readonly empty = input<Text | undefined>('ADMIN_DASHBOARD.GROUP.errorEmpty');
  /** Has several lines. */
  readonly isLong = input(false);

  protected readonly longest = computed(() => (this.isStored() ? Infinity : this.room()));
  protected readonly id = uniqueId('text-field');
  private readonly lastEvent = toSignal(toObservable(this.control).pipe(switchMap(({ events }) => events)));
  protected readonly isWrong = computed(() => {
    this.lastEvent();
    const { invalid, touched, dirty } = this.control();
    return invalid && (touched || dirty);
  });
}

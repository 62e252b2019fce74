import { Directive, forwardRef, input } from '@angular/core';
import { type AbstractControl, NG_VALIDATORS, type ValidationErrors, type Validator } from '@angular/forms';
import { charactersOf } from '@kavo/platform/text/characters';

/**
 * Cuts a text to so many characters, counted as people see them. A text that has just this length is reported too:
 * whoever allows 50 says 51.
 */
@Directive({
  selector: '[kavoMaxLength]',
  providers: [{ provide: NG_VALIDATORS, useExisting: forwardRef(() => MaxLengthDirective), multi: true }],
})
export class MaxLengthDirective implements Validator {
  readonly kavoMaxLength = input.required<number>();
  /** The text is cut, and its length never reported. */
  readonly noValidate = input(false);

  validate(control: AbstractControl<string | null | undefined>): ValidationErrors | null {
    const characters = charactersOf(control.value ?? '');
    if (characters.length > this.kavoMaxLength()) {
      // This validates once more, now at the limit.
      control.setValue(characters.slice(0, this.kavoMaxLength()).join(''));
    }
    return characters.length >= this.kavoMaxLength() && !this.noValidate() ? { maxlength: true } : null;
  }
}

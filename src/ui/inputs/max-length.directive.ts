import { Directive, ElementRef, forwardRef, inject, input } from '@angular/core';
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

  private readonly field =
    inject<ElementRef<HTMLInputElement | HTMLTextAreaElement>>(ElementRef).nativeElement;

  validate(control: AbstractControl<string | null | undefined>): ValidationErrors | null {
    const text = control.value ?? '';
    const { length } = charactersOf(text);
    if (length > this.kavoMaxLength()) {
      this.cut(control, text, length - this.kavoMaxLength());
    }
    return length >= this.kavoMaxLength() && !this.noValidate() ? { maxlength: true } : null;
  }

  /** A full text takes no more letters, wherever they are typed, but keeps its end. */
  private cut(control: AbstractControl, text: string, excess: number): void {
    const { field } = this;
    const isTyped = document.activeElement === field && field.value === text;
    const caret = (isTyped && field.selectionStart) || text.length;
    const kept = charactersOf(text.slice(0, caret)).slice(0, -excess).join('');
    // This validates once more, now at the limit.
    control.setValue(kept + text.slice(caret));
    if (isTyped) {
      field.setSelectionRange(kept.length, kept.length);
    }
  }
}

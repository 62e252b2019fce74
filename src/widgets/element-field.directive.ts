/*
 * Carries values between an Angular form control and a custom element. The form calls writeValue
 * and setDisabledState, which set properties of the element. The element fires valueChange and
 * focusout, which go back through the functions that the form has registered.
 */
import { Directive, ElementRef, forwardRef, inject } from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';

/** Makes a field of the design system one of an Angular form. */
@Directive({
  selector: '[kavoElementField]',
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => ElementFieldDirective), multi: true },
  ],
  host: { '(valueChange)': 'tell($any($event))', '(focusout)': 'leave()' },
})
export class ElementFieldDirective implements ControlValueAccessor {
  private readonly element =
    inject<ElementRef<HTMLElement & Record<string, unknown>>>(ElementRef).nativeElement;
  /**
   * Unset until the form registers its function; tell() drops a change that comes earlier.
   */
  private change?: (value: unknown) => void;
  protected leave = (): void => undefined;

  writeValue(value: unknown): void {
    // Elements with a checked property take the value there, others in value. Null, as after a
    // reset, becomes false or undefined, while 0 and '' pass unchanged.
    if ('checked' in this.element) {
      this.element['checked'] = value ?? false;
    } else {
      this.element['value'] = value ?? undefined;
    }
  }

  registerOnChange(change: (value: unknown) => void): void {
    this.change = change;
  }

  registerOnTouched(leave: () => void): void {
    this.leave = leave;
  }

  setDisabledState(isDisabled: boolean): void {
    this.element['disabled'] = isDisabled;
  }

  /** The parts of a field tell of their changes as well. */
  protected tell({ target, detail }: CustomEvent<unknown>): void {
    // An event bubbling up from an option inside a select has the option as its target, and its
    // detail must not replace the value of the whole field.
    if (target === this.element) {
      this.change?.(detail);
    }
  }
}

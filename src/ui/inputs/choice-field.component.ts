import { CdkTextareaAutosize } from '@angular/cdk/text-field';
import {
  ChangeDetectionStrategy,
  Component,
  effect,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { toSingleLine } from '@kavo/platform/text/single-line';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '../icon/icon.component';
import { MaxLengthDirective } from './max-length.directive';

/** One answer of a survey that is being written. */
@Component({
  selector: 'kavo-choice-field',
  imports: [CdkTextareaAutosize, IconComponent, MaxLengthDirective, ReactiveFormsModule, TranslatePipe],
  templateUrl: './choice-field.component.html',
  styleUrl: './choice-field.component.scss',
  host: { '(click)': 'setFocus()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceFieldComponent {
  readonly textValue = input<string>();
  /** In characters as people see them. */
  readonly maxChar = input(50);
  /** Allows to change the text too. */
  readonly canRemove = input(false);
  readonly disabled = input(false);

  protected readonly text = new FormControl('', { nonNullable: true });

  readonly closeIcon = output();
  readonly textUpdated = output<string>();
  /** The Enter key was pressed in the text. */
  readonly entered = output();
  readonly modelChange = outputFromObservable(this.text.valueChanges);

  private readonly field = viewChild<ElementRef<HTMLTextAreaElement>>('field');

  constructor() {
    effect(() => this.text.setValue(this.textValue() ?? '', { emitEvent: false }));
  }

  setFocus(): void {
    this.field()?.nativeElement.focus();
  }

  protected onEnter(event: Event): void {
    event.preventDefault();
    const { isComposing, keyCode } = event as KeyboardEvent;
    // With an input method it may only end a word; in Safari that has ended already, and the key has this code.
    if (!isComposing && keyCode !== 229) {
      this.entered.emit();
    }
  }

  protected leaveField(): void {
    const text = toSingleLine(this.text.value);
    this.text.setValue(text, { emitEvent: false });
    this.textUpdated.emit(text);
  }
}

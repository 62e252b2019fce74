import { CdkTextareaAutosize } from '@angular/cdk/text-field';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  type ElementRef,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { toSingleLine } from '@kavo/platform/text/single-line';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SkeletonComponent } from '../feedback/skeleton.component';
import { IconComponent } from '../icon/icon.component';
import { MaxLengthDirective } from './max-length.directive';

/** One answer of a survey: to vote for, with its share of the votes, or being written. */
@Component({
  selector: 'kavo-choice',
  imports: [
    CdkTextareaAutosize,
    IconComponent,
    L10nNumberPipe,
    MaxLengthDirective,
    ReactiveFormsModule,
    SkeletonComponent,
    TranslatePipe,
  ],
  templateUrl: './choice.component.html',
  styleUrl: './choice.component.scss',
  host: { '(click)': 'clickChoice($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceComponent {
  readonly textValue = input<string>();
  /** In characters as people see them. */
  readonly maxChar = input(50);
  readonly valueInPercent = input<number | null>(0);
  readonly showValues = input(false);
  readonly checked = input(false);
  readonly editMode = input(false);
  /** Invites to vote. */
  readonly addShadow = input(false);
  /** In edit mode this allows to change the text too. */
  readonly canRemove = input(false);
  readonly disabled = input(false);
  /** Takes no vote for a moment, and looks as before. */
  readonly disableInvisible = input<boolean | null>();
  readonly translating = input<boolean | null>();

  protected readonly text = new FormControl('', { nonNullable: true });

  readonly checkChanged = output();
  readonly closeIcon = output();
  readonly textUpdated = output<string>();
  readonly modelChange = outputFromObservable(this.text.valueChanges);

  private readonly field = viewChild<ElementRef<HTMLTextAreaElement>>('field');
  /** A vote shows at once; what the host says next holds. */
  protected readonly isChecked = linkedSignal(() => this.checked());
  protected readonly votable = computed(
    () => !this.editMode() && !this.disabled() && !this.isChecked() && !this.disableInvisible(),
  );

  constructor() {
    effect(() => this.text.setValue(this.textValue() ?? '', { emitEvent: false }));
  }

  setFocus(): void {
    this.field()?.nativeElement.focus();
  }

  protected clickChoice(event: Event): void {
    if (this.editMode()) {
      this.setFocus();
    } else if (!this.votable()) {
      event.preventDefault();
    } else {
      // It means the vote only: a card around it must not open.
      event.stopPropagation();
      // A click beside the check box brings about another one on it.
      if (event.target instanceof HTMLInputElement) {
        this.isChecked.set(true);
        this.checkChanged.emit();
      }
    }
  }

  protected leaveField(): void {
    const text = toSingleLine(this.text.value);
    this.text.setValue(text, { emitEvent: false });
    this.textUpdated.emit(text);
  }
}

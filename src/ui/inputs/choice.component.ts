import { ChangeDetectionStrategy, Component, computed, input, linkedSignal, output } from '@angular/core';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { SkeletonComponent } from '../feedback/skeleton.component';

/** One answer of a survey to vote for, with its share of the votes. */
@Component({
  selector: 'kavo-choice',
  imports: [L10nNumberPipe, SkeletonComponent],
  templateUrl: './choice.component.html',
  styleUrl: './choice.component.scss',
  host: { '(click)': 'clickChoice($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceComponent {
  readonly textValue = input<string>();
  readonly valueInPercent = input<number | null>(0);
  readonly showValues = input(false);
  readonly checked = input(false);
  /** Invites to vote. */
  readonly addShadow = input(false);
  readonly disabled = input(false);
  /** Takes no vote for a moment, and looks as before. */
  readonly disableInvisible = input<boolean | null>();
  readonly translating = input<boolean | null>();

  readonly checkChanged = output();

  /** A vote shows at once; what the host says next holds. */
  protected readonly isChecked = linkedSignal(() => this.checked());
  protected readonly votable = computed(
    () => !this.disabled() && !this.isChecked() && !this.disableInvisible(),
  );

  protected clickChoice(event: Event): void {
    if (!this.votable()) {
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
}

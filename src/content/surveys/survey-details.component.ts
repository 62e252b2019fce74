import { ChangeDetectionStrategy, Component, computed, input, linkedSignal, output } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { type SurveyChoice } from '@kavo/model/posts/post';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ChoiceComponent } from '@kavo/ui/inputs/choice.component';

const CONFETTI_RADIUS = 300;

/** The survey of a post: to vote in, with its results for those who have voted and for administrators. */
@Component({
  selector: 'kavo-survey-details',
  imports: [ChoiceComponent, IconComponent, L10nNumberPipe, TranslatePipe],
  template: `
    <div role="group" [attr.aria-label]="'SURVEY.survey' | translate">
      <p class="num">
        @if (seesResults()) {
          <kavo-icon class="s" name="groups" />{{ total() | l10nNumber }}
          {{ 'SURVEY.choices.plural' | translate }}
        } @else {
          <kavo-icon class="s" name="shield_person" />{{ 'SURVEY.type.anonymous' | translate }}
        }
      </p>
      @for (choice of choices(); track choice.id) {
        <kavo-choice
          [textValue]="choice.title"
          [checked]="choice.checked"
          [addShadow]="!seesResults()"
          [showValues]="seesResults() && published()"
          [valueInPercent]="seesResults() && published() ? choice.voteCountPercent : null"
          [disabled]="!published()"
          [disableInvisible]="votingLoaded()"
          [translating]="translating()"
          (checkChanged)="vote(choice)"
        />
      }
    </div>
  `,
  styles: `
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 8px;
    }

    p {
      display: flex;
      align-items: center;
      gap: 8px;
      color: var(--text-medium);
      font: var(--font-small);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SurveyDetailsComponent {
  readonly surveyChoices = input.required<readonly SurveyChoice[]>();
  readonly published = input(false);
  readonly isAdmin = input<boolean | null>();
  /** Whether a vote is on its way. */
  readonly votingLoaded = input<boolean | null>();
  readonly translating = input<boolean | null>();
  /** All choices, with the new vote marked. */
  readonly checkedChoice = output<SurveyChoice[]>();

  /** Shows a vote at once. What the host holds comes back with its next choices, and when a vote has ended. */
  protected readonly choices = linkedSignal<
    { given: readonly SurveyChoice[]; isSending: boolean },
    readonly SurveyChoice[]
  >({
    source: () => ({ given: this.surveyChoices(), isSending: !!this.votingLoaded() }),
    computation: ({ given, isSending }, previous) =>
      isSending && previous?.source.given === given ? previous.value : given,
  });
  private readonly hasVoted = computed(() => this.choices().some(({ checked }) => checked));
  protected readonly seesResults = computed(() => this.isAdmin() || this.hasVoted());
  protected readonly total = computed(() =>
    this.choices().reduce((sum, { voteCountAbsolute }) => sum + voteCountAbsolute, 0),
  );

  protected vote({ id }: SurveyChoice): void {
    if (!this.hasVoted()) {
      import('@kavo/ui/reactions/throw-confetti')
        .then((m) => m.throwConfetti(innerWidth / 2, innerHeight / 2, CONFETTI_RADIUS))
        // Handled here, since an uncaught failure to load code reloads the page, which could cost the vote.
        .catch(reportError);
    }
    const choices = this.choices().map((choice) => ({ ...choice, checked: choice.id === id }));
    this.choices.set(choices);
    this.checkedChoice.emit(choices);
  }
}

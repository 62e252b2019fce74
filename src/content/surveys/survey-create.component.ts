import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  input,
  output,
  untracked,
  viewChildren,
} from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ChoiceFieldComponent } from '@kavo/ui/inputs/choice-field.component';
import { ChoiceAddComponent } from './choice-add.component';

const MOST_CHOICES = 5;

/** Writes a survey. Its host keeps the titles; they are told apart by their position. */
@Component({
  selector: 'kavo-survey-create',
  imports: [ChoiceAddComponent, ChoiceFieldComponent, IconComponent, TranslatePipe],
  template: `
    <header>
      <kavo-icon name="ballot" />
      <h2>{{ 'SURVEY.survey' | translate }}</h2>
      <button
        type="button"
        class="icon-btn"
        [attr.aria-label]="('GLOBAL.REMOVE' | translate) + ' ' + ('SURVEY.survey' | translate)"
        (click)="dropSurvey.emit()"
      >
        <kavo-icon name="close" />
      </button>
    </header>
    @for (title of surveyChoices(); track $index) {
      <kavo-choice-field
        [textValue]="title"
        [canRemove]="!onlyDelete()"
        [disabled]="onlyDelete()"
        (modelChange)="write($event, $index)"
        (textUpdated)="updateChoice.emit({ text: $event, index: $index })"
        (closeIcon)="removeChoice.emit($index)"
        (entered)="goOn($index)"
      />
    }
    @if (surveyChoices().length < mostChoices && !onlyDelete()) {
      <kavo-choice-add (createNewChoice)="newChoice.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 8px;
    }

    header {
      display: flex;
      align-items: center;
      gap: 16px;
      color: var(--gray-500);
    }

    h2 {
      flex: 1;
      color: var(--text);
      font: var(--font-strong);
    }

    .icon-btn {
      margin-inline-end: -12px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SurveyCreateComponent {
  readonly surveyChoices = input.required<readonly string[]>();
  /** A survey that people may have voted in can only be removed as a whole. */
  readonly onlyDelete = input(false);

  readonly newChoice = output();
  readonly updateChoice = output<{ text: string; index: number }>();
  readonly removeChoice = output<number>();
  readonly dropSurvey = output();
  readonly surveyIsValid = output<boolean>();

  protected readonly mostChoices = MOST_CHOICES;
  private readonly choices = viewChildren(ChoiceFieldComponent);

  constructor() {
    effect(() => {
      if (this.surveyChoices().length === 0) {
        this.surveyIsValid.emit(false);
      }
    });
    this.keepFocus();
  }

  /** With every letter: a key may send or close the editor while the field still has the focus. */
  protected write(text: string, index: number): void {
    this.surveyIsValid.emit(
      this.surveyChoices()
        .with(index, text)
        .some((title) => title.trim()),
    );
    this.updateChoice.emit({ text, index });
  }

  /** As in a list: to the next choice, or to a new one. */
  protected goOn(index: number): void {
    const next = this.choices()[index + 1];
    if (next) {
      next.setFocus();
    } else if (this.surveyChoices()[index]?.trim() && this.surveyChoices().length < MOST_CHOICES) {
      this.newChoice.emit();
    }
  }

  /** A new survey begins in its first field; later the last one is where people go on. */
  private keepFocus(): void {
    const count = computed(() => this.choices().length);
    let isFirst = true;
    afterRenderEffect(() => {
      count();
      untracked(() => {
        if (!isFirst) {
          this.choices().at(-1)?.setFocus();
        } else if (!this.onlyDelete() && !this.surveyChoices().some(Boolean)) {
          this.choices()[0]?.setFocus();
        }
      });
      isFirst = false;
    });
  }
}

import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { SurveyCreateComponent } from '@kavo/content/surveys/survey-create.component';
import { SurveyDetailsComponent } from '@kavo/content/surveys/survey-details.component';
import { type SurveyChoice } from '@kavo/model/posts/post';
import { ExampleComponent } from './example.component';

const titles = ['Halloumi and vegetables', 'Sausages from the market hall', 'Fish'];
const counts = [17, 14, 6];

const survey = (voted?: number): SurveyChoice[] =>
  titles.map((title, index) => ({
    id: title,
    title,
    checked: index === voted,
    voteCountAbsolute: counts[index] ?? 0,
    voteCountPercent: Math.round(((counts[index] ?? 0) / 37) * 100),
  }));

@Component({
  selector: 'kavo-surveys-examples',
  imports: [ExampleComponent, SurveyCreateComponent, SurveyDetailsComponent],
  template: `
    <kavo-example name="Not voted yet">
      <kavo-survey-details
        [published]="true"
        [surveyChoices]="open()"
        [votingLoaded]="isSending()"
        (checkedChoice)="send($event)"
      />
    </kavo-example>
    <kavo-example name="Voted; a new vote can be refused">
      <kavo-survey-details
        [published]="true"
        [surveyChoices]="voted"
        [votingLoaded]="isChanging()"
        (checkedChoice)="isChanging.set(true)"
      />
      <button type="button" class="btn text" [disabled]="!isChanging()" (click)="isChanging.set(false)">
        Refuse
      </button>
    </kavo-example>
    <kavo-example name="Scheduled">
      <kavo-survey-details [isAdmin]="true" [surveyChoices]="scheduled" />
    </kavo-example>
    <kavo-example name="Being translated">
      <kavo-survey-details [published]="true" [translating]="true" [surveyChoices]="scheduled" />
    </kavo-example>
    <kavo-example name="Being written">
      <kavo-survey-create
        [surveyChoices]="written()"
        (newChoice)="written.set([...written(), ''])"
        (updateChoice)="written.set(written().with($event.index, $event.text))"
        (removeChoice)="written.set(written().toSpliced($event, 1))"
        (surveyIsValid)="isValid.set($event)"
      />
      <p>{{ isValid() ? 'Can be sent' : 'Cannot be sent' }}</p>
    </kavo-example>
    <kavo-example name="Can only be removed">
      <kavo-survey-create [surveyChoices]="titles" [onlyDelete]="true" />
    </kavo-example>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SurveysExamples {
  protected readonly titles = titles;
  protected readonly open = signal(survey());
  protected readonly isSending = signal(false);
  protected readonly voted = survey(0);
  protected readonly isChanging = signal(false);
  protected readonly scheduled = survey();
  protected readonly written = signal(['', '']);
  protected readonly isValid = signal(true);

  protected send(choices: SurveyChoice[]): void {
    this.open.set(choices);
    this.isSending.set(true);
    setTimeout(() => this.isSending.set(false), 1000);
  }
}

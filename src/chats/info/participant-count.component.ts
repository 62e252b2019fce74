import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { oneOrMany } from '@kavo/translations/count-forms';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

@Component({
  selector: 'kavo-participant-count',
  imports: [L10nNumberPipe, TranslatePipe],
  template: `{{ key() | translate: { amount: (count() | l10nNumber) } }}`,
  host: { class: 'num' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ParticipantCountComponent {
  readonly count = input.required<number>();
  protected readonly key = computed(() => `GROUP.INFO.participants.${oneOrMany(this.count())}` as const);
}

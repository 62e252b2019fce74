import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** How much is unread; "showEmptyBadge" and the size "small" give a dot. It is heard as "New". Whether to show it is up to the caller. */
@Component({
  selector: 'kavo-count-badge',
  imports: [TranslatePipe],
  template: `{{ text() }}<span class="sr">{{ 'ACTIVITIES.new' | translate }}</span>`,
  host: {
    class: 'badge',
    '[class.medium]': "size() === 'medium'",
    '[class.dot]': '!text()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CountBadgeComponent {
  readonly value = input.required<number | 'showEmptyBadge'>();
  readonly size = input<'small' | 'medium' | 'large'>('large');

  protected readonly text = computed(() => {
    const value = this.value();
    return value === 'showEmptyBadge' || this.size() === 'small' ? '' : value > 99 ? '99+' : `${value}`;
  });
}

import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { zeroOneOrOther } from '@kavo/translations/count-forms';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';

const MOST_COUNTED = 20;

/** Leads to the posts that wait for their time. */
@Component({
  selector: 'kavo-scheduled-post-count-item',
  imports: [IconComponent, RouterLink, TranslatePipe],
  providers: [L10nNumberPipe],
  template: `
    <a routerLink="scheduled">
      <kavo-icon name="schedule" />
      <b>{{ count() }} {{ translationKey() | translate }}</b>
      <kavo-icon class="way" name="chevron_right" />
    </a>
  `,
  styles: `
    a {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 56px;
      padding: 8px 16px;
      border-radius: var(--radius-card);
      background: var(--surface);
      box-shadow: var(--shadow-s);
    }

    b {
      flex: 1;
      font: var(--font-strong);
    }

    kavo-icon {
      color: var(--gray-500);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ScheduledPostCountItemComponent {
  readonly scheduledPostsCount = input(0);
  readonly hasMoreScheduled = input(false);

  private readonly numbers = inject(L10nNumberPipe);

  protected readonly translationKey = computed(
    () => `kavoWeb.scheduledPost.count.${zeroOneOrOther(this.scheduledPostsCount())}` as const,
  );
  protected readonly count = computed(() =>
    this.hasMoreScheduled() || this.scheduledPostsCount() > MOST_COUNTED
      ? `${MOST_COUNTED}+`
      : this.numbers.transform(this.scheduledPostsCount()),
  );
}

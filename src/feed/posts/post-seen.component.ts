import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { POST_SEEN_DEBOUNCE_TIME, PostSeenFacade } from '@kavo/store/post-seen/post-seen.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { switchMap } from 'rxjs';
import { ObserveVisibilityDirective } from './observe-visibility.directive';

/** Reports a post as seen once its title has been in view, and tells those who may know how often it was. */
@Component({
  selector: 'kavo-post-seen',
  imports: [L10nNumberPipe, ObserveVisibilityDirective, TranslatePipe],
  template: `
    <span
      kavoObserveVisibility
      [elementToObserve]="elementToObserve()"
      [debounceTime]="quietTime"
      (visible)="markAsSeen()"
    ></span>
    @if (shownCount(); as count) {
      <span class="num" animate.enter="fade-in-late">
        @if (count === 1) {
          {{ 'POST.seen_1_time' | translate }}
        } @else {
          {{ 'POST.seen_n_times' | translate: { count: (count | l10nNumber) } }}
        }
      </span>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PostSeenComponent {
  readonly postId = input.required<string>();
  readonly groupId = input.required<string>();
  /** The title. */
  readonly elementToObserve = input.required<HTMLElement>();
  readonly canView = input(false);

  private readonly facade = inject(PostSeenFacade);
  protected readonly quietTime = inject(POST_SEEN_DEBOUNCE_TIME);

  private readonly count = toSignal(
    toObservable(this.postId).pipe(switchMap((postId) => this.facade.selectCount(postId))),
  );
  protected readonly shownCount = computed(() => (this.canView() ? this.count() : undefined));

  protected markAsSeen(): void {
    this.facade.markAsSeen({ id: this.postId(), createdAt: new Date().toISOString() }, this.groupId());
  }
}

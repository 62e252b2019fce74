/*
 * Sorts the counts for a row of overlapping discs and adds them up for the number behind it. Each
 * disc lies 2px under the one before, through a negative `z-index`, and `isolation` keeps those
 * values from sinking the discs behind the surroundings.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { type ReactionCount } from '@kavo/model/reactions';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { ReactionsComponent } from './reactions.component';

/** Which reactions something got, the most frequent first, and how many in all. */
@Component({
  selector: 'kavo-reactions-preview',
  imports: [L10nNumberPipe, ReactionsComponent],
  template: `
    @for (reaction of ordered(); track reaction.reactionType) {
      <span class="disc" [style.z-index]="-$index"
        ><kavo-reactions [reaction]="reaction.reactionType"
      /></span>
    }
    <span class="total num">{{ total() | l10nNumber }}</span>
  `,
  styles: `
    :host {
      isolation: isolate;
      display: inline-flex;
      align-items: center;
      color: var(--gray-500);
      font: var(--font-small);
      pointer-events: none;
      user-select: none;
    }

    .disc {
      display: grid;
      place-items: center;
      width: 24px;
      height: 24px;
      margin-inline-end: -2px;
      border-radius: 50%;
      background: var(--gray-100);
      box-shadow: 0 0 0 2px var(--surface);
    }

    .total {
      margin-inline-start: 10px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ReactionsPreviewComponent {
  /**
   * Each type may occur once, since the row tracks by it. Heart 2, sad 5 and happy 2 give the
   * order sad, happy, heart. Sorting works on a copy, so the caller's list keeps its order.
   */
  readonly reactions = input.required<readonly ReactionCount[]>();

  /** Among equals the later one comes first. */
  protected readonly ordered = computed(() =>
    this.reactions()
      .toSorted((a, b) => a.count - b.count)
      .toReversed(),
  );
  /**
   * In the example that is 9, and an empty list gives 0.
   */
  protected readonly total = computed(() => this.reactions().reduce((sum, { count }) => sum + count, 0));
}

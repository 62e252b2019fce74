import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { SearchResultService } from '@kavo/core/search-results/search-result.service';
import { IconComponent } from '../icon/icon.component';
import { SearchHitsComponent } from '../inputs/search/search-hits.component';

/** A file by its name. Of a search hit only the marked words are markup, everything else is the name itself. */
@Component({
  selector: 'kavo-file-chip',
  imports: [IconComponent, SearchHitsComponent],
  template: `
    <kavo-icon name="description" />
    <kavo-search-hits class="cut" [segments]="segments()" />
    <ng-content />
    @if (showProgress()) {
      <progress
        class="progress"
        animate.enter="fade-in"
        animate.leave="fade-out"
        max="100"
        [attr.value]="progressMode() === 'determinate' ? progressValue() : null"
        [attr.aria-label]="name()"
      ></progress>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: inline-flex;
      align-items: center;
      gap: 8px;
      min-width: 0;
      max-width: 100%;
      min-height: 40px;
      padding-inline: 8px 12px;
      overflow: hidden;
      border: 1px solid var(--gray-200);
      border-radius: var(--radius-control);
      background: var(--white);
      color: var(--text);
      font: var(--font-small);
      white-space: pre;
    }

    kavo-icon {
      color: var(--theme-color-secondary-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipComponent {
  readonly name = input.required<string>();
  readonly progressValue = input(0);
  readonly progressMode = input<'determinate' | 'indeterminate'>('determinate');
  readonly showProgress = input(false);
  /** The name comes from a search, which marks what it found by bold tags. */
  readonly showHighlightedText = input(false, { transform: booleanAttribute });

  private readonly searchResults = inject(SearchResultService);
  protected readonly segments = computed(() =>
    this.showHighlightedText()
      ? this.searchResults.convertText(this.name())
      : [{ text: this.name(), isSearchTerm: false }],
  );
}

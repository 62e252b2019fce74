import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type HighlightSegment } from '@kavo/core/search-results/search-result.service';

/** A text in which what was searched for stands out. */
@Component({
  selector: 'kavo-search-hits',
  template: `@for (segment of segments(); track $index) {
    @if (segment.isSearchTerm) {
      <mark>{{ segment.text }}</mark>
    } @else {
      <ng-container>{{ segment.text }}</ng-container>
    }
  }`,
  styles: `
    :host {
      white-space: nowrap;
    }

    mark {
      background: none;
      color: var(--theme-color-primary-text);
      font-weight: 600;
    }
  `,
  host: { dir: 'auto' },
  preserveWhitespaces: false,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchHitsComponent {
  readonly segments = input.required<readonly HighlightSegment[]>();
}

import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './drop-shadow.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A search field under a magnifying glass. */
@Component({
  selector: 'kavo-search-svg-placeholder',
  imports: [DropShadowComponent],
  templateUrl: './search-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_4823');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_4824');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1440');
  protected readonly url = svgFragmentUrl;
}

import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './drop-shadow.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Two groups in a list, and somebody who belongs to them. */
@Component({
  selector: 'kavo-group-list-svg-placeholder',
  imports: [DropShadowComponent],
  templateUrl: './group-list-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupListSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_4823');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_4824');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1440');
  protected readonly url = svgFragmentUrl;
}

/*
 * Supplies the template with three ids of its own and the function that refers to them, beside the
 * branches, leaves and ground that it may draw with.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { BranchDrawingComponent } from './motifs/branch-drawing.component';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { LeavesDrawingComponent } from './motifs/leaves-drawing.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A search field under a magnifying glass. */
@Component({
  selector: 'kavo-search-svg-placeholder',
  imports: [BranchDrawingComponent, DropShadowComponent, GroundDirective, LeavesDrawingComponent],
  templateUrl: './search-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchSvgPlaceholderComponent {
  /**
   * The text passed in need not be unique in the app. What counts is that each call returns
   * another id, even for a second instance of this picture.
   */
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_4823');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_4824');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1440');
  protected readonly url = svgFragmentUrl;
}

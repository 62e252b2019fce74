import { ChangeDetectionStrategy, Component } from '@angular/core';
import { BranchDrawingComponent } from './motifs/branch-drawing.component';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { LeavesDrawingComponent } from './motifs/leaves-drawing.component';
import { PortraitDrawingComponent } from './motifs/portrait-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Two groups in a list, and somebody who belongs to them. */
@Component({
  selector: 'kavo-group-list-svg-placeholder',
  imports: [
    BranchDrawingComponent,
    DropShadowComponent,
    GroundDirective,
    LeavesDrawingComponent,
    PortraitDrawingComponent,
    SymbolDirective,
  ],
  templateUrl: './group-list-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupListSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_4823');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_4824');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1440');
  protected readonly url = svgFragmentUrl;
}

import { ChangeDetectionStrategy, Component } from '@angular/core';
import { BranchDrawingComponent } from './motifs/branch-drawing.component';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { PortraitDrawingComponent } from './motifs/portrait-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Two people who write to each other on a phone. */
@Component({
  selector: 'kavo-group-chat-svg-placeholder',
  imports: [
    BranchDrawingComponent,
    DropShadowComponent,
    GroundDirective,
    PortraitDrawingComponent,
    SymbolDirective,
  ],
  templateUrl: './group-chat-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupChatSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_1440');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_1437');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1438');
  protected readonly uniqueFilterId4 = createUniqueSvgId('Rechteck_1444');
  protected readonly uniqueFilterId5 = createUniqueSvgId('Rechteck_1439');
  protected readonly uniqueFilterId6 = createUniqueSvgId('Rechteck_1441');
  protected readonly url = svgFragmentUrl;
}

import { ChangeDetectionStrategy, Component } from '@angular/core';
import { BranchDrawingComponent } from './motifs/branch-drawing.component';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { PortraitDrawingComponent } from './motifs/portrait-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Two conversations in a list, and how to begin another. */
@Component({
  selector: 'kavo-chat-list-svg-placeholder',
  imports: [
    BranchDrawingComponent,
    DropShadowComponent,
    GroundDirective,
    PortraitDrawingComponent,
    SymbolDirective,
  ],
  templateUrl: './chat-list-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatListSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_4823');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_4824');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Rechteck_1440');
  protected readonly url = svgFragmentUrl;
}

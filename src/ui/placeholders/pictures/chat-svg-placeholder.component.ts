import { ChangeDetectionStrategy, Component } from '@angular/core';
import { BranchDrawingComponent } from './motifs/branch-drawing.component';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { HeadDrawingComponent } from './motifs/head-drawing.component';
import { LeavesDrawingComponent } from './motifs/leaves-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Somebody who reads a private message. */
@Component({
  selector: 'kavo-chat-svg-placeholder',
  imports: [
    BranchDrawingComponent,
    DropShadowComponent,
    GroundDirective,
    HeadDrawingComponent,
    LeavesDrawingComponent,
    SymbolDirective,
  ],
  templateUrl: './chat-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_1440');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_1437');
  protected readonly url = svgFragmentUrl;
}

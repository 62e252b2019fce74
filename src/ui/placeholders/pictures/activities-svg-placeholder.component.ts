import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { LeavesDrawingComponent } from './motifs/leaves-drawing.component';
import { StandingPersonDrawingComponent } from './motifs/standing-person-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Two people beside a list of what has happened. */
@Component({
  selector: 'kavo-activities-svg-placeholder',
  imports: [
    DropShadowComponent,
    GroundDirective,
    LeavesDrawingComponent,
    StandingPersonDrawingComponent,
    SymbolDirective,
  ],
  templateUrl: './activities-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActivitiesSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Activity_card');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Activity_comment');
  protected readonly uniqueFilterId3 = createUniqueSvgId('Activity_done');
  protected readonly uniqueFilterId4 = createUniqueSvgId('Activity_photo');
  protected readonly url = svgFragmentUrl;
}

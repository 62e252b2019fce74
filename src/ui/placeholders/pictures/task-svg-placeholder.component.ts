/*
 * Supplies the template with two ids and the function that builds references to them.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './motifs/drop-shadow.component';
import { GroundDirective } from './motifs/ground.directive';
import { LeavesDrawingComponent } from './motifs/leaves-drawing.component';
import { SymbolDirective } from './motifs/symbol.directive';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A clipboard with tasks, the first one done. */
@Component({
  selector: 'kavo-task-svg-placeholder',
  imports: [DropShadowComponent, GroundDirective, LeavesDrawingComponent, SymbolDirective],
  templateUrl: './task-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskSvgPlaceholderComponent {
  /**
   * Definition and reference have to read the same field, since a second call with the same text
   * would give another id and the reference would lead nowhere.
   */
  protected readonly uniqueFilterId1 = createUniqueSvgId('Task_clipboard');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Task_clip');
  protected readonly url = svgFragmentUrl;
}

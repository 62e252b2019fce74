import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './drop-shadow.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** A clipboard with tasks, the first one done. */
@Component({
  selector: 'kavo-task-svg-placeholder',
  imports: [DropShadowComponent],
  templateUrl: './task-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Task_clipboard');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Task_clip');
  protected readonly url = svgFragmentUrl;
}

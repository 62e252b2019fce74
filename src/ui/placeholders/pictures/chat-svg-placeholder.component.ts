import { ChangeDetectionStrategy, Component } from '@angular/core';
import { DropShadowComponent } from './drop-shadow.component';
import { createUniqueSvgId, svgFragmentUrl } from './svg-ids';

/** Somebody who reads a private message. */
@Component({
  selector: 'kavo-chat-svg-placeholder',
  imports: [DropShadowComponent],
  templateUrl: './chat-svg-placeholder.component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatSvgPlaceholderComponent {
  protected readonly uniqueFilterId1 = createUniqueSvgId('Rechteck_1440');
  protected readonly uniqueFilterId2 = createUniqueSvgId('Rechteck_1437');
  protected readonly url = svgFragmentUrl;
}

import { booleanAttribute, Directive, input } from '@angular/core';
import { stopEvent } from '@kavo/platform/page/stop-event';

/** Keeps people from saving a picture or video by its menu or by dragging it away. */
@Directive({
  selector: '[kavoMediaDownloadDisabled]',
  host: {
    '[class.notouch]': 'kavoMediaDownloadDisabled()',
    '[attr.draggable]': "kavoMediaDownloadDisabled() ? 'false' : null",
    '(contextmenu)': 'protect($event)',
    '(dragstart)': 'protect($event)',
  },
})
export class MediaDownloadDisabledDirective {
  readonly kavoMediaDownloadDisabled = input(false, { transform: booleanAttribute });

  protected protect(event: Event): void {
    if (this.kavoMediaDownloadDisabled()) {
      stopEvent(event);
    }
  }
}

import { contentChild, Directive, input } from '@angular/core';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { DragAndDropOverlayComponent } from './drag-and-drop-overlay.component';

/** Decides which drags are the screen's: those of files. A picture that is moved inside a text is the editor's. */
@Directive({
  selector: '[kavoDragAndDrop]',
  host: {
    '(dragstart)': 'onStart($event)',
    '(dragend)': 'isImageMoved = false',
    '(dragenter)': 'onEnter($event)',
    '(dragover)': 'claim($event)',
    '(drop)': 'claim($event)',
  },
})
export class DragAndDropDirective {
  readonly attachmentsEnabled = input(true);

  private readonly overlay = contentChild.required(DragAndDropOverlayComponent, { descendants: true });
  protected isImageMoved = false;

  /** Some editors refuse to let their pictures be dragged: then nothing is moved, and no end of it is told. */
  protected onStart({ target, defaultPrevented }: Event): void {
    this.isImageMoved =
      !defaultPrevented && target instanceof HTMLImageElement && target.dataset['canbedragged'] === 'true';
  }

  protected onEnter(event: DragEvent): void {
    stopEvent(event);
    if (this.attachmentsEnabled() && !this.isImageMoved && event.dataTransfer?.types.includes('Files')) {
      this.overlay().isActive.set(true);
    }
  }

  /** Makes the page a target, and keeps the browser from opening the file. */
  protected claim(event: Event): void {
    if (!this.attachmentsEnabled() || !this.isImageMoved) {
      stopEvent(event);
    }
  }
}

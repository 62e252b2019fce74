import { contentChild, Directive, input } from '@angular/core';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { DragAndDropOverlayComponent } from './drag-and-drop-overlay.component';

/** Decides which drags are the screen's: those of files from outside. A picture that is moved inside a text is the editor's. */
@Directive({
  selector: '[kavoDragAndDrop]',
  host: {
    '(document:dragstart)': 'onStart($event)',
    '(document:dragend)': 'dragged = undefined',
    '(dragenter)': 'onEnter($event)',
    '(dragover)': 'claim($event)',
    '(drop)': 'claim($event)',
  },
})
export class DragAndDropDirective {
  readonly attachmentsEnabled = input(true);

  private readonly overlay = contentChild.required(DragAndDropOverlayComponent, { descendants: true });
  protected dragged?: Node;

  /** What is being dragged of the page itself; what has left it meanwhile tells of no end. */
  private get ownSource(): Node | undefined {
    return this.dragged?.isConnected ? this.dragged : undefined;
  }

  /** Some editors refuse to let their pictures be dragged: then nothing is moved, and no end of it is told. */
  protected onStart({ target, defaultPrevented }: Event): void {
    this.dragged = defaultPrevented ? undefined : (target as Node);
  }

  protected onEnter(event: DragEvent): void {
    stopEvent(event);
    // Browsers call the page's own pictures files, too.
    if (this.attachmentsEnabled() && !this.ownSource && event.dataTransfer?.types.includes('Files')) {
      this.overlay().isActive.set(true);
    }
  }

  /** Makes the page a target, and keeps the browser from opening the file. */
  protected claim(event: Event): void {
    const source = this.ownSource;
    const isMovedInText = source instanceof HTMLImageElement && source.dataset['canbedragged'] === 'true';
    // What nobody takes is refused further up.
    event.stopPropagation();
    if (!this.attachmentsEnabled() || !isMovedInText) {
      event.preventDefault();
    }
  }
}

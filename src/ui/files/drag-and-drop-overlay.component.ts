import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DragAndDropService } from './drag-and-drop.service';

/**
 * Covers the page while files are being dragged over it, and takes them. It stands beside what scrolls, not in it, or it
 * would scroll away. A quick hand has left again before there is anything to leave: a pointer that moves carries no files.
 */
@Component({
  selector: 'kavo-drag-and-drop-overlay',
  imports: [TranslatePipe],
  template: `
    @if (isActive()) {
      <div
        class="zone"
        (dragleave)="onLeave($event)"
        (drop)="onDrop($event)"
        (pointermove)="isActive.set(false)"
      >
        <p>{{ 'UPLOAD.dragAndDropHere' | translate }}</p>
      </div>
    }
  `,
  styles: `
    .zone {
      position: absolute;
      inset: 0;
      z-index: 1000;
      padding: 24px;
      background: color-mix(in srgb, var(--white) 60%, transparent);
      user-select: none;
    }

    p {
      display: grid;
      place-items: center;
      height: 100%;
      border: 6px dashed var(--gray-500);
      border-radius: var(--radius-card);
      font-size: 1.25rem;
      text-align: center;
      pointer-events: none;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DragAndDropOverlayComponent {
  private readonly service = inject(DragAndDropService);
  readonly isActive = signal(false);

  protected onLeave(event: Event): void {
    stopEvent(event);
    this.isActive.set(false);
  }

  protected onDrop(event: Event): void {
    stopEvent(event);
    this.isActive.set(false);
    const files = getFilesFromEvent(event);
    if (files.length) {
      this.service.onDrop({ files });
    }
  }
}

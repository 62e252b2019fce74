import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { FileDownloadButtonComponent } from '../files/file-download-button.component';
import { IconComponent } from '../icon/icon.component';

/** The bar over what fills the screen: the way back, and the file to take along. Between them stands its content. */
@Component({
  selector: 'kavo-viewer-header',
  imports: [FileDownloadButtonComponent, IconComponent, TranslatePipe],
  template: `
    <button type="button" (click)="back.emit()">
      <kavo-icon class="way" name="arrow_back" />
      <span>{{ 'TOPBAR.IMAGE_PREVIEW.back' | translate }}</span>
    </button>
    <ng-content />
    @if (downloadSrc(); as src) {
      <kavo-file-download-button [src]="src" />
    }
  `,
  styles: `
    :host {
      position: absolute;
      inset: 0 0 auto;
      z-index: 2;
      display: flex;
      align-items: center;
      gap: 24px;
      height: var(--viewer-header-height);
      padding: var(--safe-area-inset-top) 16px 0;
      background: rgb(0 0 0 / 60%);
      color: white;
      font: var(--font-strong);
    }

    button {
      display: flex;
      align-items: center;
      gap: 8px;
      min-height: 48px;
    }

    span::first-letter {
      text-transform: uppercase;
    }

    span {
      display: inline-block;
    }

    kavo-file-download-button {
      margin-inline-start: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ViewerHeaderComponent {
  readonly downloadSrc = input<string>();
  readonly back = output();
}

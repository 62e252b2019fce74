import { ChangeDetectionStrategy, Component, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '../feedback/spinner.component';
import { IconComponent } from '../icon/icon.component';
import { FileDownloadDirective, type DownloadFailure } from './file-download.directive';

/** In the bar above a picture or document. */
@Component({
  selector: 'kavo-file-download-button',
  imports: [FileDownloadDirective, IconComponent, SpinnerComponent, TranslatePipe],
  template: `
    <a
      kavoFileDownload
      [href]="src()"
      [attr.aria-label]="'GLOBAL.download' | translate"
      [attr.aria-busy]="downloadStatus() === 'Loading'"
      (downloadStart)="downloadStatus.set('Loading')"
      (downloadComplete)="downloadStatus.set('NotAsked')"
      (downloadFail)="downloadFail.emit($event); downloadStatus.set('NotAsked')"
    >
      @if (downloadStatus() === 'NotAsked') {
        {{ 'GLOBAL.download' | translate }}
        <kavo-icon name="download" />
      }
    </a>
    @if (downloadStatus() === 'Loading') {
      <kavo-spinner color="primary" [strokeWidth]="2" />
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
    }

    a {
      display: flex;
      align-items: center;
      gap: 10px;
      min-height: 48px;
      color: white;
      font: var(--font-strong);
      text-transform: capitalize;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileDownloadButtonComponent {
  readonly src = input.required<string>();
  readonly downloadFail = output<DownloadFailure>();

  protected readonly downloadStatus = signal<'NotAsked' | 'Loading'>('NotAsked');
}

/*
 * Wraps the chip in a link that the download directive handles. Its start event sets a flag,
 * completion and failure both clear it, and the chip shows progress without a measure in between.
 */
import { ChangeDetectionStrategy, Component, input, signal } from '@angular/core';
import { FileChipComponent } from './file-chip.component';
import { FileDownloadDirective } from './file-download.directive';

/** A file that is saved with a click. */
@Component({
  selector: 'kavo-file-chip-download',
  imports: [FileChipComponent, FileDownloadDirective],
  template: `
    <a
      kavoFileDownload
      [href]="src()"
      (downloadStart)="downloadInProgress.set(true)"
      (downloadComplete)="downloadInProgress.set(false)"
      (downloadFail)="downloadInProgress.set(false)"
    >
      <kavo-file-chip [name]="name()" progressMode="indeterminate" [showProgress]="downloadInProgress()" />
    </a>
  `,
  styleUrl: './pressable-chip.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipDownloadComponent {
  /**
   * Has to be bound, but may be undefined while there is no address.
   */
  readonly src = input.required<string | undefined>();
  readonly name = input.required<string>();

  protected readonly downloadInProgress = signal(false);
}

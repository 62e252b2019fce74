import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { isVersionAtLeast } from '@kavo/platform/device/outdated-app';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { filter, from, type Observable, of, switchMap } from 'rxjs';
import { DialogService } from '../dialogs/dialog.service';
import { FileChipComponent } from './file-chip.component';

/** How a PDF is opened: in the app's own preview, in the browser window of the iOS app, or not at all but saved. */
export type PdfAction = 'web' | 'ios' | 'download';

/** From this version on the iOS app has a browser window that shows PDFs. */
const LEAST_VERSION_WITH_PDFS = [1, 106, 3];

/** A PDF. How it can be opened depends on the device; `PdfPreviewService.open` takes it together with the action. */
@Component({
  selector: 'kavo-file-chip-pdf',
  imports: [FileChipComponent],
  template: `
    <button type="button" (click)="onClick($event)"><kavo-file-chip [name]="pdf().file.name" /></button>
  `,
  styleUrl: './pressable-chip.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileChipPdfComponent {
  readonly pdf = input.required<Attachment>();
  readonly downloadEnabled = input(true);
  readonly pdfAction = output<PdfAction>();

  private readonly dialogs = inject(DialogService);
  private readonly destroyRef = inject(DestroyRef);

  protected onClick(event: Event): void {
    stopEvent(event);
    from(canShellShowPdfs())
      .pipe(
        switchMap((canShow) => (canShow ? this.chooseAction() : of<PdfAction>('web'))),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((action) => this.pdfAction.emit(action));
  }

  private chooseAction(): Observable<PdfAction> {
    if (!this.downloadEnabled()) {
      return of('ios');
    }
    const sheet = this.dialogs.bottomSheet({
      buttons: [
        { label: 'kavoWeb.global.open', matIcon: 'description', resultAction: 'ios' },
        { label: 'GLOBAL.download', matIcon: 'download', resultAction: 'download' },
      ],
    });
    return sheet
      .afterClosed()
      .pipe(filter((action): action is PdfAction => action === 'ios' || action === 'download'));
  }
}

async function canShellShowPdfs(): Promise<boolean> {
  if (!isIosNative) {
    return false;
  }
  const version = await (await nativeShell()).getMobileAppVersion();
  return !!version && isVersionAtLeast(LEAST_VERSION_WITH_PDFS, version);
}

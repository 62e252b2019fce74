import { inject, Injectable } from '@angular/core';
import { WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { openInAppWindow } from '@kavo/core/native-shell/in-app-window';
import { NativeFileDownloadService } from '@kavo/core/native-shell/native-file-download.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { DOWNLOAD_SRC_KEY } from '@kavo/model/attachments/src-set';
import { TextService } from '@kavo/translations/text.service';
import { DialogService } from '../../dialogs/dialog.service';
import { type PdfAction } from '../../files/file-chip-pdf.component';
import { type PdfPreviewDialogData } from './pdf-preview-dialog.component';

/** Opens PDFs in the way that a `kavo-file-chip-pdf` has found. */
@Injectable({ providedIn: 'root' })
export class PdfPreviewService {
  private readonly dialogs = inject(DialogService);
  private readonly downloads = inject(NativeFileDownloadService);
  private readonly texts = inject(TextService);
  private readonly origin = inject(WEB_ORIGIN);

  open({ file, srcSet }: Attachment, mode: PdfAction, downloadEnabled = true): void {
    const url = srcSet[DOWNLOAD_SRC_KEY] ?? '';
    if (mode === 'download') {
      this.downloads.download(url).catch((error: unknown) => this.downloads.handleError(error));
    } else if (mode === 'ios') {
      this.openInAppBrowser(url);
    } else {
      this.openPreviewDialog(url, downloadEnabled, file.name);
    }
  }

  openPreviewDialog(url: string, downloadPDFEnabled: boolean, name?: string): void {
    this.dialogs.fullScreenDialog(
      () => import('./pdf-preview-dialog.component').then((m) => m.PdfPreviewDialogComponent),
      { url, downloadPDFEnabled, name } satisfies PdfPreviewDialogData,
    );
  }

  openInAppBrowser(url: string): void {
    openInAppWindow(this.origin + url, {
      location: 'yes',
      closebuttoncaption: this.texts.get('TOPBAR.buttonDone'),
      closebuttoncolor: this.getPrimaryColor(),
    });
  }

  getPrimaryColor(): string {
    return getComputedStyle(document.documentElement).getPropertyValue('--theme-color-primary-text').trim();
  }
}

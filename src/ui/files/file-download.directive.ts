import { DestroyRef, Directive, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NativeFileDownloadService } from '@kavo/core/native-shell/native-file-download.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isAndroidNative, isNativeApp, isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { from } from 'rxjs';

export type DownloadFailure = 'FAILED' | 'OFFLINE';

/** A link to a file that is saved, not opened. Only the phone's shell tells when a download begins and ends. */
@Directive({
  selector: 'a[kavoFileDownload]',
  host: { download: '', '[attr.href]': 'href()', '(click)': 'onClick($event)' },
})
export class FileDownloadDirective {
  readonly href = input<string>();
  readonly downloadStart = output();
  readonly downloadComplete = output();
  readonly downloadFail = output<DownloadFailure>();

  private readonly downloads = inject(NativeFileDownloadService);
  private readonly snackbar = inject(SnackbarService);
  private readonly destroyRef = inject(DestroyRef);

  protected onClick(event: Event): void {
    const address = this.href();
    if (address && navigator.onLine && !isNativeApp) {
      if (isMobileDevice() && isStandalonePwa()) {
        this.tellWhereFilesGo();
      }
      return;
    }
    event.preventDefault();
    if (address && navigator.onLine) {
      this.downloadNatively(address);
    } else if (address) {
      this.snackbar.dispatchError('ERROR.offlineMessage', { withTranslation: true });
      this.downloadFail.emit('OFFLINE');
    }
  }

  private downloadNatively(address: string): void {
    this.downloadStart.emit();
    if (isAndroidNative) {
      this.tellWhereFilesGo();
    }
    // It goes on when the link is gone, to which nothing is told any more.
    from(this.downloads.download(address))
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: () => this.downloadComplete.emit(),
        error: (error) => {
          this.downloads.handleError(error);
          this.downloadFail.emit('FAILED');
        },
      });
  }

  private tellWhereFilesGo(): void {
    this.snackbar.dispatchStandard('BANNER.downloadInitiated', { withTranslation: true });
  }
}

import { inject, Injectable, signal } from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type ImageUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import { catchError, EMPTY, filter, map, type Observable, Subject, takeUntil, tap } from 'rxjs';
import { UploadSingleService } from './upload-single.service';

/** The picture of a person, a group or a chat while a new one is on its way. Provided by the view that shows it. */
@Injectable()
export class PictureUpload {
  private readonly uploads = inject(UploadSingleService);
  private readonly snackbars = inject(SnackbarService);

  readonly preview = signal<string | undefined>(undefined);
  /** In percent, while the upload runs. */
  readonly progress = signal<number | undefined>(undefined);

  private readonly replaced = new Subject<void>();

  /**
   * Emits the id of the stored file; a failure is told to the user, and the former picture returns. What is chosen
   * later counts, however long the one before would have taken.
   */
  upload(image: File, onProgress?: (event: ImageUploadProgress) => void): Observable<string> {
    this.replaced.next();
    this.progress.set(0);
    return this.uploads.uploadCompressedImage(image).pipe(
      tap((event) => {
        onProgress?.(event);
        this.preview.set(event.previewUrl);
        if (event.status === 'Loading') {
          this.progress.set(event.progress);
        } else if (event.status === 'Error') {
          throw new Error(event.error?.statusText ?? 'The picture could not be uploaded');
        }
      }),
      filter((event) => event.status === 'Done'),
      map(({ data }) => data.id),
      catchError((error: unknown) => {
        reportError(error);
        this.snackbars.dispatchError('ERROR.fileUploadHttpResponseError', { withTranslation: true });
        this.end();
        return EMPTY;
      }),
      takeUntil(this.replaced),
    );
  }

  /** Shows what is stored again, and stops what is on its way. */
  end(): void {
    this.replaced.next();
    this.preview.set(undefined);
    this.progress.set(undefined);
  }
}

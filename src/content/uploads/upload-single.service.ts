import { inject, Injectable } from '@angular/core';
import { type ImageUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import { defer, map, type Observable, startWith, switchMap } from 'rxjs';
import { FileDataResolverService, type TransformedImage } from './file-data-resolver.service';
import { FileUploadService } from './file-upload.service';

/** Uploads the picture of a person, a group or a menu entry. Its stream fails when the file is no picture. */
@Injectable({ providedIn: 'root' })
export class UploadSingleService {
  private readonly resolver = inject(FileDataResolverService);
  private readonly uploads = inject(FileUploadService);

  uploadCompressedImage(image: File): Observable<ImageUploadProgress> {
    return defer(() => this.resolver.transformImage(image)).pipe(
      switchMap((transformed) => this.uploadProgressData(transformed)),
    );
  }

  uploadProgressData({ result, url }: TransformedImage): Observable<ImageUploadProgress> {
    return this.uploads.uploadFile(result).pipe(
      startWith({ status: 'NotAsked' as const }),
      map((progress) => ({ ...progress, previewUrl: url })),
    );
  }
}

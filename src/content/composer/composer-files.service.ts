import { inject, Injectable, type OnDestroy } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type ContentAction, type RestoreData } from '../camera/content-action';
import { NativeCameraService } from '../camera/native-camera.service';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { Subject, take, takeUntil } from 'rxjs';
import { FileDataResolverService } from '../uploads/file-data-resolver.service';
import { UploadListService } from '../uploads/upload-list.service';

/** Brings files into a message, from wherever they come. */
@Injectable()
export class ComposerFiles implements OnDestroy {
  private readonly uploads = inject(UploadListService);
  private readonly camera = inject(NativeCameraService);
  private readonly destroyed = new Subject<void>();
  /** Counts the messages: a photo that was taken for one must not get into the next. */
  private message = 0;

  constructor() {
    inject(DragAndDropService, { optional: true })
      ?.newFile$.pipe(takeUntilDestroyed())
      .subscribe((file) => this.add([file]));
  }

  add(files: readonly File[]): void {
    files.forEach((file) => void this.uploads.uploadFile(file));
  }

  clear(): void {
    this.message++;
    this.uploads.clearUploads();
  }

  /** Tells whether there is one. */
  async capturePhoto(action: ContentAction | undefined): Promise<boolean> {
    const { message } = this;
    const photo = await this.camera.capturePhoto(toRestoreData(action));
    return this.addPhotos(message, photo?.dataUrl ? [photo.dataUrl] : []);
  }

  /** Tells whether there are any. */
  async pickImages(action: ContentAction | undefined): Promise<boolean> {
    const { message } = this;
    return this.addPhotos(message, (await this.camera.pickImages(toRestoreData(action))) ?? []);
  }

  /** Photos that were taken here before Android ended the app. */
  restorePhotos(action: ContentAction): void {
    this.camera
      .restoreData$([action])
      .pipe(take(1), takeUntil(this.destroyed))
      .subscribe(({ photos }) => {
        this.addPhotos(this.message, photos);
        this.camera.onRestoreComplete();
      });
  }

  ngOnDestroy(): void {
    this.message++;
    this.destroyed.next();
  }

  private addPhotos(message: number, dataUrls: readonly string[]): boolean {
    const isWanted = message === this.message && dataUrls.length > 0;
    if (isWanted) {
      this.add(dataUrls.map((dataUrl) => FileDataResolverService.dataUrlToFile(dataUrl)));
    }
    return isWanted;
  }
}

const toRestoreData = (action: ContentAction | undefined): RestoreData | undefined =>
  action && { action, photos: [] };

/*
 * Turns the pictures and videos that screens hold into entries of the gallery dialog and opens it.
 * Items come in four shapes, told apart by the property they carry, and `prepareSliderMedia`
 * brings them to one. Both ways of opening go through `preparePayload` and differ in where they
 * start and in whether saving and changing are allowed.
 */
import { inject, Injectable } from '@angular/core';
import { FileOptimizerService } from '@kavo/core/media/file-optimizer.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { DOWNLOAD_SRC_KEY, type SrcSet, VIDEO_SRC_KEY } from '@kavo/model/attachments/src-set';
import { type ResolvedFileData } from '@kavo/model/uploads/upload-item';
import { TextService } from '@kavo/translations/text.service';
import { type DialogReference } from '../../dialogs/dialog-reference';
import { DialogService } from '../../dialogs/dialog.service';
import { nameMedia } from '../../media/name-media';
import { type MediaGalleryDialogComponent } from './media-gallery-dialog.component';
import { type AnyMediaItem, type MediaGalleryDialogData, type SliderMediaItem } from './media-items';

const TRANSPARENT_PIXEL = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7';

/** Shows pictures and videos on the whole screen. */
@Injectable({ providedIn: 'root' })
export class MediaGalleryService {
  private readonly files = inject(FileOptimizerService);
  private readonly texts = inject(TextService);

  /**
   * The import of the component above is of its type only; together with this dynamic import it
   * keeps the dialog's code out of what loads with the service.
   */
  readonly open = inject(DialogService).fullScreenDialogBuilder<
    MediaGalleryDialogComponent,
    MediaGalleryDialogData
  >(() => import('./media-gallery-dialog.component').then((m) => m.MediaGalleryDialogComponent));

  /**
   * Whatever is not tagged 'Image' is taken for a video, so only attachments of these two kinds
   * belong here.
   */
  readonly getAtachmentSrc = ({ tag, file, srcSet }: Attachment): AnyMediaItem =>
    tag === 'Image' ? { name: file.name, imgSrcSet: srcSet } : { name: file.name, videoSrcSet: srcSet };

  /** Of a file that is being uploaded. */
  readonly getUploadSrc = ({ type, previewUrl = '', uploadFile }: ResolvedFileData): AnyMediaItem =>
    type === 'image'
      ? { name: uploadFile.name, imgSrc: previewUrl }
      : { name: uploadFile.name, videoSrc: previewUrl };

  /**
   * One picture that cannot be saved. Where it can be changed, the gallery's `avatarChange` tells the chosen file and
   * its `setImage` takes how the upload goes; `afterOpened()` of the answer hands the gallery over.
   */
  openSingle(item: AnyMediaItem, changeEnabled = false): DialogReference<MediaGalleryDialogComponent> {
    return this.open(this.preparePayload([item], 0, false, changeEnabled));
  }

  openGallery(items: readonly AnyMediaItem[], startIndex: number, downloadEnabled = true): void {
    this.open(this.preparePayload(items, startIndex, downloadEnabled));
  }

  preparePayload(
    items: readonly AnyMediaItem[],
    startIndex = 0,
    downloadEnabled = true,
    changeEnabled = false,
  ): MediaGalleryDialogData {
    return { sliderMedia: this.prepareSliderMedia(items, downloadEnabled), startIndex, changeEnabled };
  }

  prepareSliderMedia(items: readonly AnyMediaItem[], downloadEnabled = true): SliderMediaItem[] {
    // Asked once, so that all entries of a list use the same size.
    const size = this.files.optimalFileOption();
    // Undefined where saving is off or the set has no such address; the slide then disables the
    // download.
    const download = (srcSet: SrcSet) => (downloadEnabled ? srcSet[DOWNLOAD_SRC_KEY] : undefined);
    return items.map((item, index) => {
      // `in` asks whether the property exists, not what it holds, so an upload whose preview is
      // still empty counts as a picture all the same.
      const isImage = 'imgSrc' in item || 'imgSrcSet' in item;
      const name = nameMedia(this.texts, item.name, isImage ? 'image' : 'video', index);
      if ('imgSrc' in item) {
        return { name, type: 'image', imageUrl: item.imgSrc, videoUrl: '' };
      }
      if ('imgSrcSet' in item) {
        const { imgSrcSet: srcSet } = item;
        return {
          ...{ name, type: 'image', imageUrl: srcSet[size] ?? '', videoUrl: '' },
          download: download(srcSet),
        };
      }
      if ('videoSrc' in item) {
        // There is no poster during an upload. The dialog takes a `data:` address as loaded at
        // once, so the player appears without a wait.
        return { name, type: 'video', imageUrl: TRANSPARENT_PIXEL, videoUrl: item.videoSrc };
      }
      // The returns above have ruled out the other three shapes, which is why the type has
      // `videoSrcSet` here.
      const { videoSrcSet: srcSet } = item;
      return {
        ...{ name, type: 'video', imageUrl: srcSet[size] ?? '', videoUrl: srcSet[VIDEO_SRC_KEY] ?? '' },
        download: download(srcSet),
      };
    });
  }
}

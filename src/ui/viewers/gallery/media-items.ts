import { type SrcSet } from '@kavo/model/attachments/src-set';

/** What screens hand to the gallery. The name is what screen readers say. */
export interface MediaItem {
  name: string;
}

export interface ImageSrcSetMediaItem extends MediaItem {
  imgSrcSet: SrcSet;
}

/** Being uploaded: the address is a local one. */
export interface ImageUrlMediaItem extends MediaItem {
  imgSrc: string;
}

export interface VideoSrcSetMediaItem extends MediaItem {
  videoSrcSet: SrcSet;
}

/** Being uploaded: the address is a local one. */
export interface VideoUrlMediaItem extends MediaItem {
  videoSrc: string;
}

export type AnyMediaItem =
  ImageSrcSetMediaItem | ImageUrlMediaItem | VideoSrcSetMediaItem | VideoUrlMediaItem;

/** One entry of the open gallery. */
export interface SliderMediaItem {
  name: string;
  type: 'image' | 'video';
  /** The picture, or the poster of a video. */
  imageUrl: string;
  videoUrl: string;
  /** Only where it may be saved. */
  download?: string;
  /** Whether the picture can be shown. */
  loaded?: boolean;
}

export interface MediaGalleryDialogData {
  sliderMedia: readonly SliderMediaItem[];
  startIndex: number;
  /** Whether the picture can be replaced by another. */
  changeEnabled: boolean;
}

import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { endpoints } from '@kavo/platform/environment/endpoints';
import { pixelRatio } from '@kavo/platform/page/pixel-ratio';
import { UrlBuilder } from '@kavo/platform/addresses/url-builder';
import { readText } from '../read-field';

export const DOWNLOAD_SRC_KEY = 'download';
export const VIDEO_SRC_KEY = 'videoSrc';

type Width = 96 | 288 | 500 | 800 | 1280 | 1440 | 1920;

/** A picture of a width in CSS pixels, the whole stored file, or the playable stream of a video. */
export type SrcSetKey = `x${Width}` | typeof DOWNLOAD_SRC_KEY | typeof VIDEO_SRC_KEY;

/** The addresses under which one stored file can be fetched. */
export type SrcSet = Partial<Record<SrcSetKey, string>>;

/** A picture that stands for a person, a group or an entry. */
export interface SrcSetImage {
  id: string;
  srcSet: SrcSet;
}

const WIDTHS: readonly Width[] = [96, 288, 500, 800, 1280, 1440, 1920];
const ATTACHMENT_WIDTHS = WIDTHS.filter((width) => width >= 500);

/** Below this width of the window a video plays in its small version. */
const BIG_VIDEO_WIDTH = 768;

export function toSrcSetImage(mediaPath: string, id: string): SrcSetImage {
  return { id, srcSet: buildSrcSet(mediaPath) };
}

/** The picture of a user, a group or a chat. */
export function toAvatar(fileId: string | null | undefined): SrcSetImage | undefined {
  const id = readText(fileId);
  return id ? toSrcSetImage(`avatars/${encodeSegment(id)}`, id) : undefined;
}

export function buildSrcSet(mediaPath: string): SrcSet {
  return renditions(mediaPath, WIDTHS);
}

export function buildImageSrcSet(mediaPath: string): SrcSet {
  return { ...renditions(mediaPath, ATTACHMENT_WIDTHS), ...buildDownloadSrcSet(mediaPath) };
}

/** Renditions stand still and are made of pixels, so animations and drawings are always fetched whole. */
export function buildStaticImageSrcSet(mediaPath: string): SrcSet {
  const file = mediaUrl(mediaPath);
  return {
    ...Object.fromEntries(ATTACHMENT_WIDTHS.map((width) => [`x${width}`, file])),
    [DOWNLOAD_SRC_KEY]: file,
  };
}

/** The server keeps a converted video as a poster and two streams beside each other. */
export function buildVideoSrcSet(mediaPath: string, fileName: string): SrcSet {
  const big = mediaUrl(`${mediaPath}_big`);
  return {
    ...renditions(`${mediaPath}_poster`, ATTACHMENT_WIDTHS),
    [VIDEO_SRC_KEY]: innerWidth < BIG_VIDEO_WIDTH ? mediaUrl(`${mediaPath}_small`) : big,
    [DOWNLOAD_SRC_KEY]: `${big}?filename=${encodeSegment(fileName)}`,
  };
}

export function buildDownloadSrcSet(mediaPath: string): SrcSet {
  return { [DOWNLOAD_SRC_KEY]: mediaUrl(mediaPath) };
}

function renditions(mediaPath: string, widths: readonly Width[]): SrcSet {
  const file = mediaUrl(mediaPath);
  return Object.fromEntries(widths.map((width) => [`x${width}`, `${file}?width=${width * pixelRatio}`]));
}

function mediaUrl(mediaPath: string): string {
  return UrlBuilder.new().withDomain(endpoints.media).withPath(mediaPath).build();
}

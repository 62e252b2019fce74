import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { type BodyImage } from '@kavo/model/rich-text/formatted-body';
import { videoPlayerUrl } from '@kavo/model/rich-text/video-player-url';

/** A picture inside a text; `data-imageinbody` tells it from all others. */
export function createBodyImage({ id, url, uploading = 'no' }: BodyImage): HTMLImageElement {
  const image = document.createElement('img');
  image.id = id;
  image.src = url ?? '';
  image.alt = '';
  image.className = 'ql-image';
  image.dataset['imageinbody'] = '';
  image.dataset['uploading'] = uploading;
  image.dataset['canbedragged'] = 'true';
  return image;
}

/** The player of a video; nothing is seen of an address that has none. */
export function createBodyVideo(address: unknown): HTMLElement {
  const url = videoPlayerUrl(address);
  if (!url) {
    reportError(`[Video embed] Video URL parser failed: ${address}`);
    return document.createElement('span');
  }
  const frame = document.createElement('iframe');
  frame.src = url;
  frame.title = new URL(url).hostname;
  frame.className = 'ql-video';
  frame.setAttribute('frameborder', '0');
  frame.allowFullscreen = true;
  return frame;
}

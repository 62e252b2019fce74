import { isIosNative } from '../device/platform-flags';
import { createCanvas } from './create-canvas';
import { mediaEvent } from './media-event';

/** A video element that knows its size and duration. */
export async function loadVideoMetadata(address: string): Promise<HTMLVideoElement> {
  const video = document.createElement('video');
  video.preload = 'metadata';
  video.muted = true;
  video.loop = true;
  if (isIosNative) {
    // The web view there loads nothing of a video that does not play.
    video.setAttribute('playsinline', '');
    video.autoplay = true;
  }
  const loaded = mediaEvent(video, 'loadedmetadata');
  video.src = address;
  await loaded;
  return video;
}

/** The picture at a position of a loaded video; a negative position counts from the end. */
export async function captureVideoFrame(video: HTMLVideoElement, seconds = 1): Promise<string> {
  const { duration, videoWidth, videoHeight } = video;
  const moved = mediaEvent(video, 'timeupdate');
  video.currentTime = seconds < 0 ? Math.max(0, duration + seconds) : Math.min(duration, seconds);
  await moved;
  const { canvas, context } = createCanvas(videoWidth, videoHeight);
  context.drawImage(video, 0, 0, videoWidth, videoHeight);
  if (!video.paused) {
    video.pause();
  }
  return canvas.toDataURL();
}

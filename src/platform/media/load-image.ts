import { mediaEvent } from './media-event';

export async function loadImage(address: string): Promise<HTMLImageElement> {
  const image = new Image();
  const loaded = mediaEvent(image, 'load');
  image.src = address;
  await loaded;
  return image;
}

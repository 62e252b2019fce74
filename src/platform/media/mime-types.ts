/** Images that are redrawn before they are uploaded. */
export const PHOTO_MIME_TYPES: readonly string[] = ['image/jpeg', 'image/png', 'image/webp'];

/** Images that are uploaded as they are, since redrawing would take their movement or sharpness. */
const GRAPHIC_MIME_TYPES: readonly string[] = ['image/svg+xml', 'image/gif'];

export function isPhotoMimeType(type: string): boolean {
  return PHOTO_MIME_TYPES.includes(type);
}

export function isGraphicMimeType(type: string): boolean {
  return GRAPHIC_MIME_TYPES.includes(type);
}

export function isImageMimeType(type: string): boolean {
  return isPhotoMimeType(type) || isGraphicMimeType(type);
}

export function isVideoMimeType(type: string): boolean {
  return type.startsWith('video/');
}

export function isPdfMimeType(type: string): boolean {
  return type.endsWith('pdf');
}

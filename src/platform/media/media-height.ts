const WIDEST = 16 / 9;
const NARROWEST_PORTRAIT = 3 / 4;

/** The height of the box that shows media of an aspect ratio (width by height) over a given width. */
export function calcMediaHeight(
  width: number,
  aspectRatio: number,
  portraitHandling = false,
  lowerRatio = 4 / 3,
  portraitThreshold = 1,
): number {
  const ratio = Number.isNaN(aspectRatio) ? 1 : aspectRatio;
  if (ratio >= WIDEST) {
    return width / WIDEST;
  }
  if (ratio > lowerRatio) {
    return width / ratio;
  }
  if (!portraitHandling) {
    return ratio === 1 ? width : width / lowerRatio;
  }
  if (ratio > portraitThreshold) {
    return width / ratio;
  }
  return ratio > NARROWEST_PORTRAIT ? width * ratio : width;
}

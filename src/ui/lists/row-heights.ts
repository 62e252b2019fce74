const MOST_WIDTHS = 4;

/** By width: how high each row was when it was drawn last. */
const heightsByWidth = new Map<number, Map<string, number>>();

export function heightsOf(width: number): Map<string, number> {
  const heights = heightsByWidth.get(width) ?? new Map<string, number>();
  // Dragging a window's edge goes through hundreds of widths.
  heightsByWidth.delete(width);
  heightsByWidth.set(width, heights);
  const [oldest] = heightsByWidth.keys();
  if (heightsByWidth.size > MOST_WIDTHS && oldest !== undefined) {
    heightsByWidth.delete(oldest);
  }
  return heights;
}

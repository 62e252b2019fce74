/** 1 is the size on paper. */
export const zoomLevels = [0.25, 0.5, 0.75, 1, 1.25, 1.5, 2, 2.5, 3, 3.5, 4] as const;
export const minZoom = zoomLevels[0];
export const maxZoom = zoomLevels[zoomLevels.length - 1]!;

/** What the pages are to fit into, or percent. */
export type ZoomSetting = 'page-fit' | 'page-width' | number;

export const clampZoom = (factor: number) => Math.min(maxZoom, Math.max(minZoom, factor));

/** In percent, from whatever factor is on show. */
export function nextZoom(factor: number, direction: 'in' | 'out'): number {
  const index = zoomLevels.findIndex((level) => level >= factor);
  const next = index < 0 ? maxZoom : zoomLevels[index + (direction === 'in' ? 1 : -1)];
  return 100 * (next ?? (direction === 'in' ? maxZoom : minZoom));
}

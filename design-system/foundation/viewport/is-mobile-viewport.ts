import { mediaQueries } from './media-queries';

export function isMobileViewport(): boolean {
  return !matchMedia(mediaQueries.tablet).matches;
}

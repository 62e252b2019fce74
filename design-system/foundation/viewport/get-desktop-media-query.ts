import { mediaQueries } from './media-queries';

/** Matches on a desktop; never, when the page has opted out of the desktop's smaller icons. */
export function getDesktopMediaQuery(): MediaQueryList {
  const isOptedOut = document.documentElement.classList.contains('disable-desktop-style-tweaks');
  return matchMedia(isOptedOut ? 'null' : mediaQueries.desktop);
}

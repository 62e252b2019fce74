import { type LayoutViewState } from './layout.state';

const RAIL_WIDTH = 64;
const WIDE_INDEX = 420;
const NARROW_INDEX = 320;

/** How a window of this width is divided. Phones and tablets show one pane, however wide they are held. */
export function viewStateOf(width: number, isMenuOpen: boolean, isMobile: boolean): LayoutViewState {
  if (isMobile || width < 768) {
    return { mode: 'single', width };
  }
  const indexWidth = width >= (isMenuOpen ? 1440 : 1024) ? WIDE_INDEX : NARROW_INDEX;
  // The open menu is as wide as the index.
  const detailWidth = width - indexWidth - RAIL_WIDTH - (isMenuOpen ? indexWidth : 0);
  const menuSidenavEnabled = width >= 1200;
  return {
    mode: 'split',
    indexWidth,
    detailWidth,
    menuSidenavEnabled,
    menuSidenavOpened: menuSidenavEnabled && isMenuOpen,
  };
}

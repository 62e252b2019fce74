/** One pane that fills the window, or a list beside what is open in it. */
export type LayoutMode = 'single' | 'split';

interface SingleView {
  mode: 'single';
  /** Of the window, in px like all widths here. */
  width: number;
}

interface SplitView {
  mode: 'split';
  indexWidth: number;
  detailWidth: number;
  /** The window has room for the menu panel. */
  menuSidenavEnabled: boolean;
  menuSidenavOpened: boolean;
}

export type LayoutViewState = SingleView | SplitView;

interface LayoutState {
  viewState: LayoutViewState;
}

export const initialLayoutState: LayoutState = { viewState: { mode: 'single', width: innerWidth } };

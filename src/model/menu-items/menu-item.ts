import { type SrcSetImage } from '../attachments/src-set';

/** How an entry opens: outside the app's pages, in a frame inside them or in the native shell's browser. */
export type MenuItemDisplayOption = 'browser' | 'iframe' | 'webView';

/** How the text of a card sits on its background picture. */
export type MenuItemTextStyle = 'whiteTextBlackGradient' | 'whiteTextNoGradient' | 'blackTextNoGradient';

/** An entry of the tenant's own menu. */
export interface MenuItem {
  id: string;
  name: string;
  url: string;
  displayOption?: MenuItemDisplayOption;
  createdAt: Date;
  updatedAt: Date;
  /** Lower values come first. */
  position: number;
  /** Whether only members of its groups see the entry. */
  groupMembersOnly: boolean;
  isVisible: boolean;
  icon?: string;
  backgroundFile?: SrcSetImage;
  /** The day of a door of the advent calendar, as the server wrote it; other entries have none. */
  startDate?: string;
  textStyle: MenuItemTextStyle;
}

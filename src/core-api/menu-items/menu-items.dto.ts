export type MenuItemDisplayOptionDTO = 'SHOW_IN_BROWSER' | 'SHOW_AS_IFRAME' | 'SHOW_IN_WEB_VIEW';

export type MenuItemTextStyleDTO =
  'WHITE_TEXT_BLACK_GRADIENT' | 'WHITE_TEXT_NO_GRADIENT' | 'BLACK_TEXT_NO_GRADIENT';

/** The day on which an item of the advent calendar opens. */
interface MenuItemLifetimeDTO {
  start: string;
}

export interface MenuItemDTO {
  menu_item_id: string;
  name: string;
  url: string;
  display_option: MenuItemDisplayOptionDTO;
  created_at: string;
  updated_at: string;
  position: number;
  visibility_state_group_members_only: boolean;
  visible: boolean;
  /** The name of an icon of the client. */
  icon?: string | null;
  background_file_id?: string | null;
  lifetime?: MenuItemLifetimeDTO | null;
  text_style?: MenuItemTextStyleDTO | null;
}

export interface MenuItemCreationDTO {
  name: string | null;
  url: string | null;
  position?: number;
  display_option: MenuItemDisplayOptionDTO;
  visibility_state_group_members_only: boolean;
  icon: string | null;
  text_style: MenuItemTextStyleDTO;
}

export interface MenuItemUpdateDTOV2 {
  name: string;
  url: string;
  display_option?: MenuItemDisplayOptionDTO;
  visibility_state_group_members_only: boolean;
  icon: string | null;
  background_file_id: string | null;
  lifetime?: MenuItemLifetimeDTO;
  text_style: MenuItemTextStyleDTO;
}

export interface MenuItemGroupUpdateDTO {
  group_id: string;
  key: 'ADD' | 'DELETE';
}

/** The new places, counted from 1, by the ids of the items. */
export type MenuItemOrderDTO = Record<string, number>;

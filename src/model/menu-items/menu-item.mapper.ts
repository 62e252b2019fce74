import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import {
  type MenuItemCreationDTO,
  type MenuItemDisplayOptionDTO,
  type MenuItemDTO,
  type MenuItemGroupUpdateDTO,
  type MenuItemTextStyleDTO,
  type MenuItemUpdateDTOV2,
} from '@kavo/core-api/menu-items/menu-items.dto';
import { type SrcSetImage, toSrcSetImage } from '../attachments/src-set';
import { findKey } from '../find-key';
import { EPOCH, readCount, readDate, readId, readName, readText } from '../read-field';
import { type MenuItem, type MenuItemDisplayOption, type MenuItemTextStyle } from './menu-item';

const displayOptions: Record<MenuItemDisplayOption, MenuItemDisplayOptionDTO> = {
  browser: 'SHOW_IN_BROWSER',
  iframe: 'SHOW_AS_IFRAME',
  webView: 'SHOW_IN_WEB_VIEW',
};

const textStyles: Record<MenuItemTextStyle, MenuItemTextStyleDTO> = {
  whiteTextBlackGradient: 'WHITE_TEXT_BLACK_GRADIENT',
  whiteTextNoGradient: 'WHITE_TEXT_NO_GRADIENT',
  blackTextNoGradient: 'BLACK_TEXT_NO_GRADIENT',
};

export function fromMenuItemDto(dto: MenuItemDTO): MenuItem {
  return {
    id: readId(dto.menu_item_id),
    name: readName(dto.name),
    url: readText(dto.url),
    displayOption: findKey(displayOptions, dto.display_option),
    createdAt: readDate(dto.created_at, EPOCH),
    updatedAt: readDate(dto.updated_at, EPOCH),
    position: readCount(dto.position),
    groupMembersOnly: dto.visibility_state_group_members_only,
    isVisible: dto.visible,
    icon: dto.icon ?? undefined,
    backgroundFile: toMenuItemBackgroundFile(dto.background_file_id),
    startDate: dto.lifetime?.start,
    textStyle: findKey(textStyles, dto.text_style) ?? 'whiteTextBlackGradient',
  };
}

/** A new entry opens in the browser; how it looks and opens is changed afterwards. */
export function toMenuItemCreationDto(
  fields: Partial<Pick<MenuItem, 'name' | 'url' | 'position' | 'groupMembersOnly' | 'icon'>>,
): MenuItemCreationDTO {
  return {
    name: fields.name ?? null,
    url: fields.url ?? null,
    position: fields.position,
    display_option: displayOptions.browser,
    visibility_state_group_members_only: fields.groupMembersOnly ?? false,
    icon: fields.icon ?? null,
    text_style: textStyles.whiteTextBlackGradient,
  };
}

/** Replaces all settings of an entry. What an entry lacks is taken away from it. */
export function toMenuItemUpdateDto(item: Partial<MenuItem>): MenuItemUpdateDTOV2 {
  return {
    name: item.name ?? '',
    url: item.url ?? '',
    display_option: item.displayOption && displayOptions[item.displayOption],
    visibility_state_group_members_only: item.groupMembersOnly ?? false,
    icon: item.icon ?? null,
    background_file_id: item.backgroundFile?.id ?? null,
    lifetime: item.startDate ? { start: item.startDate } : undefined,
    text_style: textStyles[item.textStyle ?? 'whiteTextBlackGradient'],
  };
}

export function toMenuItemGroupUpdateDto(update: {
  groupId: string;
  key: MenuItemGroupUpdateDTO['key'];
}): MenuItemGroupUpdateDTO {
  return { group_id: update.groupId, key: update.key };
}

export function toMenuItemBackgroundFile(fileId: string | null | undefined): SrcSetImage | undefined {
  const id = readText(fileId);
  return id ? toSrcSetImage(`general/${encodeSegment(id)}`, id) : undefined;
}

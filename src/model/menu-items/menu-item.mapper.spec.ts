import { type MenuItemDTO } from '@kavo/core-api/menu-items/menu-items.dto';
import { fromMenuItemDto, toMenuItemCreationDto, toMenuItemUpdateDto } from './menu-item.mapper';

const settings = {
  name: 'Canteen',
  url: 'https://example.com',
  display_option: 'SHOW_AS_IFRAME',
  visibility_state_group_members_only: true,
  icon: 'star',
  background_file_id: 'f',
  lifetime: { start: '2024-12-01T00:00:00' },
  text_style: 'BLACK_TEXT_NO_GRADIENT',
} as const;
const dto: MenuItemDTO = {
  ...settings,
  menu_item_id: 'm',
  created_at: '2024-01-01T00:00:00Z',
  updated_at: '2024-01-02T00:00:00Z',
  position: 3,
  visible: true,
};

describe('menu item mapper', () => {
  it('gives the server back what it sent', () => {
    expect(toMenuItemUpdateDto(fromMenuItemDto(dto))).toEqual(settings);
  });

  it('reads an entry with no look of its own, and clears what it lacks', () => {
    const item = fromMenuItemDto({
      ...dto,
      display_option: 'SHOW_ON_MOON' as MenuItemDTO['display_option'],
      icon: null,
      background_file_id: null,
      lifetime: null,
      text_style: null,
    });

    expect(item).toMatchObject({ textStyle: 'whiteTextBlackGradient', startDate: undefined });
    expect(JSON.parse(JSON.stringify(toMenuItemUpdateDto(item)))).toEqual({
      name: 'Canteen',
      url: 'https://example.com',
      visibility_state_group_members_only: true,
      icon: null,
      background_file_id: null,
      text_style: 'WHITE_TEXT_BLACK_GRADIENT',
    });
  });

  it('creates an entry from nothing', () => {
    expect(JSON.parse(JSON.stringify(toMenuItemCreationDto({})))).toEqual({
      name: null,
      url: null,
      display_option: 'SHOW_IN_BROWSER',
      visibility_state_group_members_only: false,
      icon: null,
      text_style: 'WHITE_TEXT_BLACK_GRADIENT',
    });
  });
});

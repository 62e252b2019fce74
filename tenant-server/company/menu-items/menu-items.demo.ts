/*
 * Builds the menu that the demo company starts with: ordinary entries from a short hand-written
 * table, and one calendar door for each line of treats. The table leaves out what is usual, and
 * the builder at the end fills in the defaults, ids, positions and dates. Doors differ from
 * entries by their `lifetime`, which is null for the latter. The treats are exported as well,
 * because the page behind a door looks its text up by the same number.
 */
import {
  type MenuItemDTO,
  type MenuItemDisplayOptionDTO,
  type MenuItemTextStyleDTO,
} from '../../../src/core-api/menu-items/menu-items.dto';
import { demoId } from '../demo-id';
import { demoFiles } from '../files/files.demo';
import { office, warehouse } from '../groups/groups.demo';

/** With the groups whose members see it, where it isn't for everybody. */
export type MenuItem = Omit<MenuItemDTO, 'visible'> & { groupIds: string[] };

/**
 * The short form in which the table below is written; what is absent gets its default in
 * `demoMenuItems`.
 */
type DemoItem = {
  /**
   * Also the source of the id, so two entries mustn't share a name, and a new name means a new id.
   */
  name: string;
  url: string;
  icon?: string;
  /** Absent: in the browser. */
  opens?: MenuItemDisplayOptionDTO;
  /** The file id of the picture behind the text. */
  picture?: string;
  /**
   * Absent: white text on a black gradient.
   */
  text?: MenuItemTextStyleDTO;
  /** Absent: everybody sees it. */
  groups?: { group_id: string }[];
};

/**
 * The order here is the order in the menu, since positions are counted from the index.
 */
const menu: DemoItem[] = [
  {
    name: 'What’s for lunch',
    icon: 'restaurant',
    url: '/pages/canteen.html',
    opens: 'SHOW_AS_IFRAME',
    picture: demoFiles.tables,
  },
  { name: 'Shift plan', icon: 'edit_calendar', url: 'https://example.com/shifts' },
  { name: 'Report damage', icon: 'report_problem', url: 'mailto:damage@acme.example' },
  {
    name: 'Forklift licences',
    url: 'https://example.com/licences',
    opens: 'SHOW_IN_WEB_VIEW',
    picture: demoFiles.forklift,
    groups: [warehouse],
  },
  {
    name: 'Spare parts',
    icon: 'shopping_cart',
    url: 'https://example.com/parts',
    opens: 'SHOW_IN_WEB_VIEW',
    groups: [warehouse],
  },
  { name: 'Pay slips', icon: 'savings', url: 'https://example.com/pay', opens: 'SHOW_IN_WEB_VIEW' },
  { name: 'Works bicycles', icon: 'pedal_bike', url: 'https://example.com/bicycles' },
  {
    name: 'Photos of the party',
    icon: 'image',
    url: 'https://example.com/party',
    picture: demoFiles.party,
    text: 'WHITE_TEXT_NO_GRADIENT',
  },
  {
    name: 'Sun hours in Πειραιάς & 上海 🌤',
    icon: 'wb_sunny',
    url: 'https://example.com/weather',
    picture: demoFiles.clouds,
    text: 'BLACK_TEXT_NO_GRADIENT',
  },
  { name: 'Privacy', icon: 'policy', url: '/about/privacy', opens: 'SHOW_AS_IFRAME' },
  { name: 'Gate 2, day and night', url: 'tel:+493415550102' },
  {
    name: 'Travel expenses',
    icon: 'directions_car_filled',
    url: 'https://example.com/travel',
    groups: [office],
  },
  // Still being prepared: no group sees it yet.
  { name: 'Ideas', icon: 'lightbulb', url: 'https://example.com/ideas', groups: [] },
];

/** What is behind the doors of the advent calendar. */
export const adventTreats = [
  'A coffee on the house, from the canteen.',
  'Gate 2 plays music today. Requests go to Ben.',
  'Riddle: what has four wheels and flies? The bin lorry.',
  'Mandarins for everybody, beside the time clock.',
  'Swap day: the office packs parcels, the warehouse answers the phone.',
  'Look into your boots.',
  'The longest serving forklift turns 21 today. Honk when you meet it.',
  'Hot soup for the early shift, from five o’clock.',
  'Whoever finds the golden pallet keeps the chocolate on it.',
  'Lanterns in the yard, lit at dusk.',
  'A word of thanks to the night shift: we see what you do.',
  'Cinnamon buns, baked by the apprentices.',
  'Bring a book, take a book: the shelf is in the changing room.',
  'Today the canteen cooks what the drivers want.',
  'Ten minutes of stretching with Deniz, at gate 4.',
  'A photo from 1987: guess who stands on the ladder.',
  'The choir of hall 3 sings at noon. Ear plugs at the gate.',
  'Tea from Πειραιάς, dates from تونس.',
  'Table football: office against warehouse.',
  'The heated seats have arrived.',
  'The shortest day: the lights are on you.',
  'Biscuits, as long as there are any.',
  'The last lorry of the year. Wave!',
  'Merry Christmas from all of us.',
];

/** A dozen entries for the menu, and the doors of this year's December. */
export function demoMenuItems(now: Date): MenuItem[] {
  // Shared by entries and doors, and fixed rather than taken from `now`, so these dates are the
  // same at every start.
  const created = { created_at: '2025-01-06T08:00:00.000Z', updated_at: '2025-01-06T08:00:00.000Z' };
  // An empty `groups` isn't the same as none: `!![]` is true, so "Ideas" is for members only and
  // has no group whose members could see it, while "Shift plan", without the field, is open to
  // everybody. "Spare parts" ends up with the id of the warehouse as its one group.
  const entries = menu.map(({ name, url, icon, opens, picture, text, groups }, index) => ({
    menu_item_id: demoId(`menu item ${name}`),
    name,
    url,
    display_option: opens ?? 'SHOW_IN_BROWSER',
    ...created,
    position: index + 1,
    visibility_state_group_members_only: !!groups,
    icon,
    background_file_id: picture,
    lifetime: null,
    text_style: text ?? 'WHITE_TEXT_BLACK_GRADIENT',
    groupIds: groups?.map(({ group_id: id }) => id) ?? [],
  }));
  // Positions begin at 1 again, so door 1 shares its position with the first entry. Whoever wants
  // the menu without the calendar has to filter by `lifetime`, not by position.
  const doors = adventTreats.map((_, index): MenuItem => {
    // The bare number serves as name and in the address, but the date needs two digits: the sixth
    // treat is door "6" at /pages/advent/6 and starts on 12-06 of the year of `now`.
    const day = String(index + 1);
    return {
      menu_item_id: demoId(`advent door ${day}`),
      name: day,
      url: `/pages/advent/${day}`,
      display_option: 'SHOW_AS_IFRAME',
      ...created,
      position: index + 1,
      visibility_state_group_members_only: false,
      // Without a zone, so that the door opens at midnight wherever it is looked at.
      lifetime: { start: `${now.getFullYear()}-12-${day.padStart(2, '0')}T00:00:00` },
      groupIds: [],
    };
  });
  return [...entries, ...doors];
}

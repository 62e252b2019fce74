import { type TextKey } from '@kavo/translations/text-key';
import { type IconName } from '../icon/icon.component';

export type AreaName = 'home' | 'newsfeed' | 'groups' | 'messages';

export interface Area {
  name: AreaName;
  path: string;
  /** What belongs to it in the bottom navigation, where only four areas have a place. */
  alsoUnder: readonly string[];
  labelKey: TextKey;
  icon: IconName;
  currentIcon: IconName;
}

export const areas: readonly Area[] = [
  {
    name: 'home',
    path: '/home',
    alsoUnder: ['/tasks', '/calendar'],
    labelKey: 'HOME.MENU.menu',
    icon: 'home',
    currentIcon: 'home-fill',
  },
  {
    name: 'newsfeed',
    path: '/newsfeed',
    alsoUnder: ['/activities'],
    labelKey: 'NAVIGATION_BAR.news',
    icon: 'newspaper',
    currentIcon: 'newspaper-fill',
  },
  {
    name: 'groups',
    path: '/groups',
    alsoUnder: [],
    labelKey: 'NAVIGATION_BAR.groups',
    icon: 'groups',
    currentIcon: 'groups-fill',
  },
  {
    name: 'messages',
    path: '/messages',
    alsoUnder: [],
    labelKey: 'NAVIGATION_BAR.chats',
    icon: 'forum',
    currentIcon: 'forum-fill',
  },
];

/** Whether an address lies under one of these paths. */
export function isUnder(url: string, ...paths: string[]): boolean {
  return paths.some((path) => url.startsWith(path) && /^([/?#]|$)/.test(url.slice(path.length)));
}

import { type RuntimeConfig } from '@kavo/core/runtime-config/runtime-config';
import { type TextKey } from '@kavo/translations/text-key';
import { type IconName } from '@kavo/ui/icon/icon.component';

export interface AdminNavigationItem {
  /** The path of a page of the admin area, or a whole address outside the app. */
  link: string;
  label: TextKey;
  icon: IconName;
  /** While its page is open. */
  currentIcon?: IconName;
  /** Opens in a tab of its own. */
  isCustomOpen?: boolean;
}

export const baseNavigationItems: readonly AdminNavigationItem[] = [
  { link: 'groups', label: 'ADMIN_DASHBOARD.GROUP.groups', icon: 'group', currentIcon: 'group-fill' },
  {
    link: 'configuration',
    label: 'ADMIN_DASHBOARD.CONFIGURATION.config',
    icon: 'settings',
    currentIcon: 'settings-fill',
  },
  {
    link: 'menu-item',
    label: 'ADMIN_DASHBOARD.MENU_ITEM.name',
    icon: 'grid_view',
    currentIcon: 'grid_view-fill',
  },
  { link: 'analytics', label: 'ADMIN_DASHBOARD.ANALYTICS.name', icon: 'cloud', currentIcon: 'cloud-fill' },
  { link: 'roadmap', label: 'ADMIN_DASHBOARD.ROADMAP.name', icon: 'roadmap' },
];

/** What there is to do for the administrators of this tenant, with this build. */
export function getNavigationItems(
  {
    adventCalendarEnabled,
    excelImportEnabled,
  }: Pick<RuntimeConfig, 'adventCalendarEnabled' | 'excelImportEnabled'>,
  { origin, roadmapAddress }: { origin: string; roadmapAddress: string },
): AdminNavigationItem[] {
  const items = baseNavigationItems.filter(({ link }) => link !== 'roadmap' || roadmapAddress);
  if (adventCalendarEnabled) {
    items.push({
      link: 'advent',
      label: 'kavoWeb.menu.adventCalendar',
      icon: 'cloud',
      currentIcon: 'cloud-fill',
    });
  }
  if (excelImportEnabled) {
    items.push({
      link: `${origin}/integration/excel-import/`,
      label: 'kavoWeb.menu.excelImport',
      icon: 'person',
      isCustomOpen: true,
    });
  }
  return items;
}

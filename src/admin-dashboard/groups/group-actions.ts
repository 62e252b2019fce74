import { type TableAction } from '../frame/tables/table-action';

export type GroupAction = 'settings' | 'members' | 'remove';

/** What one can do with a group of the list; only the last one is for several at once. */
export const groupActions: readonly TableAction<GroupAction>[] = [
  { value: 'settings', text: 'ADMIN_DASHBOARD.GROUP.settings', icon: 'settings' },
  { value: 'members', text: 'ADMIN_DASHBOARD.GROUP.manageMembers', icon: 'group' },
  { value: 'remove', text: 'ADMIN_DASHBOARD.GENERAL.delete', icon: 'delete', isDestructive: true },
];

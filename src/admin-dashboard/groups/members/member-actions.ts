import { type TableAction } from '../../frame/tables/table-action';
import { type MemberChange } from './member-changes.service';

export type MemberAction = Exclude<MemberChange, 'add'>;

export const membersActions: readonly TableAction<MemberAction>[] = [
  { value: 'appoint', text: 'ADMIN_DASHBOARD.GROUP.promoteAdmin', icon: 'shield_person' },
  { value: 'deny', text: 'ADMIN_DASHBOARD.GROUP.withdrawAdmin', icon: 'person' },
  {
    value: 'remove',
    text: 'ADMIN_DASHBOARD.GROUP.removeMembers',
    icon: 'person_remove',
    isDestructive: true,
  },
];

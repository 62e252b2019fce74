/*
 * Names the texts by which the shared row search finds a person: both names, department, both
 * roles and username.
 */
import { type GroupMember } from '@kavo/model/groups/group';
import { RowSearch } from '../../frame/tables/row-search';

export type MemberRow = GroupMember & { username?: string };

export const memberSearch = new RowSearch<MemberRow>(
  ({ firstName, lastName, profile, role, systemRole, username }) => [
    firstName,
    lastName,
    profile.department,
    role,
    systemRole,
    username,
  ],
);

import { type GroupDTO } from '@kavo/core-api/groups/groups.dto';
import { type Group, type GroupRole, withGroupActor, withGroupSortIndex } from './group';
import { toGroupCreationDto, toGroupMembersUpdateDto } from './group.requests';
import { sortGroupsByName, sortGroupsBySortIndex } from './group-order';
import { fromGroupDto, fromGroupRoleDto } from './group.mapper';

const dto: GroupDTO = {
  group_id: 'g',
  name: 'Garden',
  description: ' Plants \n',
  roles: { member: ['READ'] },
  member_count: 3,
  post_interaction_features_enabled: true,
  show_download_button_for_media: true,
  show_download_button_for_pdf: true,
  hide_member_list: true,
  show_posts_in_newsfeed: true,
  allow_members_to_leave_and_join: true,
  actor_is_member: true,
};
const readOnlyGroup = fromGroupDto(dto);
const openGroup = fromGroupDto({ ...dto, roles: { member: ['READ', 'PUBLISH'] } });

describe('group', () => {
  it.each<{ role: string; group?: Group; permissions: string | undefined }>([
    {
      role: 'ADMIN',
      permissions:
        'publish editGroupInfo manageContent manageModerators manageMembers manageGroup manageAdmins',
    },
    { role: 'MODERATOR', permissions: 'publish editGroupInfo manageContent manageModerators' },
    { role: 'MEMBER', permissions: '' },
    { role: 'MEMBER', group: openGroup, permissions: 'publish' },
    { role: 'GUEST', permissions: undefined },
  ])('lets $role do: $permissions', ({ role, group = readOnlyGroup, permissions }) => {
    const can = withGroupActor(group, fromGroupRoleDto(role)).actor?.can;
    const allowed = can && Object.entries(can).filter(([, isAllowed]) => isAllowed);

    expect(allowed?.map(([permission]) => permission).join(' ')).toBe(permissions);
  });

  it('keeps the mute, place and unread count that a change does not name', () => {
    const held = withGroupSortIndex(new Date(2024, 0), 5, fromGroupDto(dto, true));

    expect({ ...held, ...readOnlyGroup }).toEqual(held);
    expect(withGroupSortIndex(new Date(2025, 0), 0, held)).toEqual(held);
  });

  it('is sorted by name whatever its case, or by its newest post', () => {
    const group = (name: string, time?: number) => ({
      name,
      sortIndex: time === undefined ? undefined : new Date(time),
    });
    const names = (groups: { name: string }[]) => groups.map(({ name }) => name);
    const groups = [group('Beta'), group('alpha', 0), group('Gamma', 12), group('delta')];

    expect(names(sortGroupsBySortIndex([...groups]))).toEqual(['Gamma', 'alpha', 'Beta', 'delta']);
    expect(names(sortGroupsByName([...groups]))).toEqual(['alpha', 'Beta', 'delta', 'Gamma']);
  });

  it('is created open when only its name is given', () => {
    expect(JSON.parse(JSON.stringify(toGroupCreationDto({ name: 'Garden' })))).toEqual({
      name: 'Garden',
      description: '',
      member_role_can_publish: true,
      members: [],
      post_interaction_features_enabled: true,
      show_download_button_for_media: true,
      show_download_button_for_pdf: true,
      show_posts_in_newsfeed: true,
      hide_member_list: false,
    });
  });

  it.each([
    { updateType: 'ADD', role: 'admin', item: { user_id: 'u', key: 'ADD', role: 'MEMBER' } },
    { updateType: 'REPLACE', role: 'admin', item: { user_id: 'u', key: 'REPLACE', role: 'ADMIN' } },
    { updateType: 'REPLACE', role: undefined, item: { user_id: 'u', key: 'REPLACE', role: 'MEMBER' } },
    { updateType: 'DELETE', role: 'admin', item: { user_id: 'u', key: 'DELETE' } },
  ] as const)('changes its members: $updateType as $role', ({ updateType, role, item }) => {
    const members: { id: string; role?: GroupRole }[] = [{ id: 'u', role }];

    expect(toGroupMembersUpdateDto({ members, updateType })).toEqual([item]);
  });
});

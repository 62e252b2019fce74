import { type GroupDTO } from '../../../src/core-api/groups/groups.dto';
import { demoId } from '../demo-id';
import { ada, ben, carla, deniz, demoUsers, emil } from '../users/users.demo';

export type DemoGroup = Omit<GroupDTO, 'actor_is_member' | 'member_count'> & { members: string[] };

const group = (id: string, name: string, description: string, members: { user_id: string }[]): DemoGroup => ({
  group_id: demoId(id),
  name,
  description,
  roles: { member: [] },
  post_interaction_features_enabled: true,
  show_download_button_for_media: true,
  show_download_button_for_pdf: true,
  hide_member_list: false,
  show_posts_in_newsfeed: true,
  allow_members_to_leave_and_join: true,
  members: members.map(({ user_id: id }) => id),
});

export const warehouse = group('warehouse', 'Warehouse', 'Halls 1 to 4 and the yard', [ada, ben, deniz]);
export const office = group('office', 'Office', 'Third floor', [ada, carla, emil]);
export const everybody = group('everybody', 'Acme', 'All of us', demoUsers);

export const demoGroups = [warehouse, office, everybody];

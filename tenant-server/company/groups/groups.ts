import { type GroupDTO } from '../../../src/core-api/groups/groups.dto';
import { Records } from '../records';
import { demoGroups } from './groups.demo';

export class Groups {
  private readonly groups = new Records('group', (group) => group.group_id, demoGroups);

  memberIds(groupId: string): string[] {
    return this.groups.get(groupId).members;
  }

  /** A group as one person sees it. */
  viewOf(groupId: string, viewerId: string): GroupDTO {
    const { members, ...group } = this.groups.get(groupId);
    return { ...group, member_count: members.length, actor_is_member: members.includes(viewerId) };
  }
}

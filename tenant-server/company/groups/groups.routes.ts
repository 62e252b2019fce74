/*
 * Maps the HTTP addresses for groups to calls on the company. The handlers hold no rules
 * themselves: they pass on the actor, the group id from the path and the body or query, and the
 * called method decides on permission and refuses by throwing. What it returns is the answer. One
 * address, last-seen, goes to the read marks instead of the groups.
 */
import {
  type GroupDTO,
  type GroupMembersPageDTO,
  type MyGroupsDTO,
} from '../../../src/core-api/groups/groups.dto';
import { routes } from '../../http/routes';

/**
 * Handlers that need a body call body() themselves. For the roles address just the exact text
 * "true" lets members publish: "1", "TRUE" or a missing memberRoleCanPublish takes the right away.
 */
export const groupRoutes = routes({
  'GET /api/v2/users/@me/groups': ({ actor, company }): MyGroupsDTO => company.groups.listOf(actor),

  'GET /api/v1/groups': ({ actor, company }): GroupDTO[] => company.groups.all(actor),
  'GET /api/v1/groups/open': ({ actor, company }): GroupDTO[] => company.groups.open(actor),
  'POST /api/v1/groups': ({ actor, body, company }): GroupDTO => company.groups.create(actor, body()),
  'GET /api/v1/groups/{groupId}': ({ actor, params, company }): GroupDTO =>
    company.groups.get(actor, params.groupId),
  'PUT /api/v1/groups/{groupId}': ({ actor, params, body, company }): GroupDTO =>
    company.groups.change(actor, params.groupId, body()),
  'DELETE /api/v1/groups/{groupId}': ({ actor, params, company }): GroupDTO =>
    company.groups.delete(actor, params.groupId),
  'PATCH /api/v1/groups/{groupId}/roles': ({ actor, params, query, company }): GroupDTO =>
    company.groups.letMembersPublish(actor, params.groupId, query.get('memberRoleCanPublish') === 'true'),

  'GET /api/v1/groups/{groupId}/members-v2': ({ actor, params, query, company }): GroupMembersPageDTO =>
    company.groups.members(actor, params.groupId, query),
  'PATCH /api/v1/groups/{groupId}/members': ({ actor, params, body, company }): number =>
    company.groups.changeMembers(actor, params.groupId, body()),
  'PATCH /api/v1/groups/{groupId}/member-settings/@me': ({ actor, params, body, company }): void =>
    company.groups.mute(actor, params.groupId, body()),
  'POST /api/v1/groups/{groupId}/join': ({ actor, params, company }): void =>
    company.groups.join(actor, params.groupId),
  'POST /api/v1/groups/{groupId}/leave': ({ actor, params, company }): void =>
    company.groups.leave(actor, params.groupId),
  'POST /api/v1/groups/{groupId}/last-seen': ({ actor, params, body, company }): void =>
    company.readMarks.markGroup(actor, params.groupId, body()),
});

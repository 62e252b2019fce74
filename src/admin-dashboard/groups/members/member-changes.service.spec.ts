import { TestBed } from '@angular/core/testing';
import { type UpdateGroupMemberDTO } from '@kavo/core-api/groups/groups.dto';
import { type GroupMember } from '@kavo/model/groups/group';
import { startStore } from '@kavo/store/store.fixture';
import { MemberChangesService } from './member-changes.service';

it('sends once what is asked for again on a slow server, but every change of mind', async () => {
  const { request } = startStore([]);
  const service = TestBed.inject(MemberChangesService);
  const [ben, carla] = [{ id: 'ben' }, { id: 'carla' }] as [GroupMember, GroupMember];
  service.change('g', [ben], 'appoint');
  service.change('g', [ben, carla], 'appoint');
  service.change('g', [ben], 'deny');
  service.change('g', [ben], 'deny');
  service.change('g', [ben], 'appoint');

  const sent: string[] = [];
  while (service.wishes().length > 0) {
    const patch = await request('PATCH', '/groups/g/members');
    const changes = patch.request.body as UpdateGroupMemberDTO[];
    sent.push(...changes.map(({ user_id: id, role }) => `${id} ${role}`));
    patch.flush(changes.length);
  }
  expect(sent).toEqual(['ben ADMIN', 'carla ADMIN', 'ben MEMBER', 'ben ADMIN']);
});

import { TestBed } from '@angular/core/testing';
import { type UpdateGroupMemberDTO } from '@kavo/core-api/groups/groups.dto';
import { startStore } from '@kavo/store/store.fixture';
import { type Observable } from 'rxjs';
import { GroupService } from './group.service';

const people = (count: number) => Array.from({ length: count }, (_, index) => ({ id: `p${index + 1}` }));

describe('many members', () => {
  function start() {
    const { request } = startStore([]);
    const service = TestBed.inject(GroupService);
    const answer = async (count: number) => {
      const sent = await request('PATCH', '/groups/g/members');
      sent.flush(count);
      const changes = sent.request.body as UpdateGroupMemberDTO[];
      return [changes[0]?.user_id, changes.length];
    };
    return { service, answer, request };
  }

  it('are added in slices, each from the first one that the server has not added yet', async () => {
    const { service, answer, request } = start();
    const done: number[] = [];
    let isOver = false;
    service
      .addMembers('g', people(2500))
      .subscribe({ next: (count) => done.push(count), complete: () => (isOver = true) });
    (await request('PATCH', '/groups/g/members')).flush(null, { status: 502, statusText: 'Bad Gateway' });
    expect(await answer(600)).toEqual(['p1', 1000]);
    expect(await answer(1000)).toEqual(['p601', 1000]);
    expect(await answer(900)).toEqual(['p1601', 900]);
    expect([done, isOver]).toEqual([[600, 1600, 2500], true]);
  });

  it.each<[string, (service: GroupService) => Observable<number>]>([
    ['an addition', (service) => service.addMembers('g', people(1200))],
    ['a removal', (service) => service.removeMember('g', people(1200))],
    ['a new role', (service) => service.manageRole('g', people(1200), true)],
  ])('leave %s unfinished when the server does none of the rest', async (_, change) => {
    const { service, answer } = start();
    const failures: unknown[] = [];
    change(service).subscribe({ error: (error) => failures.push(error) });
    await answer(1000);
    expect(await answer(0)).toEqual(['p1001', 200]);
    expect(failures).toHaveLength(1);
  });
});

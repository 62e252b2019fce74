import { type User } from '@kavo/model/users/user';
import { buildRefreshRequest } from './refresh-request';
import { initialUsersState, usersAdapter } from './users.state';

const now = Date.parse('2026-03-02T12:00:00Z');
const ago = (hours: number, minutes = 0) => new Date(now - (hours * 60 + minutes) * 60_000);

it('asks about people who are unknown or were last asked about five hours ago', () => {
  const normal = (id: string) =>
    ({ id, status: 'normal', updatedAt: new Date('2026-01-01T00:00:00.200Z') }) as User;
  const state = {
    ...usersAdapter.setAll(
      [
        normal('fresh'),
        normal('stale'),
        normal('clock was ahead'),
        normal('never asked'),
        { id: 'gone', status: 'deleted' },
      ],
      initialUsersState,
    ),
    lastUpdateTimes: {
      fresh: ago(4, 59),
      stale: ago(5),
      'clock was ahead': ago(-1000),
      gone: ago(1000),
      unanswered: ago(1),
    },
  };
  const lastChange = Date.parse('2026-01-01T00:00:01Z') / 1000;

  expect(buildRefreshRequest([...state.ids.map(String), 'stale', 'unanswered'], state, now)).toEqual({
    stale: lastChange,
    'clock was ahead': lastChange,
    'never asked': lastChange,
    unanswered: 0,
  });
});

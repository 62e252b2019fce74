import { type UserDTO } from '@kavo/core-api/users/users.dto';
import { compareByFirstName, getProfileField, ifNormalUser, type NormalUser } from './user';
import { mapDeletedUser, mapReactionUser, mapUser, mapUserOrDeleted } from './user.mapper';

const dto: UserDTO = {
  user_id: 'u',
  first_name: 'Ada',
  last_name: 'Byron',
  user_profile: { department: 'Engines', profile_picture: 'f' },
  last_modified: '2024-03-01T10:00:00Z',
};

describe('user mapper', () => {
  it.each([
    { first_name: 'Ada', last_name: 'Byron', displayName: 'Ada Byron' },
    { first_name: 'Ada', last_name: '', displayName: 'Ada' },
    { first_name: null, last_name: 'Byron', displayName: 'Byron' },
    { first_name: '', last_name: undefined, displayName: null },
  ])('shows $first_name and $last_name as $displayName', ({ displayName, ...names }) => {
    expect(mapUser({ ...dto, ...names }).displayName).toBe(displayName);
  });

  it('leaves out what the server left out, so that a held record keeps it', () => {
    const held: NormalUser = mapUser({
      ...dto,
      email: 'ada@example.com',
      system_role: 'ADMIN',
      login_status: 'ALREADY_LOGGED_IN',
      current_absence: { absent_until: '2024-04-01T00:00:00Z' },
    });

    expect({ ...held, ...mapUser(dto) }).toEqual(held);
    expect({ ...held, ...mapUser({ ...dto, system_role: 'USER', current_absence: null }) }).toMatchObject({
      email: 'ada@example.com',
      systemRole: 'user',
      loginStatus: 'alreadyLoggedIn',
      absenceNote: null,
    });
  });

  it('has an avatar only where there is a picture', () => {
    expect(mapUser(dto).avatar).toMatchObject({ id: 'f', srcSet: { x96: '/media/avatars/f?width=96' } });
    expect(mapUser({ ...dto, user_profile: { profile_picture: null } }).avatar).toBeUndefined();
  });

  it('tells deleted users apart where they may come', () => {
    expect(mapUserOrDeleted({ ...dto, deleted: true })).toEqual({ id: 'u', status: 'deleted' });
    expect(mapUserOrDeleted({ ...dto, deleted: false })).toEqual(mapUser(dto));
  });

  it('takes from a reaction who reacted and how', () => {
    const short_user: UserDTO = { ...dto, email: 'ada@example.com', can_interact_with_this_user: true };

    expect(mapReactionUser({ short_user, reaction_type: 'HEART' })).toEqual({
      ...mapUser(dto),
      canInteractWithThisUser: true,
      reactionType: 'heart',
    });
  });
});

describe('user', () => {
  const ada = mapUser(dto);
  const gone = mapDeletedUser('x');

  it('is sorted by first name, and last without one', () => {
    const users = [
      gone,
      mapUser({ ...dto, first_name: 'Émile' }),
      mapUser({ ...dto, first_name: 'Zoe' }),
      ada,
    ];

    expect(users.sort(compareByFirstName).map(ifNormalUser(({ firstName }) => firstName))).toEqual([
      'Ada',
      'Émile',
      'Zoe',
      undefined,
    ]);
  });

  it('is only looked into when it is a normal one', () => {
    expect(ifNormalUser(ada, ({ displayName }) => displayName, '?')).toBe('Ada Byron');
    expect(ifNormalUser(gone, ({ displayName }) => displayName, '?')).toBe('?');
    expect([ada, gone, undefined].map(getProfileField('department'))).toEqual(['Engines', null, null]);
  });
});

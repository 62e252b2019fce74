/*
 * Tests the menu through requests, as a client would use it, and checks two things side by side:
 * what a user finds in the menu, and which news reach whom when something changes. The first test
 * follows one item through its whole life, so its steps build on each other and can't be
 * reordered. Reading `news()` also uses it up: each check sees what has come since the one before.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type MenuItemDTO } from '../../../src/core-api/menu-items/menu-items.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { forkliftLicence, office } from '../groups/groups.demo';
import { AskedCompany } from '../asked-company.fixture';
import { ada, ben, carla } from '../users/users.demo';

describe('menu items', () => {
  let acme: AskedCompany;

  // A new company for each test, since the tests change the menu and the groups.
  beforeEach(() => {
    acme = new AskedCompany();
  });
  afterEach(() => acme.company.close());

  const items = '/api/v2/menu-items';
  // The names in the user's menu in their order, without the doors of the calendar, whose
  // positions would mix with those of the entries.
  const menuOf = (user: UserDTO) =>
    acme
      .ask<MenuItemDTO[]>(user, `GET ${items}/@me`)
      .filter(({ lifetime }) => !lifetime)
      .map(({ name }) => name);

  it('shows a new item to nobody, then to the members of its groups, then to everybody', () => {
    // The fields that creation and the later replacement have in common; position and display
    // option are left out on purpose, to see below that they survive.
    const look = {
      name: 'Lost and found',
      url: 'https://example.com',
      icon: 'help',
      text_style: 'WHITE_TEXT_BLACK_GRADIENT',
      visibility_state_group_members_only: true,
    };
    const item = acme.ask<MenuItemDTO>(ada, `POST ${items}`, {
      ...look,
      position: 1,
      display_option: 'SHOW_IN_BROWSER',
    });
    const address = `${items}/${item.menu_item_id}`;
    // For members only, but without a group yet, so nobody can see it and nobody is told.
    expect(item.visible).toBe(false);
    expect(acme.news()).toEqual([]);

    const changeGroups = (...changes: [typeof office, string][]) =>
      acme.ask(
        ada,
        `POST ${address}/groups`,
        changes.map(([group, key]) => ({ group_id: group.group_id, key })),
      );
    expect(changeGroups([forkliftLicence, 'ADD'])).toMatchObject([
      { name: 'Forklift licence', actor_is_member: true },
    ]);
    expect(acme.news()).toEqual(['Ada', 'Ben', 'Deniz'].map((name) => `${name}: MenuItemDTO CREATE`));
    expect(menuOf(ben)).toContain('Lost and found');
    expect(menuOf(carla)).not.toContain('Lost and found');

    // Both changes go in one request, so each person hears of the outcome once. Ada is in both
    // groups and gets an update, Ben and Deniz lose the item, Carla and Emil gain it.
    changeGroups([forkliftLicence, 'DELETE'], [office, 'ADD']);
    expect(acme.news()).toEqual([
      'Ada: MenuItemDTO UPDATE',
      'Ben: MenuItemIdDTO DELETE',
      'Carla: MenuItemDTO CREATE',
      'Deniz: MenuItemIdDTO DELETE',
      'Emil: MenuItemDTO CREATE',
    ]);

    const change = (user: UserDTO, key: string) =>
      acme.ask(ada, `PATCH /api/v1/groups/${office.group_id}/members`, [{ user_id: user.user_id, key }]);
    // Joining a group of the item must bring the item along, though the item itself isn't touched.
    change(ben, 'ADD');
    change(ben, 'DELETE');
    expect(acme.news().filter((line) => line.includes('MenuItem'))).toContain('Ben: MenuItemDTO CREATE');
    // The item outlives its group. It is still for members only, so with its last group gone it is
    // visible to nobody.
    acme.ask(ada, `DELETE /api/v1/groups/${office.group_id}`);
    expect(acme.ask(ada, `GET ${address}/groups`)).toEqual([]);
    expect(acme.ask(ada, `GET ${address}`)).toMatchObject({ visible: false });

    const all = { ...look, visibility_state_group_members_only: false, background_file_id: null };
    // The request named neither position nor display option, so both keep the values from the
    // creation.
    expect(acme.ask(ada, `PUT ${address}`, all)).toMatchObject({
      visible: true,
      position: 1,
      display_option: 'SHOW_IN_BROWSER',
    });
    expect(menuOf(ben)).toContain('Lost and found');
    acme.ask(ada, `DELETE ${address}`);
    expect(menuOf(ben)).not.toContain('Lost and found');
  });

  it('takes a new order and tells of those that moved', () => {
    const [first, second] = acme
      .ask<MenuItemDTO[]>(carla, `GET ${items}/@me`)
      .filter(({ lifetime }) => !lifetime);
    // Swaps the first two: the one at 1 goes to 2 and the other way round.
    const order = { [first?.menu_item_id ?? '']: 2, [second?.menu_item_id ?? '']: 1 };
    acme.ask(ada, 'POST /api/v1/menu-items/order', order);
    expect(menuOf(carla).slice(0, 2)).toEqual([second?.name, first?.name]);
    expect(acme.news().filter((line) => line.startsWith('Carla'))).toHaveLength(2);
    // The same order again moves nothing, so there must be no news at all.
    acme.ask(ada, 'POST /api/v1/menu-items/order', order);
    expect(acme.news()).toEqual([]);
  });

  it('is changed by administrators only', () => {
    // Ben is no administrator and is refused for who he is; Ada may create, but not without a name
    // and an address.
    expect(() => acme.ask(ben, `GET ${items}`)).toThrow('403');
    expect(() => acme.ask(ada, `POST ${items}`, { name: null, url: null })).toThrow('400');
  });
});

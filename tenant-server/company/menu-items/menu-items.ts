/*
 * Keeps the menu of the company and tells each user whose view of it changes. Visibility hangs on
 * groups: an item is either open to everybody or seen by the members of its groups. Changes to a
 * stored item go through `write`, which notes the viewers before and after, and `tell` turns the
 * difference into created, updated or deleted for each person. Changes of membership don't touch
 * the items, so the groups have to run them through `changeMembers`. What leaves the class is a
 * view without the group ids.
 */
import { randomUUID } from 'node:crypto';
import { type GroupDTO } from '../../../src/core-api/groups/groups.dto';
import {
  type MenuItemCreationDTO,
  type MenuItemDTO,
  type MenuItemGroupUpdateDTO,
  type MenuItemOrderDTO,
  type MenuItemUpdateDTOV2,
} from '../../../src/core-api/menu-items/menu-items.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { Records } from '../records';
import { demoMenuItems, type MenuItem } from './menu-items.demo';

/** The entries of the home menu, and the doors of the advent calendar: those with a day on which they open. */
export class MenuItems {
  private readonly items: Records<MenuItem>;

  /**
   * Needs the clock of the company at once, for the year of the doors; groups and users are first
   * used when a method is called.
   */
  constructor(private readonly company: Company) {
    this.items = new Records(
      'menu item',
      (item) => item.menu_item_id,
      atStart(demoMenuItems(company.clock.now())),
    );
  }

  all(): MenuItemDTO[] {
    return this.items
      .all()
      .sort((one, other) => one.position - other.position)
      .map((item) => this.viewOf(item));
  }

  visibleTo({ user_id: userId }: UserDTO): MenuItemDTO[] {
    return this.all().filter(({ menu_item_id: id, visibility_state_group_members_only: isForMembers }) => {
      // The view from `all` no longer has the group ids, so they are read from the record.
      const { groupIds } = this.items.get(id);
      return (
        !isForMembers || groupIds.some((groupId) => this.company.groups.find(groupId)?.members.has(userId))
      );
    });
  }

  get(id: string): MenuItemDTO {
    return this.viewOf(this.items.get(id));
  }

  create({ name, url, position, ...look }: MenuItemCreationDTO): MenuItemDTO {
    refuseUnless(name && url, 400, 'A menu item needs a name and an address');
    const now = this.company.clock.timestamp();
    // A position of 0 is kept; one that is absent puts the item at the end by count, the doors
    // included. Dates and `groupIds` stand after the spread and so win over fields of the same
    // name in `look`.
    const item = this.items.add({
      menu_item_id: randomUUID(),
      name,
      url,
      position: position ?? this.items.all().length + 1,
      ...look,
      created_at: now,
      updated_at: now,
      groupIds: [],
    });
    // Without former viewers everybody who may see the item hears of it as new. If it is for
    // members only, that is nobody until `changeGroups` adds a group.
    this.tell(item, []);
    return this.viewOf(item);
  }

  /** Replaces all but the place in the menu. */
  change(id: string, { name, url, lifetime, ...look }: MenuItemUpdateDTOV2): MenuItemDTO {
    refuseUnless(name && url, 400, 'A menu item needs a name and an address');
    // An absent `lifetime` becomes null, so leaving it out clears it, while other fields that are
    // absent stay as they were.
    return this.write(id, { name, url, lifetime: lifetime ?? null, ...look });
  }

  delete(id: string): void {
    // The viewers must be worked out while the record still exists; afterwards there is nothing to
    // derive them from.
    const viewers = this.viewersOf(this.items.get(id));
    this.items.delete(id);
    this.company.tell(viewers, { type: 'MenuItemIdDTO', action: 'DELETE', entity: { menu_item_id: id } });
  }

  /** Those that the order doesn't name keep their places. */
  order(positions: MenuItemOrderDTO): void {
    // Looks up all ids before the first write, so that an id which fails here doesn't leave the
    // order half applied.
    const ids = Object.keys(positions).map((id) => this.items.get(id).menu_item_id);
    // Just those whose position differs are written. With { a: 2, b: 1 } sent twice, the second
    // call changes no date and sends no news.
    ids
      .filter((id) => this.items.get(id).position !== positions[id])
      .forEach((id) => this.write(id, { position: positions[id] }));
  }

  groups(id: string, { user_id: viewerId }: UserDTO): GroupDTO[] {
    return this.groupIdsOf(this.items.get(id)).map((groupId) =>
      this.company.groups.viewOf(groupId, viewerId),
    );
  }

  /**
   * Works on a copy and writes once at the end, so a failing lookup of a group changes nothing,
   * and moving an item from one group to another is one change for its viewers. The steps apply in
   * their order, adding a group twice has no effect, and a key other than ADD removes.
   */
  changeGroups(id: string, changes: MenuItemGroupUpdateDTO[], actor: UserDTO): GroupDTO[] {
    const groupIds = new Set(this.items.get(id).groupIds);
    for (const { group_id: groupId, key } of changes) {
      if (key === 'ADD') {
        groupIds.add(this.company.groups.viewOf(groupId, actor.user_id).group_id);
      } else {
        groupIds.delete(groupId);
      }
    }
    this.write(id, { groupIds: [...groupIds] });
    return this.groups(id, actor);
  }

  /** Members have come or gone, or all of them with their group: whoever sees an item by it now, or no longer, is told. */
  changeMembers(groupId: string, change: () => void): void {
    // Former viewers have to be collected before `change` runs, because they are read from the
    // groups as they are now. Items open to everybody are left out: membership makes no difference
    // to them.
    const concerned = this.items
      .all()
      .filter((item) => item.visibility_state_group_members_only && item.groupIds.includes(groupId))
      .map((item) => ({ item, former: this.viewersOf(item) }));
    change();
    for (const { item, former } of concerned) {
      const viewers = this.viewersOf(item);
      // True for those who gained or lost sight of the item. Who leaves one group of the item but
      // is in another of its groups stands in both lists and hears nothing.
      const isConcerned = (userId: string) => former.includes(userId) !== viewers.includes(userId);
      // The next viewers are passed on purpose: with the default, all who still see the item would
      // get an update, though it hasn't changed.
      this.tell(item, former.filter(isConcerned), viewers.filter(isConcerned));
    }
  }

  private write(id: string, changes: Partial<MenuItem>): MenuItemDTO {
    const item = this.items.get(id);
    const formerViewers = this.viewersOf(item);
    // Changes the stored record in place, so the former viewers have to be known by now: `changes`
    // may replace the very groups they came from.
    Object.assign(item, changes, { updated_at: this.company.clock.timestamp() });
    this.tell(item, formerViewers);
    return this.viewOf(item);
  }

  private viewersOf({ visibility_state_group_members_only: isForMembers, groupIds }: MenuItem): string[] {
    // Somebody in two of the groups is listed twice here; `tell` makes sets of the lists.
    return isForMembers
      ? groupIds.flatMap((groupId) => this.company.groups.memberIds(groupId))
      : this.company.users.present().map(({ user_id: id }) => id);
  }

  /** For those who may see it from now on it is new, for those who no longer may it is deleted. */
  private tell(item: MenuItem, formerViewers: string[], nextViewers = this.viewersOf(item)): void {
    const viewers = new Set(nextViewers);
    const former = new Set(formerViewers);
    // One view does for all viewers, since nothing in it depends on who looks.
    const entity = this.viewOf(item);
    this.company.tell([...former, ...viewers], (userId) =>
      viewers.has(userId)
        ? {
            type: 'MenuItemDTO',
            action: former.has(userId) ? 'UPDATE' : 'CREATE',
            entity,
          }
        : { type: 'MenuItemIdDTO', action: 'DELETE', entity: { menu_item_id: item.menu_item_id } },
    );
  }

  /** A group that is deleted shows it to nobody any more. */
  private groupIdsOf({ groupIds }: MenuItem): string[] {
    // The ids of deleted groups stay in the record and are left out on reading.
    return groupIds.filter((groupId) => this.company.groups.find(groupId));
  }

  private viewOf(item: MenuItem): MenuItemDTO {
    const { groupIds, ...view } = item;
    // `visible` doesn't mean the user who asks: it says whether the item is open to everybody or
    // has at least one group that still exists.
    return {
      ...view,
      visible: !item.visibility_state_group_members_only || this.groupIdsOf(item).length > 0,
    };
  }
}

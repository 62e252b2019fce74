import { computed, inject, Injectable } from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group } from '@kavo/model/groups/group';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { map, type Observable } from 'rxjs';
import { OpenedSettings } from '../frame/opened-settings';
import { MenuItemService } from './menu-item.service';

/** The menu item whose pages are open, with every change that is being saved. */
@Injectable({ providedIn: 'root' })
export class OpenedMenuItemService {
  private readonly menuItems = inject(MenuItemService);
  private readonly snackbars = inject(SnackbarService);
  private readonly tellFailure = () =>
    this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true });

  private readonly settings = new OpenedSettings<MenuItem>(
    (id) => this.menuItems.getMenuItemById(id),
    this.tellFailure,
  );
  private readonly assignment = new OpenedSettings<{ groups: Group[] }>(
    (id) => this.menuItems.getMenuitemGroups(id).pipe(map((groups) => ({ groups }))),
    this.tellFailure,
  );

  /** None while it is being loaded; so are the groups. */
  readonly item = this.settings.shown;
  readonly refusedSettings = this.settings.refused;
  /** Whose members see the item, if it isn't for everybody. */
  readonly groups = computed(() => this.assignment.shown()?.groups);

  open(id: string): Observable<unknown> {
    return this.settings.open(id);
  }

  openGroups(id: string): Observable<unknown> {
    return this.assignment.open(id);
  }

  forget(id: string): void {
    this.settings.forget(id);
  }

  save(id: string, change: Partial<MenuItem>): void {
    this.settings.save(id, change, (item) => this.menuItems.updateMenuItem(id, item));
  }

  /** They stand in the list at once. */
  addGroups(itemId: string, added: readonly Group[]): void {
    const changes = added.map(({ id }) => ({ groupId: id, key: 'ADD' as const }));
    this.assignment.save(
      itemId,
      // Another administrator may have added some of them, too.
      ({ groups }) => ({
        groups: [...groups.filter(({ id }) => !added.some((group) => group.id === id)), ...added],
      }),
      (assignment) => this.menuItems.updateGroups(itemId, changes).pipe(map(() => assignment)),
    );
  }

  /** It leaves the list when the server has taken it away. */
  removeGroup(itemId: string, groupId: string): void {
    this.assignment.save(itemId, {}, ({ groups }) =>
      this.menuItems
        .removeGroup(itemId, groupId)
        .pipe(map(() => ({ groups: groups.filter(({ id }) => id !== groupId) }))),
    );
  }
}

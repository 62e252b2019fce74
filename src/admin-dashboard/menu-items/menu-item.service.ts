/*
 * Reads and changes menu items through the API and turns its data into the app's model and back.
 * The server gives entries and doors in one list, which getAll splits and sorts. Pages read their
 * lists only after saves under way are done, whereas a move works on a fresh list inside such a
 * save and writes all places anew. Items are not kept here, so callers hold their own copies.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { type MenuItemGroupUpdateDTO } from '@kavo/core-api/menu-items/menu-items.dto';
import { MenuItemsApiService } from '@kavo/core-api/menu-items/menu-items-api.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Group } from '@kavo/model/groups/group';
import { fromGroupDto } from '@kavo/model/groups/group.mapper';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import {
  fromMenuItemDto,
  toMenuItemCreationDto,
  toMenuItemGroupUpdateDto,
  toMenuItemUpdateDto,
} from '@kavo/model/menu-items/menu-item.mapper';
import { readAll } from '@kavo/model/read-all';
import { catchError, defer, EMPTY, map, type Observable, switchMap } from 'rxjs';
import { CreationState } from '../frame/creation';
import { allSaved } from '../frame/saves-under-way';
import { type Move, moveItem } from './moved-items';
import { type NewMenuItem } from './settings/menu-item-create-dialog.component';

/**
 * One group to be added to an item or taken from it; the methods below use the keys "ADD" and
 * "DELETE".
 */
interface MenuItemGroupChange {
  groupId: string;
  key: MenuItemGroupUpdateDTO['key'];
}

/** The entries of the menu, and the doors of the advent calendar, as administrators read and change them. */
@Injectable({ providedIn: 'root' })
export class MenuItemService {
  private readonly api = inject(MenuItemsApiService);
  private readonly snackbars = inject(SnackbarService);

  /**
   * Kept in this service, of which the app has one, so that it survives a change of page.
   */
  readonly creation = new CreationState<NewMenuItem>();

  /**
   * defer asks for the saves under way at each subscription, not when the method is called, so a
   * repeated load waits for those of its own time.
   */
  getMenuItems(): Observable<MenuItem[]> {
    return defer(allSaved).pipe(switchMap(() => this.getAll(false)));
  }

  getAdventMenuItems(): Observable<MenuItem[]> {
    return defer(allSaved).pipe(switchMap(() => this.getAll(true)));
  }

  getMenuItemById(id: string): Observable<MenuItem> {
    return this.api.getMenuItem(id).pipe(map(fromMenuItemDto));
  }

  /** Tells of a failure by itself, and ends without an item then. */
  createMenuItem(item: Partial<MenuItem>): Observable<MenuItem> {
    return this.api.createMenuItem(toMenuItemCreationDto(item)).pipe(
      map(fromMenuItemDto),
      catchError((error: unknown) => {
        // An error that is not an HTTP answer, such as one thrown by the mapper, has neither
        // status nor text; the message then shows the error itself.
        const { status, statusText } = error instanceof HttpErrorResponse ? error : {};
        console.error(
          status === 400
            ? 'Invalid Request when creating Menu Item'
            : `Creation of Menu Item failed with error: ${statusText ?? String(error)}`,
        );
        this.snackbars.dispatchError('ADMIN_DASHBOARD.MENU_ITEM.error', { withTranslation: true });
        // Callers get no error to handle, only an end, so what they do with a new item simply does
        // not happen.
        return EMPTY;
      }),
    );
  }

  /** Replaces all settings of the item. */
  updateMenuItem(id: string, item: Partial<MenuItem>): Observable<MenuItem> {
    return this.api.updateMenuItemV2(id, toMenuItemUpdateDto(item)).pipe(map(fromMenuItemDto));
  }

  removeMenuItem(id: string): Observable<unknown> {
    return this.api.deleteMenuItem(id);
  }

  /** In the list as the server has it by now: what others have moved meanwhile stays there. Emits the new one. */
  moveMenuItems(moves: readonly Move[], areAdvent: boolean): Observable<MenuItem[]> {
    // Uses getAll and not getMenuItems, because this runs as part of a save: waiting for all saves
    // would mean waiting for itself. The moves are applied in the order they were made, each to
    // the result of the one before.
    return this.getAll(areAdvent).pipe(
      map((items) => moves.reduce(moveItem, items)),
      switchMap((items) => {
        // Every item gets a new place, not just the moved ones: b, c, a becomes b: 1, c: 2, a: 3.
        const order = Object.fromEntries(items.map(({ id }, index) => [id, index + 1]));
        // The new list is emitted only after the server has taken the order; on failure the error
        // goes to the caller.
        return this.updateMenuItemOrder(order).pipe(map(() => items));
      }),
    );
  }

  /** The places, counted from 1, by the ids of the items. */
  updateMenuItemOrder(order: Record<string, number>): Observable<unknown> {
    return this.api.updateMenuItemOrder(order);
  }

  getMenuitemGroups(id: string): Observable<Group[]> {
    return this.api.getGroupsMenuItems(id).pipe(map((groups) => readAll(groups, (dto) => fromGroupDto(dto))));
  }

  updateGroups(id: string, changes: readonly MenuItemGroupChange[]): Observable<unknown> {
    return this.api.updateGroupsMenuItems(id, changes.map(toMenuItemGroupUpdateDto));
  }

  removeGroup(id: string, groupId: string): Observable<unknown> {
    // Names only the group concerned instead of sending the whole set, as does addGroup.
    return this.updateGroups(id, [{ groupId, key: 'DELETE' }]);
  }

  addGroup(id: string, groupId: string): Observable<unknown> {
    return this.updateGroups(id, [{ groupId, key: 'ADD' }]);
  }

  /**
   * Each item belongs to exactly one of the two lists: with a start date to the doors, without one
   * to the menu. The filter makes a new array, so sorting in place touches nobody else's.
   */
  private getAll(areAdvent: boolean): Observable<MenuItem[]> {
    return this.api.getAllMenuItems().pipe(
      map((items) =>
        readAll(items, fromMenuItemDto)
          .filter(({ startDate }) => !!startDate === areAdvent)
          .sort((one, other) => one.position - other.position),
      ),
    );
  }
}

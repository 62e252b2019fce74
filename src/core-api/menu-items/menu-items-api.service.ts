import { Injectable } from '@angular/core';
import { type GroupDTO } from '../groups/groups.dto';
import { CoreApiService } from '../request/core-api.service';
import {
  type MenuItemCreationDTO,
  type MenuItemDTO,
  type MenuItemGroupUpdateDTO,
  type MenuItemOrderDTO,
  type MenuItemUpdateDTOV2,
} from './menu-items.dto';

/** Every operation is served in two versions that differ in nothing but the address. */
@Injectable({ providedIn: 'root' })
export class MenuItemsApiService extends CoreApiService {
  readonly createMenuItem = this.operation<[item: MenuItemCreationDTO], MenuItemDTO>(
    'POST /api/v2/menu-items',
    { body: 'menuItemCreationDTOCoreApiModel' },
  );

  readonly createMenuItemOld = this.operation<[item: MenuItemCreationDTO], MenuItemDTO>(
    'POST /api/v1/menu-items',
    { body: 'menuItemCreationDTOCoreApiModel' },
  );

  readonly deleteMenuItem = this.operation<[menuItemId: string], unknown>(
    'DELETE /api/v2/menu-items/{menuItemId}',
    { accept: [] },
  );

  readonly deleteMenuItemOld = this.operation<[menuItemId: string], unknown>(
    'DELETE /api/v1/menu-items/{menuItemId}',
    { accept: [] },
  );

  readonly getAllMenuItems = this.operation<[], MenuItemDTO[]>('GET /api/v2/menu-items');

  readonly getAllMenuItemsOld = this.operation<[], MenuItemDTO[]>('GET /api/v1/menu-items');

  readonly getGroupsMenuItems = this.operation<[menuItemId: string], GroupDTO[]>(
    'GET /api/v2/menu-items/{menuItemId}/groups',
  );

  readonly getGroupsMenuItemsOld = this.operation<[menuItemId: string], GroupDTO[]>(
    'GET /api/v1/menu-items/{menuItemId}/groups',
  );

  readonly getMenuItem = this.operation<[menuItemId: string], MenuItemDTO>(
    'GET /api/v2/menu-items/{menuItemId}',
  );

  readonly getMenuItemOld = this.operation<[menuItemId: string], MenuItemDTO>(
    'GET /api/v1/menu-items/{menuItemId}',
  );

  readonly getMyMenuItems = this.operation<[], MenuItemDTO[]>('GET /api/v2/menu-items/@me');

  readonly getMyMenuItemsOld = this.operation<[], MenuItemDTO[]>('GET /api/v1/menu-items/@me');

  readonly updateGroupsMenuItems = this.operation<
    [menuItemId: string, changes: MenuItemGroupUpdateDTO[]],
    unknown
  >('POST /api/v2/menu-items/{menuItemId}/groups', { body: 'menuItemGroupUpdateDTOCoreApiModel' });

  readonly updateGroupsMenuItemsOld = this.operation<
    [menuItemId: string, changes: MenuItemGroupUpdateDTO[]],
    unknown
  >('POST /api/v1/menu-items/{menuItemId}/groups', { body: 'menuItemGroupUpdateDTOCoreApiModel' });

  readonly updateMenuItemOrder = this.operation<[order: MenuItemOrderDTO], unknown>(
    'POST /api/v1/menu-items/order',
    { body: 'requestBody' },
  );

  readonly updateMenuItemOrder1 = this.operation<[order: MenuItemOrderDTO], unknown>(
    'POST /api/v2/menu-items/order',
    { body: 'requestBody' },
  );

  readonly updateMenuItemV2 = this.operation<[menuItemId: string, item: MenuItemUpdateDTOV2], MenuItemDTO>(
    'PUT /api/v2/menu-items/{menuItemId}',
    { body: 'menuItemUpdateDTOV2CoreApiModel' },
  );

  readonly updateMenuItemV2Old = this.operation<[menuItemId: string, item: MenuItemUpdateDTOV2], MenuItemDTO>(
    'PUT /api/v1/menu-items/{menuItemId}',
    { body: 'menuItemUpdateDTOV2CoreApiModel' },
  );
}

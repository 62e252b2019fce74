/*
 * Maps the HTTP addresses of the menu to the methods of `company.menuItems`, which do the checking
 * of input, the storing and the telling. Nothing is decided here but who may call: the user's own
 * menu is open to each user, while the rest is wrapped in `forAdministrators`.
 */
import { type GroupDTO } from '../../../src/core-api/groups/groups.dto';
import { type MenuItemDTO } from '../../../src/core-api/menu-items/menu-items.dto';
import { forAdministrators, type Routes, routes } from '../../http/routes';

/**
 * A new route belongs inside the second block unless ordinary users need it. `{id}` in an address
 * arrives as `params.id`, and the actor is passed on just where the answer depends on who asks, as
 * with `actor_is_member` of a group.
 */
export const menuItemRoutes: Routes = {
  ...routes({
    'GET /api/v2/menu-items/@me': ({ actor, company }): MenuItemDTO[] => company.menuItems.visibleTo(actor),
  }),

  ...forAdministrators(
    routes({
      'GET /api/v2/menu-items': ({ company }): MenuItemDTO[] => company.menuItems.all(),
      'POST /api/v2/menu-items': ({ body, company }): MenuItemDTO => company.menuItems.create(body()),
      // Of this one the client still uses the first version.
      'POST /api/v1/menu-items/order': ({ body, company }): void => company.menuItems.order(body()),

      'GET /api/v2/menu-items/{id}': ({ params, company }): MenuItemDTO => company.menuItems.get(params.id),
      'PUT /api/v2/menu-items/{id}': ({ params, body, company }): MenuItemDTO =>
        company.menuItems.change(params.id, body()),
      'DELETE /api/v2/menu-items/{id}': ({ params, company }): void => company.menuItems.delete(params.id),

      'GET /api/v2/menu-items/{id}/groups': ({ actor, params, company }): GroupDTO[] =>
        company.menuItems.groups(params.id, actor),
      'POST /api/v2/menu-items/{id}/groups': ({ actor, params, body, company }): GroupDTO[] =>
        company.menuItems.changeGroups(params.id, body(), actor),
    }),
  ),
};

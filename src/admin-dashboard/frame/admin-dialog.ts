import { type DialogOptions } from '@kavo/ui/dialogs/dialog-options';

/** How the admin area's dialogs open: `dialogs.modal(component, data, adminDialog)`. One for a form… */
export const adminDialog: DialogOptions = {
  panelClass: ['admin-dashboard-dialog', 'scroll'],
  autoFocus: true,
};

/** …and one for a table. */
export const wideAdminDialog: DialogOptions = { panelClass: ['admin-dashboard-dialog', 'wide'] };

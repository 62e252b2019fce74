/*
 * Collects the name, icon and link of a new menu entry and closes the dialog with them; it saves
 * nothing itself. Name and link belong to a reactive form, while the icon lives in a signal beside
 * it and is not validated. The link input later puts its own control into the form, so that its
 * checks count for the form as well. A draft passed in as the dialog's data fills all three again.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { CreationDialogComponent } from '../../frame/creation-dialog.component';
import { nameValidators, TextFieldComponent } from '../../frame/text-field.component';
import { IconPickerComponent } from './icon-picker.component';
import { MenuItemLinkInputComponent } from './menu-item-link-input.component';

/**
 * Nobody is asked for groupMembersOnly and position; createMenuItem sets them to fixed values.
 */
export type NewMenuItem = Pick<MenuItem, 'name' | 'url' | 'icon' | 'groupMembersOnly' | 'position'>;

/** Closes with what a new entry of the menu is to be like. */
@Component({
  selector: 'kavo-menu-item-create-dialog',
  imports: [
    CreationDialogComponent,
    IconPickerComponent,
    MenuItemLinkInputComponent,
    ReactiveFormsModule,
    TextFieldComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-creation-dialog
      icon="dashboard_customize"
      title="ADMIN_DASHBOARD.MENU_ITEM.new"
      hint="ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.description"
      [formGroup]="menuItemForm"
      (ngSubmit)="createMenuItem()"
    >
      <kavo-text-field
        label="ADMIN_DASHBOARD.MENU_ITEM.title"
        tooLong="ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.long"
        [room]="31"
        [control]="menuItemForm.controls.name"
      />
      <kavo-icon-picker [icon]="selectedIcon() ?? ''" (iconChange)="selectedIcon.set($event)" />
      <div>
        <h3>{{ 'ADMIN_DASHBOARD.MENU_ITEM.link' | translate }}</h3>
        <kavo-menu-item-link-input [linkValue]="draft?.url ?? ''" (formControlChanged)="updateLink($event)" />
      </div>
    </kavo-creation-dialog>
  `,
  styles: `
    h3 {
      margin-bottom: 16px;
      font: var(--font-strong);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemCreateDialogComponent {
  private readonly dialog = inject<DialogReference<unknown, NewMenuItem>>(DialogReference);
  /** What could not be created. */
  protected readonly draft = inject(DIALOG_DATA) as NewMenuItem | undefined;

  /**
   * Must stand below draft, since fields are initialised in order. The first link control keeps
   * the form invalid while there is no url; with one from a draft, the link needs no visit before
   * sending.
   */
  protected readonly menuItemForm = new FormGroup({
    name: new FormControl(this.draft?.name ?? '', { nonNullable: true, validators: nameValidators }),
    link: new FormControl(this.draft?.url ?? '', { nonNullable: true, validators: Validators.required }),
  });
  /**
   * Undefined while no icon was chosen, an empty string once it was taken away.
   */
  protected readonly selectedIcon = signal(this.draft?.icon);

  /** The field checks the link; the form waits for it. */
  protected updateLink(link: FormControl<string>): void {
    // From here on the state of this control counts in the form, its pending checks included.
    this.menuItemForm.setControl('link', link);
  }

  protected createMenuItem(): void {
    // Also false while the link is still being checked, so submitting then leaves the dialog open.
    if (this.menuItemForm.valid) {
      const { name, link } = this.menuItemForm.getRawValue();
      this.dialog.close({
        name: name.trim(),
        url: link,
        icon: this.selectedIcon(),
        groupMembersOnly: true,
        position: 1,
      });
    }
  }
}

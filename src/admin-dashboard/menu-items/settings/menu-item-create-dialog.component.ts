import { ChangeDetectionStrategy, ChangeDetectorRef, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { MaxLengthDirective } from '@kavo/ui/inputs/max-length.directive';
import { CardComponent } from '../../frame/card.component';
import { IconPickerComponent } from './icon-picker.component';
import { MenuItemLinkInputComponent } from './menu-item-link-input.component';

export type NewMenuItem = Pick<MenuItem, 'name' | 'url' | 'icon' | 'groupMembersOnly' | 'position'>;

/** Closes with what a new entry of the menu is to be like. */
@Component({
  selector: 'kavo-menu-item-create-dialog',
  imports: [
    CardComponent,
    IconComponent,
    IconPickerComponent,
    MaxLengthDirective,
    MenuItemLinkInputComponent,
    ReactiveFormsModule,
    TranslatePipe,
  ],
  template: `
    <kavo-card icon="dashboard_customize" title="ADMIN_DASHBOARD.MENU_ITEM.new" [bordered]="false">
      <button
        kavoCardOption
        type="button"
        class="icon-btn"
        [attr.aria-label]="'SPOKEN.close' | translate"
        (click)="dialog.leave()"
      >
        <kavo-icon name="close" />
      </button>
      <form [formGroup]="menuItemForm" (ngSubmit)="createMenuItem()">
        <label class="field-box" [class.error]="isNameWrong()">
          <input
            cdkFocusInitial
            dir="auto"
            autocomplete="off"
            formControlName="name"
            aria-describedby="new-menu-item-name-error"
            [attr.aria-invalid]="isNameWrong()"
            [kavoMaxLength]="31"
          />
          <span>{{ 'ADMIN_DASHBOARD.MENU_ITEM.title' | translate }}</span>
          <small id="new-menu-item-name-error" aria-live="polite">
            @if (isNameWrong()) {
              {{
                (menuItemForm.controls.name.hasError('maxlength')
                  ? 'ADMIN_DASHBOARD.MENU_ITEM.VALIDATION.long'
                  : 'ADMIN_DASHBOARD.GROUP.errorEmpty'
                ) | translate
              }}
            }
          </small>
        </label>
        <kavo-icon-picker [icon]="selectedIcon() ?? ''" (iconChange)="selectedIcon.set($event)" />
        <kavo-menu-item-link-input (formControlChanged)="updateLink($event)" />
        <p class="hint">{{ 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.description' | translate }}</p>
        <button class="btn primary" [disabled]="!menuItemForm.valid">
          {{ 'ADMIN_DASHBOARD.GENERAL.create' | translate }}
        </button>
      </form>
    </kavo-card>
  `,
  styles: `
    form {
      display: grid;
      gap: 20px;
    }

    .icon-btn {
      margin: -8px -12px -8px 0;
    }

    .hint {
      color: var(--text-medium);
      font: var(--font-small);
      text-wrap: pretty;
    }

    .btn {
      justify-self: end;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemCreateDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, NewMenuItem>>(DialogReference);

  protected readonly menuItemForm = new FormGroup({
    name: new FormControl('', {
      nonNullable: true,
      validators: [Validators.required, Validators.pattern(/\S/)],
    }),
    link: new FormControl('', { nonNullable: true, validators: Validators.required }),
  });
  protected readonly selectedIcon = signal<string | undefined>(undefined);

  constructor() {
    const changes = inject(ChangeDetectorRef);
    this.menuItemForm.events.pipe(takeUntilDestroyed()).subscribe(() => changes.markForCheck());
  }

  protected isNameWrong(): boolean {
    const { invalid, touched, dirty } = this.menuItemForm.controls.name;
    return invalid && (touched || dirty);
  }

  /** The field checks the link; the form waits for it. */
  protected updateLink(link: FormControl<string>): void {
    this.menuItemForm.setControl('link', link);
  }

  protected createMenuItem(): void {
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

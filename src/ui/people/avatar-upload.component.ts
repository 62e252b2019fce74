import { CdkMenu, CdkMenuItem, CdkMenuTrigger } from '@angular/cdk/menu';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
  viewChild,
  type ElementRef,
} from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { PHOTO_MIME_TYPES } from '@kavo/platform/media/mime-types';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '../dialogs/dialog.service';
import { SpinnerComponent } from '../feedback/spinner.component';
import { IconComponent } from '../icon/icon.component';
import { AvatarComponent } from './avatar.component';

/** An avatar whose picture can be replaced and deleted. What happens to a chosen file is up to the host. */
@Component({
  selector: 'kavo-avatar-upload',
  imports: [
    AvatarComponent,
    CdkMenu,
    CdkMenuItem,
    CdkMenuTrigger,
    IconComponent,
    SpinnerComponent,
    TranslatePipe,
  ],
  template: `
    <button
      type="button"
      class="picture"
      [attr.aria-label]="'SPOKEN.avatarOf' | translate: { name: name() }"
      [disabled]="!picture()"
      (click)="imageClick.emit($event)"
    >
      <kavo-avatar size="xx-large" [shape]="shape()" [url]="picture()" [letters]="name()" />
    </button>
    <div class="layer" [class.square]="shape() === 'square'" [class.busy]="uploadInProgress()">
      @if (uploadInProgress()) {
        <kavo-spinner mode="determinate" [diameter]="44" [strokeWidth]="2" [value]="uploadPercentage()" />
      } @else {
        @if (isRemovable() && !isTouched) {
          <button type="button" class="prompt" [cdkMenuTriggerFor]="menu">{{ uploadPrompt() }}</button>
        } @else {
          <button type="button" class="prompt" (click)="change()">{{ uploadPrompt() }}</button>
        }
      }
    </div>
    <ng-template #menu>
      <div class="menu" cdkMenu [attr.aria-label]="uploadPrompt()">
        <button type="button" cdkMenuItem (cdkMenuItemTriggered)="select()">
          <kavo-icon name="photo_camera" />{{ 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.select' | translate }}
        </button>
        <button type="button" class="danger" cdkMenuItem (cdkMenuItemTriggered)="avatarRemove.emit()">
          <kavo-icon name="delete" />{{ 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.delete' | translate }}
        </button>
      </div>
    </ng-template>
    <input #file type="file" hidden [accept]="acceptedTypes" (change)="onFileChange($event)" />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
      width: 144px;
      height: 144px;
    }

    .picture {
      border-radius: 50%;
    }

    .layer {
      position: absolute;
      inset: 0;
      display: grid;
      overflow: hidden;
      border-radius: 50%;
      color: white;
      pointer-events: none;
    }

    .square {
      border-radius: 22%;
    }

    .busy {
      place-items: center;
      background: var(--on-image);

      > kavo-spinner {
        color: white;
      }
    }

    .prompt {
      align-self: end;
      height: 25%;
      background: var(--on-image);
      font: var(--font-strong);
      text-align: center;
      pointer-events: auto;

      &:focus-visible {
        outline: 2px solid white;
        outline-offset: -4px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AvatarUploadComponent {
  readonly url = input<string>();
  readonly name = input<string>();
  readonly uploadPrompt = input.required<TranslatedText>();
  readonly shape = input<'circle' | 'square'>('circle');
  /** Whether the picture can be deleted, or only replaced. */
  readonly canRemove = input(true);
  readonly uploadPercentage = input(0);
  readonly uploadInProgress = input(false);
  /** Shown before the upload is done. */
  readonly uploadPreview = input<string>();

  readonly imageClick = output<Event>();
  readonly avatarChange = output<File>();
  readonly avatarRemove = output();

  private readonly dialogs = inject(DialogService);
  protected readonly isTouched = isMobileDevice() || isNativeApp;
  private readonly file = viewChild.required<ElementRef<HTMLInputElement>>('file');
  protected readonly acceptedTypes = PHOTO_MIME_TYPES.join(',');
  protected readonly picture = computed(() => this.uploadPreview() ?? this.url());
  /** A placeholder is no picture that one could delete. */
  protected readonly isRemovable = computed(
    () =>
      this.canRemove() &&
      (!!this.uploadPreview() || (!!this.url() && !this.url()?.startsWith('/assets/img'))),
  );

  protected change(): void {
    if (!this.isRemovable()) {
      this.select();
    } else {
      this.dialogs
        .bottomSheet({
          buttons: [
            {
              label: 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.select',
              matIcon: 'photo_camera',
              resultAction: 'select',
              uploadAccept: this.acceptedTypes,
            },
            {
              label: 'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.delete',
              matIcon: 'delete',
              iconColor: 'warn',
              resultAction: 'delete',
            },
          ],
        })
        .afterClosed()
        .subscribe((result) => {
          if (result instanceof File) {
            this.avatarChange.emit(result);
          } else if (result === 'delete') {
            this.avatarRemove.emit();
          }
        });
    }
  }

  protected select(): void {
    const { nativeElement: input } = this.file();
    // The same file may be chosen once more.
    input.value = '';
    input.click();
  }

  protected onFileChange(event: Event): void {
    stopEvent(event);
    const [file] = getFilesFromEvent(event);
    if (file) {
      this.avatarChange.emit(file);
    }
  }
}

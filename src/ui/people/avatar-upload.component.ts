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
import { PHOTO_MIME_TYPES } from '@kavo/platform/media/mime-types';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { OptionsMenuService } from '../dialogs/options-menu.service';
import { SpinnerComponent } from '../feedback/spinner.component';
import { AvatarComponent } from './avatar.component';

/** An avatar whose picture can be replaced and deleted. What happens to a chosen file is up to the host. */
@Component({
  selector: 'kavo-avatar-upload',
  imports: [AvatarComponent, SpinnerComponent, TranslatePipe],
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
        <button
          #prompt
          type="button"
          class="prompt"
          [attr.aria-haspopup]="isRemovable() ? 'menu' : null"
          (click)="change(prompt)"
        >
          {{ uploadPrompt() }}
        </button>
      }
    </div>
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
      min-height: 25%;
      background: var(--on-image);
      font: var(--font-strong);
      font-size: min(1rem, 20px); /* More would be cut off by the circle. */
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

  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly file = viewChild.required<ElementRef<HTMLInputElement>>('file');
  protected readonly acceptedTypes = PHOTO_MIME_TYPES.join(',');
  protected readonly picture = computed(() => this.uploadPreview() ?? this.url());
  /** A placeholder is no picture that one could delete. */
  protected readonly isRemovable = computed(
    () =>
      this.canRemove() &&
      (!!this.uploadPreview() || (!!this.url() && !this.url()?.startsWith('/assets/img'))),
  );

  protected change(prompt: HTMLElement): void {
    if (!this.isRemovable()) {
      this.select();
      return;
    }
    this.optionsMenu
      .open(prompt, [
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
      ])
      .subscribe((result) => {
        if (result instanceof File) {
          this.avatarChange.emit(result);
        } else if (result === 'select') {
          this.select();
        } else if (result === 'delete') {
          this.avatarRemove.emit();
        }
      });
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

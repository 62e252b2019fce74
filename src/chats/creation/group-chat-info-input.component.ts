import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  type ElementRef,
  inject,
  model,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { PictureUpload } from '@kavo/content/uploads/picture-upload';
import { PHOTO_MIME_TYPES } from '@kavo/platform/media/mime-types';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { charactersOf } from '@kavo/platform/text/characters';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';

const TEXT_LIMIT = 50;

const charactersLeft = (name: string) => TEXT_LIMIT - charactersOf(name).length;

export const isChatName = (name: string) => !!name && charactersLeft(name) >= 0;

/** The name and the picture of a group chat. */
@Component({
  selector: 'kavo-group-chat-info-input',
  imports: [IconComponent, L10nNumberPipe, SpinnerComponent, TranslatePipe],
  providers: [PictureUpload],
  template: `
    <label class="photo" [class.taken]="source()">
      @if (source(); as source) {
        <img alt="" [src]="source" />
      }
      @if (avatarUploadInProgress()) {
        <kavo-spinner
          mode="determinate"
          [strokeWidth]="2"
          [diameter]="25"
          [value]="picture.progress() ?? 0"
        />
      } @else {
        <kavo-icon name="add_a_photo" />
      }
      <input
        #file
        type="file"
        class="sr"
        [accept]="acceptedTypes"
        [attr.aria-label]="'ADMIN_DASHBOARD.MENU_ITEM.backgroundFile.select' | translate"
        (click)="file.value = ''"
        (change)="upload($event)"
      />
    </label>
    <input
      #field
      dir="auto"
      autocomplete="off"
      class="name"
      [attr.aria-label]="'CHAT.placeholderEmptyChatName' | translate"
      [attr.aria-invalid]="left() < 0"
      [placeholder]="isPlaceholderVisible() ? ('CHAT.placeholderEmptyChatName' | translate) : ''"
      [value]="name()"
      (input)="name.set(field.value)"
      (click)="isPlaceholderVisible.set(false)"
      (blur)="isPlaceholderVisible.set(true)"
    />
    @if (name()) {
      <span class="left num" [class.over]="left() < 0">{{ left() | l10nNumber }}</span>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 16px;
      margin: 0 var(--inset, 16px);
      padding: 16px 0;
      box-shadow: 0 1px var(--gray-200);
    }

    .photo {
      position: relative;
      flex: none;
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
      border-radius: 50%;
      background: var(--gray-100);
      color: var(--gray-600);
      cursor: pointer;

      &:has(:focus-visible) {
        outline: 2px solid var(--theme-color-primary-text);
        outline-offset: 2px;
      }

      > kavo-icon,
      > kavo-spinner {
        position: relative;
      }
    }

    .taken {
      color: white;

      &::after {
        content: '';
        position: absolute;
        inset: 0;
        border-radius: 50%;
        background: var(--on-image);
      }

      > kavo-icon,
      > kavo-spinner {
        z-index: 1;
      }
    }

    img {
      position: absolute;
      width: 100%;
      height: 100%;
      border-radius: 50%;
      object-fit: cover;
    }

    .name {
      flex: 1;
      min-width: 0;
      min-height: 48px;
      outline: 0;
      font: var(--font-title);
      letter-spacing: -0.01em;

      &::placeholder {
        color: var(--gray-500);
        opacity: 1;
      }
    }

    .left {
      color: var(--gray-500);
      font: var(--font-small);
    }

    .over {
      color: var(--warn);
    }

    @media (hover: hover) {
      .photo:hover {
        background: var(--gray-200);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupChatInfoInputComponent {
  readonly name = model('');
  /** The picture so far. */
  readonly avatarUrl = model<string>();
  /** Of a new picture, once it is stored. */
  readonly avatarId = model<string>();
  readonly avatarUploadInProgress = model(false);

  protected readonly picture = inject(PictureUpload);
  private readonly destroyRef = inject(DestroyRef);
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  protected readonly acceptedTypes = PHOTO_MIME_TYPES.join(',');
  protected readonly source = computed(() => this.picture.preview() ?? this.avatarUrl());
  protected readonly left = computed(() => charactersLeft(this.name()));
  protected readonly isPlaceholderVisible = signal(true);

  constructor() {
    afterNextRender(() => this.field().nativeElement.focus());
    effect(() => this.avatarUploadInProgress.set(this.picture.progress() !== undefined));
  }

  protected upload(event: Event): void {
    const [image] = getFilesFromEvent(event);
    if (image) {
      this.picture
        .upload(image)
        .pipe(takeUntilDestroyed(this.destroyRef))
        .subscribe((fileId) => {
          this.picture.progress.set(undefined);
          this.avatarUrl.set(this.picture.preview());
          this.avatarId.set(fileId);
        });
    }
  }
}

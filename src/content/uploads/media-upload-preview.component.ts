import {
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  input,
  output,
} from '@angular/core';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { nameMedia } from '@kavo/ui/media/name-media';
import { ImageUploadPreviewComponent } from './image-upload-preview.component';
import { VideoUploadPreviewComponent } from './video-upload-preview.component';

/** A picture or film that is being added, with another try for one that has failed; other files show nothing. */
@Component({
  selector: 'kavo-media-upload-preview',
  imports: [IconComponent, ImageUploadPreviewComponent, TranslatePipe, VideoUploadPreviewComponent],
  template: `
    @switch (media().type) {
      @case ('image') {
        <kavo-image-upload-preview
          [previewSrc]="media().previewUrl"
          [fileName]="name()"
          [fileType]="media().uploadFile.type"
          [progress]="progress()"
          [uploadInProgress]="uploadInProgress()"
          (imageRemove)="mediaRemove.emit()"
          (imageLoad)="mediaLoad.emit()"
          (click)="open($event)"
        />
      }
      @case ('video') {
        <kavo-video-upload-preview
          [previewSrc]="media().previewUrl"
          [fileName]="name()"
          [progress]="progress()"
          [uploadInProgress]="uploadInProgress()"
          (videoRemove)="mediaRemove.emit()"
          (videoLoad)="mediaLoad.emit()"
          (click)="open($event)"
        />
      }
    }
    @if (failed()) {
      <button
        type="button"
        class="retry"
        [attr.aria-label]="('MAINTENANCE.button' | translate) + ' ' + name()"
        (click)="retry($event)"
      >
        <kavo-icon class="s" name="refresh" />
      </button>
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }

    :host(.failed)::after {
      content: '';
      position: absolute;
      inset: 0;
      border: 2px solid var(--warn);
      border-radius: var(--radius-control);
      pointer-events: none;
    }

    .retry {
      position: absolute;
      inset-block-start: 4px;
      inset-inline-start: 4px;
      display: grid;
      place-items: center;
      width: 28px;
      height: 28px;
      border-radius: 50%;
      background: var(--surface);
      color: var(--warn);

      /* For the finger, but the middle of the tile opens the picture. */
      &::after {
        content: '';
        position: absolute;
        inset-block: -4px -8px;
        inset-inline: -4px -8px;
      }
    }
  `,
  host: { '[class.failed]': 'failed()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaUploadPreviewComponent {
  readonly media = input.required<UploadItem>();
  /** Its place among those beside it. */
  readonly index = input(0);
  readonly mediaRetry = output();
  readonly mediaRemove = output();
  readonly mediaLoad = output();
  readonly mediaClick = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly texts = inject(TextService);
  protected readonly name = computed(() => {
    const { type, uploadFile } = this.media();
    return nameMedia(this.texts, uploadFile.name, type === 'video' ? 'video' : 'image', this.index());
  });
  protected readonly failed = computed(() => this.media().status === 'Error');
  protected readonly uploadInProgress = computed(() => ['NotAsked', 'Loading'].includes(this.media().status));
  protected readonly progress = computed(() => {
    const media = this.media();
    return media.status === 'Loading' ? media.progress : 0;
  });

  /** Its button goes, and leaves the focus to the picture. */
  protected retry(event: Event): void {
    event.stopPropagation();
    this.element.querySelector('button')?.focus();
    this.mediaRetry.emit();
  }

  protected open(event: Event): void {
    event.stopPropagation();
    this.mediaClick.emit();
  }
}

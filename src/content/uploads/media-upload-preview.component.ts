import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { ImageUploadPreviewComponent } from './image-upload-preview.component';
import { VideoUploadPreviewComponent } from './video-upload-preview.component';

/** A picture or film that is being added; other files show nothing. */
@Component({
  selector: 'kavo-media-upload-preview',
  imports: [ImageUploadPreviewComponent, VideoUploadPreviewComponent],
  template: `
    @switch (media().type) {
      @case ('image') {
        <kavo-image-upload-preview
          [previewSrc]="media().previewUrl"
          [fileName]="media().uploadFile.name"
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
          [fileName]="media().uploadFile.name"
          [progress]="progress()"
          [uploadInProgress]="uploadInProgress()"
          (videoRemove)="mediaRemove.emit()"
          (videoLoad)="mediaLoad.emit()"
          (click)="open($event)"
        />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MediaUploadPreviewComponent {
  readonly media = input.required<UploadItem>();
  readonly mediaRemove = output();
  readonly mediaLoad = output();
  readonly mediaClick = output();

  protected readonly uploadInProgress = computed(() => ['NotAsked', 'Loading'].includes(this.media().status));
  protected readonly progress = computed(() => {
    const media = this.media();
    return media.status === 'Loading' ? media.progress : 0;
  });

  protected open(event: Event): void {
    event.stopPropagation();
    this.mediaClick.emit();
  }
}

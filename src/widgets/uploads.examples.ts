import { AsyncPipe, JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { MediaPreviewComponent } from '@kavo/content/media/media-preview.component';
import { MediaUploadPreviewListComponent } from '@kavo/content/uploads/media-upload-preview-list.component';
import { MediaUploadPreviewComponent } from '@kavo/content/uploads/media-upload-preview.component';
import { type AttachmentResult, UploadListService } from '@kavo/content/uploads/upload-list.service';
import { UploadSingleService } from '@kavo/content/uploads/upload-single.service';
import { toAttachment } from '@kavo/model/attachments/attachment.mapper';
import { type ImageUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import { type UploadItem, type UploadState } from '@kavo/model/uploads/upload-item';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipUploadComponent } from '@kavo/ui/files/file-chip-upload.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { AvatarUploadComponent } from '@kavo/ui/people/avatar-upload.component';
import { ExampleComponent } from './example.component';

/** A file of the demo company. */
function stored(id: string, name: string, mimeType: string) {
  const streamableVideo = mimeType === 'video/mp4';
  const file = { id, name, mimeType, streamableVideo, orderNumber: 0, width: NaN, height: NaN };
  return toAttachment(`general/${id}`, file);
}

@Component({
  selector: 'kavo-uploads-examples',
  imports: [
    AsyncPipe,
    AvatarUploadComponent,
    ExampleComponent,
    FileChipListComponent,
    FileChipUploadComponent,
    InitDeferLoadDirective,
    JsonPipe,
    MediaPreviewComponent,
    MediaUploadPreviewComponent,
    MediaUploadPreviewListComponent,
    TranslatePipe,
  ],
  providers: [UploadListService],
  template: `
    <kavo-example name="Adding files">
      <div class="line">
        <label class="btn quiet">
          Choose files<input type="file" class="sr" multiple (change)="add($event)" />
        </label>
        <button type="button" class="btn text" (click)="uploads.clearUploads()">Clear</button>
        <button
          type="button"
          class="btn primary"
          [disabled]="uploads.uploadInProgress$ | async"
          (click)="result.set(uploads.getAttachmentResult())"
        >
          Send
        </button>
      </div>
      <kavo-media-upload-preview-list
        [media]="(uploads.mediaUploads$ | async) ?? []"
        (mediaRetry)="uploads.retry()"
        (mediaRemove)="uploads.abortRequest($event)"
      />
      <kavo-file-chip-list>
        @for (upload of uploads.documentUploads$ | async; track upload.uploadId) {
          <kavo-file-chip-upload
            [name]="upload.uploadFile.name"
            [showProgress]="upload.status === 'NotAsked' || upload.status === 'Loading'"
            [progress]="upload.status === 'Loading' ? upload.progress : 0"
            [failed]="upload.status === 'Error'"
            (retryClick)="uploads.retry()"
            (abortClick)="uploads.abortRequest(upload)"
          />
        }
      </kavo-file-chip-list>
      @if (result(); as result) {
        <pre>{{ result | json }}</pre>
      }
    </kavo-example>
    <kavo-example name="Pictures on their way">
      <div class="line">
        @for (upload of onTheirWay; track upload.uploadId) {
          <kavo-media-upload-preview [media]="upload" />
        }
      </div>
    </kavo-example>
    <kavo-example name="Changing a picture">
      <kavo-avatar-upload
        name="CJ"
        [uploadPrompt]="'TOPBAR.IMAGE_PREVIEW.change' | translate"
        [uploadPreview]="avatar()?.previewUrl"
        [uploadInProgress]="avatar()?.status === 'NotAsked' || avatar()?.status === 'Loading'"
        [uploadPercentage]="avatarProgress()"
        (avatarChange)="change($event)"
        (avatarRemove)="avatar.set(undefined)"
      />
    </kavo-example>
    <kavo-example name="Pictures and films">
      <div class="line" kavoInitDeferLoad>
        @for (media of squares; track media.file.id) {
          <kavo-media-preview [media]="media" [square]="true" [height]="140" [showDetailsIcon]="true" />
        }
        <kavo-media-preview [media]="missing" [square]="true" [height]="140" />
      </div>
      <div kavoInitDeferLoad>
        <kavo-media-preview size="x800" [media]="wide" [height]="300" />
      </div>
    </kavo-example>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      margin-bottom: 16px;
    }

    pre {
      overflow: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UploadsExamples {
  protected readonly uploads = inject(UploadListService);
  protected readonly result = signal<AttachmentResult | undefined>(undefined);

  protected readonly onTheirWay = [
    ['NotAsked'],
    ['Loading', 40],
    ['Loading', 100],
    ['Done'],
    ['Error'],
    ['Done', 0, 'image/gif'],
  ].map(([status, progress, type = 'image/png'], uploadId): UploadItem => ({
    uploadId,
    uploadDestination: 'normal',
    type: 'image',
    previewUrl: '/assets/img/reactions/heart.png',
    uploadFile: new File([], 'heart', { type: String(type) }),
    ...({ status, progress, data: { fileId: '' } } as UploadState),
  }));

  protected readonly squares = [
    stored('9e0889bb-332a-4e2d-81fd-9f091d7467fa', 'party.jpg', 'image/jpeg'),
    stored('0510d566-e020-4df2-8b53-952f35d1e732', 'lift.gif', 'image/gif'),
    stored('81c712f9-4e11-49e8-89fe-b0d132c7692b', 'tour.mp4', 'video/mp4'),
  ];
  protected readonly wide = stored('6d71f8e0-a457-4865-8335-4ed46f463a6a', 'warehouse.jpg', 'image/jpeg');
  protected readonly missing = stored('missing', 'missing.jpg', 'image/jpeg');

  private readonly singleUpload = inject(UploadSingleService);
  protected readonly avatar = signal<ImageUploadProgress | undefined>(undefined);
  protected readonly avatarProgress = computed(() => {
    const avatar = this.avatar();
    return avatar?.status === 'Loading' ? avatar.progress : 0;
  });

  protected change(picture: File): void {
    this.singleUpload.uploadCompressedImage(picture).subscribe((progress) => this.avatar.set(progress));
  }

  protected add(event: Event): void {
    getFilesFromEvent(event).forEach((file) => void this.uploads.uploadFile(file));
  }
}

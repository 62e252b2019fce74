import { inject, Injectable, type OnDestroy } from '@angular/core';
import { ObjectUrlCacheService } from '@kavo/core/media/object-url-cache.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import { type FileUploadProgress } from '@kavo/model/uploads/file-upload-progress';
import {
  type ResolvedFileData,
  type UploadDestination,
  type UploadItem,
  type UploadState,
} from '@kavo/model/uploads/upload-item';
import { isImageMimeType, isVideoMimeType } from '@kavo/platform/media/mime-types';
import { type TextKey } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { Announcer } from '@kavo/ui/feedback/announcer';
import { nameMedia } from '@kavo/ui/media/name-media';
import {
  BehaviorSubject,
  combineLatest,
  concat,
  concatMap,
  debounceTime,
  distinctUntilChanged,
  endWith,
  filter,
  fromEvent,
  map,
  merge,
  NEVER,
  type Observable,
  of,
  startWith,
  Subject,
  switchMap,
  take,
  takeUntil,
  timer,
} from 'rxjs';
import { FileDataResolverService } from './file-data-resolver.service';
import { FileUploadService } from './file-upload.service';
import { getMediaDimensions } from './media-dimensions';

/** The attachments of what is being sent, or that it has to wait for them. */
export type AttachmentResult = { ok: false } | { ok: true; attachments: AttachmentFile[] };

type ChosenFile = ResolvedFileData & Pick<UploadItem, 'uploadId' | 'uploadDestination'>;

/** What is as large as this is refused, in bytes. */
const TOO_LARGE_IMAGE = 20 * 1024 ** 2;
const TOO_LARGE_VIDEO = 1024 ** 3;
/** In milliseconds: requests fail a moment before the browser tells that the line is broken. */
const NOTICED_WITHIN = 3000;
const LINE_SETTLES = 2000;

/** The files that somebody adds to what they write. Each editor provides a list of its own, which ends with it. */
@Injectable()
export class UploadListService implements OnDestroy {
  private readonly resolver = inject(FileDataResolverService);
  private readonly transfers = inject(FileUploadService);
  private readonly localCopies = inject(ObjectUrlCacheService);
  private readonly snackbar = inject(SnackbarService);
  private readonly announcer = inject(Announcer);
  private readonly texts = inject(TextService);

  private nextId = 0;
  private hasEnded = false;
  /** Photos take a moment to be redrawn. They are no items yet, but must not miss their message. */
  private readonly inPreparation = new BehaviorSubject<ReadonlySet<number>>(new Set());
  private readonly items = new BehaviorSubject<ReadonlyMap<number, UploadItem>>(new Map());
  private readonly leftOut = new BehaviorSubject<readonly string[]>([]);
  private readonly failed = new Subject<UploadItem>();
  private readonly aborted = new Subject<number | 'all'>();
  private readonly retried = new Subject<void>();

  readonly uploadById$ = this.items.asObservable();
  /** In the order in which they were chosen. */
  readonly uploads$ = combineLatest([this.items, this.leftOut]).pipe(map(() => this.list()));
  /** Without those that are still on their way. */
  readonly finished$ = this.uploads$.pipe(map((uploads) => toAttachmentFiles(uploads)));
  readonly uploadAvailable$ = this.uploads$.pipe(
    map(({ length }) => length > 0),
    distinctUntilChanged(),
  );
  /** Also while one has failed, so that nothing is sent without it by mistake. */
  readonly uploadInProgress$ = combineLatest([this.inPreparation, this.uploads$]).pipe(
    map(([{ size }, uploads]) => size > 0 || uploads.some(({ status }) => status !== 'Done')),
    distinctUntilChanged(),
  );
  readonly documentUploads$ = this.uploadsOf('file');
  readonly imageUploads$ = this.uploadsOf('image');
  readonly videoUploads$ = this.uploadsOf('video');
  readonly mediaUploads$ = this.uploadsOf('image', 'video');
  /** Also those that are left out. */
  readonly bodyImageUploads$ = this.items.pipe(
    map((items) =>
      inOrder(items).filter(
        ({ type, uploadDestination }) => type === 'image' && uploadDestination === 'body',
      ),
    ),
  );
  readonly uploadErrors$ = this.failed.asObservable();

  /** Ends once the upload has begun. */
  async uploadFile(file: File, uploadDestination: UploadDestination = 'normal'): Promise<void> {
    if (this.hasEnded) {
      // A photo may have been taken for an editor that was closed meanwhile.
      return;
    }
    if (file.size === 0) {
      this.refuse(file.name, 'kavoWeb.global.emptyFile');
      return;
    }
    const uploadId = this.nextId++;
    this.inPreparation.next(new Set(this.inPreparation.value).add(uploadId));
    const resolved = await this.resolver.resolveFileData(file);
    if (this.inPreparation.value.has(uploadId)) {
      if (this.isAccepted(file.name, resolved.uploadFile)) {
        this.start({ ...resolved, uploadId, uploadDestination });
      }
      this.inPreparation.next(new Set([...this.inPreparation.value].filter((id) => id !== uploadId)));
    }
  }

  /** Shows files that were uploaded before: those of a draft, or of a text that could not be sent. */
  restore(attachments: readonly AttachmentFile[]): void {
    attachments.forEach(
      ({ id: fileId, name, mimeType, width: mediaWidth, height: mediaHeight, previewUrl }) =>
        this.follow(
          {
            type: isImageMimeType(mimeType) ? 'image' : isVideoMimeType(mimeType) ? 'video' : 'file',
            previewUrl: this.localCopies.get(fileId) ?? previewUrl,
            uploadFile: new File([], name, { type: mimeType }),
            uploadId: this.nextId++,
            uploadDestination: 'normal',
          },
          of({ status: 'Done', data: { fileId }, mediaWidth, mediaHeight }),
        ),
    );
  }

  /** Another tab has added files to the draft, or taken some out. */
  followRestored(before: readonly AttachmentFile[] = [], now: readonly AttachmentFile[] = []): void {
    for (const upload of this.items.value.values()) {
      const fileId = fileIdOf(upload);
      if (isIn(before, fileId) && !isIn(now, fileId)) {
        this.abortRequest(upload);
      }
    }
    this.restore(now.filter(({ id }) => !isIn(before, id)));
  }

  /**
   * What is uploaded, the `known` files unchanged and in their order: otherwise two tabs with the same draft would each put
   * their own list in place of the other's for ever. Each of the others goes through `toKept`, and behind the one before it.
   */
  listFinished(
    known: readonly AttachmentFile[] = [],
    toKept: (file: AttachmentFile) => AttachmentFile,
  ): AttachmentFile[] {
    const files = toAttachmentFiles(this.list());
    const kept = known.filter(({ id }) => isIn(files, id));
    files.forEach((file, index) => {
      if (!isIn(known, file.id)) {
        const before = kept.findIndex(({ id }) => id === files[index - 1]?.id);
        kept.splice(before + 1, 0, toKept(file));
      }
    });
    return kept;
  }

  /** New files are numbered behind those that the content has already; `last` is their highest number. */
  getAttachmentResult(last = -1): AttachmentResult {
    const uploads = this.list();
    if (uploads.some(({ status }) => status === 'Loading')) {
      return { ok: false };
    }
    return { ok: true, attachments: toAttachmentFiles(uploads, last) };
  }

  /**
   * The pictures that are deleted from the text, by the ids of their files or, before they have one, of their uploads. They are
   * neither shown nor sent while that lasts: a step back in the text brings them back.
   */
  leaveOut(pictures: readonly string[]): void {
    this.leftOut.next(pictures);
  }

  /** Takes a file out, and stops its upload. */
  abortRequest({ uploadId }: Pick<UploadItem, 'uploadId'>): void {
    this.aborted.next(uploadId);
  }

  /** Sends all files once more that have failed. */
  retry(): void {
    this.retried.next();
  }

  clearUploads(): void {
    this.inPreparation.next(new Set());
    this.aborted.next('all');
  }

  requestAborted$(uploadId: number): Observable<unknown> {
    return this.aborted.pipe(filter((id) => id === uploadId || id === 'all'));
  }

  ngOnDestroy(): void {
    this.hasEnded = true;
    this.clearUploads();
    [this.inPreparation, this.items, this.leftOut, this.failed, this.aborted, this.retried].forEach(
      (subject) => subject.complete(),
    );
  }

  private list(): UploadItem[] {
    const isLeftOut = (id: string) => this.leftOut.value.includes(id);
    return inOrder(this.items.value).filter(
      (upload) => !isLeftOut(String(upload.uploadId)) && !isLeftOut(fileIdOf(upload)),
    );
  }

  private isAccepted(name: string, { type, size }: File): boolean {
    if (isImageMimeType(type) && size >= TOO_LARGE_IMAGE) {
      return this.refuse(name, 'ERROR.imageSizeLimitExceeded');
    }
    if (isVideoMimeType(type) && size >= TOO_LARGE_VIDEO) {
      return this.refuse(name, 'ERROR.videoSizeLimitExceeded');
    }
    return true;
  }

  private refuse(name: string, reason: TextKey): false {
    // A photo that was just taken has no name.
    this.snackbar.dispatchError([name, this.texts.get(reason)].filter(Boolean).join(': '));
    return false;
  }

  private start(file: ChosenFile): void {
    const transfer = isVideoMimeType(file.uploadFile.type)
      ? this.transfers.uploadVideo(file.uploadFile)
      : this.transfers.uploadFile(file.uploadFile);
    const states = transfer.pipe(
      concatMap((progress) => this.toState(file, progress)),
      startWith<UploadState>({ status: 'NotAsked' }),
    );
    const sent: Observable<UploadState> = states.pipe(
      switchMap((state) =>
        state.status === 'Error'
          ? merge(this.retried, backOnline()).pipe(
              take(1),
              switchMap(() => sent),
              startWith(state),
            )
          : of(state),
      ),
    );
    this.follow(file, sent);
  }

  private follow(file: ChosenFile, states: Observable<UploadState>): void {
    // What is done can still be taken out.
    concat(states, NEVER)
      .pipe(takeUntil(this.requestAborted$(file.uploadId)), endWith<UploadState>({ status: 'Aborted' }))
      .subscribe((state) => this.publish({ ...file, ...state }));
  }

  private async toState(
    { type, uploadFile }: ResolvedFileData,
    progress: FileUploadProgress,
  ): Promise<UploadState> {
    switch (progress.status) {
      case 'Loading':
        return { status: 'Loading', progress: progress.progress };
      case 'Done': {
        const fileId = progress.data.id;
        if (type === 'image') {
          this.localCopies.set(fileId, uploadFile);
        }
        return { status: 'Done', data: { fileId }, ...(await getMediaDimensions(uploadFile)) };
      }
      default:
        return { status: progress.status };
    }
  }

  private publish(item: UploadItem): void {
    const items = new Map(this.items.value);
    // What was uploaded on an earlier visit has never been on its way here.
    if (item.status === 'Done' && items.has(item.uploadId)) {
      const { type, uploadFile } = item;
      const name = type === 'file' ? uploadFile.name : nameMedia(this.texts, uploadFile.name, type);
      this.announcer.tell(this.texts.get('SPOKEN.uploaded', { name }));
    }
    if (item.status === 'Aborted') {
      items.delete(item.uploadId);
    } else {
      items.set(item.uploadId, item);
    }
    this.items.next(items);
    if (item.status === 'Error') {
      this.failed.next(item);
      this.snackbar.dispatchError(
        navigator.onLine ? 'ERROR.fileUploadHttpResponseError' : 'ERROR.fileUploadOfflineError',
        { withTranslation: true },
      );
    }
  }

  private uploadsOf(...types: UploadItem['type'][]): Observable<UploadItem[]> {
    return this.uploads$.pipe(map((uploads) => uploads.filter(({ type }) => types.includes(type))));
  }
}

/** After a failure by a broken line. A film that the server can't convert would go up at every new connection. */
function backOnline(): Observable<unknown> {
  const isCutOff: Observable<unknown> = navigator.onLine
    ? fromEvent(window, 'offline').pipe(takeUntil(timer(NOTICED_WITHIN)))
    : of(true);
  // What is sent in the very moment in which the line returns often fails once more.
  return isCutOff.pipe(
    switchMap(() => fromEvent(window, 'online')),
    debounceTime(LINE_SETTLES),
    filter(() => navigator.onLine),
  );
}

const fileIdOf = (upload: UploadItem) => (upload.status === 'Done' ? upload.data.fileId : '');

const isIn = (files: readonly AttachmentFile[], fileId: string) => files.some(({ id }) => id === fileId);

function inOrder(items: ReadonlyMap<number, UploadItem>): UploadItem[] {
  return Array.from(items.values()).sort((a, b) => a.uploadId - b.uploadId);
}

function toAttachmentFiles(uploads: readonly UploadItem[], last = -1): AttachmentFile[] {
  return uploads
    .filter((upload) => upload.status === 'Done')
    .map(({ uploadFile: { name, type }, data, mediaWidth = NaN, mediaHeight = NaN }, index) => ({
      id: data.fileId,
      name,
      mimeType: type,
      streamableVideo: isVideoMimeType(type),
      orderNumber: last + 1 + index,
      width: mediaWidth,
      height: mediaHeight,
    }));
}

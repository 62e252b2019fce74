import {
  afterNextRender,
  afterRenderEffect,
  ApplicationRef,
  computed,
  DestroyRef,
  Directive,
  effect,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  model,
  output,
  type Signal,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl } from '@angular/forms';
import { AiTextSummarizerService } from './ai-text-summarizer.service';
import { type ContentAction, type RestoreData } from '../camera/content-action';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type Attachment } from '@kavo/model/attachments/attachment';
import { type FormattedBody, type FormattedText, insertOp } from '@kavo/model/rich-text/formatted-body';
import { type UploadDestination } from '@kavo/model/uploads/upload-item';
import { deepEqual } from '@kavo/platform/values/deep-equal';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { charactersOf } from '@kavo/platform/text/characters';
import { toSingleLine } from '@kavo/platform/text/single-line';
import { NativeCameraService } from '../camera/native-camera.service';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { type Text, type TextKey } from '@kavo/translations/text-key';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import type Quill from 'quill/core';
import { filter } from 'rxjs';
import { RichTextEditorComponent, type WrittenContent } from '../rich-text/editor/rich-text-editor.component';
import { FileDataResolverService } from '../uploads/file-data-resolver.service';
import { UploadListService } from '../uploads/upload-list.service';
import { type ItemEditorConfig } from './create-item-footer.component';

/** What an editor writes itself. */
export interface ItemContent {
  title: string;
  body?: string;
  formattedBody?: FormattedBody;
}

/**
 * What the editors of new and of existing items have in common; both are drawn by `item-editor.component.html`. The
 * dialog around them provides an `UploadListService` and a `DragAndDropService`, puts its own fields into them marked
 * `content-area`, and sends the request.
 */
@Directive({
  host: {
    '(keydown.control.enter)': 'onEnter($event)',
    '(keydown.escape)': 'onEscape($event)',
  },
})
export abstract class ItemEditor {
  readonly titleTranslationKey = input.required<TextKey>();
  readonly submitButtonTranslationKey = input.required<Text>();
  readonly matIcon = input<'arrow_back' | 'close'>('arrow_back');
  /** Where the item goes. */
  readonly name = input<string>();
  /** The request runs, and nothing can be written meanwhile. */
  readonly inProgress = input(false);
  /** The dialog has a reason of its own. */
  readonly disableSubmit = input(false);
  /** Brings the title into focus. */
  readonly setTitleInputSelected = input(false);
  /** In characters as people see them. */
  readonly titleMaxLength = input.required<number>();
  readonly formattingEnabled = input(true);
  /** Whether pictures and videos may be put into the text. */
  readonly mediaInBodyEnabled = input(true);
  /** Without any there is no survey. */
  readonly surveyChoices = model<readonly string[]>([]);
  readonly config = input<ItemEditorConfig>({ surveysEnabled: false, postSummarizerEnabled: false });
  /** What photos are taken for. */
  readonly mode = input<ContentAction>();

  /** On one line. */
  readonly titleInputChanged = output<string>();
  readonly bodyInputContentChanged = output<FormattedText>();
  readonly closeModal = output();

  /** What is to stand in the title and the text. Whatever else it says later replaces what has been written. */
  protected abstract readonly content: Signal<ItemContent | undefined>;
  protected abstract readonly existingDocuments: Signal<readonly Attachment[]>;
  protected abstract readonly existingMedia: Signal<readonly Attachment[]>;
  /** People may have voted in the survey, and it can only be removed as a whole. */
  protected abstract readonly isSurveyFixed: Signal<boolean>;
  /** Whether a survey that has just been begun keeps the item from being sent until it holds a choice. */
  protected abstract readonly needsChoices: boolean;

  private readonly app = inject(ApplicationRef);
  private readonly destroyRef = inject(DestroyRef);
  private readonly camera = inject(NativeCameraService);
  private readonly dialogs = inject(DialogService);
  private readonly gallery = inject(MediaGalleryService);
  private readonly snackbars = inject(SnackbarService);
  private readonly summarizer = inject(AiTextSummarizerService);
  protected readonly uploads = inject(UploadListService);

  /** The text as it was last told to the dialog. */
  private written?: FormattedText;
  /** The text as it came, and the same in the words of the text's editor. */
  private given?: { content: FormattedText; asHeld: FormattedBody };

  private readonly titleField = viewChild.required<ElementRef<HTMLElement>>('titleField');
  private readonly editor = viewChild.required(RichTextEditorComponent);

  protected readonly isDesktop = toSignal(inject(LayoutFacade).getIsSplitView(), { requireSync: true });
  protected readonly isNativeCameraSupported = this.camera.isSupported;
  protected readonly titleControl = new FormControl('', { nonNullable: true });
  protected readonly title = signal('');
  protected readonly body = signal('');
  protected readonly charactersLeft = computed(
    () => this.titleMaxLength() - charactersOf(this.title()).length,
  );

  protected readonly uploadMedia = toSignal(this.uploads.mediaUploads$, { requireSync: true });
  protected readonly uploadDocuments = toSignal(this.uploads.documentUploads$, { requireSync: true });
  private readonly uploadInProgress = toSignal(this.uploads.uploadInProgress$, { requireSync: true });
  protected readonly bodyImageUploads = toSignal(this.uploads.bodyImageUploads$, { requireSync: true });
  protected readonly deletedPictures = computed(() => this.editor().deletedPictures());

  /** One that is being written stays open when its last choice has been removed. */
  private readonly writesSurvey = signal(false);
  protected readonly showsSurvey = computed(() => this.surveyChoices().length > 0 || this.writesSurvey());
  protected readonly surveyIsValid = linkedSignal({ source: this.showsSurvey, computation: () => true });
  /** All of the first content stands in its fields, and the dialog has been told. */
  protected readonly isFilled = signal(false);

  protected readonly canSubmit = computed(
    () =>
      // Before that it would be sent without its text.
      this.isFilled() &&
      !this.disableSubmit() &&
      !this.inProgress() &&
      !this.uploadInProgress() &&
      this.surveyIsValid() &&
      this.title() !== '' &&
      this.charactersLeft() >= 0,
  );

  constructor() {
    this.titleControl.valueChanges.pipe(takeUntilDestroyed()).subscribe((value) => {
      // What nobody has touched goes back as it came.
      this.title.set(value === this.content()?.title ? value : toSingleLine(value));
      this.titleInputChanged.emit(this.title());
    });
    inject(DragAndDropService)
      .newFile$.pipe(takeUntilDestroyed())
      .subscribe((file) => this.upload([file]));
    effect(() => this.uploads.leaveOut(this.deletedPictures()));
    this.follow();
    this.keepFocus();
    afterNextRender(() => this.titleField().nativeElement.focus());
    effect(() => {
      if (this.setTitleInputSelected()) {
        this.titleField().nativeElement.focus();
      }
    });
  }

  /** Photos as the native camera gives them. */
  nativeUploadPhotos(dataUrls: readonly string[]): void {
    this.upload(dataUrls.map((dataUrl) => FileDataResolverService.dataUrlToFile(dataUrl)));
  }

  protected abstract submit(): void;

  protected onEnter(event: Event): void {
    stopEvent(event);
    if (this.canSubmit()) {
      this.submit();
    }
  }

  /** First it only takes back what is selected in the text. */
  protected onEscape(event: Event): void {
    stopEvent(event);
    const quill = this.editor().quill();
    const selection = quill?.hasFocus() ? quill.getSelection() : null;
    if (selection?.length) {
      quill?.setSelection(selection.index + selection.length, 0);
    } else {
      this.closeModal.emit();
    }
  }

  protected onBodyChange(content: WrittenContent): void {
    const { given } = this;
    this.written = given && deepEqual(content.ops, given.asHeld) ? given.content : content;
    this.body.set(content.text);
    this.bodyInputContentChanged.emit(this.written);
  }

  /** Below everything else there is room to click into the text. */
  protected onAreaClick({ target, currentTarget }: Event): void {
    if (target === currentTarget) {
      this.editor().focus();
    }
  }

  protected onFileChange(event: Event): void {
    this.upload(getFilesFromEvent(event));
  }

  protected upload(files: readonly File[], destination: UploadDestination = 'normal'): void {
    files.forEach((file) => void this.uploads.uploadFile(file, destination));
  }

  protected async capturePhoto(): Promise<void> {
    const photo = await this.camera.capturePhoto(this.restoreData());
    this.nativeUploadPhotos(photo?.dataUrl ? [photo.dataUrl] : []);
  }

  protected async pickImages(): Promise<void> {
    this.nativeUploadPhotos((await this.camera.pickImages(this.restoreData())) ?? []);
  }

  protected removeExisting({ file }: Attachment): void {
    this.editor().removeBodyImage(file.id);
  }

  protected onBodyImageClick(fileId: string): void {
    const existing = this.existingMedia().findIndex(({ file }) => file.id === fileId);
    const added = this.uploadMedia().findIndex(
      (upload) => upload.status === 'Done' && upload.data.fileId === fileId,
    );
    if (existing >= 0) {
      this.openGallery(existing);
    } else if (added >= 0) {
      this.openGallery(this.existingMedia().length + added);
    }
  }

  protected openGallery(index: number): void {
    this.gallery.openGallery(
      [
        ...this.existingMedia().map(this.gallery.getAtachmentSrc),
        ...this.uploadMedia().map(this.gallery.getUploadSrc),
      ],
      index,
    );
  }

  protected createSurvey(): void {
    this.writesSurvey.set(true);
    this.surveyIsValid.set(!this.needsChoices);
    this.surveyChoices.set(['', '']);
    this.drawNow();
  }

  protected addChoice(): void {
    this.surveyChoices.set([...this.surveyChoices(), '']);
    this.drawNow();
  }

  protected removeChoice(index: number): void {
    this.writesSurvey.set(true);
    this.surveyChoices.set(this.surveyChoices().toSpliced(index, 1));
  }

  protected dropSurvey(): void {
    if (this.surveyChoices().length === 0) {
      this.endSurvey();
      return;
    }
    this.dialogs
      .confirm$({
        titleText: 'SURVEY.deleteTitle',
        contentText: this.isSurveyFixed() ? 'SURVEY.delete' : 'SURVEY.deleteTemplateText',
        confirmButtonText: 'POST.delete.confirmationButton',
        type: 'warn',
      })
      .pipe(filter(Boolean), takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.endSurvey());
  }

  /** Puts a summary in front of the text, as that is when the summary has come, and selects it. */
  protected summarize(): void {
    this.summarizer
      .prompt(this.body())
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (summary) => {
          const quill = this.editor().quill();
          const { ops, summaryLength } = this.summarizer.amendPost(
            summary,
            (quill?.getContents().ops ?? []) as FormattedBody,
          );
          quill?.setContents(ops, 'user');
          quill?.setSelection(0, summaryLength);
        },
        error: () => this.snackbars.dispatchError('kavoWeb.global.genericError', { withTranslation: true }),
      });
  }

  protected restoreData(): RestoreData | undefined {
    const action = this.mode();
    return action && { action, photos: [] };
  }

  private endSurvey(): void {
    this.writesSurvey.set(false);
    this.surveyChoices.set([]);
  }

  /** A new field takes the focus as it is drawn; a frame later, what was typed meanwhile would be lost. */
  private drawNow(): void {
    this.app.tick();
  }

  /** While the request runs nothing can be focused. When it was refused, one goes on where one was. */
  private keepFocus(): void {
    let focused: Element | null = null;
    effect(() => {
      if (this.inProgress()) {
        focused = document.activeElement;
      }
    });
    afterRenderEffect(() => {
      if (!this.inProgress() && focused instanceof HTMLElement) {
        focused.focus();
        focused = null;
      }
    });
  }

  private follow(): void {
    let isFirst = true;
    effect(() => {
      const title = this.content()?.title;
      if (title !== undefined && title !== untracked(this.title)) {
        // Some letters may have been typed before there was any content.
        const typed = isFirst ? this.titleControl.value : '';
        untracked(() => this.titleControl.setValue(title + typed));
      }
      isFirst &&= title === undefined;
    });
    effect(() => {
      const content = this.content();
      const quill = this.editor().quill();
      if (content && quill) {
        untracked(() => this.fill(quill, { text: content.body ?? '', ops: content.formattedBody }));
      }
    });
  }

  private fill(quill: Quill, content: FormattedText): void {
    if (this.isFilled() && deepEqual(content, this.written)) {
      return;
    }
    const caret = quill.getSelection();
    this.given = undefined;
    quill.setContents(content.ops ?? [insertOp(`${content.text}\n`)], 'api');
    if (caret) {
      quill.setSelection(caret, 'api');
    } else {
      // One goes on writing behind it.
      quill.selection.savedRange = { index: quill.getLength() - 1, length: 0 };
    }
    const ops = quill.getContents().ops as FormattedBody;
    this.given = { content, asHeld: ops };
    this.onBodyChange({ text: quill.getText().trim(), ops });
    this.isFilled.set(true);
  }
}

import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  type OnDestroy,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type ContentAction } from '../camera/content-action';
import { type DraftIdentity } from '@kavo/core/databases/drafts-table';
import { DraftsService } from '@kavo/core/drafts/drafts.service';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type Attachment, type AttachmentFile } from '@kavo/model/attachments/attachment';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import { type MentionText } from '@kavo/model/mentions/mention';
import { type FormattedBody, insertOp } from '@kavo/model/rich-text/formatted-body';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isIosNative, isNativeApp } from '@kavo/platform/device/platform-flags';
import { getFilesFromEvent, hasOnlyFiles } from '@kavo/platform/page/files-from-event';
import { NativeCameraService } from '../camera/native-camera.service';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { debounceTime, filter, firstValueFrom, scan } from 'rxjs';
import { askBeforeLeavingPage, discardFiles } from '@kavo/ui/dialogs/ask-before-leaving';
import { DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { Layers } from '@kavo/ui/dialogs/layers';
import { ActionSheetComponent, type ActionSheetOptions } from '@kavo/ui/files/action-sheet.component';
import { FileChipListComponent } from '@kavo/ui/files/file-chip-list.component';
import { FileChipUploadComponent } from '@kavo/ui/files/file-chip-upload.component';
import { isFocusFree } from '@kavo/ui/focus/focus-place';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import type Quill from 'quill/core';
import { finishWord } from '../mentions/finish-word';
import { MentionTyping } from '../mentions/mention-typing';
import { PlainTextEditorComponent } from '../mentions/plain-text-editor.component';
import { PlaintextMentionConversionService } from '../mentions/plaintext-mention-conversion.service';
import { UserListMentionsComponent } from '../mentions/user-list-mentions.component';
import { MediaUploadPreviewListComponent } from '../uploads/media-upload-preview-list.component';
import { UploadListService } from '../uploads/upload-list.service';
import { ActionSheetOverlayComponent } from './action-sheet-overlay.component';
import { ComposerFiles } from './composer-files.service';
import { ConversationTexts } from './conversation-texts';
import { EmojiPickerComponent } from './emoji-picker.component';

/** A message as it is sent: its text names people by their ids. */
export interface ComposedMessage extends MentionText {
  /** The same from all tabs where this draft is sent. */
  clientMessageId?: string;
  attachments: AttachmentFile[];
}

/** What the page has to leave room for, besides the text, in px. */
const SPACING = { touch: 16, desktop: 25 };
const ACTION_SHEET_HEIGHT = 94;
/** In milliseconds. */
const TYPING_PAUSE = 1000;

/**
 * Writes messages and comments, at the foot of a page. What is being written is kept for each conversation; a host
 * shows the next one by changing `draftID`. What stands inside it, such as a quoted message, comes above the field.
 */
@Component({
  selector: 'kavo-footer-input',
  imports: [
    ActionSheetComponent,
    ActionSheetOverlayComponent,
    EmojiPickerComponent,
    FileChipListComponent,
    FileChipUploadComponent,
    IconComponent,
    MediaUploadPreviewListComponent,
    PlainTextEditorComponent,
    TranslatePipe,
    UserListMentionsComponent,
  ],
  templateUrl: './footer-input.component.html',
  styleUrl: './footer-input.component.scss',
  providers: [ComposerFiles, UploadListService],
  host: {
    '[class.covering]': 'isTouched && actionSheetActive()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FooterInputComponent implements OnDestroy {
  readonly draftOwner = input<string>();
  readonly draftID = input<string>();
  /** The chat whose members can be mentioned. */
  readonly parentIdForMentions = input<string>();
  readonly placeholderTranslationString = input<Text>('FOOTERINPUT.defaultPlaceholderText');
  readonly areMentionsEnabled = input(false);
  /** What photos are taken for. */
  readonly mode = input<ContentAction>();
  /** Stands in the field in place of what was being written. */
  readonly directChatText = input<string | null>();
  /** Where the server keeps the files of the conversation that has this `draftID`. */
  readonly toAttachment = input.required<(draftID: string, file: AttachmentFile) => Attachment>();

  readonly inputSubmit = output<ComposedMessage>();
  /** Ends with 0, for hosts that make room for the composer. */
  readonly additionalHeightChange = output<number>();

  private readonly drafts = inject(DraftsService);
  private readonly conversion = inject(PlaintextMentionConversionService);
  private readonly page = inject(PageComponent);
  private readonly camera = inject(NativeCameraService);
  private readonly config = inject(RuntimeConfigService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly files = inject(ComposerFiles);
  private readonly layers = inject(Layers);
  protected readonly uploads = inject(UploadListService);

  private readonly textArea = viewChild.required<ElementRef<HTMLElement>>('textArea');
  private readonly sheetButton = viewChild<ElementRef<HTMLElement>>('sheetButton');
  private readonly sendButton = viewChild.required<ElementRef<HTMLElement>>('sendButton');
  private readonly actionSheet = viewChild(ActionSheetComponent, { read: ElementRef<HTMLElement> });
  private readonly emojiPicker = viewChild(EmojiPickerComponent, { read: ElementRef<HTMLElement> });
  /** Where the user was when the composer came, until its field has come too. */
  private earlierFocus = document.activeElement;

  protected readonly isTouched = isMobileDevice() || isNativeApp;
  protected readonly isCameraSupported = this.camera.isSupported;
  protected readonly actionSheetOptions: ActionSheetOptions = {
    attachmentsEnabled: !!this.config.attachmentsInMessagesEnabled,
    conferenceLink: this.config.conferenceLink(),
  };
  protected readonly actionSheetEnabled =
    this.actionSheetOptions.attachmentsEnabled || !!this.actionSheetOptions.conferenceLink;

  private panelLayer?: DialogReference;
  private readonly panel = signal<'actionSheet' | 'emojiPicker' | undefined>(undefined);
  protected readonly actionSheetActive = computed(() => this.panel() === 'actionSheet');
  protected readonly emojiPickerActive = computed(() => this.panel() === 'emojiPicker');

  protected readonly editor = signal<Quill | undefined>(undefined);
  protected readonly typing = signal<MentionTyping | undefined>(undefined);
  protected readonly searchTerm = computed(() => this.typing()?.searchTerm());
  private readonly texts = signal<ConversationTexts | undefined>(undefined);
  private readonly textsAtHand$ = toObservable(this.texts).pipe(filter((texts) => !!texts));

  protected readonly documentUploads = toSignal(this.uploads.documentUploads$, { requireSync: true });
  protected readonly mediaUploads = toSignal(this.uploads.mediaUploads$, { requireSync: true });
  private readonly uploadInProgress = toSignal(this.uploads.uploadInProgress$, { requireSync: true });
  private readonly uploadAvailable = toSignal(this.uploads.uploadAvailable$, { requireSync: true });
  private readonly finishedFiles = toSignal(this.uploads.finished$, { requireSync: true });
  private readonly isEmpty = computed(() => !this.uploadAvailable() && !this.texts()?.text().trim());
  protected readonly sendButtonEnabled = computed(() => !this.uploadInProgress() && !this.isEmpty());
  /** Counts how often there was room again for what could not be sent: whoever empties the field may go on typing. */
  readonly timesEmptied = toSignal(
    toObservable(this.isEmpty).pipe(
      debounceTime(TYPING_PAUSE),
      filter(Boolean),
      scan((count) => count + 1, 0),
    ),
    { initialValue: 0 },
  );

  private readonly identity = computed<DraftIdentity>(() => ({
    owner: this.draftOwner() ?? '',
    ID: this.draftID() ?? '',
  }));
  private additionalHeight = 0;

  constructor() {
    askBeforeLeavingPage(this.uploadInProgress, {
      ...discardFiles,
      contentText: 'UPLOAD.confirmUnfinishedMessage',
    });
    effect(() => {
      this.draftOwner();
      this.draftID();
      untracked(() => {
        const editor = this.editor();
        if (editor) {
          // It belongs to the files that are about to go.
          finishWord(editor);
        }
        this.closePanel();
        this.files.clear();
      });
    });
    effect(() => {
      const editor = this.editor();
      const identity = this.identity();
      if (editor) {
        untracked(() => this.open(editor, identity));
      }
    });
    // A link may bring one for the conversation that is shown already.
    effect(() => {
      const preparedText = this.directChatText();
      if (preparedText) {
        untracked(() => this.texts()?.show(this.identity(), preparedText));
      }
    });
    effect(() => {
      this.finishedFiles();
      untracked(() => this.texts()?.keep());
    });
    afterNextRender(() => {
      const resizes = new ResizeObserver(() => this.onElementChanges());
      resizes.observe(this.textArea().nativeElement);
      this.destroyRef.onDestroy(() => resizes.disconnect());
      const mode = this.mode();
      if (mode) {
        this.files.restorePhotos(mode);
      }
    });
    afterRenderEffect(() => {
      this.actionSheetActive();
      this.onElementChanges();
    });
    let count = 0;
    afterRenderEffect(() => {
      const uploads = [...this.documentUploads(), ...this.mediaUploads()];
      const { length } = this.mediaUploads();
      const isOver = uploads.every(({ status }) => status === 'Done' || status === 'Error');
      // The latest photo, and in the end the file that keeps the message from being sent.
      const shown = length > count ? 'kavo-media-upload-preview:last-child' : isOver && '.failed';
      if (shown) {
        this.textArea().nativeElement.querySelector(shown)?.scrollIntoView({ block: 'nearest' });
      }
      count = length;
    });
  }

  ngOnDestroy(): void {
    this.typing()?.dispose();
    this.texts()?.dispose();
    this.closePanel();
    this.additionalHeightChange.emit(0);
  }

  focus(): void {
    this.editor()?.focus();
  }

  /** Where no keyboard would rise over what one reads. */
  beginToWrite(): void {
    if (!this.isTouched) {
      this.focus();
    }
  }

  /** Lets the keyboard of a phone go. Whoever writes on, or has keys of their own, keeps the field. */
  releaseKeyboard(): void {
    if (this.isTouched && !this.texts()?.text().trim()) {
      this.editor()?.blur();
    }
  }

  /** Measures anew. It does so by itself when the text grows. */
  onElementChanges(): void {
    const height =
      (this.isTouched ? SPACING.touch : SPACING.desktop) +
      this.textArea().nativeElement.offsetHeight +
      (this.actionSheetActive() ? ACTION_SHEET_HEIGHT : 0);
    if (height !== this.additionalHeight) {
      this.additionalHeight = height;
      this.page.footerHeightChange(height);
      this.additionalHeightChange.emit(height);
    }
  }

  /** Takes back a message that could not be sent, for its conversation; answers whether there was room for it. */
  async giveBack(
    draftID: string,
    { text, mentions, attachments }: Pick<ComposedMessage, 'text'> & Partial<ComposedMessage>,
  ): Promise<boolean> {
    const texts = await firstValueFrom(this.textsAtHand$, { defaultValue: undefined });
    // No draft knows yet of a file on its way, which belongs to another text.
    const isTaken = draftID === this.draftID() && this.uploadInProgress();
    const { ops } = this.conversion.convert(text, mentions);
    const written = [...ops, insertOp('\n')];
    return !!texts && !isTaken && texts.giveBack({ ...this.identity(), ID: draftID }, written, attachments);
  }

  protected start(editor: Quill): void {
    this.editor.set(editor);
    this.typing.set(new MentionTyping(editor));
    this.texts.set(
      new ConversationTexts(editor, this.drafts, this.uploads, (id, file) =>
        withPreview(this.toAttachment()(id, file)),
      ),
    );
    if (!this.isTouched) {
      // Before the editor's own way with the key, but after the list of candidates.
      editor.keyboard.bindings['Enter']?.unshift({ key: 'Enter', handler: () => this.send() });
    }
  }

  protected send(): void {
    const editor = this.editor();
    if (editor && this.sendButtonEnabled()) {
      finishWord(editor);
      // Where there are no mentions, a pasted one is the name that is read.
      const { text, mentions } = this.areMentionsEnabled()
        ? this.conversion.restore(editor.getContents().ops as FormattedBody)
        : { text: editor.getText().trim(), mentions: [] };
      const result = this.uploads.getAttachmentResult();
      const attachments = result.ok ? result.attachments : [];
      const clientMessageId = this.texts()?.newId();
      this.inputSubmit.emit({ clientMessageId, text, mentions, attachments });
      void this.drafts.clearDraft(this.identity());
      this.files.clear();
      this.texts()?.clear();
      this.typing()?.close();
      this.closePanel();
      if (document.activeElement === this.sendButton().nativeElement) {
        // Somebody has sent it by keys, and goes on writing.
        editor.focus();
      }
    }
  }

  protected remove(upload: UploadItem): void {
    this.uploads.abortRequest(upload);
  }

  protected mention(user: User): void {
    if (isNormalUser(user) && user.displayName) {
      this.typing()?.insert(user);
    }
  }

  /** Puts something where the caret is, as if it had been typed. */
  protected insert(text: string): void {
    const editor = this.editor();
    if (editor) {
      finishWord(editor);
      const { index, length } = editor.getSelection(true);
      editor.updateContents(
        [{ retain: index }, { insert: text }, { delete: length }].filter(
          (op) => op.retain !== 0 && op.delete !== 0,
        ),
        'user',
      );
      editor.setSelection(index + text.length, 'user');
    }
  }

  /** Around the text too, but for what can be pressed there. */
  protected onTextAreaClick({ target }: Event): void {
    if (!(target as Element).closest('button')) {
      this.focus();
    }
  }

  protected onPaste(event: ClipboardEvent): void {
    if (hasOnlyFiles(event) && this.actionSheetOptions.attachmentsEnabled) {
      this.files.add(getFilesFromEvent(event));
    }
  }

  protected addFiles(event: Event): void {
    this.files.add(getFilesFromEvent(event));
    this.beginToWrite();
  }

  protected async capturePhoto(): Promise<void> {
    if (await this.files.capturePhoto(this.mode())) {
      this.closePanel();
    }
  }

  protected async pickImages(): Promise<void> {
    if (await this.files.pickImages(this.mode())) {
      this.closePanel();
    }
  }

  /** Opens it, or closes it when it is open. The click is kept from those who close at every other click. */
  protected toggle(event: Event, panel: 'actionSheet' | 'emojiPicker'): void {
    event.stopPropagation();
    this.typing()?.close();
    const isOpen = this.panel() === panel;
    this.closePanel();
    if (!isOpen) {
      const layer = (this.panelLayer = new DialogReference());
      layer.afterClosed().subscribe(() => this.leavePanel());
      this.layers.add(layer);
      this.panel.set(panel);
    }
  }

  protected closePanel(): void {
    this.panelLayer?.close();
  }

  private leavePanel(): void {
    const panels = [this.actionSheet(), this.emojiPicker()];
    if (panels.some((panel) => panel?.nativeElement.contains(document.activeElement))) {
      (this.isTouched ? this.sheetButton()?.nativeElement : this.editor())?.focus();
    }
    this.panel.set(undefined);
  }

  private open(editor: Quill, identity: DraftIdentity): void {
    const preparedText = this.directChatText();
    this.texts()?.show(identity, preparedText);
    if (!preparedText) {
      this.placeCaret(editor);
    }
  }

  private placeCaret(editor: Quill): void {
    const isElsewhere = this.earlierFocus && this.earlierFocus !== document.activeElement && !isFocusFree();
    this.earlierFocus = null;
    if (isIosNative) {
      // The keyboard stays closed.
      editor.blur();
    } else if (!this.isTouched && !isElsewhere) {
      editor.setSelection(editor.getLength(), 'user');
    }
  }
}

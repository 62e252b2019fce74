import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  ErrorHandler,
  inject,
  input,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type FormattedBody, type TextFormats } from '@kavo/model/rich-text/formatted-body';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { isPhotoMimeType } from '@kavo/platform/media/mime-types';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { type Text } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import type Quill from 'quill/core';
import { finishWord } from '../../mentions/finish-word';
import { AddressPromptComponent } from './address-prompt.component';
import { type AddressQuestion, type AddressQuestions } from './address-questions';
import { type BodyImageUploads } from './body-image-uploads';
import { type EditorTool } from './editor-tools';
import { pickImageFile } from './pick-image-file';

export interface WrittenContent {
  /** Without the space around it. */
  text: string;
  ops: FormattedBody;
}

/**
 * Writes the documents of posts, tasks and events. The editor behind it is loaded when the first one opens; its
 * buttons are a `kavo-formatting-toolbar` somewhere on the same screen.
 */
@Component({
  selector: 'kavo-rich-text-editor',
  imports: [AddressPromptComponent],
  host: {
    '(click)': 'load()',
    '(focusin)': 'trackFocus($event)',
    '(focusout)': 'trackFocus($event)',
    '(keydown.alt.f10)': 'enterToolbar($event)',
    '(keydown.escape)': 'closePrompt($event)',
  },
  template: `
    <div #area class="kavo-rich-text-writer notranslate"></div>
    <!-- Asked for anew, by a double click for instance, it takes the focus again: otherwise the address would go into the text. -->
    @for (question of open(); track question.address ? question.range.index : question.range) {
      <kavo-address-prompt
        #field
        [style.top.px]="question.top"
        [style.left]="'clamp(0px, ' + question.left + 'px, 100% - min(400px, 100%))'"
        [label]="question.kind === 'link' ? 'EDITOR.linkAddress' : 'EDITOR.videoAddress'"
        [example]="question.kind === 'link' ? 'https://example.com' : 'https://vimeo.com/…'"
        [address]="question.address"
        [isRefused]="question.isRefused"
        [takesFocus]="!question.address"
        (saved)="saveAddress(question, $event)"
        (removed)="saveAddress(question, '')"
        (focusout)="leaveAddress(question, field.written, $event)"
        (keydown.control.enter)="saveAddress(question, field.written) || $event.stopPropagation()"
      />
    }
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RichTextEditorComponent {
  /** Each new document replaces what has been written. */
  readonly content = input<FormattedBody | null>();
  readonly placeholder = input.required<Text>();
  readonly disabled = input(false);
  /** Whether pictures and videos may be put into the text. */
  readonly mediaInBodyEnabled = input(true);
  /** The uploads of pictures inside the text, which appear at the caret and go with their upload. */
  readonly bodyImageUploads = input<readonly UploadItem[]>([]);

  readonly contentChanged = output<WrittenContent>();
  /** Photos for the text: upload them and hand them back as `bodyImageUploads`. */
  readonly imagesChosen = output<File[]>();
  /** Pasted ones that can't stand in the text. */
  readonly filesPasted = output<File[]>();

  private readonly editor = signal<Quill | undefined>(undefined);
  /** The editor itself, once it has been loaded. */
  readonly quill = this.editor.asReadonly();
  private readonly focused = signal(false);
  /** Also while one of the toolbar's buttons has the focus. */
  readonly hasFocus = this.focused.asReadonly();
  /** The ids of those that somebody has deleted from the text. A step back brings them back. */
  readonly deletedPictures = computed(() => this.uploads()?.deleted() ?? []);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly area = viewChild.required<ElementRef<HTMLElement>>('area');
  private readonly destroyRef = inject(DestroyRef);
  private readonly texts = inject(TextService);
  private readonly uploads = signal<BodyImageUploads | undefined>(undefined);
  private readonly errorHandler = inject(ErrorHandler);
  private readonly snackbars = inject(SnackbarService);
  private loading?: Promise<void>;
  private toolbar?: HTMLElement;
  /** At the caret. */
  private readonly formats = signal<TextFormats>({});
  private readonly questions = signal<AddressQuestions | undefined>(undefined);
  protected readonly open = computed(() => [this.questions()?.open() ?? []].flat());

  constructor() {
    afterNextRender(() => this.load());
    effect(() => {
      const content = this.content();
      if (content) {
        const quill = this.quill();
        untracked(() => quill?.setContents(content, 'api'));
      }
    });
    effect(() => {
      this.quill()?.enable(!this.disabled());
      this.quill()?.root.setAttribute('aria-readonly', String(this.disabled()));
    });
    effect(() => {
      const uploads = this.bodyImageUploads();
      const images = this.uploads();
      untracked(() => images?.sync(uploads));
    });
    effect(() => {
      const root = this.quill()?.root;
      const placeholder = this.texts.get(this.placeholder());
      root?.setAttribute('data-placeholder', placeholder);
      root?.setAttribute('aria-label', placeholder);
    });
  }

  focus(): void {
    this.load();
    this.questions()?.close();
    this.quill()?.focus();
  }

  /** Its buttons belong to the text, wherever they are. */
  useToolbar(toolbar: HTMLElement | undefined): void {
    this.toolbar = toolbar;
  }

  /** Takes a picture out of the text, by the id of its file. */
  removeBodyImage(imageId: string): void {
    this.uploads()?.remove(imageId);
  }

  isOn({ format, value }: EditorTool): boolean {
    const applied = this.formats()[format as keyof TextFormats];
    return value === undefined ? !!applied : applied === value;
  }

  /** What a click on a button of the toolbar does. */
  use(tool: EditorTool): void {
    const quill = this.quill();
    if (quill?.composition.isComposing) {
      // Once it has the word, the editor sets its caret with a timer, which comes first.
      quill.once('composition-end', () => setTimeout(() => this.apply(tool), 1));
      finishWord(quill);
    } else {
      this.apply(tool);
    }
  }

  private apply(tool: EditorTool): void {
    const quill = this.quill();
    const questions = this.questions();
    const question = questions?.open();
    const range = quill?.getSelection(true);
    // Its field has just lost the focus, and that saved the address.
    const isAnswered = question && !questions?.open();
    if (!quill?.isEnabled() || !range || (isAnswered && question.kind === tool.format)) {
      return;
    }
    if (tool.format === 'image') {
      void pickImageFile().then((event) => this.choose(getFilesFromEvent(event)));
    } else if (tool.format === 'video') {
      questions?.ask('video', range);
    } else if (tool.format !== 'link' || this.isOn(tool)) {
      const words = isAnswered && question.kind === 'link' ? question.range : undefined;
      if (words) {
        // The format is for the same words, and one goes on behind them.
        quill.setSelection(words, 'silent');
      }
      quill.format(tool.format, this.isOn(tool) ? false : tool.value, 'user');
      // The editor says nothing of a format that waits for its first letter.
      this.readFormats(quill);
      if (words) {
        quill.setSelection(words.index + words.length, 'silent');
      }
    } else if (range.length) {
      questions?.ask('link', range);
    }
  }

  trackFocus({ type, target, relatedTarget }: FocusEvent): void {
    if (isWindowLeft(type)) {
      return;
    }
    const focused = (type === 'focusin' ? target : relatedTarget) as Node | null;
    this.focused.set(this.host.contains(focused) || !!this.toolbar?.contains(focused));
    if (!this.hasFocus()) {
      this.questions()?.close();
    }
  }

  protected enterToolbar(event: Event): void {
    event.preventDefault();
    // By itself it reads a moment later what has just been selected: too late, without the focus.
    this.quill()?.update();
    this.toolbar?.querySelector<HTMLElement>('[tabindex="0"]')?.focus();
  }

  /** The key only closes what is uppermost. */
  protected closePrompt(event: Event): void {
    if (this.questions()?.open()) {
      stopEvent(event);
      this.focus();
    }
  }

  /** False for an address that cannot be used. */
  protected saveAddress(question: AddressQuestion, address: string): boolean {
    if (!this.questions()?.answer(question, address)) {
      this.questions()?.refuse(question);
      return false;
    }
    this.focus();
    return true;
  }

  /** Somebody types an address and goes on, or sends all of it: the words must not be without their link then. */
  protected leaveAddress(question: AddressQuestion, address: string, event: FocusEvent): void {
    const { type, currentTarget, relatedTarget } = event;
    const isStillThere = (currentTarget as Node).contains(relatedTarget as Node | null);
    // Given up with the Escape key, the question is gone before its field is left.
    const isOpen = this.questions()?.open() === question && !isStillThere && !isWindowLeft(type);
    if (isOpen && address && address !== question.address && !this.questions()?.answer(question, address)) {
      this.snackbars.dispatchError('EDITOR.addressRefused', { withTranslation: true });
    }
  }

  /** When it has failed, the next click tries again. */
  protected load(): void {
    this.loading ??= this.create().catch((error: unknown) => {
      this.loading = undefined;
      this.errorHandler.handleError(error);
      this.snackbars.dispatchError('ERROR.offlineMessage', { withTranslation: true });
    });
  }

  private async create(): Promise<void> {
    const { AddressQuestions, BodyImageUploads, createEditor } = await import('./create-editor');
    if (this.destroyRef.destroyed) {
      return;
    }
    const quill = createEditor(this.area().nativeElement, (files) => this.onPastedFiles(files));
    quill.root.role = 'textbox';
    quill.root.ariaMultiLine = 'true';
    quill.root.setAttribute('aria-keyshortcuts', 'Alt+F10');
    quill.on('text-change', () =>
      this.contentChanged.emit({
        text: quill.getText().trim(),
        ops: quill.getContents().ops as FormattedBody,
      }),
    );
    quill.on('editor-change', () => this.readFormats(quill));
    this.questions.set(new AddressQuestions(quill));
    this.uploads.set(new BodyImageUploads(quill));
    this.editor.set(quill);
  }

  private readFormats(quill: Quill): void {
    const range = quill.getSelection();
    if (range) {
      this.formats.set(quill.getFormat(range));
    }
  }

  private choose(images: File[]): void {
    if (images.length > 0) {
      this.uploads()?.keepPlace();
      this.imagesChosen.emit(images);
    }
  }

  private onPastedFiles(files: File[]): void {
    const isForText = ({ type }: File) => this.mediaInBodyEnabled() && isPhotoMimeType(type);
    this.choose(files.filter(isForText));
    this.filesPasted.emit(files.filter((file) => !isForText(file)));
  }
}

/** Somebody looks at another window, perhaps to copy an address from there. The field has the focus again afterwards. */
const isWindowLeft = (type: string) => type === 'focusout' && !document.hasFocus();

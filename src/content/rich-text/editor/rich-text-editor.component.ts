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
import { videoPlayerUrl } from '@kavo/model/rich-text/video-player-url';
import { type UploadItem } from '@kavo/model/uploads/upload-item';
import { isPhotoMimeType } from '@kavo/platform/media/mime-types';
import { getFilesFromEvent } from '@kavo/platform/page/files-from-event';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { isUuid } from '@kavo/platform/text/uuid';
import { type Text } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import type Quill from 'quill/core';
import { AddressPromptComponent } from './address-prompt.component';
import { type BodyImageUploads } from './body-image-uploads';
import { type EditorTool } from './editor-tools';
import { pickImageFile } from './pick-image-file';

export interface WrittenContent {
  /** Without the space around it. */
  text: string;
  ops: FormattedBody;
}

/** What is being asked for, for which part of the text, and where on the page. */
interface Prompt {
  kind: 'link' | 'video';
  range: { index: number; length: number };
  address: string;
  isRefused: boolean;
  top: number;
  left: number;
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
    @for (prompt of prompts(); track prompt.address ? prompt.range.index : prompt.range) {
      <kavo-address-prompt
        #field
        [style.top.px]="prompt.top"
        [style.left]="'clamp(0px, ' + prompt.left + 'px, 100% - min(400px, 100%))'"
        [label]="prompt.kind === 'link' ? 'EDITOR.linkAddress' : 'EDITOR.videoAddress'"
        [example]="prompt.kind === 'link' ? 'https://example.com' : 'https://vimeo.com/…'"
        [address]="prompt.address"
        [isRefused]="prompt.isRefused"
        [takesFocus]="!prompt.address"
        (saved)="saveAddress(prompt, $event)"
        (removed)="saveAddress(prompt, '')"
        (focusout)="leaveAddress(prompt, field.written, $event)"
        (keydown.control.enter)="saveAddress(prompt, field.written) || $event.stopPropagation()"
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

  /** The editor itself, once it has been loaded. */
  readonly quill = signal<Quill | undefined>(undefined);
  /** The formats at the caret. */
  readonly formats = signal<TextFormats>({});
  /** Also while one of the toolbar's buttons has the focus. */
  readonly hasFocus = signal(false);
  readonly toolbar = signal<HTMLElement | undefined>(undefined);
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
  private toLinkAddress?: (value: string) => string | undefined;
  private readonly prompt = signal<Prompt | undefined>(undefined);
  protected readonly prompts = computed(() => [this.prompt() ?? []].flat());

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
    this.prompt.set(undefined);
    this.quill()?.focus();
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
    const prompt = this.prompt();
    const range = quill?.getSelection(true);
    // Clicked once more to save the address. That was done as its field lost the focus.
    const isSaved = prompt?.kind === tool.format && !this.prompt();
    if (!quill?.isEnabled() || !range || isSaved) {
      return;
    }
    if (tool.format === 'image') {
      void pickImageFile().then((event) => this.imagesChosen.emit(getFilesFromEvent(event)));
    } else if (tool.format === 'video') {
      this.ask(quill, 'video', range);
    } else if (tool.format !== 'link' || this.isOn(tool)) {
      quill.format(tool.format, this.isOn(tool) ? false : tool.value, 'user');
    } else if (range.length) {
      this.ask(quill, 'link', range);
    }
  }

  trackFocus({ type, target, relatedTarget }: FocusEvent): void {
    if (isWindowLeft(type)) {
      return;
    }
    const focused = (type === 'focusin' ? target : relatedTarget) as Node | null;
    this.hasFocus.set(this.host.contains(focused) || !!this.toolbar()?.contains(focused));
    if (!this.hasFocus()) {
      this.prompt.set(undefined);
    }
  }

  protected enterToolbar(event: Event): void {
    event.preventDefault();
    // By itself it reads a moment later what has just been selected: too late, without the focus.
    this.quill()?.update();
    this.toolbar()?.querySelector<HTMLElement>('[tabindex="0"]')?.focus();
  }

  /** The key only closes what is uppermost. */
  protected closePrompt(event: Event): void {
    if (this.prompt()) {
      stopEvent(event);
      this.focus();
    }
  }

  /** False for an address that cannot be used. */
  protected saveAddress(prompt: Prompt, address: string): boolean {
    if (!this.putAddress(prompt, address)) {
      this.prompt.set({ ...prompt, isRefused: true });
      return false;
    }
    if (prompt.kind === 'video') {
      this.quill()?.setSelection(prompt.range.index + 1, 'silent');
    }
    this.focus();
    return true;
  }

  /** Somebody types an address and goes on, or sends all of it: the words must not be without their link then. */
  protected leaveAddress(prompt: Prompt, address: string, event: FocusEvent): void {
    const { type, currentTarget, relatedTarget } = event;
    const isStillThere = (currentTarget as Node).contains(relatedTarget as Node | null);
    // Given up with the Escape key, the prompt is gone before its field is left.
    const isOpen = this.prompt() === prompt && !isStillThere && !isWindowLeft(type);
    if (isOpen && address && address !== prompt.address && !this.putAddress(prompt, address)) {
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

  /** False for an address that cannot be used. */
  private putAddress({ kind, range }: Prompt, address: string): boolean {
    const quill = this.quill();
    const isKnown = kind === 'video' ? videoPlayerUrl(address) : !address || this.toLinkAddress?.(address);
    if (isKnown && kind === 'video') {
      quill?.insertEmbed(range.index, 'video', address, 'user');
    } else if (isKnown) {
      quill?.formatText(range.index, range.length, 'link', address || false, 'user');
    }
    return !!isKnown;
  }

  private async create(): Promise<void> {
    const { BodyImageUploads, createEditor, toLinkAddress } = await import('./create-editor');
    if (this.destroyRef.destroyed) {
      return;
    }
    const quill = createEditor(this.area().nativeElement, (files) => this.onPastedFiles(files));
    quill.root.role = 'textbox';
    quill.root.ariaMultiLine = 'true';
    quill.root.setAttribute('aria-keyshortcuts', 'Alt+F10');
    quill.on('text-change', (change, _before, source) => {
      const { index = 0, length = 0 } = this.prompt()?.range ?? {};
      // A picture whose upload ends changes the text, too, while somebody types an address, perhaps for the line before it.
      if (source === 'user' || change.transformPosition(index + length, true) !== index + length) {
        this.prompt.set(undefined);
      }
      this.contentChanged.emit({
        text: quill.getText().trim(),
        ops: quill.getContents().ops as FormattedBody,
      });
    });
    quill.on('editor-change', () => {
      const range = quill.getSelection();
      if (range) {
        this.formats.set(quill.getFormat(range));
      }
    });
    quill.on('selection-change', (range, _before, source) => {
      if (range && source === 'user') {
        this.showLinkAt(quill, range);
      }
    });
    this.toLinkAddress = toLinkAddress;
    this.uploads.set(new BodyImageUploads(quill));
    this.quill.set(quill);
  }

  private onPastedFiles(files: File[]): void {
    const photos = files.filter(({ type }) => isPhotoMimeType(type));
    if (this.mediaInBodyEnabled() && photos.length) {
      this.imagesChosen.emit(photos);
    }
  }

  /** Offers to change the link that the caret has been put into. */
  private showLinkAt(quill: Quill, { index, length }: Prompt['range']): void {
    this.prompt.set(undefined);
    const link = length || !quill.isEnabled() ? undefined : quill.getLeaf(index)[0]?.parent;
    const address = link?.domNode instanceof HTMLAnchorElement && link.domNode.getAttribute('href');
    if (link && address && !isUuid(address)) {
      this.ask(quill, 'link', { index: quill.getIndex(link), length: link.length() }, address);
    }
  }

  private ask(quill: Quill, kind: Prompt['kind'], range: Prompt['range'], address = ''): void {
    const { bottom = 0, left = 0 } = quill.getBounds(range.index, range.length) ?? {};
    this.prompt.set({ kind, range, address, isRefused: false, top: bottom + 8, left });
  }
}

/** Somebody looks at another window, perhaps to copy an address from there. The field has the focus again afterwards. */
const isWindowLeft = (type: string) => type === 'focusout' && !document.hasFocus();

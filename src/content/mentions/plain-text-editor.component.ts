import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  effect,
  ElementRef,
  ErrorHandler,
  inject,
  input,
  output,
  signal,
  ViewEncapsulation,
} from '@angular/core';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import type Quill from 'quill/core';

/** Loads and shows the editor for text and mentions; everything it does is up to the host, which gets it. */
@Component({
  selector: 'kavo-plain-text-editor',
  template: '',
  // The editor makes its elements itself.
  encapsulation: ViewEncapsulation.None,
  styles: `
    kavo-plain-text-editor {
      position: relative;
      display: block;
      min-height: 24px;

      .ql-editor {
        outline: 0;
        overflow-wrap: anywhere;
        white-space: pre-wrap;
        tab-size: 4;

        > p {
          unicode-bidi: plaintext;
        }

        &.ql-blank::before {
          content: attr(data-placeholder);
          position: absolute;
          inset-inline: 0;
          overflow: hidden;
          color: var(--gray-500);
          text-overflow: ellipsis;
          white-space: nowrap;
          pointer-events: none;

          @media (max-width: 374px) {
            font-size: 0.875rem;
          }
        }
      }

      .ql-clipboard {
        display: none;
      }

      .kavo-mention {
        color: var(--theme-color-secondary-text);
        font-weight: 600;
      }

      [contenteditable='false'] .kavo-mention {
        color: inherit;
      }
    }
  `,
  host: { '(click)': 'onClick()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PlainTextEditorComponent {
  readonly placeholder = input('');
  /** What a screen reader calls it. */
  readonly label = input('');
  /** The ids of what explains it. */
  readonly describedBy = input<string>();
  readonly disabled = input(false);
  readonly editorCreated = output<Quill>();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly errorHandler = inject(ErrorHandler);
  private readonly snackbars = inject(SnackbarService);
  private readonly editor = signal<Quill | undefined>(undefined);
  private loading?: Promise<void>;
  /** Somebody wants to write already. */
  private isAwaited = false;

  constructor() {
    afterNextRender(() => this.load());
    effect(() => {
      const editor = this.editor();
      if (editor) {
        this.describe(editor);
      }
    });
  }

  protected onClick(): void {
    if (!this.editor()) {
      this.isAwaited = true;
      this.load();
    }
  }

  private describe(editor: Quill): void {
    editor.enable(!this.disabled());
    editor.root.ariaDisabled = String(this.disabled());
    editor.root.ariaLabel = this.label();
    editor.root.setAttribute('aria-describedby', this.describedBy() ?? '');
  }

  private load(): void {
    this.loading ??= this.create().catch((error: unknown) => {
      // The next click tries again, though some browsers remember what they missed: then the handler helps.
      this.loading = undefined;
      this.errorHandler.handleError(error);
      this.snackbars.dispatchError('ERROR.offlineMessage', { withTranslation: true });
    });
  }

  private async create(): Promise<void> {
    const { createPlainTextEditor } = await import('./plain-text-editor');
    if (!this.destroyRef.destroyed) {
      const editor = createPlainTextEditor(this.element, this.placeholder());
      // The effect comes later, and a screen reader may find the field before that.
      this.describe(editor);
      this.editor.set(editor);
      this.editorCreated.emit(editor);
      if (this.isAwaited) {
        editor.focus();
      }
    }
  }
}

import { ChangeDetectionStrategy, Component, effect, ElementRef, inject, input, signal } from '@angular/core';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { type EditorTool, headingTool, mediaTools, textTools } from './editor-tools';
import { type RichTextEditorComponent } from './rich-text-editor.component';

/**
 * The buttons of an editor, wherever its screen puts them. Alt+F10 leads here from the text, the arrows from button to
 * button, Escape back.
 */
@Component({
  selector: 'kavo-formatting-toolbar',
  imports: [IconComponent, TranslatePipe],
  host: {
    role: 'toolbar',
    '[attr.aria-label]': 'label',
    '(mousedown)': '$event.preventDefault()',
    '(focusin)': 'editor().trackFocus($event)',
    '(focusout)': 'editor().trackFocus($event)',
    '(keydown)': 'onKey($event)',
  },
  template: `
    @for (tool of tools(); track tool.icon; let index = $index) {
      <button
        type="button"
        class="icon-btn"
        [attr.aria-label]="tool.label | translate"
        [attr.aria-pressed]="mediaTools.includes(tool) ? null : editor().isOn(tool)"
        [tabIndex]="index === current() ? 0 : -1"
        (focus)="current.set(index)"
        (click)="editor().use(tool)"
      >
        <kavo-icon [name]="tool.icon" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
    }

    .icon-btn {
      width: 40px;
      height: 40px;
      border-radius: var(--radius-control);

      &[aria-pressed='true'] {
        background: var(--gray-100);
        color: var(--theme-color-primary-text);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FormattingToolbarComponent {
  readonly editor = input.required<RichTextEditorComponent>();
  readonly tools = input<readonly EditorTool[]>([...textTools, headingTool, ...mediaTools]);

  protected readonly label = inject(TextService).get('EDITOR.toolbar');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly mediaTools = mediaTools;
  /** The one button that the tab key stops at. */
  protected readonly current = signal(0);

  constructor() {
    effect((onCleanup) => {
      const editor = this.editor();
      editor.useToolbar(this.host);
      onCleanup(() => editor.useToolbar(undefined));
    });
  }

  protected onKey(event: KeyboardEvent): void {
    if (event.key === 'Escape') {
      stopEvent(event);
      this.editor().focus();
      return;
    }
    const forwards = getComputedStyle(this.host).direction === 'rtl' ? 'ArrowLeft' : 'ArrowRight';
    if (event.key === 'ArrowLeft' || event.key === 'ArrowRight') {
      const buttons = this.host.querySelectorAll('button');
      const step = event.key === forwards ? 1 : buttons.length - 1;
      buttons[(this.current() + step) % buttons.length]?.focus();
    }
  }
}

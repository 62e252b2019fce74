import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AiTextSummarizerService } from './ai-text-summarizer.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { type EditorTool, headingTool, mediaTools, textTools } from '../rich-text/editor/editor-tools';
import { FormattingToolbarComponent } from '../rich-text/editor/formatting-toolbar.component';
import { type RichTextEditorComponent } from '../rich-text/editor/rich-text-editor.component';

/** What an editor offers besides its fields. */
export interface ItemEditorConfig {
  surveysEnabled: boolean;
  postSummarizerEnabled: boolean;
}

/** What can be added to an item, and the formats of its text. */
@Component({
  selector: 'kavo-create-item-footer',
  imports: [FormattingToolbarComponent, IconComponent, SpinnerComponent, TranslatePipe],
  host: { '(focusin)': 'hasFocus.set(true)', '(focusout)': 'hasFocus.set(false)' },
  templateUrl: './create-item-footer.component.html',
  styleUrl: './create-item-footer.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateItemFooterComponent {
  /** Writes the text that the formats are for. */
  readonly editor = input.required<RichTextEditorComponent>();
  /** There is room for all formats beside the other buttons. */
  readonly isDesktop = input.required<boolean>();
  /** Whether the text is being written, and may be formatted. */
  readonly activateFormatting = input.required<boolean>();
  readonly mediaInBodyEnabled = input.required<boolean>();
  /** There is something to summarize. */
  readonly hasText = input.required<boolean>();
  readonly config = input.required<ItemEditorConfig>();
  readonly isNativeCameraSupported = input.required<boolean>();

  readonly fileChange = output<Event>();
  readonly nativeCapturePhoto = output();
  readonly nativePickImages = output();
  readonly createSurvey = output();
  readonly textSummary = output();

  /** Keys lead from the text over the other buttons to the formats, which have to wait for them. */
  readonly hasFocus = signal(false);
  /** On a phone the formats cover the other buttons; they stay open while one is elsewhere. */
  readonly mobileFormattingToolbar = signal(false);

  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly optionsButton = viewChild<ElementRef<HTMLElement>>('optionsButton');
  protected readonly textSummaryLoading = toSignal(inject(AiTextSummarizerService).loading$);

  private readonly blockTools = computed(() => [
    headingTool,
    ...(this.mediaInBodyEnabled() ? mediaTools : []),
  ]);
  protected readonly tools = computed<readonly EditorTool[]>(() =>
    this.isDesktop() ? [...textTools, ...this.blockTools()] : textTools,
  );
  protected readonly showsToolbar = computed(
    () => this.activateFormatting() && (this.isDesktop() || this.mobileFormattingToolbar()),
  );

  /** What finds no room among the formats of a phone. */
  protected openMobileOptionMenu(): void {
    const anchor = this.optionsButton();
    const tools = this.blockTools();
    if (!anchor) {
      return;
    }
    this.optionsMenu
      .open(
        anchor.nativeElement,
        tools.map((tool) => ({
          label: tool.label,
          matIcon: tool.icon,
          resultAction: tool.format,
          iconColor: this.editor().isOn(tool) ? 'accent' : undefined,
        })),
      )
      .subscribe((format) => {
        const tool = tools.find((each) => each.format === format);
        if (tool) {
          this.editor().use(tool);
        } else {
          this.mobileFormattingToolbar.set(false);
          this.editor().focus();
        }
      });
  }
}

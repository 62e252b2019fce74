import {
  ChangeDetectionStrategy,
  Component,
  effect,
  forwardRef,
  inject,
  input,
  linkedSignal,
  output,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { type ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { type MentionText } from '@kavo/model/mentions/mention';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import type Quill from 'quill/core';
import { Subject } from 'rxjs';
import { PlaintextMentionConversionService } from './plaintext-mention-conversion.service';
import { RichTextEditorWithMentionsComponent } from './rich-text-editor-with-mentions.component';
import { type WrittenText } from './written-text';

/**
 * The editor as a field of a form. It takes a stored text and reports what is written; what stands inside it, such as
 * `<small>`, comes below the field.
 */
@Component({
  selector: 'kavo-rich-text-editor-form',
  imports: [RichTextEditorWithMentionsComponent, TranslatePipe],
  template: `
    <div class="field-box">
      <!-- eslint-disable-next-line @angular-eslint/template/click-events-have-key-events -->
      <fieldset class="control" [disabled]="isDisabled()" (click)="containerClicks.next()">
        <kavo-rich-text-editor-with-mentions
          placeholderTranslationString=""
          [label]="label() | translate"
          [describedBy]="userAriaDescribedBy()"
          [disabled]="isDisabled()"
          [maxLength]="maxLength()"
          [mentionsEnabled]="mentionsEnabled()"
          [containerClicked]="containerClicks"
          (contentHasChanged)="report($event)"
          (inputSubmit)="report($event)"
          (editorCreated)="editor.set($event); editorCreated.emit($event)"
        />
      </fieldset>
      <span>{{ label() | translate }}</span>
      <ng-content />
    </div>
  `,
  styles: `
    .control {
      position: relative;
      cursor: text;
    }

    /* The list of candidates is as wide as the field. */
    kavo-rich-text-editor-with-mentions {
      position: static;
    }
  `,
  providers: [
    { provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => RichTextEditorFormComponent), multi: true },
  ],
  host: { '(focusout)': 'reportTouch?.()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RichTextEditorFormComponent implements ControlValueAccessor {
  readonly label = input.required<Text>();
  readonly disabled = input(false);
  readonly userAriaDescribedBy = input<string>();
  readonly maxLength = input(200);
  readonly mentionsEnabled = input(false);
  readonly contentChanged = output<WrittenText>();
  readonly editorCreated = output<Quill>();

  private readonly conversion = inject(PlaintextMentionConversionService);
  private readonly inner = viewChild.required(RichTextEditorWithMentionsComponent);
  protected readonly isDisabled = linkedSignal(this.disabled);
  protected readonly editor = signal<Quill | undefined>(undefined);
  protected readonly containerClicks = new Subject<void>();
  /** Writing the same value again has to reach the editor too: its text may have been changed since. */
  private readonly written = signal<MentionText | null | undefined>(undefined, { equal: () => false });
  private reportToForm?: (text: WrittenText) => void;
  protected reportTouch?: () => void;

  constructor() {
    effect(() => {
      const editor = this.editor();
      const written = this.written();
      if (editor && written !== undefined) {
        const { ops } = this.conversion.convert(written?.text ?? '', written?.mentions);
        untracked(() => editor.setContents([...ops, { insert: '\n' }]));
      }
    });
  }

  /** Makes what is written the value of the form, at once. */
  submit(): void {
    this.inner().onClickSend();
  }

  writeValue(text: MentionText | null): void {
    this.written.set(text);
  }

  registerOnChange(report: (text: WrittenText) => void): void {
    this.reportToForm = report;
  }

  registerOnTouched(report: () => void): void {
    this.reportTouch = report;
  }

  setDisabledState(isDisabled: boolean): void {
    this.isDisabled.set(isDisabled);
  }

  protected report(text: WrittenText): void {
    this.reportToForm?.(text);
    this.contentChanged.emit(text);
  }
}

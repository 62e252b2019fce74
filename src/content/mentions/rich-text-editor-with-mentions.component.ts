import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  type OnDestroy,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { isNormalUser, type User } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { charactersOf } from '@kavo/platform/text/characters';
import { type Text } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { type default as Quill, type Delta } from 'quill/core';
import { EMPTY, type Observable, switchMap } from 'rxjs';
import { MentionTyping } from './mention-typing';
import { PlainTextEditorComponent } from './plain-text-editor.component';
import { UserListMentionsComponent } from './user-list-mentions.component';
import { mentionsOf } from './written-mentions';
import { type WrittenText } from './written-text';

/** A small editor for plain text in which people can be mentioned. */
@Component({
  selector: 'kavo-rich-text-editor-with-mentions',
  imports: [PlainTextEditorComponent, UserListMentionsComponent],
  template: `
    @if (mentionsEnabled()) {
      <kavo-user-list-mentions
        [field]="editor()?.root"
        [parentId]="parentIdForMentions()"
        [isOpen]="searchTerm() !== undefined"
        [searchString]="searchTerm() ?? ''"
        (dismissed)="typing()?.close()"
        (userSelected)="mention($event)"
      />
    }
    <kavo-plain-text-editor
      [placeholder]="placeholder()"
      [label]="label() || placeholder()"
      [describedBy]="describedBy()"
      [disabled]="disabled()"
      (editorCreated)="start($event)"
    />
  `,
  styles: `
    :host {
      position: relative;
      display: block;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RichTextEditorWithMentionsComponent implements OnDestroy {
  readonly placeholderTranslationString = input<Text | ''>('FOOTERINPUT.defaultPlaceholderText');
  readonly label = input('');
  readonly describedBy = input<string>();
  readonly disabled = input(false);
  readonly mentionsEnabled = input(false);
  readonly parentIdForMentions = input<string>();
  /** In characters as people see them, the line break at the end included. */
  readonly maxLength = input<number>();
  readonly clearOnSubmit = input(false);
  /** Clicks on the field around the editor. */
  readonly containerClicked = input<Observable<unknown>>();

  readonly inputSubmit = output<WrittenText>();
  readonly contentHasChanged = output<WrittenText>();
  readonly editorCreated = output<Quill>();
  /** Ends with 0, for hosts that make room for the editor. */
  readonly additionalHeightChange = output<number>();

  private readonly texts = inject(TextService);
  protected readonly editor = signal<Quill | undefined>(undefined);
  protected readonly typing = signal<MentionTyping | undefined>(undefined);
  protected readonly searchTerm = computed(() => this.typing()?.searchTerm());
  protected readonly placeholder = computed(() => {
    const key = this.placeholderTranslationString();
    return key && this.texts.get(key);
  });

  constructor() {
    toObservable(this.containerClicked)
      .pipe(
        switchMap((clicks) => clicks ?? EMPTY),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        const editor = this.editor();
        if (editor?.isEnabled() && !editor.hasFocus()) {
          editor.setSelection(editor.getLength(), 'user');
        }
      });
  }

  ngOnDestroy(): void {
    this.typing()?.dispose();
    this.additionalHeightChange.emit(0);
  }

  onClickSend(): void {
    const editor = this.editor();
    if (editor) {
      this.inputSubmit.emit(read(editor));
      if (this.clearOnSubmit()) {
        this.onClearInput();
      }
    }
  }

  onClearInput(): void {
    this.editor()?.setText('\n');
    this.editor()?.history.clear();
    this.typing()?.close();
  }

  protected start(editor: Quill): void {
    this.editor.set(editor);
    // It hears of every change first: cutting the text is a change of its own.
    this.typing.set(new MentionTyping(editor));
    editor.on('text-change', (change, before) => {
      this.cut(editor, change, before.ops as FormattedBody);
      this.contentHasChanged.emit(read(editor));
    });
    editor.root.addEventListener('keydown', onKey, { capture: true });
    this.editorCreated.emit(editor);
  }

  protected mention(user: User): void {
    const editor = this.editor();
    const limit = this.maxLength() ?? Infinity;
    if (editor && isNormalUser(user) && user.displayName) {
      const length = charactersOf(editor.getText()).length + charactersOf(user.displayName).length;
      if (length <= limit) {
        this.typing()?.insert(user);
      }
    }
  }

  /** Takes back what was written beyond the limit, at its end. What was too long before is left as it was. */
  private cut(editor: Quill, change: Delta, before: FormattedBody): void {
    const limit = this.maxLength();
    if (!limit || !editor.getSelection()) {
      return;
    }
    const earlierLength = charactersOf(before.map(({ insert }) => insert).join('')).length;
    const excess = charactersOf(editor.getText()).length - Math.max(limit, earlierLength);
    if (excess > 0) {
      const end = endOfInserted(change);
      const { length } = charactersOf(editor.getText(0, end)).slice(-excess).join('');
      editor.deleteText(end - length, length);
    }
  }
}

/** Where in the new text that ends which a change has put in. The caret doesn't tell: it may be moved later. */
function endOfInserted({ ops }: Delta): number {
  return ops
    .slice(0, ops.findLastIndex(({ insert }) => insert !== undefined) + 1)
    .reduce(
      (end, { insert, retain }) => end + (typeof insert === 'string' ? insert.length : Number(retain ?? 0)),
      0,
    );
}

function onKey(event: KeyboardEvent): void {
  if (event.key === 'Enter' && !event.isComposing && !isMobileDevice() && !isNativeApp) {
    event.preventDefault();
  }
}

function read(editor: Quill): WrittenText {
  const ops = editor.getContents().ops as FormattedBody;
  return { text: editor.getText(), mentions: ops.flatMap(mentionsOf), ops };
}

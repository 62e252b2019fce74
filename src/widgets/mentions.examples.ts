/*
 * Shows texts with mentions being read, written and turned back into what gets stored. One stored
 * text feeds the two read-only views, the editable field and the disabled one. Changes of the
 * editable control pass through a signal into toBeStored, which is printed below that field. The
 * list of candidates stands apart from this and depends only on isListOpen.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { BodyWithMentionsComponent } from '@kavo/content/mentions/body-with-mentions.component';
import { MentionsFacade } from '@kavo/content/mentions/mentions.facade';
import { PlaintextMentionConversionService } from '@kavo/content/mentions/plaintext-mention-conversion.service';
import { RichTextEditorFormComponent } from '@kavo/content/mentions/rich-text-editor-form.component';
import { RichTextEditorWithMentionsComponent } from '@kavo/content/mentions/rich-text-editor-with-mentions.component';
import { UserListMentionsComponent } from '@kavo/content/mentions/user-list-mentions.component';
import { type WrittenText } from '@kavo/content/mentions/written-text';
import { type MentionText } from '@kavo/model/mentions/mention';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { ExampleComponent } from './example.component';

/**
 * The two ids differ in their last character alone. Each occurs in the text of stored and again in
 * its mentions, and the two places have to agree.
 */
const colleague = '0a1b2c3d-0000-4000-8000-00000000000a';
const formerColleague = '0a1b2c3d-0000-4000-8000-00000000000b';

/**
 * Whoever injects MentionsFacade below this component gets the existing UsersFacade, not a second
 * instance. The 56 given as additionalHeight is the same 56px as the strip at the foot of
 * .conversation: of its 260px, 204 remain above the strip. Change both numbers together.
 */
@Component({
  selector: 'kavo-mentions-examples',
  imports: [
    BodyWithMentionsComponent,
    ExampleComponent,
    ReactiveFormsModule,
    RichTextEditorFormComponent,
    RichTextEditorWithMentionsComponent,
    UserListMentionsComponent,
  ],
  template: `
    <kavo-example name="A text with mentions">
      <p><kavo-body-with-mentions [text]="stored.text" [mentions]="stored.mentions" /></p>
      <p class="mine">
        <kavo-body-with-mentions [fromMe]="true" [text]="stored.text" [mentions]="stored.mentions" />
      </p>
    </kavo-example>
    <kavo-example name="A field of a form, with what will be stored">
      <kavo-rich-text-editor-form
        label="kavoWeb.profile.absenceNoteDescriptionLabel"
        [mentionsEnabled]="true"
        [formControl]="control"
      >
        <small>{{ toBeStored() }}</small>
      </kavo-rich-text-editor-form>
    </kavo-example>
    <kavo-example name="Disabled">
      <kavo-rich-text-editor-form label="CHAT.people" [formControl]="disabled" />
    </kavo-example>
    <kavo-example name="Candidates above a composer">
      <button type="button" class="btn small quiet" (click)="isListOpen.set(!isListOpen())">
        Open or close
      </button>
      <div class="conversation">
        <kavo-user-list-mentions
          [alignTop]="true"
          [additionalHeight]="56"
          [isOpen]="isListOpen()"
          (userSelected)="isListOpen.set(false)"
        />
      </div>
    </kavo-example>
    <kavo-example name="At the foot of the page">
      <div class="foot"><kavo-rich-text-editor-with-mentions [mentionsEnabled]="true" /></div>
    </kavo-example>
  `,
  styles: `
    p {
      margin-bottom: 12px;
    }

    .mine {
      padding: 12px;
      border-radius: var(--radius-card);
      background: var(--theme-color-secondary);
      color: var(--theme-color-secondary-contrast);
    }

    .conversation {
      position: relative;
      height: 260px;
      border-radius: var(--radius-control);
      background: linear-gradient(var(--bg-2) calc(100% - 56px), var(--gray-200) 0);
    }

    .foot {
      position: fixed;
      inset: auto 0 0;
      padding: 16px;
      background: var(--bg-1);
      box-shadow: 0 -1px var(--gray-200);
    }
  `,
  providers: [{ provide: MentionsFacade, useExisting: UsersFacade }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MentionsExamples {
  /**
   * The text holds an @ followed by an id, and the mentions give the name for each id, with its
   * own @ in front. The second person is marked as deleted, so both cases are seen side by side.
   */
  protected readonly stored: MentionText = {
    text: `Ask @${colleague}, or @${formerColleague} as before: www.example.com has the plan.`,
    mentions: [
      { id: colleague, name: '@محمد العلي' },
      { id: formerColleague, name: '@Emil Novák', deleted: true },
    ],
  };
  /**
   * Starts with a stored text, while the editor may put in a written one with ops, hence the two
   * types. It has to stand above written, which reads valueChanges as soon as the fields are set
   * up.
   */
  protected readonly control = new FormControl<WrittenText | MentionText>(this.stored);
  protected readonly isListOpen = signal(false);
  private readonly conversion = inject(PlaintextMentionConversionService);
  /**
   * valueChanges doesn't emit the value a control starts with, so this is undefined until the
   * first change. toSignal ends the subscription together with the component.
   */
  private readonly written = toSignal(this.control.valueChanges);
  protected readonly toBeStored = computed(() => {
    const text = this.written();
    // Only a value with ops needs converting back. Before the first change, after null and for a
    // value in the stored form the result is '', so the line below the field stays empty although
    // the field has a text from the start.
    return text && 'ops' in text ? this.conversion.restore(text.ops).text : '';
  });
  /**
   * An object with exactly value and disabled is taken by FormControl as a starting state, not as
   * the value itself. The value is the same stored object that control starts with, so it must not
   * be changed in place.
   */
  protected readonly disabled = new FormControl({ value: this.stored, disabled: true });
}

/*
 * Tries out the message composer with several conversations, without a server to send to. The
 * buttons above choose the conversation, whose name is also the id of the draft, and the
 * checkboxes switch mentions and the quote above the field. What the composer submits is added to
 * a list together with its conversation, and a button on each entry passes it back to the
 * composer. The height the composer reports is written below the page.
 */
import { ChangeDetectionStrategy, Component, signal, viewChild } from '@angular/core';
import { type ComposedMessage, FooterInputComponent } from '@kavo/content/composer/footer-input.component';
import { MentionsFacade } from '@kavo/content/mentions/mentions.facade';
import { ContentAction } from '@kavo/content/camera/content-action';
import { toChatAttachment } from '@kavo/model/chats/chat-files';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { DragAndDropOverlayComponent } from '@kavo/ui/files/drag-and-drop-overlay.component';
import { DragAndDropDirective } from '@kavo/ui/files/drag-and-drop.directive';
import { DragAndDropService } from '@kavo/ui/files/drag-and-drop.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';

/** Opened by a link that brings a text. */
const LINK = 'Link';

/**
 * Drag and drop gets a service of its own here, so files dragged over this example do not touch
 * the state of another one. MentionsFacade is an alias: useExisting hands out the same UsersFacade
 * instance that the rest of the app injects, where useClass would create a second one with
 * separate state.
 */
@Component({
  selector: 'kavo-composer-examples',
  imports: [
    ContentComponent,
    DragAndDropDirective,
    DragAndDropOverlayComponent,
    FooterInputComponent,
    PageComponent,
  ],
  template: `
    <div class="line" role="group" aria-label="Conversation">
      @for (name of conversations; track name) {
        <button
          type="button"
          class="btn small quiet"
          [attr.aria-pressed]="name === conversation()"
          (click)="conversation.set(name)"
        >
          {{ name }}
        </button>
      }
      <label
        ><input type="checkbox" [checked]="areMentionsEnabled()" (change)="toggleMentions()" />
        Mentions</label
      >
      <label
        ><input type="checkbox" [checked]="isQuoting()" (change)="isQuoting.set(!isQuoting())" /> Quote</label
      >
    </div>
    <kavo-page kavoDragAndDrop>
      <kavo-content>
        <ol aria-label="Sent">
          @for (message of sent(); track message) {
            <li>
              <span>{{ message.conversation }}: {{ message.text }}</span>
              @for (mention of message.mentions; track $index) {
                <small>{{ mention.name }}</small>
              }
              @for (file of message.attachments; track file.id) {
                <small>{{ file.name }}</small>
              }
              <button
                type="button"
                class="btn small text"
                (click)="composer().giveBack(message.conversation, message)"
              >
                Give back
              </button>
            </li>
          }
        </ol>
      </kavo-content>
      <kavo-footer-input
        draftOwner="examples"
        [draftID]="conversation()"
        [directChatText]="conversation() === link ? 'I have a question' : undefined"
        [areMentionsEnabled]="areMentionsEnabled()"
        [mode]="mode"
        [toAttachment]="toAttachment"
        (inputSubmit)="add($event)"
        (additionalHeightChange)="height.set($event)"
      >
        @if (isQuoting()) {
          <p class="quote">What stands above the field</p>
        }
      </kavo-footer-input>
      <kavo-drag-and-drop-overlay />
    </kavo-page>
    <p class="medium">{{ height() }} px</p>
  `,
  styles: `
    .line {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 8px;
      margin-bottom: 16px;
    }

    [aria-pressed='true'] {
      font-weight: 700;
    }

    kavo-page {
      --page-height: 560px;

      border: 1px solid var(--gray-200);
    }

    li {
      padding: 8px 16px;
    }

    small {
      margin-inline-start: 8px;
    }

    .quote {
      padding: 12px 0 0 60px;
    }
  `,
  providers: [DragAndDropService, { provide: MentionsFacade, useExisting: UsersFacade }],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ComposerExamples {
  /**
   * Throws when read before the view has been rendered. The template reads it in the click on a
   * sent message, by which time the composer is there.
   */
  protected readonly composer = viewChild.required(FooterInputComponent);
  /**
   * Each name is label, track key and draft id at once, so two equal names would share a draft.
   */
  protected readonly conversations = ['Early shift', 'Night shift', 'Canteen', LINK];
  protected readonly link = LINK;
  protected readonly mode = ContentAction.ChatMessage;
  /**
   * Passed on as a function and called by the composer, so it must work without this.
   */
  protected readonly toAttachment = toChatAttachment;
  /**
   * Has to start with one of the conversations, or no button would be shown as pressed.
   */
  protected readonly conversation = signal('Early shift');
  protected readonly areMentionsEnabled = signal(true);
  protected readonly isQuoting = signal(false);
  /**
   * In pixels, as last reported by the composer; 0 until it reports for the first time.
   */
  protected readonly height = signal(0);
  /**
   * Each message remembers where it was written. One sent in "Night shift" is thus given back to
   * that conversation even if "Canteen" is open by then.
   */
  protected readonly sent = signal<(ComposedMessage & { conversation: string })[]>([]);

  protected toggleMentions(): void {
    this.areMentionsEnabled.update((areEnabled) => !areEnabled);
  }

  protected add(message: ComposedMessage): void {
    // A new array is needed, because a signal that is given the same array again tells nobody of a
    // change. The copied message is a new object too, which matters as the template tracks entries
    // by identity: the same text sent twice makes two rows. Nothing here removes an entry, so a
    // message that was given back stays in the list.
    this.sent.update((sent) => [...sent, { ...message, conversation: this.conversation() }]);
  }
}

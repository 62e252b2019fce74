import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { MediaPreviewComponent } from '@kavo/content/media/media-preview.component';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type AttachmentTag, isMediaAttachment } from '@kavo/model/attachments/attachment';
import { type ChatMessage } from '@kavo/model/chats/chat-message';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { InitDeferLoadDirective } from '@kavo/ui/lists/init-defer-load.directive';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { switchMap } from 'rxjs';

const ICONS: Record<AttachmentTag, IconName> = {
  Image: 'photo_camera',
  Video: 'videocam',
  Document: 'description',
  PDF: 'description',
};
/** Pictures and films are not called by the names of their files. */
const KINDS: Partial<Record<AttachmentTag, TextKey>> = {
  Image: 'kavoWeb.chat.quotedMessage.image',
  Video: 'kavoWeb.chat.quotedMessage.video',
};

/** The message that is being answered, above the field of the composer. */
@Component({
  selector: 'kavo-quoted-message',
  imports: [IconComponent, MediaPreviewComponent, TranslatePipe, UserNameComponent],
  template: `
    <button type="button" class="quote">
      <span class="texts">
        @if (author(); as author) {
          <b class="cut">
            @if (author.id === actorId) {
              {{ 'SYSTEM.you' | translate }}
            } @else {
              <kavo-user-name [user]="author" />
            }
          </b>
        }
        <span class="body cut" dir="auto">
          @if (icon(); as icon) {
            <kavo-icon class="s" [name]="icon" />
          }
          @if (text(); as text) {
            {{ text }}
          } @else if (kind(); as kind) {
            {{ kind | translate }}
          } @else {
            {{ firstAttachment()?.file?.name }}
          }
        </span>
      </span>
      <!-- A picture is loaded once, so that another message gets another one. -->
      @for (media of media(); track media.file.id) {
        <kavo-media-preview
          inert
          [media]="media"
          [square]="true"
          [height]="48"
          [showGifIcon]="false"
          [showPlayIcon]="false"
        />
      }
    </button>
    <button
      type="button"
      class="icon-btn"
      [attr.aria-label]="'SPOKEN.cancelReply' | translate"
      (click)="remove($event)"
    >
      <kavo-icon name="close_small" />
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-height: 64px;
      padding-inline-start: 60px;
      font: var(--font-small);
    }

    .quote {
      flex: 1;
      display: flex;
      align-items: center;
      gap: 12px;
      min-width: 0;
      min-height: 48px;
      border-radius: var(--radius-control);
    }

    .quote::before {
      content: '';
      flex: none;
      width: 4px;
      height: 40px;
      border-radius: 2px;
      background: var(--theme-color-secondary);
    }

    .texts {
      flex: 1;
      min-width: 0;
    }

    b,
    .body {
      display: block;
    }

    b {
      font: var(--font-label);
    }

    .body kavo-icon {
      margin-inline-end: 4px;
      vertical-align: -4px;
    }

    kavo-media-preview {
      flex: none;
      width: 48px;
      overflow: hidden;
      border-radius: 8px;
    }
  `,
  hostDirectives: [InitDeferLoadDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuotedMessageComponent {
  readonly message = input.required<ChatMessage>();
  readonly removeQuotedMessage = output();

  private readonly mentions = inject(MentionsService);
  private readonly users = inject(UsersFacade);
  protected readonly actorId = currentActor.id;

  protected readonly author = toSignal(
    toObservable(computed(() => this.message().authorId)).pipe(switchMap((id) => this.users.getUserById(id))),
  );
  /** Nothing that a deleted message held is shown. */
  protected readonly firstAttachment = computed(() => {
    const { attachments, deleted } = this.message();
    return deleted ? undefined : attachments[0];
  });
  protected readonly text = computed(() => {
    const { body, mentions, deleted } = this.message();
    return deleted ? undefined : this.mentions.replaceMentionedUserIdsWithUsernames(body, mentions);
  });
  protected readonly icon = computed((): IconName | undefined => {
    const attachment = this.firstAttachment();
    return this.message().deleted ? 'block' : attachment && ICONS[attachment.tag];
  });
  protected readonly kind = computed((): TextKey | undefined => {
    const attachment = this.firstAttachment();
    return this.message().deleted
      ? 'kavoWeb.chat.quotedMessage.deleted'
      : attachment && KINDS[attachment.tag];
  });
  protected readonly media = computed(() => {
    const attachment = this.firstAttachment();
    return attachment && isMediaAttachment(attachment) ? [attachment] : [];
  });

  protected remove(event: Event): void {
    // Elsewhere a click leads to the message.
    event.stopPropagation();
    this.removeQuotedMessage.emit();
  }
}

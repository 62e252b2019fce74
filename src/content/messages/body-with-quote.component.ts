import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type QuotedMessage } from '@kavo/model/chats/chat-message';
import { isDeletedUser, isNormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { DeletedUserNameComponent } from '@kavo/ui/people/deleted-user-name.component';
import { switchMap, tap } from 'rxjs';
import { MediaPreviewComponent } from '../media/media-preview.component';
import { MentionsService } from '../mentions/mentions.service';

/** The message that another one answers, in short. */
@Component({
  selector: 'kavo-body-with-quote',
  imports: [DeletedUserNameComponent, IconComponent, MediaPreviewComponent, TranslatePipe],
  template: `
    <span class="texts">
      <b class="cut">
        @if (isDeleted()) {
          <kavo-deleted-user-name />
        } @else if (authorIsActor()) {
          {{ 'SYSTEM.you' | translate }}
        } @else {
          <bdi>{{ firstName() }}</bdi>
        }
      </b>
      <span class="body cut" dir="auto">
        @if (kind(); as kind) {
          <kavo-icon class="s" [name]="kind[0]" />{{ kind[1] | translate }}
        } @else {
          {{ body() }}
        }
      </span>
    </span>
    @if (quotedMessage().firstAttachment; as attachment) {
      @if (!quotedMessage().deleted) {
        <kavo-media-preview
          [square]="true"
          inert
          [media]="attachment"
          [height]="64"
          [showGifIcon]="false"
          [showPlayIcon]="false"
        />
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 12px;
      min-height: 64px;
      padding-inline-start: 8px;
      overflow: hidden;
      border-radius: var(--radius-control);
      background: var(--bg-1);
      color: var(--text);
      font: var(--font-small);
    }

    :host::before {
      content: '';
      flex: none;
      width: 4px;
      height: 40px;
      border-radius: 2px;
      background: var(--theme-color-secondary);
    }

    :host(.from-me) {
      /* Away from the colour of the text, which must be read on it. Chrome 109 and Firefox 115 can't do that. */
      background: none;
      background: rgb(from currentcolor calc(255 - r) calc(255 - g) calc(255 - b) / 14%);
      color: inherit;
    }

    :host(.from-me)::before {
      background: currentcolor;
    }

    :host(.from-me) kavo-deleted-user-name {
      color: inherit;
    }

    .texts {
      flex: 1;
      min-width: 0;
      padding-inline-end: 12px;
    }

    b {
      display: block;
      font: var(--font-label);
    }

    .body {
      display: block;
    }

    .body kavo-icon {
      margin-inline-end: 4px;
      vertical-align: -4px;
    }

    kavo-media-preview {
      flex: none;
      width: 64px;
    }

    @media (forced-colors: active) {
      :host::before {
        border: 2px solid;
      }
    }
  `,
  host: { '[class.from-me]': 'byActor()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BodyWithQuoteComponent {
  readonly quotedMessage = input.required<QuotedMessage>();
  /** Whether the signed-in user wrote what is quoted. */
  readonly authorIsActor = input(false);
  /** Whether the quote stands on the colour of an own message. */
  readonly byActor = input(false);

  private readonly users = inject(UsersFacade);
  private readonly mentions = inject(MentionsService);

  private readonly author = toSignal(
    toObservable(computed(() => this.quotedMessage().authorId)).pipe(
      switchMap((id) =>
        this.users.getUserById(id).pipe(
          // Who has written nothing lately may be a stranger to this device.
          tap((user) => !user && this.users.requestUsers([id])),
        ),
      ),
    ),
  );
  protected readonly isDeleted = computed(() => isDeletedUser(this.author()));
  protected readonly firstName = computed(() => {
    const author = this.author();
    return isNormalUser(author) ? author.firstName : '';
  });
  protected readonly body = computed(() =>
    this.mentions.replaceMentionedUserIdsWithUsernames(
      this.quotedMessage().body,
      this.quotedMessage().mentions,
    ),
  );
  /** What stands for a message without a text. */
  protected readonly kind = computed((): [IconName, TextKey] | undefined => {
    const { deleted, body, firstAttachment } = this.quotedMessage();
    if (deleted) {
      return ['block', 'kavoWeb.chat.quotedMessage.deleted'];
    }
    if (body) {
      return undefined;
    }
    switch (firstAttachment?.tag) {
      case 'Image':
        return ['photo_camera', 'kavoWeb.chat.quotedMessage.image'];
      case 'Video':
        return ['videocam', 'kavoWeb.chat.quotedMessage.video'];
      default:
        return ['description', 'ACTION_SHEET.file'];
    }
  });
}

import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { MentionsService } from '@kavo/content/mentions/mentions.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Chat, chatPartnerId } from '@kavo/model/chats/chat';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TextService } from '@kavo/translations/text.service';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { UserNameComponent } from '@kavo/ui/people/user-name.component';
import { of, switchMap } from 'rxjs';
import { GroupChatAvatarComponent } from '../info/group-chat-avatar.component';
import { previewOf } from './chat-preview';
import { ChatPreviewDatePipe } from './chat-preview-date.pipe';

/** One chat of the inbox. */
@Component({
  selector: 'kavo-chat-list-item',
  imports: [
    ChatPreviewDatePipe,
    CountBadgeComponent,
    GroupChatAvatarComponent,
    IconComponent,
    RouterLink,
    RouterLinkActive,
    TranslatePipe,
    UserAvatarComponent,
    UserNameComponent,
  ],
  template: `
    <a
      class="row"
      routerLinkActive
      ariaCurrentWhenActive="page"
      [class.unread]="chat().unreadCount"
      [routerLink]="['/messages', chat().id]"
      [replaceUrl]="!isSingleView()"
    >
      <span class="with-badge">
        @if (chat().isPrivate) {
          <kavo-user-avatar [user]="partner()" />
        } @else {
          <kavo-group-chat-avatar [chatId]="chat().id" />
        }
        @if (chat().unreadCount; as unread) {
          <kavo-count-badge [value]="unread" />
        }
      </span>
      <span class="texts">
        <span class="first">
          @if (chat().isPrivate) {
            <kavo-user-name class="cut" [user]="partner()" />
          } @else {
            <bdi class="cut">{{ chat().title }}</bdi>
          }
          <time>{{ chat().updatedAtForSort | chatPreviewDate | translate }}</time>
        </span>
        <span class="second">
          <span class="cut" dir="auto">{{ preview() }}</span>
          @if (chat().notificationOff) {
            <kavo-icon class="s" name="notifications_off" />
          }
        </span>
      </span>
    </a>
  `,
  styles: `
    .row {
      min-height: 80px;
    }

    .unread .second > .cut {
      color: var(--theme-color-primary-text);
      font-weight: 500;
    }

    .unread time {
      color: inherit;
      font-weight: 600;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatListItemComponent {
  readonly chat = input.required<Chat>();

  private readonly users = inject(UsersFacade);
  private readonly texts = inject(TextService);
  private readonly mentions = inject(MentionsService);
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });

  protected readonly partner = this.userOf(() => chatPartnerId(this.chat().members, currentActor.id ?? ''));
  private readonly author = this.userOf(() => this.chat().latestMessage?.authorId);
  protected readonly preview = computed(() =>
    previewOf(this.chat(), this.author(), { texts: this.texts, mentions: this.mentions }),
  );

  private userOf(id: () => string | null | undefined) {
    const user$ = toObservable(computed(id)).pipe(
      switchMap((userId) => (userId ? this.users.getUserById(userId) : of(undefined))),
    );
    return toSignal(user$);
  }
}

/*
 * Draws the picture that stands for a chat in the list, all of it derived from the one chat input.
 * For a private chat the partner's id is worked out from the members and resolved to a user by a
 * pipe in the template. Any other chat gets two small pictures stacked: the author of the latest
 * message behind, the group's own in front. As long as there is no latest message, a coloured
 * avatar with a person icon over it takes the author's place.
 */
import { AsyncPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Chat, chatPartnerId } from '@kavo/model/chats/chat';
import { avatarColor } from '@kavo/platform/text/avatar-color';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { AvatarComponent } from '@kavo/ui/people/avatar.component';
import { AvatarStackComponent } from '@kavo/ui/people/avatar-stack.component';
import { SelectUserPipe } from '@kavo/ui/people/select-user.pipe';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { GroupChatAvatarComponent } from '../info/group-chat-avatar.component';

/** The partner, or the group with whoever has written last behind it. */
@Component({
  selector: 'kavo-chat-list-avatar',
  imports: [
    AsyncPipe,
    AvatarComponent,
    AvatarStackComponent,
    GroupChatAvatarComponent,
    IconComponent,
    SelectUserPipe,
    UserAvatarComponent,
  ],
  template: `
    @if (chat().isPrivate) {
      <kavo-user-avatar [user]="privateChatPartner() | selectUser | async" />
    } @else {
      <kavo-avatar-stack>
        @if (chat().latestMessage; as message) {
          <kavo-user-avatar
            kavoAvatarStackBackground
            size="small"
            [user]="message.authorId | selectUser | async"
          />
        } @else {
          <span kavoAvatarStackBackground class="nobody">
            <kavo-avatar size="small" [class]="lettersBg()" />
            <kavo-icon class="s" name="person" />
          </span>
        }
        <kavo-group-chat-avatar kavoAvatarStackForeground size="small" [chatId]="chat().id" />
      </kavo-avatar-stack>
    }
  `,
  styles: `
    .nobody {
      display: grid;
      place-items: center;

      > * {
        grid-area: 1 / 1;
      }

      > kavo-icon {
        z-index: 1;
        color: white;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatListAvatarComponent {
  readonly chat = input.required<Chat>();

  /**
   * Both fallbacks turn a missing id into an empty string, so the pipe in the template gets a
   * string in every case.
   */
  protected readonly privateChatPartner = computed(
    () => chatPartnerId(this.chat().members, currentActor.id ?? '') ?? '',
  );
  /**
   * Depends on the title alone; a missing or empty title skips the colour and adds no class.
   */
  protected readonly lettersBg = computed(() => {
    const { title } = this.chat();
    return title ? avatarColor(title) : '';
  });
}

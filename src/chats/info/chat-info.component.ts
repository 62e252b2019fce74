import { ChangeDetectionStrategy, Component, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type Chat, chatAdmins } from '@kavo/model/chats/chat';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference, type OpenDialog } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { MediaGalleryService } from '@kavo/ui/viewers/gallery/media-gallery.service';
import { type MemberListData } from '@kavo/users/members/member-list.component';
import { filter, type Observable, takeUntil } from 'rxjs';
import { ChatMembersService } from './chat-members.service';
import { ChatProfileUploadAvatarComponent } from './chat-profile-upload-avatar.component';
import { GroupChatAvatarComponent } from './group-chat-avatar.component';
import { GroupChatExitService } from './group-chat-exit.service';
import { ParticipantCountComponent } from './participant-count.component';

/** About a group chat: who is in it, its settings and the ways out. Administrators change its name and picture here. */
@Component({
  selector: 'kavo-chat-info',
  imports: [
    ChatProfileUploadAvatarComponent,
    ContentComponent,
    DialogPageComponent,
    GroupChatAvatarComponent,
    IconComponent,
    ParticipantCountComponent,
    TranslatePipe,
  ],
  templateUrl: './chat-info.component.html',
  styleUrls: ['../../ui/people/info-rows.scss', './chat-info.component.scss'],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChatInfoComponent {
  protected readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);
  private readonly dialogs = inject(DialogService);
  private readonly chats = inject(ChatsFacade);
  private readonly members = inject(ChatMembersService);
  private readonly exit = inject(GroupChatExitService);
  private readonly gallery = inject(MediaGalleryService);
  private readonly router = inject(Router);

  private readonly chatId = inject<string>(DIALOG_DATA);
  /** What was last known of it, while a chat that is gone closes this dialog. */
  protected readonly chat = toSignal(this.chats.getChatById(this.chatId).pipe(filter((chat) => !!chat)));
  /** Nothing is taken from under the hands of somebody who is one no longer; the server refuses it. */
  protected readonly actorIsAdmin = linkedSignal<Chat | undefined, boolean>({
    source: this.chat,
    computation: (chat, previous) =>
      !!previous?.value || (!!chat && chatAdmins(chat).some(({ memberId }) => memberId === currentActor.id)),
  });

  protected edit(): void {
    this.closeWithThis(
      this.dialogs.modal(
        () => import('./edit-group-chat-info.component').then((m) => m.EditGroupChatInfoComponent),
        this.chat(),
      ),
    );
  }

  protected openPicture(): void {
    const { avatar, title } = this.chat() ?? {};
    if (avatar) {
      this.gallery.openSingle({ name: `${title}'s Group Avatar`, imgSrcSet: avatar.srcSet });
    }
  }

  protected openMembers(): void {
    this.closeWithThis(
      this.dialogs.modal(
        () => import('@kavo/users/members/member-list.component').then((m) => m.MemberListComponent),
        {
          source: this.members.sourceFor(this.chatId),
          actorIsAdmin: this.actorIsAdmin(),
        } satisfies MemberListData,
      ),
    );
  }

  /** The switch moves once the server has agreed. */
  protected toggleMute(event: Event): void {
    event.preventDefault();
    this.chats.muteGroupChat(this.chatId, !this.chat()?.notificationOff);
  }

  protected leave(): void {
    this.goAfter((chat) => this.exit.leave(chat));
  }

  protected delete(): void {
    this.goAfter((chat) => this.exit.delete(chat));
  }

  /** The conversation closes this dialog when it is left. */
  private goAfter(exit: (chat: Chat) => Observable<unknown>): void {
    const chat = this.chat();
    if (chat) {
      exit(chat)
        .pipe(takeUntil(this.dialog.afterClosed()))
        .subscribe(() => void this.router.navigate([MESSAGES_ROUTE_NAME], { replaceUrl: true }));
    }
  }

  private closeWithThis(other: OpenDialog): void {
    this.dialog.afterClosed().subscribe(() => other.close());
  }
}

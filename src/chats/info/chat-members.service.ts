import { inject, Injectable } from '@angular/core';
import { type ChatMemberRole } from '@kavo/model/chats/chat';
import { ChatsActions } from '@kavo/store/chats/chats.actions';
import { ChatsBackendService } from '@kavo/store/chats/chats-backend.service';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { CancellableChanges } from '@kavo/store/cancellable-changes.service';
import { type MembersSource } from '@kavo/users/members/members-source';
import { type Observable } from 'rxjs';

/** Lets the dialogs about members work on a group chat. */
@Injectable({ providedIn: 'root' })
export class ChatMembersService {
  private readonly chats = inject(ChatsFacade);
  private readonly backend = inject(ChatsBackendService);
  private readonly changes = inject(CancellableChanges);

  sourceFor(chatId: string): MembersSource {
    return {
      texts: 'CHAT.MEMBERS',
      titleKey: 'CHAT.membersListTitle',
      pickerTitleKey: 'CHAT.titleEditGroupChatMembers',
      plainRole: 'user',
      getPage: (query) => this.backend.getMembers({ ...query, chatId }),
      add: (memberIds) => this.chats.addUsersToGroup({ chatId, memberIds }),
      setRole: (memberId, role, cancelled$) =>
        this.setRole({ chatId, memberId, role: role as ChatMemberRole }, cancelled$),
      remove: (memberId, cancelled$) => this.remove({ chatId, memberIds: [memberId] }, cancelled$),
    };
  }

  private setRole(
    params: { chatId: string; memberId: string; role: ChatMemberRole },
    cancelled$: Observable<unknown>,
  ): Observable<void> {
    return this.changes.send(
      params,
      cancelled$,
      () => this.chats.updateUserRole(params),
      ChatsActions.userUpdated,
      ChatsActions.userUpdateError,
    );
  }

  private remove(
    params: { chatId: string; memberIds: string[] },
    cancelled$: Observable<unknown>,
  ): Observable<void> {
    return this.changes.send(
      params,
      cancelled$,
      () => this.chats.removeUserFromGroup(params),
      ChatsActions.userRemoved,
      ChatsActions.userRemoveError,
    );
  }
}

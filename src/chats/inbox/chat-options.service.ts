/*
 * Decides which actions a chat offers and carries out the chosen one. Each button carries a
 * ChatAction as its result, and the same value comes back later to be mapped to a store call, a
 * dialog, another service or a link. Nothing is remembered between the two steps, so the caller
 * passes chat and partner each time. The buttons that do not vary are shared constants and must
 * not be changed in place.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { chatAdmins } from '@kavo/model/chats/chat';
import { type NormalUser, type User, isNormalUser } from '@kavo/model/users/user';
import { callLink } from '@kavo/platform/addresses/call-link';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import { take } from 'rxjs';
import { GroupChatExitService } from '../info/group-chat-exit.service';
import { type InboxItem } from './inbox-item';

/**
 * A new name here does not compile until performAction has a handler for it, as its record needs
 * every key.
 */
export type ChatAction = 'profile' | 'leave' | 'mute' | 'edit' | 'archive' | 'call';

/**
 * These calls run while the module loads, before the line that declares option is reached; that
 * works because function declarations are hoisted.
 */
const HIDE = option('archive', 'visibility_off', 'CHAT.archive');
const PROFILE = option('profile', 'person', 'PROFILE.titleProfile');
const CALL = option('call', 'call', 'PROFILE.call');
const EDIT = option('edit', 'edit', 'CHAT.editGroupChat');
const LEAVE = option('leave', 'logout', 'CHAT.leave', 'warn');

/** What one can do with a chat without opening it. */
@Injectable({ providedIn: 'root' })
export class ChatOptionsService {
  private readonly chats = inject(ChatsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly profiles = inject(ProfileService);
  private readonly exit = inject(GroupChatExitService);
  private readonly router = inject(Router);

  /** At a long press, which happens by accident too, a group with news is not offered to be hidden. */
  optionsOf(
    { chat, notificationOff, unreadCount }: InboxItem,
    { partner, isPressed }: { partner?: User; isPressed: boolean },
  ): BottomSheetButton[] {
    // Calling is offered only once a number is known, so the entry can be missing until the
    // partner's data are there.
    if (chat.isPrivate) {
      return [HIDE, PROFILE, ...(phoneOf(partner) ? [CALL] : [])];
    }
    const mute = option('mute', notificationOff ? 'notifications_off' : 'notifications', 'CHAT.mute');
    const isAdmin = chatAdmins(chat).some(({ memberId }) => memberId === currentActor.id);
    // With 3 unread messages, a long press offers somebody who is no admin mute and leave; opened
    // otherwise, the menu has hide between them.
    return [
      { ...mute, toggleState: notificationOff },
      ...(isPressed && unreadCount ? [] : [HIDE]),
      ...(isAdmin ? [EDIT] : []),
      LEAVE,
    ];
  }

  performAction(action: ChatAction, item: InboxItem, partner: User | undefined): void {
    const actions: Record<ChatAction, () => void> = {
      // Testing the kind also narrows the type, as the info of a group has no userId.
      profile: () => item.info.kind === 'private' && this.profiles.open(item.info.userId ?? ''),
      call: () => location.assign(callLink(phoneOf(partner) ?? '')),
      mute: () => this.chats.muteGroupChat(item.id, !item.notificationOff),
      archive: () => this.archiveChat(item.id),
      edit: () => this.editChat(item),
      leave: () => this.exit.leave(item.chat).subscribe(),
    };
    actions[action]();
  }

  /** What is hidden does not stay open beside the list: the next chat takes its place. */
  private archiveChat(chatId: string): void {
    this.chats.archiveChat(chatId, true);
    // With "subset", an address below the chat counts as open too.
    const isOpen = this.router.isActive(this.router.createUrlTree([MESSAGES_ROUTE_NAME, chatId]), {
      paths: 'subset',
      queryParams: 'ignored',
      fragment: 'ignored',
      matrixParams: 'ignored',
    });
    if (isOpen) {
      // One state of the list is enough; without take(1) each later change of the order would
      // navigate again.
      this.chats
        .getOrderedChats()
        .pipe(take(1))
        .subscribe((chats) => {
          // The id is compared as well, because the list may not show the chat as archived yet.
          // The first chat left in the order is taken; if there is none, the route without an id
          // is opened.
          const next = chats.find(({ id, isArchived }) => id !== chatId && !isArchived);
          void this.router.navigate([MESSAGES_ROUTE_NAME, ...(next ? [next.id] : [])]);
        });
    }
  }

  private editChat({ chat }: InboxItem): void {
    // The dialog's code is loaded only when editing is chosen.
    this.dialogs.modal(
      () => import('../info/edit-group-chat-info.component').then((m) => m.EditGroupChatInfoComponent),
      chat,
    );
  }
}

function option(
  resultAction: ChatAction,
  matIcon: BottomSheetButton['matIcon'],
  label: BottomSheetButton['label'],
  iconColor?: BottomSheetButton['iconColor'],
): BottomSheetButton {
  return { resultAction, matIcon, label, iconColor };
}

function phoneOf(user: User | undefined): string | null | undefined {
  // The empty object lets the destructuring work for a missing user or one who is not normal; the
  // result is then undefined. An empty phone number falls through to the mobile one.
  const { profile }: Partial<NormalUser> = isNormalUser(user) ? user : {};
  return profile?.phoneNumber || profile?.mobileNumber;
}

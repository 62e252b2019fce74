import { Injectable } from '@angular/core';
import { readLate } from '../register-late';

const loadChats = () => import('./late-chats').then(({ ChatsFacade }) => ChatsFacade);

/** What the first screen shows of the chats, which are loaded once it stands. */
@Injectable({ providedIn: 'root' })
export class ChatCountsService {
  /** Of chats with something unread; 0 until it is known. */
  readonly unreadCount$ = readLate(loadChats, (chats) => chats.getAllMessagesUnreadCount(), 0);
  readonly firstId$ = readLate(loadChats, (chats) => chats.getFirstChatIdInList(), undefined);
}

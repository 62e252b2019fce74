import { type Chat, chatPartnerId, isGroupChat } from '@kavo/model/chats/chat';
import {
  isDeletedUser,
  isNormalUser,
  type NormalUser,
  type User,
  type UserProfile,
} from '@kavo/model/users/user';

/** With whom one talks in a chat. */
export type ChatReference =
  | { kind: 'multi'; id: string; name?: string | null; memberCount: number }
  | ({ kind: 'private'; id: string; name: string | null } & Pick<
      UserProfile,
      'department' | 'mobileNumber' | 'phoneNumber'
    > &
      Pick<NormalUser, 'loginStatus'>)
  | { kind: 'deleted_user'; id: string };

/** What stands at the head of a chat. */
export interface ChatMetaData {
  id: string;
  reference: ChatReference | null;
  updatedAt: string;
  hasContent: boolean;
  unreadCount: number;
}

function referenceForUser(user: User | null | undefined): ChatReference | null {
  if (isNormalUser(user)) {
    const { department, mobileNumber, phoneNumber } = user.profile;
    return {
      kind: 'private',
      id: user.id,
      name: user.displayName,
      department,
      mobileNumber,
      phoneNumber,
      loginStatus: user.loginStatus,
    };
  }
  return isDeletedUser(user) ? { kind: 'deleted_user', id: user.id } : null;
}

export function toChatMetaData(
  chat: Chat | undefined,
  users: Partial<Record<string, User>>,
  actorId: string,
): ChatMetaData | null {
  if (!chat) {
    return null;
  }
  const { id, title, members, updatedAt, chatMessages, unreadCount } = chat;
  const partnerId = chatPartnerId(members, actorId) ?? '';
  return {
    id,
    reference: isGroupChat(chat)
      ? { kind: 'multi', id, name: title, memberCount: members.length }
      : // Somebody whom the directory does not know yet becomes a person as soon as it does.
        (referenceForUser(users[partnerId]) ?? { kind: 'deleted_user', id: partnerId }),
    updatedAt,
    hasContent: chatMessages.length > 0,
    unreadCount,
  };
}

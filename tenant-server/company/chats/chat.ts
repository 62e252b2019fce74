import {
  type ChatDTO,
  type ChatMemberRoleDTO,
  type ChatMemberSettingsDTO,
  type MessageDTO,
} from '../../../src/core-api/chats/chats.dto';

export type Chat = {
  information: ChatDTO;
  /** By user id. */
  members: Record<string, Member>;
  /** In the order of their numbers, which begin with 1 and have no gaps. */
  messages: Message[];
};

export type Member = {
  role: ChatMemberRoleDTO;
  settings: ChatMemberSettingsDTO;
  /** The number of the newest message that they have seen. */
  lastSeen: number;
};

/** Names and quoted texts are looked up when somebody reads it. */
export type Message = Omit<MessageDTO, 'reactions' | 'mentions' | 'quoted_message'> & {
  mentionedUserIds: string[];
  quotedMessageId?: string;
};

export function newMember(role: ChatMemberRoleDTO, lastSeen = 0): Member {
  return { role, settings: { muted: false, archived: false }, lastSeen };
}

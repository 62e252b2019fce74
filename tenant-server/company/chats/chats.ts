import { randomUUID } from 'node:crypto';
import {
  type ChatCreationDTO,
  type ChatDTO,
  type ChatMemberDTO,
  type ChatMembersPageDTO,
  type ChatOverviewDTO,
  type ChatWithMembersDTO,
  type UpdateChatMemberDTO,
  type UpdateChatMemberSettingsDTO,
  type UpdatedChatDTO,
  type UpdateLastSeenDTO,
} from '../../../src/core-api/chats/chats.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type UserDTO } from '../../../src/core-api/users/users.dto';
import { refuseUnless } from '../../http/answer';
import { atStart } from '../at-start';
import { type Company } from '../company';
import { pageOfPeople } from '../paging';
import { Records } from '../records';
import { type Chat, type Member, newMember } from './chat';
import { ChatMessages } from './chat-messages';
import { demoChats, demoReactions } from './chats.demo';

/** Everybody has one private chat with each colleague, and group chats, which administrators of their own look after. */
export class Chats {
  readonly messages: ChatMessages;
  private readonly chats = new Records<Chat>('chat', ({ information }) => information.chat_id);

  constructor(private readonly company: Company) {
    this.messages = new ChatMessages(company);
    atStart(demoChats(company.clock.now())).forEach((chat) => this.chats.add(chat));
    atStart(demoReactions).forEach((reaction) => company.reactions.set(...reaction));
  }

  of({ user_id: userId }: UserDTO): Chat[] {
    return this.chats.all().filter(({ members }) => userId in members);
  }

  list(actor: UserDTO): ChatOverviewDTO[] {
    return this.of(actor).map((chat) => this.overview(chat, actor.user_id));
  }

  /** Refuses people who aren't members. */
  chatFor(actor: UserDTO, chatId: string): Chat {
    const chat = this.chats.get(chatId);
    this.memberOf(chat, actor);
    return chat;
  }

  withMembers({ information, members }: Chat): ChatWithMembersDTO {
    return {
      chat: information,
      members: Object.entries(members).map(([userId, { role }]) => ({
        user_id: userId,
        role,
        deleted: !!this.company.users.get(userId).deleted,
      })),
    };
  }

  create(actor: UserDTO, creation: ChatCreationDTO): ChatWithMembersDTO {
    return this.withMembers(
      creation.private_chat ? this.privateChat(actor, creation) : this.createGroupChat(actor, creation),
    );
  }

  change(actor: UserDTO, chatId: string, { title, avatar_id: avatarId }: UpdatedChatDTO): ChatDTO {
    const { information, members } = this.chatLedBy(actor, chatId);
    Object.assign(information, {
      ...(title !== undefined && { title: checkedTitle(title) }),
      ...(avatarId !== undefined && { avatar_id: avatarId }),
      updated_at: this.company.clock.timestamp(),
    });
    this.company.tell(Object.keys(members), { type: 'ChatDTO', action: 'UPDATE', entity: information });
    return information;
  }

  delete(actor: UserDTO, chatId: string): void {
    const { information, members } = this.chatLedBy(actor, chatId);
    this.chats.delete(chatId);
    this.company.tell(Object.keys(members), { type: 'ChatDTO', action: 'DELETE', entity: information });
  }

  /** All users of the company for the filter "ALL"; those who aren't members have no role. */
  membersPage(actor: UserDTO, chatId: string, query: URLSearchParams): ChatMembersPageDTO {
    const { members } = this.chatFor(actor, chatId);
    const people = this.company.users
      .present()
      .filter(({ user_id: userId }) => userId in members || query.get('filter') === 'ALL')
      .map((user) => ({ short_user: user, role: members[user.user_id]?.role ?? null }));
    const { entries, cursor } = pageOfPeople(people, query);
    return { members: entries, cursor };
  }

  /** All changes or none. Who sends one again, having got no answer, changes nothing more. */
  changeMembers(actor: UserDTO, chatId: string, changes: UpdateChatMemberDTO[]): ChatMemberDTO[] {
    const chat = this.chatLedBy(actor, chatId);
    const members = { ...chat.members };
    for (const { user_id: userId, key, role = 'MEMBER' } of changes) {
      const member = members[userId];
      if (key === 'DELETE') {
        delete members[userId];
      } else if (key === 'REPLACE') {
        refuseUnless(member, 404, `The chat has no member ${userId}`);
        members[userId] = { ...member, role };
      } else {
        members[userId] = member ?? this.newcomer(userId, role, chat.messages.length);
      }
    }
    this.replaceMembers(chat, members);
    return this.withMembers(chat).members;
  }

  leave(actor: UserDTO, chatId: string): void {
    const chat = this.chatFor(actor, chatId);
    refuseUnless(!chat.information.private_chat, 403, 'Nobody leaves a private chat');
    const { [actor.user_id]: _, ...others } = chat.members;
    this.replaceMembers(chat, others);
  }

  changeSettings(actor: UserDTO, chatId: string, changes: UpdateChatMemberSettingsDTO): void {
    const { settings } = this.memberOf(this.chatFor(actor, chatId), actor);
    const { muted = settings.muted, archived = settings.archived } = changes;
    Object.assign(settings, { muted, archived });
    this.company.tell([actor.user_id], {
      type: 'ChatMemberSettingsDispatchDTO',
      action: 'UPDATE',
      entity: { chat_id: chatId, member_settings: settings },
    });
  }

  /** Told to the user's own devices only: nobody else learns who has read what. */
  see(actor: UserDTO, chatId: string, { message_sequence_number: number }: UpdateLastSeenDTO): void {
    refuseUnless(Number.isInteger(number) && number >= 0, 400, 'Messages have whole numbers');
    const chat = this.chatFor(actor, chatId);
    const member = this.memberOf(chat, actor);
    // A message that the user is just sending has a number already.
    const seen = Math.min(number, chat.messages.length);
    if (seen > member.lastSeen) {
      member.lastSeen = seen;
      this.company.tell([actor.user_id], {
        type: 'LastSeenDTO',
        action: 'UPDATE',
        entity: { chat_id: chatId, message_sequence_number: seen },
      });
    }
  }

  /** Two people who write to each other for the first time at once still get one chat. */
  private privateChat(actor: UserDTO, { members }: ChatCreationDTO): Chat {
    const [partner] = members;
    refuseUnless(partner && members.length === 1, 400, 'A private chat is with one other person');
    refuseUnless(partner.user_id !== actor.user_id, 403, 'Nobody chats with themselves');
    const user = this.company.users.get(partner.user_id);
    refuseUnless(!user.deleted && user.can_interact_with_this_user !== false, 403, 'They take no messages');
    const existing = this.of(actor).find(
      (chat) => chat.information.private_chat && user.user_id in chat.members,
    );
    return (
      existing ??
      this.open(
        { private_chat: true },
        { [actor.user_id]: newMember('MEMBER'), [user.user_id]: newMember('MEMBER') },
      )
    );
  }

  private createGroupChat(actor: UserDTO, { title = '', avatar_id, members }: ChatCreationDTO): Chat {
    const others = members.filter(({ user_id: userId }) => userId !== actor.user_id);
    return this.open(
      { private_chat: false, title: checkedTitle(title), avatar_id },
      {
        [actor.user_id]: newMember('ADMIN'),
        ...Object.fromEntries(
          others.map(({ user_id: id, role }) => [id, this.newcomer(id, role ?? 'MEMBER', 0)]),
        ),
      },
    );
  }

  private open(
    information: Pick<ChatDTO, 'private_chat' | 'title' | 'avatar_id'>,
    members: Record<string, Member>,
  ): Chat {
    const now = this.company.clock.timestamp();
    const chat = this.chats.add({
      information: { chat_id: randomUUID(), ...information, created_at: now, updated_at: now },
      members,
      messages: [],
    });
    this.company.tell(Object.keys(members), {
      type: 'ChatWithMembersDTO',
      action: 'CREATE',
      entity: this.withMembers(chat),
    });
    return chat;
  }

  /** Refuses everybody but the administrators of a group chat. */
  private chatLedBy(actor: UserDTO, chatId: string): Chat {
    const chat = this.chatFor(actor, chatId);
    const { role } = this.memberOf(chat, actor);
    refuseUnless(
      !chat.information.private_chat && role === 'ADMIN',
      403,
      'Only its administrators may do this',
    );
    return chat;
  }

  /** What was written before is there to read, but isn't news. */
  private newcomer(userId: string, role: Member['role'], messageCount: number): Member {
    refuseUnless(!this.company.users.get(userId).deleted, 403, `User ${userId} is deleted`);
    return newMember(role, messageCount);
  }

  private memberOf({ members }: Chat, { user_id: userId }: UserDTO): Member {
    const member = members[userId];
    refuseUnless(member, 403, 'You are no member of the chat');
    return member;
  }

  private replaceMembers(chat: Chat, members: Record<string, Member>): void {
    const former = chat.members;
    // To somebody who leaves, 403 would say that the chat is gone already.
    refuseUnless(this.isLed(members) || !this.isLed(former), 409, 'A chat keeps an administrator');
    chat.members = members;
    this.company.tell([...Object.keys(former), ...Object.keys(members)], (userId) => ({
      type: 'ChatOverviewDTO',
      action: changeOf(userId in former, userId in members),
      entity: this.overview(chat, userId),
    }));
  }

  private isLed(members: Record<string, Member>): boolean {
    return Object.entries(members).some(
      ([userId, { role }]) => role === 'ADMIN' && !this.company.users.get(userId).deleted,
    );
  }

  /** Who was removed sees no more than what the chat was called, and who is in it. */
  private overview(chat: Chat, viewerId: string): ChatOverviewDTO {
    const member = chat.members[viewerId];
    const latest = chat.messages.at(-1);
    return {
      ...this.withMembers(chat),
      unread_count: 0,
      ...(member && {
        settings: member.settings,
        unread_count: chat.messages
          .slice(member.lastSeen)
          .filter(({ author_id: authorId }) => authorId !== viewerId).length,
        latest_message: latest && this.messages.view(chat, latest, viewerId),
      }),
    };
  }
}

function changeOf(wasMember: boolean, isMember: boolean): RealTimeChangeKind {
  if (!wasMember) {
    return 'CREATE';
  }
  return isMember ? 'UPDATE' : 'DELETE';
}

function checkedTitle(title: string): string {
  const { length } = [...new Intl.Segmenter().segment(title.trim())];
  refuseUnless(length > 0 && length <= 50, 400, 'A group chat has a title of up to 50 characters');
  return title.trim();
}

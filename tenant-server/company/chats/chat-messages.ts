/*
 * Writes, shows, deletes and translates the messages of chats, lists them for a search, and tells
 * the members what has changed. The messages lie in the `Chat` objects of `company.chats`;
 * reactions are kept apart from them, by message id. A request finds the chat on behalf of the
 * actor, changes what is stored and then tells the members. Stored messages hold ids in place of
 * names and quoted texts, and `view` fills these in for one reader at the time of reading.
 */
import { randomUUID } from 'node:crypto';
import {
  type CreateChatMessageDTO,
  type MessageDTO,
  type MessagesPageDTO,
  type MessageTranslationDTO,
  type QuotedMessageDTO,
} from '../../../src/core-api/chats/chats.dto';
import { type NotificationContentDTO } from '../../../src/core-api/content/content.dto';
import { LanguageCoreApiModel } from '../../../src/core-api/language.dto';
import { type MentionDTO } from '../../../src/core-api/mention.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type RealTimeChangeKind } from '../../../src/core-api/real-time-update.dto';
import { type MessageSearchHitDTO } from '../../../src/core-api/search/search.dto';
import { type TranslationCreationDTO } from '../../../src/core-api/translation.dto';
import { type UserDTO, type UserReactionsPageDTO } from '../../../src/core-api/users/users.dto';
import { type Answer, refuseUnless } from '../../http/answer';
import { type Company } from '../company';
import { nameOf, pageOf } from '../paging';
import { AnsweringColleagues } from './answering-colleagues';
import { type Chat, type Message } from './chat';

/** Recognising the language of a message takes a moment. */
const RECOGNITION_TIME = 500;

export class ChatMessages {
  private readonly colleagues: AnsweringColleagues;

  constructor(private readonly company: Company) {
    // The colleagues come back to `write` and `react` through `company.chats.messages`, but not
    // before a message is heard, so it does no harm that this object is still being built.
    this.colleagues = new AnsweringColleagues(company);
  }

  /** The oldest first. Without a cursor it is the newest page. */
  page(actor: UserDTO, chatId: string, query: URLSearchParams): MessagesPageDTO {
    const chat = this.company.chats.chatFor(actor, chatId);
    const { entries, cursor } = pageOf(chat.messages, query, (each) => each.sequence_number, 'end');
    // Views are made after paging, so a chat with thousands of messages costs no more than one
    // page.
    return { messages: entries.map((message) => this.view(chat, message, actor.user_id)), cursor };
  }

  write(actor: UserDTO, chatId: string, creation: CreateChatMessageDTO): MessageDTO {
    const { client_content_id: id, body, attachments, quoted_message_id: quotedMessageId } = creation;
    const chat = this.company.chats.chatFor(actor, chatId);
    // The author belongs to the comparison: the same client id from another person makes a message
    // of its own.
    const isStored = (message: Message) =>
      message.client_content_id === id && message.author_id === actor.user_id;
    const stored = chat.messages.find(isStored);
    // A message that is sent again is answered ahead of the checks, so this succeeds even if the
    // other person has left in the meantime. Nobody is told a second time.
    if (stored) {
      return this.view(chat, stored, actor.user_id);
    }

    refuseUnless(body || attachments.length > 0, 400, 'The message is empty');
    refuseUnless(!this.isAbandoned(chat), 403, 'There is nobody left to read it');
    // Looks in this chat alone, so a message from another chat can't be quoted.
    refuseUnless(
      !quotedMessageId || find(chat, quotedMessageId),
      404,
      'The quoted message is not in the chat',
    );
    // The number is one more than the count, so after seven messages the next one gets 8. That
    // holds because `delete` leaves messages in the list. The language is still missing here and
    // is added by `awaitLanguage`.
    const message: Message = {
      message_id: randomUUID(),
      client_content_id: id,
      chat_id: chatId,
      author_id: actor.user_id,
      body,
      sequence_number: chat.messages.length + 1,
      attachments: this.company.files.describe(attachments),
      created_at: this.company.clock.timestamp(),
      deleted: false,
      mentionedUserIds: creation.mentions.map(
        ({ mentioned_user_id: userId }) => this.company.users.get(userId).user_id,
      ),
      quotedMessageId,
    };
    chat.messages.push(message);
    // A new message brings the chat back for those who had archived it, the author included.
    // Muting stays as it is.
    Object.values(chat.members).forEach(({ settings }) => (settings.archived = false));
    // The creation is told first; the language and the answers of colleagues follow by the clock,
    // as news of their own.
    this.tell(chat, message, 'CREATE');
    this.awaitLanguage(chat, message, creation.device_language);
    this.colleagues.hear(chat, message);
    return this.view(chat, message, actor.user_id);
  }

  /** Its place in the chat stays. */
  delete(actor: UserDTO, chatId: string, messageId: string): MessageDTO {
    const { chat, message } = this.get(actor, chatId, messageId);
    refuseUnless(message.author_id === actor.user_id, 403, 'The message is not yours');
    // Deleting twice gives the same answer, but is told once.
    if (!message.deleted) {
      // Emptied instead of removed, since the next number is taken from the length of the list and
      // quotes still look the message up. They then show an empty text and the mark `deleted`.
      Object.assign(message, { deleted: true, body: '', attachments: [] });
      this.tell(chat, message, 'DELETE');
    }
    return this.view(chat, message, actor.user_id);
  }

  react(actor: UserDTO, chatId: string, messageId: string, type: ReactionTypeCoreApiModel): void {
    const { chat } = this.get(actor, chatId, messageId);
    // Stored before it is told, because `tellReaction` reads the counts anew.
    this.company.reactions.set(messageId, actor.user_id, type);
    this.tellReaction(chat, messageId, actor, type, 'CREATE');
  }

  takeReactionBack(actor: UserDTO, chatId: string, messageId: string): void {
    const { chat } = this.get(actor, chatId, messageId);
    // The caller doesn't say which reaction goes, but the news has to name it, so the type comes
    // from what was removed. If there was none, nobody is told.
    const type = this.company.reactions.remove(messageId, actor.user_id);
    if (type) {
      this.tellReaction(chat, messageId, actor, type, 'DELETE');
    }
  }

  reactingUsers(
    actor: UserDTO,
    chatId: string,
    messageId: string,
    query: URLSearchParams,
  ): UserReactionsPageDTO {
    // Called for its refusals alone: the lookup below gets neither the chat nor the actor and
    // couldn't check them.
    this.get(actor, chatId, messageId);
    return this.company.reactions.users(messageId, query);
  }

  translate(
    actor: UserDTO,
    chatId: string,
    messageId: string,
    creation: TranslationCreationDTO,
  ): MessageTranslationDTO | Answer {
    const { message } = this.get(actor, chatId, messageId);
    // Hands over a function that makes the result from `translateText`. It works on the stored
    // body, in which mentions are still "@" and an id.
    return this.company.translations.translate(messageId, creation, (translateText) => ({
      translation_status: 'SUCCESS',
      translated_body: translateText(message.body),
    }));
  }

  notification(actor: UserDTO, chatId: string, messageId: string): NotificationContentDTO {
    const { chat, message } = this.get(actor, chatId, messageId);
    // The body of a deleted message is empty, so there would be nothing to announce.
    refuseUnless(!message.deleted, 404, 'The message is deleted');
    return {
      ...this.company.content.by(message.author_id, this.readableBody(message), message.attachments),
      channel_type: chat.information.private_chat ? 'privatechat' : 'groupchat',
      channel_name: chat.information.title ?? undefined,
    };
  }

  /** Everything that somebody may find, without the marks of a search. */
  hits(actor: UserDTO): MessageSearchHitDTO[] {
    // Collected anew on each call, so deleted messages drop out at once. The image is the first
    // attachment with an image type, if there is one.
    return this.company.chats.of(actor).flatMap(({ information, members, messages }) =>
      messages
        .filter(({ deleted }) => !deleted)
        .map((message) => ({
          message_id: message.message_id,
          chat_id: information.chat_id,
          chat_title: information.title ?? this.partnerName(actor, members),
          private_chat: information.private_chat,
          author_id: message.author_id,
          created_at: message.created_at,
          sequence_number: message.sequence_number,
          body: message.body,
          mentions: this.mentionsIn(message),
          image_id: message.attachments.find(({ mime_type: type }) => type.startsWith('image/'))?.file_id,
          file_names: message.attachments.map(({ file_name: name }) => name),
        })),
    );
  }

  /** A private chat is called by the other one in it, unless they have left. */
  private partnerName({ user_id: actorId }: UserDTO, members: Chat['members']): string | undefined {
    // Undefined if the actor is the only member; the chat then has no title in the search.
    const partnerId = Object.keys(members).find((userId) => userId !== actorId);
    const partner = partnerId && this.company.users.get(partnerId);
    return partner && !partner.deleted ? nameOf(partner) : undefined;
  }

  /** A message as one person sees it. */
  view(chat: Chat, message: Message, viewerId: string): MessageDTO {
    // Takes out the two fields that are meant for the server. Whatever else a stored message has
    // goes to the client, so a new internal field has to be taken out here, too.
    const { mentionedUserIds: _, quotedMessageId, ...stored } = message;
    // Looked up at each reading, so a quote follows when the quoted message is deleted.
    const quoted = quotedMessageId && find(chat, quotedMessageId);
    return {
      ...stored,
      reactions: this.company.reactions.counts(message.message_id, viewerId),
      mentions: this.mentionsIn(message),
      quoted_message: quoted ? this.quote(quoted) : null,
    };
  }

  /**
   * Leaves out what the quoted message quotes itself, so a chain of quotes ends after one step.
   */
  private quote(message: Message): QuotedMessageDTO {
    const { message_id, author_id, sequence_number, body, attachments, deleted } = message;
    return {
      message_id,
      author_id,
      sequence_number,
      body,
      first_attachment: attachments[0] ?? null,
      deleted,
      mentions: this.mentionsIn(message),
    };
  }

  private mentionsIn({ mentionedUserIds }: Message): MentionDTO[] {
    // Names are read from the users each time, so a mention shows the present name and whether the
    // person is deleted.
    return mentionedUserIds.map((userId) => {
      const user = this.company.users.get(userId);
      return { mention_name: `@${nameOf(user)}`, mentioned_user_id: userId, user_is_deleted: !!user.deleted };
    });
  }

  /** With names in place of the ids. */
  private readableBody(message: Message): string {
    // The name brings its own "@", which is why the one in front of the id is replaced along with
    // it. A person may be mentioned more than once, hence `replaceAll`.
    return this.mentionsIn(message).reduce(
      (text, { mentioned_user_id: id, mention_name: name }) => text.replaceAll(`@${id}`, name),
      message.body,
    );
  }

  private get(actor: UserDTO, chatId: string, messageId: string): { chat: Chat; message: Message } {
    const chat = this.company.chats.chatFor(actor, chatId);
    const message = find(chat, messageId);
    // Also narrows the type: after this line `message` can't be undefined.
    refuseUnless(message, 404, `There is no message ${messageId} in the chat`);
    return { chat, message };
  }

  /** Whether the other one of a private chat has left the company. */
  private isAbandoned(chat: Chat): boolean {
    // Groups are left out: they can still be written to when one of their members is deleted.
    return (
      chat.information.private_chat &&
      this.company.chats.withMembers(chat).members.some(({ deleted }) => deleted)
    );
  }

  /** It goes by what the author's device speaks. */
  private awaitLanguage(chat: Chat, message: Message, deviceLanguage: string): void {
    const end = new Date(this.company.clock.now().getTime() + RECOGNITION_TIME);
    this.company.clock.at(end, () => {
      // The device says `en` where the list has `EN`. A language that isn't in the list becomes
      // `UNKNOWN`.
      message.language =
        LanguageCoreApiModel.find((language) => language === deviceLanguage.toUpperCase()) ?? 'UNKNOWN';
      // The message may have been deleted while the clock ran. An update after the deletion would
      // announce it again.
      if (!message.deleted) {
        this.tell(chat, message, 'UPDATE');
      }
    });
  }

  private tell(chat: Chat, message: Message, action: RealTimeChangeKind): void {
    // Passes a function, because the view differs between members: the reaction counts depend on
    // who looks.
    this.company.tell(Object.keys(chat.members), (userId) => ({
      type: 'MessageWithShortAuthorDTO',
      action,
      entity: {
        message_dto: this.view(chat, message, userId),
        short_user_dto: this.company.users.get(message.author_id),
      },
    }));
  }

  private tellReaction(
    chat: Chat,
    messageId: string,
    { user_id: userId }: UserDTO,
    type: ReactionTypeCoreApiModel,
    action: RealTimeChangeKind,
  ): void {
    // Two people are involved: the counts are made for the viewer who gets the news, while
    // `reacting_user_id` names the one who reacted.
    this.company.tell(Object.keys(chat.members), (viewerId) => ({
      type: 'MessageReactionUpdateDTO',
      action,
      entity: {
        message_id: messageId,
        chat_id: chat.information.chat_id,
        reaction_count_dto_list: this.company.reactions.counts(messageId, viewerId),
        reacting_user_id: userId,
        reaction_type: type,
      },
    }));
  }
}

/**
 * Undefined if the chat has no such message, even if another chat has it.
 */
function find({ messages }: Chat, messageId: string): Message | undefined {
  return messages.find(({ message_id: id }) => id === messageId);
}

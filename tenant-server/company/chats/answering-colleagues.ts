import { randomUUID } from 'node:crypto';
import { type Company } from '../company';
import { type Chat, type Message } from './chat';
import { answers } from './chats.demo';

const SECOND = 1000;

/**
 * With DEMO_ANSWERS=1 colleagues answer, so that one can try chats alone: always in private, every other time in a
 * group, where somebody else likes what was written. Who has the app open speaks for themselves.
 */
export class AnsweringColleagues {
  private readonly isOn = process.env['DEMO_ANSWERS'] === '1';
  /** They don't answer each other. */
  private readonly written = new Set<string>();

  constructor(private readonly company: Company) {}

  hear(chat: Chat, message: Message): void {
    const { message_id: messageId, chat_id: chatId, sequence_number: number } = message;
    if (!this.isOn || this.written.has(message.client_content_id)) {
      return;
    }
    const { information } = chat;
    const { clock, chats, users } = this.company;
    clock.at(new Date(clock.now().getTime() + (2 + (number % 4)) * SECOND), () => {
      const others = Object.keys(chat.members)
        .map((userId) => users.get(userId))
        .filter(({ user_id: id, deleted }) => {
          return !deleted && id !== message.author_id && !this.company.isThere(id);
        });
      const colleague = others[number % others.length];
      if (!colleague) {
        return;
      }
      if (!information.private_chat && number % 2 === 0) {
        chats.messages.react(colleague, chatId, messageId, 'THUMBS_UP');
        return;
      }
      const id = randomUUID();
      this.written.add(id);
      chats.messages.write(colleague, chatId, {
        client_content_id: id,
        body: answers[number % answers.length] ?? '',
        attachments: [],
        mentions: [],
        device_language: 'en',
        quoted_message_id: information.private_chat ? undefined : messageId,
      });
    });
  }
}

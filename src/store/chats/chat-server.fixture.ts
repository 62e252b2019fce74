import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import {
  type ChatOverviewDTO,
  type CreateChatMessageDTO,
  type MessageDTO,
} from '@kavo/core-api/chats/chats.dto';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { fromMessageDto } from '@kavo/model/chats/chat-message.mapper';
import { RealTimeActions } from '@kavo/real-time/real-time.actions';
import { type Action } from '@ngrx/store';
import { startStore } from '../store.fixture';
import { ChatFeedFacade } from './chat-feed.facade';
import { ChatsFacade } from './chats.facade';
import { chatWrites } from './chats.writes';

export const CHAT = 'yard';

/** A server with one chat. Its answers and live messages leave it at once and arrive when the test says so. */
export class ChatServer {
  readonly messages: MessageDTO[] = [];
  seen = 0;
  isOpen = false;
  private readonly answers: { request: TestRequest; body: object | null }[] = [];
  private live: Action[] = [];

  constructor(count: number) {
    Array.from({ length: count }, () => this.write('ben'));
  }

  write(authorId: string, clientId = `sent ${this.messages.length + 1}`, body = clientId): MessageDTO {
    const stored = this.messages.find(({ client_content_id: id }) => id === clientId);
    if (stored) {
      return stored;
    }
    const number = this.messages.length + 1;
    const message: MessageDTO = {
      message_id: `m${number}`,
      chat_id: CHAT,
      author_id: authorId,
      client_content_id: clientId,
      body,
      sequence_number: number,
      attachments: [],
      created_at: new Date(number * 60_000).toISOString(),
      deleted: false,
      reactions: [],
      mentions: [],
    };
    this.messages.push(message);
    this.tell(
      RealTimeActions.messageCreated({
        message: fromMessageDto(message),
        actorId: 'ada',
        attachedUsers: { users: [], timestamp: new Date() },
      }),
    );
    return message;
  }

  delete(number: number): void {
    const message = this.messages[number - 1];
    if (message) {
      this.messages[number - 1] = { ...message, deleted: true };
      this.tell(
        RealTimeActions.messageDeleted({ deletedMessage: fromMessageDto({ ...message, deleted: true }) }),
      );
    }
  }

  get unread(): number {
    return this.messages.slice(this.seen).filter(({ author_id: id }) => id !== 'ada').length;
  }

  overview(): ChatOverviewDTO {
    const at = new Date(0).toISOString();
    return {
      chat: { chat_id: CHAT, title: 'Yard', private_chat: false, created_at: at, updated_at: at },
      members: [{ user_id: 'ada' }, { user_id: 'ben' }],
      settings: { muted: false, archived: false },
      unread_count: this.unread,
      latest_message: this.messages.at(-1),
    };
  }

  openChannel(): void {
    this.isOpen = true;
    this.live.push(RealTimeActions.socketOpened());
  }

  /** What has not arrived by then never does. */
  dropChannel(): void {
    this.isOpen = false;
    this.live = [RealTimeActions.socketClosed()];
  }

  /** The next live message on its way. */
  nextLive(): Action | undefined {
    return this.live.shift();
  }

  /** Takes what the client has sent meanwhile, or only the first of it: what takes longer meets a later server. */
  takeRequests(count = Infinity): void {
    let taken = 0;
    for (const request of TestBed.inject(HttpTestingController).match(() => taken++ < count)) {
      this.answers.push({ request, body: this.answer(request) });
    }
  }

  /** One of the answers arrives, the oldest if the test has no other wish. */
  deliver(place = 0): boolean {
    const [answer] = this.answers.splice(place % (this.answers.length || 1), 1);
    if (answer && !answer.request.cancelled) {
      answer.request.flush(answer.body);
    }
    return !!answer;
  }

  private tell(action: Action): void {
    if (this.isOpen) {
      this.live.push(action);
    }
  }

  private answer({ request: { method, url, params, body } }: TestRequest): object | null {
    if (url.endsWith('/last-seen')) {
      this.seen = Math.max(this.seen, (body as { message_sequence_number: number }).message_sequence_number);
      return {};
    }
    if (method === 'POST') {
      const { client_content_id: clientId, body: text } = body as CreateChatMessageDTO;
      return this.write('ada', clientId, text);
    }
    return url.endsWith('/messages') ? this.page(params) : [this.overview()];
  }

  private page(params: { get: (name: string) => string | null }): object {
    const after = Number(params.get('after') ?? 0);
    const before = Number(params.get('before') ?? Infinity);
    const count = Number(params.get('count'));
    const found = this.messages.filter(({ sequence_number: n }) => n > after && n < before);
    const messages = params.get('after') === null ? found.slice(-count) : found.slice(0, count);
    return {
      messages,
      cursor: { before: String(messages[0]?.sequence_number), has_more: found.length > messages.length },
    };
  }
}

/** The client of Ada, with its queue of writes. */
export function startChats() {
  currentActor.set({ id: 'ada', firstName: '', lastName: '', email: '', username: 'ada' });
  const started = startStore([chatWrites], { groupChatEnabled: true });
  TestBed.inject(OptimisticContentHandlerService).init();
  return { ...started, chats: TestBed.inject(ChatsFacade), feed: TestBed.inject(ChatFeedFacade) };
}

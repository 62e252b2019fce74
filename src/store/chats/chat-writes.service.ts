import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type MessageDTO } from '@kavo/core-api/chats/chats.dto';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { toChatMessageCreationDto } from '@kavo/model/chats/chat.requests';
import { mapReactionTypeToDto, type ReactionType } from '@kavo/model/reactions';
import { Store } from '@ngrx/store';
import { filter, type Observable, switchMap, take } from 'rxjs';
import { type MessageAddress } from './chats.actions';
import { type ChatListState, CHATS_FEATURE_KEY } from './chats.state';
import { type SubmittedMessage } from './submitted-message';

interface AppState {
  [CHATS_FEATURE_KEY]?: ChatListState;
}

/** Gives the id that the server knows a message by, for a client id only once the message has arrived there. */
type FindId = (address: MessageAddress) => string | undefined;

/** Sends what the queue holds. It waits until the chats are read: an answer that came earlier would find none. */
@Injectable({ providedIn: 'root' })
export class ChatWritesService {
  private readonly api = inject(ChatsApiService);
  private readonly store = inject<Store<AppState>>(Store);
  private readonly isChatEnabled = inject(RuntimeConfigService).chatEnabled;

  sendMessage(message: SubmittedMessage): Observable<MessageDTO> {
    const { chatId, quotedMessageId, isQuotePending } = message;
    return this.send((findId) => {
      const id = quotedMessageId && findId({ chatId, messageId: quotedMessageId });
      return this.api.createMessageForChat(
        chatId,
        toChatMessageCreationDto({
          ...message,
          // Without its question, an answer is still worth sending.
          quotedMessageId: id || (isQuotePending ? undefined : quotedMessageId),
        }),
      );
    });
  }

  deleteMessage(address: MessageAddress): Observable<MessageDTO> {
    return this.send(() => this.api.deleteChatMessage(address.chatId, address.messageId));
  }

  addReaction({ reaction, ...address }: MessageAddress & { reaction: ReactionType }): Observable<unknown> {
    return this.send((findId) =>
      this.api.addMessageReaction(
        address.chatId,
        findId(address) ?? address.messageId,
        mapReactionTypeToDto(reaction),
      ),
    );
  }

  removeReaction(address: MessageAddress): Observable<unknown> {
    return this.send((findId) =>
      this.api.removeMessageReaction(address.chatId, findId(address) ?? address.messageId),
    );
  }

  private send<Answer>(request: (findId: FindId) => Observable<Answer>): Observable<Answer> {
    return this.store
      .select((state) => state[CHATS_FEATURE_KEY])
      .pipe(
        filter((chats) => !this.isChatEnabled || !!chats?.isInitialized),
        take(1),
        switchMap((chats) =>
          request(({ chatId, messageId }) => {
            const messages = chats?.entities[chatId]?.chatMessages ?? [];
            return messages.find(({ clientMessageId, pending }) => clientMessageId === messageId && !pending)
              ?.id;
          }),
        ),
      );
  }
}

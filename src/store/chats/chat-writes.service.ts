import { inject, Injectable } from '@angular/core';
import { ChatsApiService } from '@kavo/core-api/chats/chats-api.service';
import { type MessageDTO } from '@kavo/core-api/chats/chats.dto';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { toChatMessageCreationDto } from '@kavo/model/chats/chat.requests';
import { mapReactionTypeToDto } from '@kavo/model/reactions';
import { Store } from '@ngrx/store';
import { first, type Observable, switchMap } from 'rxjs';
import { ChatsActions, type MessageAddress, type MessageReaction } from './chats.actions';
import { ChatsFacade } from './chats.facade';
import { type SubmittedMessage } from './submitted-message';

/** Sends what the queue holds. */
@Injectable({ providedIn: 'root' })
export class ChatWritesService {
  private readonly api = inject(ChatsApiService);
  private readonly store = inject(Store);
  private readonly isEnabled = inject(RuntimeConfigService).chatEnabled;

  /** The chats of the last visit would take the place of what an answer brought before them. */
  private readonly restored$ = inject(ChatsFacade)
    .isInitialized()
    .pipe(first((isInitialized) => isInitialized || !this.isEnabled));

  createMessage(message: SubmittedMessage): Observable<MessageDTO> {
    return this.send(() => {
      this.store.dispatch(ChatsActions.messageOnItsWay(message));
      return this.api.createMessageForChat(message.chatId, toChatMessageCreationDto(message));
    });
  }

  deleteMessage({ chatId, messageId }: MessageAddress): Observable<MessageDTO> {
    return this.send(() => this.api.deleteChatMessage(chatId, messageId));
  }

  addReaction({ chatId, messageId, reaction }: MessageReaction): Observable<unknown> {
    return this.send(() => this.api.addMessageReaction(chatId, messageId, mapReactionTypeToDto(reaction)));
  }

  removeReaction({ chatId, messageId }: MessageAddress): Observable<unknown> {
    return this.send(() => this.api.removeMessageReaction(chatId, messageId));
  }

  private send<Answer>(request: () => Observable<Answer>): Observable<Answer> {
    return this.restored$.pipe(switchMap(request));
  }
}

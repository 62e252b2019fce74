import { makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { provideEffects } from '@ngrx/effects';
import { provideState } from '@ngrx/store';
import { ChatFeedEffects } from './chat-feed.effects';
import { chatFeedFeature } from './chat-feed.reducer';
import { ChatMembersEffects } from './chat-members.effects';
import { ChatsEffects, chatsLife } from './chats.effects';
import { chatsFeature } from './chats.reducer';

export function provideChatsStore(): EnvironmentProviders {
  return makeEnvironmentProviders([
    provideState(chatsFeature),
    provideState(chatFeedFeature),
    provideEffects(chatsLife, ChatsEffects, ChatFeedEffects, ChatMembersEffects),
  ]);
}

import { type Routes } from '@angular/router';
import { MentionsFacade } from '@kavo/content/mentions/mentions.facade';
// With it comes what sends the messages: without a network it could not be fetched any more.
import { ChatsFacade } from '@kavo/store/chats/late-chats';
import { mayLeavePage } from '@kavo/ui/dialogs/ask-before-leaving';
import { chatEnabledGuard, chatExistsGuard } from './chat-guards';
import { MessagesPageComponent } from './messages-page.component';

export const chatsRoutes: Routes = [
  {
    path: '',
    component: MessagesPageComponent,
    canActivate: [chatEnabledGuard],
    // "@" offers the members of the open chat.
    providers: [{ provide: MentionsFacade, useExisting: ChatsFacade }],
    children: [
      {
        path: 'chatwithme/:userId',
        loadComponent: () => import('./chat-with-me.component').then((m) => m.ChatWithMeComponent),
      },
      {
        path: ':id',
        // A new composer would take its time; the page itself forgets the chat before.
        data: { staysForNext: true },
        loadComponent: () => import('./conversation/chat.component').then((m) => m.ChatComponent),
        canActivate: [chatExistsGuard],
        canDeactivate: [mayLeavePage],
      },
    ],
  },
];

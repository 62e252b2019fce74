import { inject, Injectable, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Chat, isGroupChat } from '@kavo/model/chats/chat';
import { type GroupChatInput } from '@kavo/model/chats/chat.requests';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { type Observable, of, switchMap, tap } from 'rxjs';

/**
 * A new group chat: what has been entered, kept while one goes back to the members, and its creation. The chat is made once,
 * also when the answer to the first try gets lost: the next one then finds it. Provided by the dialog that picks the members.
 */
@Injectable()
export class GroupChatCreation {
  readonly name = signal('');
  readonly avatarId = signal<string | undefined>(undefined);
  readonly avatarUrl = signal<string | undefined>(undefined);
  readonly isRunning = signal(false);

  private readonly chats = inject(ChatsFacade);
  private readonly held = toSignal(this.chats.getOrderedChats(), { requireSync: true });
  /** What was held before the first try that has failed. */
  private heldBefore?: Chat[];

  /** Emits the id of the chat. */
  create(memberIds: string[]): Observable<string> {
    const chat = { title: this.name(), avatarId: this.avatarId(), memberIds };
    const held = this.held();
    this.isRunning.set(true);
    return (this.heldBefore && navigator.onLine ? this.chats.reloadChats() : of(null)).pipe(
      switchMap(() => {
        const made = this.findMade(chat);
        return made ? of(made.id) : this.chats.createGroupChat(chat);
      }),
      tap({
        error: () => {
          this.heldBefore ??= held;
          this.isRunning.set(false);
        },
      }),
    );
  }

  private findMade({ title, memberIds }: GroupChatInput): Chat | undefined {
    const { heldBefore } = this;
    return (
      heldBefore &&
      this.held().find(
        (chat) =>
          isGroupChat(chat) &&
          !heldBefore.some(({ id }) => id === chat.id) &&
          chat.title?.trim() === title.trim() &&
          chat.members.length === memberIds.length + 1 &&
          memberIds.every((id) => chat.members.some(({ memberId }) => memberId === id)),
      )
    );
  }
}

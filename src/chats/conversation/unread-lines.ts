import { Injectable } from '@angular/core';

/** How many messages were new to the reader, by the number of the first of them. */
export type NewMessages = ReadonlyMap<number, number>;

/** Where new messages begin. Whoever looks at another chat on the way there finds the line again. */
@Injectable({ providedIn: 'root' })
export class UnreadLines {
  private readonly chats = new Map<string, NewMessages>();

  /** Those that the reader has not come to yet. */
  of(chatId: string): NewMessages {
    return this.chats.get(chatId) ?? new Map();
  }

  add(chatId: string, first: number, count: number): void {
    this.chats.set(chatId, new Map(this.of(chatId)).set(first, count));
  }

  /** Nothing between these messages is new any more. */
  pass(chatId: string, from: number, to: number): void {
    const left = [...this.of(chatId)].filter(([first]) => first < from || first > to);
    this.chats.set(chatId, new Map(left));
  }
}

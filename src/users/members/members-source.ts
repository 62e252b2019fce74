import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type NormalUser } from '@kavo/model/users/user';
import { type TextKey } from '@kavo/translations/text-key';
import { type Observable } from 'rxjs';

/** Somebody in a list of members; without a role in lists that also hold others. */
export type Member = NormalUser & { role?: string };

export interface MembersQuery {
  count: number;
  after?: string | null;
  searchTerm: string;
  /** "ALL" also brings those who are no members. */
  filter: 'MEMBER' | 'ALL';
  adminsFirst: boolean;
}

/** A group or a group chat, as far as its members go. */
export interface MembersSource {
  /** The part of the translation tables whose texts speak of a group or of a chat. */
  texts: 'GROUP' | 'CHAT';
  titleKey: TextKey;
  pickerTitleKey: TextKey;
  /** The role of those who are no administrators. */
  plainRole: string;
  getPage: (query: MembersQuery) => Observable<{ members: Member[]; cursor: CursorDTO }>;
  add: (memberIds: string[]) => Observable<unknown>;
  /** Both fail once the user has been told why. They are tried until `cancelled$` emits. */
  setRole: (memberId: string, role: string, cancelled$: Observable<unknown>) => Observable<unknown>;
  remove: (memberId: string, cancelled$: Observable<unknown>) => Observable<unknown>;
}

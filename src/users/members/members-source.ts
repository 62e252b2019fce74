import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type NormalUser } from '@kavo/model/users/user';
import { type TextKey } from '@kavo/translations/text-key';
import { type Observable } from 'rxjs';

/** Somebody in a list of members. */
export type Member = NormalUser & {
  role?: string;
  /** In lists that also hold others; without it, whoever has a role is a member. */
  isMember?: boolean;
};

export interface MembersQuery {
  count: number;
  after?: string | null;
  searchTerm: string;
  /** "ALL" also brings those who are no members. */
  filter: 'MEMBER' | 'ALL';
  adminsFirst: boolean;
}

/** What people can be added to. */
export interface OpenToPeople {
  /** The part of the translation tables whose texts speak of it. */
  texts: 'GROUP.MEMBERS' | 'CHAT.MEMBERS' | 'TASKS.RECIPIENTS';
  pickerTitleKey: TextKey;
  getPage: (query: MembersQuery) => Observable<{ members: Member[]; cursor: CursorDTO }>;
  add: (memberIds: string[]) => Observable<unknown>;
}

/** A group or a group chat, as far as its members go. */
export interface MembersSource extends OpenToPeople {
  texts: 'GROUP.MEMBERS' | 'CHAT.MEMBERS';
  titleKey: TextKey;
  /** The role of those who are no administrators. */
  plainRole: string;
  /** Both fail once the user has been told why. They are tried until `cancelled$` emits. */
  setRole: (memberId: string, role: string, cancelled$: Observable<unknown>) => Observable<unknown>;
  remove: (memberId: string, cancelled$: Observable<unknown>) => Observable<unknown>;
}

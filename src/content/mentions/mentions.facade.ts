import { type CursorDTO } from '@kavo/core-api/cursor.dto';
import { type User } from '@kavo/model/users/user';
import { type Observable } from 'rxjs';

/** Knows whom one may mention. Each screen that lets people write binds it to a facade of its own. */
export abstract class MentionsFacade {
  /** Gives one page, ordered by first name. */
  abstract getUsersForMentions(query: {
    /** The chat or group whose members are meant; a facade of the whole directory needs none. */
    id?: string;
    count: number;
    after?: string | null;
    searchTerm?: string | null;
    adminsFirst?: boolean;
  }): Observable<{ users: User[]; cursor: CursorDTO }>;
}

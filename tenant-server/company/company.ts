import { type RealTimeUpdate } from '../../src/core-api/real-time-update.dto';
import { Activities } from './activities/activities';
import { Analytics } from './analytics/analytics';
import { Calendar } from './calendar/calendar';
import { Chats } from './chats/chats';
import { Clock } from './clock';
import { Comments } from './comments/comments';
import { Content } from './content/content';
import { demoId } from './demo-id';
import { Files } from './files/files';
import { Groups } from './groups/groups';
import { MenuItems } from './menu-items/menu-items';
import { Bookmarks } from './posts/bookmarks';
import { PostAnswers } from './posts/post-answers';
import { Posts } from './posts/posts';
import { demoPast } from './posts/posts.demo';
import { ReadMarks } from './posts/read-marks';
import { QuietTime } from './quiet-time/quiet-time';
import { Reactions } from './reactions';
import { Searches } from './searches/searches';
import { Tasks } from './tasks/tasks';
import { Translations } from './translations';
import { Users } from './users/users';

/**
 * All that people of the company write and read. Each subject gets the company and reaches the others through it,
 * but not before all of them are there: in its methods, never while it is being built.
 */
export class Company {
  readonly clock = new Clock();
  readonly translations = new Translations(this.clock);
  readonly reactions = new Reactions(this);

  /** What people wrote and read before the company started. */
  readonly past = demoPast(this.clock.now());

  readonly activities = new Activities(this);
  readonly analytics = new Analytics(this);
  readonly bookmarks = new Bookmarks(this);
  readonly calendar = new Calendar(this);
  readonly chats = new Chats(this);
  readonly comments = new Comments(this);
  readonly content = new Content(this);
  readonly files = new Files(this);
  readonly groups = new Groups(this);
  readonly menuItems = new MenuItems(this);
  readonly postAnswers = new PostAnswers(this);
  readonly posts = new Posts(this);
  readonly quietTime = new QuietTime();
  readonly readMarks = new ReadMarks(this);
  readonly searches = new Searches(this);
  readonly tasks = new Tasks(this);
  readonly users = new Users(this);

  /** Whether new things get ids of the company's own, not those that the client has named them by. */
  givesOwnIds = process.env['DEMO_OWN_IDS'] === '1';

  constructor(
    private publish: (userId: string, update: RealTimeUpdate) => void,
    /** Whether somebody has the app open. */
    readonly isThere: (userId: string) => boolean = () => false,
  ) {}

  /**
   * Tells each of these people once, over the live channel. Where they see different things, a function gives
   * everyone's own view, or nothing for those who needn't know. Who made the change belongs in the list too: it may
   * have several devices.
   */
  tell(
    userIds: Iterable<string>,
    update: RealTimeUpdate | ((userId: string) => RealTimeUpdate | undefined),
  ): void {
    for (const userId of new Set(userIds)) {
      const view = typeof update === 'function' ? update(userId) : update;
      if (view) {
        this.publish(userId, view);
      }
    }
  }

  /** Under which id a new thing is kept. */
  idFor(clientContentId: string): string {
    return this.givesOwnIds ? demoId(`own ${clientContentId}`) : clientContentId;
  }

  /** Nothing comes due any more, and requests that are still under way tell nobody. */
  close(): void {
    this.clock.stop();
    this.publish = () => undefined;
  }
}

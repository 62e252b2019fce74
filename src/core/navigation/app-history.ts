import { PathLocationStrategy } from '@angular/common';
import { Injectable } from '@angular/core';

/** An entry of the browser's history, counted from the one in which the app was opened. */
interface Entry {
  index: number;
  /** How many entries below this one show the same page: each lets a step back close something, and leave the page be. */
  spare: number;
}

/** The history of the page alone, without that of the frames in it. */
interface PageHistory {
  readonly currentEntry: { index: number };
  entries(): readonly { key: string; sameDocument: boolean }[];
  traverseTo(key: string): { committed: Promise<unknown>; finished: Promise<unknown> };
}

/** Older browsers have none. */
type WithPageHistory = { navigation?: PageHistory };

/** In milliseconds. */
const LONGEST_WAY_BACK = 500;
const TOUCHES = ['keydown', 'pointerdown', 'touchend'];

/** What lies over the page. A step back closes the top of it. */
interface Cover {
  readonly depth: number;
  leaveTop(): void;
}

/**
 * The browser's history. The browser tells nobody what lies behind a page, and asks nobody before it leaves the app; so
 * the entries are counted here, and whatever opens over a page gets one to spare.
 */
@Injectable({ providedIn: 'root' })
export class AppHistory extends PathLocationStrategy {
  private entry: Entry = { index: 0, spare: 0 };
  /** A step back onto an earlier entry than this one would load the app anew. */
  private oldest?: number;
  /** Of the page on show. When a page changes it, only the newest of its entries in the history gets the new one. */
  private address = location.href;
  /** Since the last step: the browser's own button skips what a page adds to the history untouched. */
  private isTouched = false;
  private cover: Cover = { depth: 0, leaveTop: () => undefined };
  /** Asks whether the page on show may be left, as long as something of it would be lost. */
  private question?: () => Promise<boolean>;
  /** On the way back to a page that was to be left. */
  private isReturning = false;
  private isLeaving = false;

  /** Whether the app has shown another page before this one. */
  get hasPageBehind(): boolean {
    return this.page > 0;
  }

  /** The place of the page among all that the app has shown in this tab. */
  get page(): number {
    return pageOf(this.entry);
  }

  /** Whether a step back does anything in the app. */
  get canGoBack(): boolean {
    return this.cover.depth > 0 || this.hasPageBehind;
  }

  /** For the page on show. Without a question anybody may leave it. */
  setQuestion(question?: () => Promise<boolean>): void {
    this.question = question;
  }

  /** Asks the question, if there is one. Steps through the history do so by themselves, all other ways to a page call this. */
  async mayLeavePage(): Promise<boolean> {
    return (await this.question?.()) ?? true;
  }

  setCover(cover: Cover): void {
    this.cover = cover;
    const onTouch = (event: Event) => {
      // Browsers don't count this key as a use of the page.
      if ((event as KeyboardEvent).key !== 'Escape') {
        this.isTouched = true;
        this.makeRoom();
      }
    };
    TOUCHES.forEach((name) => addEventListener(name, onTouch, { capture: true, passive: true }));
  }

  /**
   * Makes room for a step back in front of everything that lies over the page, and of the question that the top of it may
   * ask then; after a reload also in front of what lay there before.
   */
  makeRoom(): void {
    const { depth } = this.cover;
    const wanted = depth && this.isTouched ? depth + 1 : Math.min(1, depth || this.entry.spare);
    while (Math.min(this.entry.spare, this.entry.index - (this.oldest ?? 0)) < wanted) {
      this.entry = { index: this.entry.index + 1, spare: this.entry.spare + 1 };
      history.pushState({ ...(history.state as object | null), ...this.entry }, '');
    }
  }

  /**
   * To the page before this one, whatever lies over it. False where the step has only turned a page in a frame, of which
   * older browsers tell nobody.
   */
  leavePage(): Promise<boolean> {
    const steps = 1 + this.entry.spare;
    const { navigation } = window as WithPageHistory;
    const before = navigation?.entries()[navigation.currentEntry.index - steps];
    this.isLeaving = true;
    return new Promise((resolve) => {
      addEventListener('popstate', () => resolve(true), { once: true });
      if (navigation && before) {
        const { committed, finished } = navigation.traverseTo(before.key);
        // Somebody else has led away from the page meanwhile.
        const onOvertaken = () => {
          this.isLeaving = false;
          resolve(true);
        };
        committed.catch(onOvertaken);
        finished.catch(onOvertaken);
      } else {
        history.go(-steps);
        setTimeout(() => resolve(false), LONGEST_WAY_BACK);
      }
    });
  }

  override onPopState(tellRouter: (event: PopStateEvent) => void): void {
    super.onPopState((event) => {
      if (event.type !== 'popstate' || this.isForPage()) {
        tellRouter(event as PopStateEvent);
      }
    });
  }

  override pushState(state: unknown, title: string, url: string, queryParams: string): void {
    this.entry = { index: this.entry.index + 1, spare: 0 };
    super.pushState({ ...(state as object | null), ...this.entry }, title, url, queryParams);
    this.address = location.href;
  }

  override replaceState(state: unknown, title: string, url: string, queryParams: string): void {
    if (this.oldest === undefined) {
      // The app shows its first page. Any earlier, the sign-in may not have given the entry back.
      this.entry = readEntry() ?? this.entry;
      this.oldest = this.entry.index - countStepsWithoutLoad();
    }
    // Where there was no way back, the address is changed instead.
    this.isLeaving = false;
    super.replaceState({ ...(state as object | null), ...this.entry }, title, url, queryParams);
    this.address = location.href;
    this.makeRoom();
  }

  /** Called at every step through the history: whether it leads to another page. */
  private isForPage(): boolean {
    const from = this.entry;
    const to = (this.entry = readEntry() ?? addToEntry({ index: from.index + 1, spare: 0 }));
    // The app still runs, so this browser does not load anew what lies behind a reload.
    this.oldest = Math.min(this.oldest ?? to.index, pageOf(to));
    const { isLeaving, isReturning } = this;
    this.isLeaving = this.isReturning = this.isTouched = false;
    if (isReturning) {
      this.closeTop();
      return false;
    }
    if (pageOf(from) !== pageOf(to)) {
      if (isLeaving || (this.cover.depth === 0 && !this.question)) {
        this.address = location.href;
        // Something may still lie over the page.
        this.makeRoom();
        return true;
      }
      // Somebody has jumped over several pages, or would lose something with this one.
      this.isReturning = true;
      history.go(from.index - to.index);
      return false;
    }
    if (location.href !== this.address) {
      history.replaceState(history.state, '', this.address);
    }
    if (to.index < from.index) {
      if (this.cover.depth > 0) {
        this.closeTop();
      } else {
        // What this entry was made for is closed already, so the step goes on to the page before. Behind the first page
        // there may be none, and browsers ignore steps that lead too far: there it ends at that page's own entry.
        history.go(-(this.hasPageBehind ? to.spare + 1 : to.spare || 1));
      }
    }
    return false;
  }

  private closeTop(): void {
    if (this.cover.depth > 0) {
      this.cover.leaveTop();
    } else {
      void this.mayLeavePage().then((may) => may && this.leavePage());
    }
    this.makeRoom();
  }
}

const pageOf = ({ index, spare }: Entry) => index - spare;

/** After a reload, or on the way back from another document; older browsers don't tell. */
function countStepsWithoutLoad(): number {
  const { navigation } = window as WithPageHistory;
  const behind = navigation?.entries().slice(0, navigation.currentEntry.index) ?? [];
  return behind.filter(({ sameDocument }) => sameDocument).length;
}

function readEntry(): Entry | undefined {
  const { index, spare = 0 } = (history.state ?? {}) as Partial<Entry>;
  return index === undefined ? undefined : { index, spare };
}

/** One that the browser has made by itself, for a part of the page. */
function addToEntry(entry: Entry): Entry {
  history.replaceState({ ...(history.state as object | null), ...entry }, '');
  return entry;
}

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
  entries(): readonly { key: string }[];
  traverseTo(key: string): unknown;
}

/** In milliseconds. */
const LONGEST_WAY_BACK = 500;

/** What lies over the page. A step back closes the top of it. */
export interface Cover {
  readonly depth: number;
  leaveTop(): void;
}

/**
 * The browser's history. The browser tells nobody what lies behind a page, and asks nobody before it leaves the app; so
 * the entries are counted here, and whatever opens over a page gets one to spare.
 */
@Injectable({ providedIn: 'root' })
export class AppHistory extends PathLocationStrategy {
  private entry = readEntry();
  private cover: Cover = { depth: 0, leaveTop: () => undefined };
  /** On the way back to a page that was to be left. */
  private isReturning = false;
  private isLeaving = false;

  /** Whether the app has shown another page before this one. */
  get hasPageBehind(): boolean {
    return this.entry.index > this.entry.spare;
  }

  /** Whether a step back does anything in the app. */
  get canGoBack(): boolean {
    return this.cover.depth > 0 || this.hasPageBehind;
  }

  setCover(cover: Cover): void {
    this.cover = cover;
  }

  /** Makes room for a step back in front of everything that lies over the page. */
  makeRoom(): void {
    while (this.entry.spare < this.cover.depth) {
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
    const { navigation } = window as { navigation?: PageHistory };
    const before = navigation?.entries()[navigation.currentEntry.index - steps];
    this.isLeaving = true;
    return new Promise((resolve) => {
      addEventListener('popstate', () => resolve(true), { once: true });
      if (navigation && before) {
        navigation.traverseTo(before.key);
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
  }

  override replaceState(state: unknown, title: string, url: string, queryParams: string): void {
    // Where there was no way back, the address is changed instead.
    this.isLeaving = false;
    super.replaceState({ ...(state as object | null), ...this.entry }, title, url, queryParams);
  }

  /** Called at every step through the history: whether it leads to another page. */
  private isForPage(): boolean {
    const from = this.entry;
    const to = (this.entry = readEntry());
    const isLeaving = this.isLeaving;
    this.isLeaving = false;
    if (this.isReturning) {
      this.isReturning = false;
      this.closeTop();
      return false;
    }
    const isSamePage = from.index - from.spare === to.index - to.spare;
    if (isLeaving || (!isSamePage && this.cover.depth === 0)) {
      return true;
    }
    if (!isSamePage) {
      // Somebody has jumped over several pages.
      this.isReturning = true;
      history.go(from.index - to.index);
      return false;
    }
    if (to.index < from.index) {
      if (this.cover.depth > 0) {
        this.closeTop();
      } else {
        // What lay over the page was closed otherwise.
        history.go(-1 - to.spare);
      }
    }
    // The addresses of both may differ in their queries.
    return true;
  }

  private closeTop(): void {
    this.cover.leaveTop();
    // It may have opened a question instead.
    this.makeRoom();
  }
}

function readEntry(): Entry {
  const { index = 0, spare = 0 } = (history.state ?? {}) as Partial<Entry>;
  return { index, spare };
}

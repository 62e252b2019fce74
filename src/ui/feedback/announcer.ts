import { Injectable } from '@angular/core';

/** In milliseconds: long enough for every screen reader, and nobody comes upon it later. */
const HELD_FOR = 5000;

/**
 * Tells those who can't see it what has just happened, in the one region that is read out. Whoever may have something to tell
 * injects it before: a region that comes with its text is not read.
 */
@Injectable({ providedIn: 'root' })
export class Announcer {
  private readonly region = document.createElement('div');

  constructor() {
    this.region.className = 'sr';
    this.region.role = 'status';
    // One text after the other, not all of them for each.
    this.region.ariaAtomic = 'false';
    // The kit's dialogs hide from screen readers what has no such mark.
    this.region.ariaLive = 'polite';
    // Below the page it would make that higher than the window, which then gets a scrollbar.
    document.body.prepend(this.region);
  }

  tell(text: string): void {
    const message = document.createElement('p');
    message.textContent = text;
    this.region.append(message);
    setTimeout(() => message.remove(), HELD_FOR);
  }
}

import { inject, Injectable, signal } from '@angular/core';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { firstValueFrom } from 'rxjs';
import { type OpenDialog } from './dialog-reference';
import { LastInput } from './last-input';
import { FocusPlace } from '../focus/focus-place';

/**
 * What lies over the page: dialogs, sheets, menus, the panels of fields. The top one has the focus and gets the Escape
 * key and every step back; nothing below it can be reached.
 */
@Injectable({ providedIn: 'root' })
export class Layers {
  /** The newest last, each from the call that opens it. */
  readonly open: OpenDialog[] = [];
  /** Nobody sees all of the page below. */
  readonly isPageCovered = signal(false);

  private readonly history = inject(AppHistory);
  private readonly input = inject(LastInput);
  private readonly panels = new Map<OpenDialog, HTMLElement>();
  private page?: HTMLElement;

  constructor() {
    const { open } = this;
    this.history.setCover({
      get depth() {
        return open.length;
      },
      leaveTop: () => {
        const top = open.at(-1);
        if (top && !top.isPermanent) {
          top.leave();
        }
      },
    });
    // It drops the suggestions for a word that is being composed, as in Chinese, and closes nothing.
    const isForSuggestions = ({ key, isComposing }: KeyboardEvent) => key === 'Escape' && isComposing;
    addEventListener('keydown', (event) => isForSuggestions(event) && event.stopPropagation(), {
      capture: true,
    });
    // Whatever has a use of its own for the key lies further in, and pages listen further out.
    document.body.addEventListener('keydown', (event) => this.onKey(event));
  }

  /** What the layers lie over. */
  setPage(page: HTMLElement): void {
    this.page = page;
  }

  /** What it was opened from gets the focus back; nothing where the page leads the focus on by itself. */
  add(layer: OpenDialog, openedFrom: Element | null = document.activeElement): void {
    const opener = new FocusPlace(openedFrom);
    this.open.push(layer);
    this.input.noteNewPlace();
    this.history.makeRoom();
    layer.afterClosed().subscribe(() => {
      this.open.splice(this.open.indexOf(layer), 1);
      this.input.noteNewPlace();
      this.panels.delete(layer);
      this.separate();
      if (!opener.takeFocus()) {
        this.topPanel()?.querySelector<HTMLElement>('[role=dialog]')?.focus({ preventScroll: true });
      }
    });
  }

  /** Covers the page with the layer's panel. One that lies in the page itself has none: all beside it stays in reach. */
  show(layer: OpenDialog, panel: HTMLElement): void {
    if (this.open.includes(layer)) {
      this.panels.set(layer, panel);
      this.separate();
    }
  }

  /** Leaves all of them, from the top; false where somebody was asked and stays. */
  async leaveAll(): Promise<boolean> {
    for (let top = this.open.at(-1); top && !top.isPermanent; top = this.open.at(-1)) {
      top.leave();
      const question = this.open.at(-1);
      if (question && this.open.includes(top)) {
        await firstValueFrom(question.afterClosed());
        if (this.open.includes(top)) {
          return false;
        }
      }
    }
    return true;
  }

  private onKey(event: KeyboardEvent): void {
    const top = this.open.at(-1);
    if (top && event.key === 'Escape' && !event.defaultPrevented) {
      event.preventDefault();
      if (!top.disableClose) {
        top.leave();
      }
    }
  }

  private separate(): void {
    const top = this.topPanel();
    this.panels.forEach((panel) => (panel.inert = panel !== top));
    this.isPageCovered.set(!!top);
    if (this.page) {
      this.page.inert = !!top;
      // Some screen readers know only this.
      this.page.ariaHidden = top ? 'true' : null;
    }
  }

  private topPanel(): HTMLElement | undefined {
    return this.open.map((layer) => this.panels.get(layer)).findLast(Boolean);
  }
}

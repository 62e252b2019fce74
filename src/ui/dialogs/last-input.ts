import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';

const ACTING_KEYS = ['Enter', ' '];

/**
 * What was clicked or pressed last. The second click of a double click and a key that is held mean what was there at first, not
 * what has come into its place: a question is not answered by the click or key that has raised it.
 */
@Injectable({ providedIn: 'root' })
export class LastInput {
  private readonly router = inject(Router);
  /** Since then, a layer has come or gone. */
  private hasChanged = false;
  /** The page at that time. */
  private path = location.pathname;
  private pressedAt?: EventTarget | null;
  /** The last one that was not dropped. */
  private click?: Event;

  constructor() {
    addEventListener('click', (event) => this.onClick(event), { capture: true });
    addEventListener('keydown', (event) => this.onKey(event), { capture: true });
  }

  /** A layer has come or gone. */
  noteNewPlace(): void {
    this.hasChanged = true;
  }

  /**
   * For what opens only once its code is there: tells whether somebody who has asked for it by a click went to another page
   * since, by another click. What the app opens by itself is meant for every page.
   */
  followClick(): () => boolean {
    const { click } = this;
    const path = location.pathname;
    // Otherwise its listeners have long been called.
    const isAskedFor = !!click?.eventPhase;
    const hasLeft = () => location.pathname !== path || !!this.router.currentNavigation();
    return () => isAskedFor && this.click !== click && hasLeft();
  }

  private onClick(event: MouseEvent): void {
    const isMeant = event.detail < 2 || !this.isElsewhere() || this.leadsOn(event);
    if (isMeant) {
      this.click = event;
    } else {
      drop(event);
    }
    this.remember();
  }

  /**
   * People click quickly on the arrow back to get as many pages further. And they click on what they see beside an open menu:
   * once more where that has only closed the menu.
   */
  private leadsOn(event: Event): boolean {
    return (
      isOn('.cdk-overlay-transparent-backdrop', this.click) ||
      (isOn('.step-back', this.click) && isOn('.step-back', event))
    );
  }

  private onKey(event: KeyboardEvent): void {
    // What a button gives the focus to, such as the field with a draft, is not pressed by the key that has pressed the button.
    const isPassedOn = ACTING_KEYS.includes(event.key) && event.target !== this.pressedAt;
    if (event.repeat && (isPassedOn || this.isElsewhere())) {
      // It comes again until the key is let go.
      drop(event);
    } else {
      this.remember();
      this.pressedAt = event.target;
    }
  }

  private isElsewhere(): boolean {
    return this.hasChanged || location.pathname !== this.path;
  }

  private remember(): void {
    this.hasChanged = false;
    this.path = location.pathname;
  }
}

function isOn(selector: string, click?: Event): boolean {
  return !!(click?.target as Element | undefined)?.closest?.(selector);
}

function drop(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

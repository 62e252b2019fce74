import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { SecondClicks } from 'vorno-design-system/layers/second-clicks';

const ACTING_KEYS = ['Enter', ' '];

/**
 * What was clicked or pressed last. The second click of a double click and a key that is held mean what was there at first, not
 * what has come into its place: a question is not answered by the click or key that has raised it.
 */
@Injectable({ providedIn: 'root' })
export class LastInput {
  private readonly router = inject(Router);
  private readonly secondClicks = new SecondClicks();
  /** How often something new has come at the same address. */
  private changes = 0;
  /** What was there when a click was meant last, and when a key was pressed. */
  private clickedPlace?: string;
  private pressedPlace?: string;
  private pressedAt?: EventTarget | null;
  /** The last one that was not dropped. */
  private click?: Event;

  constructor() {
    addEventListener('click', (event) => this.onClick(event), { capture: true });
    addEventListener('keydown', (event) => this.onKey(event), { capture: true });
  }

  /** A layer has come or gone, or a page shows something else at the same address. */
  noteNewPlace(): void {
    this.changes++;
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
    const isElsewhere = this.clickedPlace !== this.place;
    if (this.secondClicks.isSecond(event) && isElsewhere && !this.leadsOn(event)) {
      drop(event);
    } else {
      this.click = event;
      this.clickedPlace = this.place;
    }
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
    if (event.repeat && (isPassedOn || this.pressedPlace !== this.place)) {
      // It comes again until the key is let go.
      drop(event);
    } else {
      this.pressedPlace = this.place;
      this.pressedAt = event.target;
    }
  }

  private get place(): string {
    return `${this.changes}${location.pathname}`;
  }
}

function isOn(selector: string, click?: Event): boolean {
  return !!(click?.target as Element | undefined)?.closest?.(selector);
}

function drop(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}

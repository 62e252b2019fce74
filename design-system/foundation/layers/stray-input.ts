import { SecondClicks } from './second-clicks';

/** The other keys may go on while they are held: whoever tabs through a form passes by its menus. */
const ACTING_KEYS = ['Enter', ' ', 'Escape'];

/**
 * Somebody double-clicks on "Delete". The first click opens a question whose own "Delete" lies in the same place, and the second
 * one would answer it unseen. So would Enter, held a moment too long. Both mean what was there at first: they are dropped until
 * something else is clicked or pressed.
 */
export class StrayInput {
  /** The last ones that were not dropped. */
  protected click?: MouseEvent;
  protected pressedAt?: EventTarget;

  private readonly secondClicks = new SecondClicks();
  private clickedPlace?: string;
  private pressedPlace?: string;
  private newPlaces = 0;
  private newPanels = 0;

  constructor() {
    addEventListener('click', (event) => this.onClick(event), { capture: true });
    addEventListener('keydown', (event) => this.onKey(event), { capture: true });
  }

  /** Called when a layer comes or goes. */
  noteNewPlace(): void {
    this.newPlaces++;
  }

  /** The same for what leaves the page beside it to the pointer: there, one may click on as quickly as one likes. */
  noteNewPanel(): void {
    this.newPanels++;
  }

  /** What is on another page is new, too. */
  protected page(): string {
    return '';
  }

  /** Whether a second click means what is there by now. */
  protected leadsOn(_second: MouseEvent): boolean {
    return false;
  }

  /** Whether a held key means something else, although nothing new has come. */
  protected isPassedOn(_held: KeyboardEvent): boolean {
    return false;
  }

  private onClick(event: MouseEvent) {
    const place = `${this.newPlaces} ${this.page()}`;
    if (this.secondClicks.isSecond(event) && place !== this.clickedPlace && !this.leadsOn(event)) {
      drop(event);
    } else {
      this.click = event;
      this.clickedPlace = place;
    }
  }

  private onKey(event: KeyboardEvent) {
    if (!ACTING_KEYS.includes(event.key)) {
      return;
    }
    const place = `${this.newPlaces} ${this.newPanels} ${this.page()}`;
    if (event.repeat && (place !== this.pressedPlace || this.isPassedOn(event))) {
      // It comes again until the key is let go.
      drop(event);
    } else {
      this.pressedAt = event.target ?? undefined;
      this.pressedPlace = place;
    }
  }
}

function drop(event: Event) {
  event.preventDefault();
  event.stopImmediatePropagation();
}

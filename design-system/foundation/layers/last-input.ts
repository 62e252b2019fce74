import { SecondClicks } from './second-clicks';

/** The other keys may go on while they are held: whoever tabs through a form passes by its menus. */
const ACTING_KEYS = ['Enter', ' ', 'Escape'];

const secondClicks = new SecondClicks();
/** Whether something else has come since the last click, or the last key, that was meant. */
let isNewToClicks = false;
let isNewToKeys = false;

/**
 * Called when a layer comes or goes. The second click of a double click and a key that is held mean what was there at first,
 * not what has come into its place: they are dropped until something else is clicked or pressed.
 */
export function noteNewPlace(): void {
  isNewToClicks = true;
  isNewToKeys = true;
}

/** The same for what leaves the page beside it to the pointer: there, one may click on as quickly as one likes. */
export function noteNewPanel(): void {
  isNewToKeys = true;
}

addEventListener(
  'click',
  (event) => {
    if (secondClicks.isSecond(event) && isNewToClicks) {
      drop(event);
    } else {
      isNewToClicks = false;
    }
  },
  { capture: true },
);

addEventListener(
  'keydown',
  (event) => {
    if (!ACTING_KEYS.includes(event.key)) {
      return;
    }
    if (event.repeat && isNewToKeys) {
      drop(event);
    } else {
      isNewToKeys = false;
    }
  },
  { capture: true },
);

function drop(event: Event) {
  event.preventDefault();
  event.stopImmediatePropagation();
}

/*
 * Serves the small HTML pages that menu entries open in a frame: the canteen's week and the text
 * behind each door of the calendar. Both are put together at the request from constants, without
 * looking at the company or at who asks.
 */
import { refuseUnless } from '../../http/answer';
import { page } from '../../http/page';
import { routes } from '../../http/routes';
import { adventTreats } from './menu-items.demo';

/**
 * For each day the meatless dish comes first; the page takes the pair apart by position.
 */
const dishes = {
  Monday: ['Lentil soup with vinegar', 'Fish fingers, potato salad'],
  Tuesday: ['Menemen with flat bread', 'Goulash, red cabbage'],
  Wednesday: ['Pierogi with mushrooms', 'Chicken in lemon, rice'],
  Thursday: ['Leftovers, but better', 'Moussaka'],
  Friday: ['Pancakes', 'Pancakes with bacon'],
};

/** Pages of the company to which the menu leads. Frames send no token, so everybody may read them. */
export const menuItemPages = routes({
  'GET /pages/canteen.html': () =>
    page(
      'What’s for lunch',
      Object.entries(dishes)
        .map(([day, [meatless, other]]) => `<p><b>${day}</b><br />${meatless}<br />${other}</p>`)
        .join(''),
    ),
  'GET /pages/advent/{day}': ({ params }) => {
    // Doors count from 1, the list from 0. Door 0, door 25 and a word instead of a number all find
    // undefined here, which becomes the 404 below.
    const treat = adventTreats[Number(params.day) - 1];
    refuseUnless(treat, 404, `There is no door ${params.day}`);
    return page(`December ${params.day}`, `<p>${treat}</p>`);
  },
});

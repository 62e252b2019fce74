/*
 * Checks the built icon elements in a real browser, through the picture in their shadow root. The
 * first tests take a few icons and look at what is loaded, how the picture follows the size, and
 * how it grows with the text. The later ones go through a table of extents and one of fill rules,
 * where a drawing that moved, or gained or lost a path, shows up. Measures from `getBBox` are in
 * units of the `viewBox`, those from `getBoundingClientRect` in pixels of the page.
 */
import { expect, it, onTestFinished } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../testing/render';

const svgOf = (icon: Element) => icon.shadowRoot!.querySelector('svg')!;

it('loads one file for the one icon of a page', async () => {
  // What was loaded before this point would otherwise count as well.
  performance.clearResourceTimings();
  await render('<vorno-icon-check-circle></vorno-icon-check-circle>');

  const files = performance.getEntriesByType('resource').map(({ name }) => name);
  // The whole list is compared, so a second file from `dist`, such as a module shared between
  // icons, fails the test.
  expect(files.filter((file) => file.includes('/dist/'))).toEqual([
    expect.stringContaining('vorno-icon-check-circle'),
  ]);
});

// Size, grid and number of paths. 20 has no grid of its own and scales the one of 24 through the
// `viewBox`. 32 is not among the sizes that are drawn, so its picture keeps its attributes but
// stays empty.
it.each([
  [16, 16, 1],
  [20, 24, 1],
  [24, 24, 1],
  [28, 28, 1],
  [32, 32, 0],
])('draws an icon of size %i on the grid of %i', async (size, grid, paths) => {
  // Starts at 16 and changes the size afterwards, so that the rows with another size also prove
  // that the element draws itself again.
  const icon = await render('<vorno-icon-check-circle size="16"></vorno-icon-check-circle>');
  icon.setAttribute('size', `${size}`);

  // The element renders some time after its attribute has changed, hence the polling. The order of
  // the attributes is compared, too.
  await expect
    .poll(() => [...svgOf(icon).attributes].map(({ name, value }) => [name, value]))
    .toEqual([
      ['class', `vorno-icon vorno-icon--size-${size}`],
      ['fill', 'none'],
      ['height', `${size}`],
      ['part', 'icon'],
      ['viewBox', `0 0 ${grid} ${grid}`],
      ['width', `${size}`],
      ['xmlns', 'http://www.w3.org/2000/svg'],
    ]);
  expect(svgOf(icon).children).toHaveLength(paths);
  // The circle reaches from 2 to 22, which is 20 of 24 units. On the grid of 16 that makes 13.33
  // and on that of 28 it makes 23.33; without paths the box has no width, and the factor 0 expects
  // just that.
  expect(svgOf(icon).getBBox().width).toBeCloseTo((grid / 24) * 20 * paths, 2);
});

it('grows with the text, on a phone less than it', async () => {
  const icon = await render('<vorno-icon-check-circle></vorno-icon-check-circle>');
  document.documentElement.style.fontSize = '200%';
  // Runs even when an expectation fails, so that the doubled text does not reach the tests that
  // follow.
  onTestFinished(() => void document.documentElement.style.removeProperty('font-size'));
  const widths = [];
  for (const width of [1280, 320]) {
    await page.viewport(width, 600);
    widths.push(svgOf(icon).getBoundingClientRect().width);
  }
  // The default size of 24 doubles to 48 on the wide page. At 320 pixels it grows only by about
  // 1.28, and 30.7 is met within 0.05.
  expect(widths).toEqual([48, expect.closeTo(30.7, 1)]);
});

it('draws the folder lower at 16 pixels', async () => {
  const icon = await render('<vorno-icon-folder size="16"></vorno-icon-folder>');
  // Scaled down from the grid of 24, the top at 4 would come to 2.67. Getting 3.48 proves that the
  // separate small drawing is in use.
  expect(svgOf(icon).getBBox().y).toBeCloseTo(3.48, 2);
});

/** Left, top, right and bottom on the grid of 24, and the number of paths where it is more than one. */
const extents: Record<string, [number, number, number, number, number?]> = {
  'arrow-downward': [4.4, 4, 19.6, 19.57],
  'arrow-upward': [4.4, 4.43, 19.6, 20],
  'arrow-left': [4.43, 4.4, 20, 19.6],
  'arrow-right': [4, 4.4, 19.57, 19.6],
  'arrow-right-small': [9.7, 8.41, 14.3, 15.59],
  'arrow-back': [7, 4, 16, 20],
  'arrow-forward': [8, 4, 17, 20],
  'double-arrow-right': [5.84, 6.42, 19, 17.58],
  'double-arrow-left': [5, 6.42, 18.16, 17.58],
  'chevron-left': [8.27, 6.28, 15.12, 17.73],
  'chevron-right': [8.27, 6.28, 15.12, 17.73],
  'expand-more': [6.26, 8.24, 17.73, 15.07],
  'expand-less': [6.27, 8.25, 17.74, 15.1],
  'open-in-new': [2.8, 2.8, 21.2, 21.2],
  sync: [4.27, 3.39, 19.73, 20.63],
  logout: [2.73, 2.8, 20.8, 21.2],
  add: [4.85, 4.85, 19.15, 19.15],
  remove: [4.85, 10.85, 19.15, 13.15],
  close: [5.27, 5.28, 18.73, 18.73],
  'close-small': [6.07, 6.07, 17.93, 17.92],
  cancel: [2, 2, 22, 22],
  check: [4.14, 6.25, 19.85, 17.73],
  'check-small': [5.12, 6.94, 19.06, 17.94],
  'check-strong': [4, 6, 20, 18.5],
  'check-circle': [2, 2, 22, 22],
  edit: [3, 3, 21, 21],
  delete: [5, 3, 19, 21, 2],
  search: [2.83, 2.85, 20.73, 20.75],
  'search-strong': [2.23, 2.42, 21.14, 21.3],
  filter: [3, 6, 21, 18],
  'more-horizontal': [3.73, 9.9, 20.27, 14.1],
  'more-vertikal': [9.9, 3.73, 14.1, 20.27],
  'drag-handle': [7.5, 4.5, 16.5, 19.5],
  copy: [3, 2, 20, 22],
  'file-copy': [2, 1, 21, 23],
  file: [4, 2, 20, 22],
  description: [4, 2, 20, 22],
  'folder-shared': [2, 4, 22, 20],
  folder: [2, 4, 22, 20],
  attachment: [3.06, 2.5, 20.01, 21.01],
  link: [3.27, 3.27, 20.73, 20.73],
  download: [3.6, 3.45, 20.38, 20.38],
  'cloud-upload': [1, 4, 23, 20],
  print: [1.8, 2.8, 22.2, 21.3],
  inventory: [2, 2, 22, 22],
  bookmark: [5, 3, 19, 20.48],
  menu: [3, 6, 21, 18],
  'menu-filled': [3.5, 3.5, 20.5, 20.5, 4],
  'menu-outlined': [3.5, 3.5, 20.5, 20.5, 4],
  'menu-book': [1, 4, 23, 19.48],
  column: [2, 4, 22, 20],
  fullscreen: [4.78, 4.78, 19.23, 19.23],
  'fullscreen-exit': [4.78, 4.78, 19.23, 19.23],
  visibility: [1, 4.5, 23, 19.5],
  'visibility-off': [1, 2.84, 23, 21.16],
  mail: [2, 4, 22, 20],
  message: [2, 2, 22, 20.61],
  'chat-bubble': [3, 3, 21, 21.44],
  comment: [2, 2, 22, 21.29, 2],
  'chats-outlined': [3, 3, 21, 21, 3],
  'chats-filled': [3, 3, 21, 21],
  send: [3, 4.49, 20.43, 19.51],
  mention: [1.83, 1.83, 22.18, 22.18],
  recieved: [1.44, 6.44, 23.06, 17.38, 2],
  phone: [3.02, 3.02, 20.98, 20.98],
  like: [2, 1.61, 23, 21, 2],
  'news-outlined': [3, 3, 21, 21, 3],
  'news-filled': [3, 3, 21, 21],
  poll: [3, 3, 21, 21],
  notifications: [4.41, 2.25, 19.59, 21.75],
  'notifications-active': [2.13, 2.25, 21.87, 21.75],
  'notifications-off': [3.3, 2.25, 20.7, 21.75],
  info: [2, 2, 22, 22],
  help: [2, 2, 22, 22],
  error: [2, 2, 22, 22],
  warning: [1.74, 3, 22.26, 21],
  block: [2, 2, 22, 22],
  lock: [4, 1.5, 20, 22.5],
  'emoji-mood': [1.8, 1.8, 22.2, 22.2],
  'emoji-satisfied': [1.8, 1.8, 22.2, 22.2],
  person: [4, 4, 20, 20],
  'person-off': [2.51, 2.51, 21.49, 21.49],
  'people-alt': [1, 4, 23, 20, 4],
  groups: [0, 6, 24, 18],
  'groups-custom': [2, 4.5, 22, 19.5, 6],
  'groups-filled': [2, 4.5, 22, 19.5, 6],
  'groups-outlined': [2, 4.5, 22, 19.5, 6],
  'user-assign': [1, 4, 23, 20],
  'group-assign': [0, 5, 24, 18],
  'time-outlined': [1.8, 1.8, 22.2, 22.2],
  'time-filled': [2, 2, 22, 22],
  today: [3, 2, 21, 22],
  'date-range': [3, 2, 21, 22],
  'tasks-outlined': [3, 3, 21, 21, 2],
  'tasks-filled': [3, 3, 21, 21],
  image: [3, 3, 21, 21],
  'add-photo': [1, 2, 23, 22],
  'video-camera': [2, 4, 22, 20],
  settings: [2.28, 2, 21.72, 22],
  'manage-accounts': [2.15, 3.5, 21.85, 20.5, 3],
  'admin-panel-settings': [3, 3.09, 21, 20.91, 2],
};

// A new icon is checked here only once it has a row in the table above.
it('draws every icon in its place on the grid', async () => {
  // Rows without a fifth number expect a single path.
  for (const [name, [left, top, right, bottom, paths = 1]] of Object.entries(extents)) {
    const svg = svgOf(await render(`<vorno-icon-${name}></vorno-icon-${name}>`));
    const { x, y, width, height } = svg.getBBox();
    // The box gives its width and height, while the table has the right and bottom edges: `add`
    // starts at 4.85 and is 14.3 wide, so it ends at 19.15.
    const differences = [x - left, y - top, x + width - right, y + height - bottom].map(Math.abs);
    // The largest of the four differences decides, and the name tells which icon failed. The table
    // is rounded to two decimals, so the limit leaves a little room.
    expect(Math.max(...differences), name).toBeLessThan(0.031);
    expect(svg.querySelectorAll(':scope > path'), name).toHaveLength(paths);
  }
});

// One entry for each path, in the order of drawing. `null` stands for a path without the
// attribute, which is filled by the default rule, nonzero.
it.each([
  ['check-strong', ['evenodd']],
  ['people-alt', ['evenodd', null, 'evenodd', 'evenodd']],
  ['tasks-filled', ['evenodd']],
  ['tasks-outlined', [null, 'evenodd']],
])('gives the paths of %s their fill rules', async (name, rules) => {
  const icon = await render(`<vorno-icon-${name}></vorno-icon-${name}>`);
  // Both attributes have to name the same rule, or both be absent.
  for (const attribute of ['fill-rule', 'clip-rule']) {
    expect([...svgOf(icon).children].map((path) => path.getAttribute(attribute))).toEqual(rules);
  }
});

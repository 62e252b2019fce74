/*
 * Checks which CSS background the pipe gives for plain entries, pictures and advent doors. Each
 * row of the table goes through the real mapper and then the pipe, and its result is matched as
 * text.
 */
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { toMenuItemBackgroundFile } from '@kavo/model/menu-items/menu-item.mapper';
import { BackgroundImageStylePipe } from './background-image-style.pipe';

// The start dates carry no zone and are read as local time, so the door is number 24 wherever the
// test runs.
it.each([
  ['a plain entry', false, 'whiteTextBlackGradient', undefined, /^undefined$/],
  [
    'a picture under white text',
    true,
    'whiteTextBlackGradient',
    undefined,
    /0\.8\)\), url\("\/media\/.*288"\)$/,
  ],
  ['a picture as it is', true, 'whiteTextNoGradient', undefined, /^url\("\/media\/general\/f\?width=288"\)$/],
  ['a picture under black text', true, 'blackTextNoGradient', undefined, /^url\(/],
  [
    'a door',
    false,
    'blackTextNoGradient',
    '2026-12-24T00:00:00',
    /0\.2\)\), url\(".*\/advent-day-24\.png"\)$/,
  ],
  ['a door with a picture', true, 'blackTextNoGradient', '2026-12-24T00:00:00', /0\.2\)\), url\("\/media/],
] as [string, boolean, MenuItem['textStyle'], string | undefined, RegExp][])(
  'the background of %s',
  (_, hasPicture, textStyle, startDate, expected) => {
    const backgroundFile = toMenuItemBackgroundFile(hasPicture ? 'f' : undefined);
    const style = new BackgroundImageStylePipe().transform({ backgroundFile, textStyle }, startDate);
    // String() turns a missing background into the text "undefined", which the first row expects.
    expect(String(style)).toMatch(expected);
  },
);

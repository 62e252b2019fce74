/*
 * Checks that bare text beside a list passes without a warning, while a foreign element such as p
 * brings one.
 */
import { expect, it, vi } from 'vitest';
import { render } from '../../testing/render';

it.each([
  ['some text<ul><li>a</li></ul>', 0],
  ['<ul><li>a</li></ul><p>b</p>', 1],
])('with %s warns %i times', async (content, times) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  await render(`<vorno-list>${content}</vorno-list>`);
  expect(warn).toHaveBeenCalledTimes(times);
});

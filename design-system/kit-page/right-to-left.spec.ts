import { afterEach, beforeEach, expect, it } from 'vitest';
import { page } from 'vitest/browser';
import { render } from '../testing/render';

beforeEach(() => void (document.documentElement.dir = 'rtl'));
afterEach(() => document.documentElement.removeAttribute('dir'));

it.each([
  ['vorno-action-list-item label="Ada"', '.item__label'],
  ['vorno-banner content="Ada"', '.banner__content'],
  ['vorno-description-list-item term="Ada"', 'dt'],
  ['vorno-option-list-item label="Ada"', '.option-list-item__label'],
  ['vorno-resource-list-item label="Ada"', '.row__label'],
  ['vorno-toast content="Ada"', '.toast__content'],
])('a Latin name in <%s> begins where the page does', async (element, place) => {
  await page.viewport(800, 600);
  const root = await render(`<${element}></${element.split(' ')[0]}>`);
  const text = (root.shadowRoot ?? root).querySelector(place)!;
  const name = document.createRange();
  name.selectNodeContents(text);
  expect(name.getBoundingClientRect().right).toBeCloseTo(text.getBoundingClientRect().right, 0);
  expect(text.clientWidth).toBeGreaterThan(100);
});

import { expect, it } from 'vitest';
import { render } from '../../testing/render';
import dark from './dark-theme.css?raw';
import light from './light-theme.css?raw';

const names = (sheet: string) => sheet.match(/--s-[\w-]+(?=:)/g);

it('gives every colour a dark value, under the class of the kit and that of the app', async () => {
  expect(names(dark)).toEqual(names(light));

  const colors = [];
  for (const theme of ['theme-light', 'theme-dark', 'dark-theme']) {
    const page = await render(`<div class="${theme}"><vorno-card></vorno-card></div>`);
    const card = page.querySelector('vorno-card')!.shadowRoot!.querySelector('.card')!;
    colors.push(getComputedStyle(card).backgroundColor);
  }
  expect(colors).toEqual(['rgb(255, 255, 255)', 'rgb(35, 36, 38)', 'rgb(35, 36, 38)']);
});

it('uses only colours that there are', async () => {
  const page = await render<HTMLElement>('<div class="theme-dark"></div>');
  const missing = [document.documentElement, page].flatMap((element) =>
    names(light)!.filter((name) => !CSS.supports('color', getComputedStyle(element).getPropertyValue(name))),
  );
  expect(missing).toEqual([]);
});

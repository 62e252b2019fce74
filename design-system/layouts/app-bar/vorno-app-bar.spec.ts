import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

it('tells of each of its buttons', async () => {
  const bar = await render(
    '<vorno-app-bar show-back-button show-close-button show-stepper-controls></vorno-app-bar>',
  );
  const told: string[] = [];
  for (const name of ['backButtonClick', 'closeButtonClick', 'stepUpButtonClick', 'stepDownButtonClick']) {
    bar.addEventListener(name, (event) => told.push(`${name} ${(event as CustomEvent<Event>).detail.type}`));
  }
  for (const name of ['Go back', 'Close', 'Previous item', 'Next item']) {
    await userEvent.click(page.getByRole('button', { name }));
  }
  expect(told).toEqual([
    'backButtonClick click',
    'closeButtonClick click',
    'stepUpButtonClick click',
    'stepDownButtonClick click',
  ]);
});

it('has a place for its call to action while there is one, and for controls in the middle of wide windows', async () => {
  await page.viewport(800, 600);
  const bar = await render('<vorno-app-bar><button slot="center-controls">Middle</button></vorno-app-bar>');
  const middle = bar.firstElementChild!;
  const place = bar.shadowRoot!.querySelector('.cta')!;
  expect([place.checkVisibility(), middle.checkVisibility()]).toEqual([false, false]);

  bar.insertAdjacentHTML('beforeend', '<button slot="cta">Send</button>');
  await expect.poll(() => place.checkVisibility()).toBe(true);
  bar.lastElementChild!.remove();
  await expect.poll(() => place.checkVisibility()).toBe(false);

  await page.viewport(1200, 600);
  expect(middle.checkVisibility()).toBe(true);
});

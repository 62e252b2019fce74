import { beforeEach, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { render } from '../../testing/render';
import { getDeepActiveElement } from '../dom/get-deep-active-element';

type Layer = HTMLVornoDialogElement | HTMLVornoModalElement;

let layer: Layer;
let told: string[];
const isOpen = () => layer.shadowRoot!.querySelector('.modal-layer')!.matches(':popover-open');
const focused = () => (getDeepActiveElement() as HTMLElement | null)?.textContent;

async function show(tag: 'dialog' | 'modal') {
  await render(`
    <div style="transform: scale(1)">
      <button>Before</button>
      <vorno-${tag} label="Sure?" primary-action-label="Yes" secondary-action-label="No">
        <button>Why</button>
      </vorno-${tag}>
    </div>`);
  layer = document.querySelector<Layer>(`vorno-${tag}`)!;
  document.querySelector('button')!.focus();
  for (const name of ['modalOpen', 'modalClose', 'primaryAction', 'secondaryAction']) {
    layer.addEventListener(name, () => told.push(name));
  }
  await layer.open();
}

beforeEach(() => {
  told = [];
});

it('a dialog begins with its first action, keeps the focus, and gives it back', async () => {
  await show('dialog');
  expect(focused()).toBe('No');
  const visited = [];
  for (let tabs = 0; tabs < 3; tabs++) {
    await userEvent.keyboard('{Tab}');
    visited.push(focused());
  }
  expect(visited).toEqual(['Yes', 'Why', 'No']);

  await userEvent.keyboard('{Enter}');
  await expect.poll(isOpen).toBe(false);
  expect([told, focused()]).toEqual([['secondaryAction'], 'Before']);
});

it('a modal tells of its actions and stays; opened while it fades, it stays too', async () => {
  await show('modal');
  expect(document.documentElement.style.overflow).toBe('hidden');
  await userEvent.click(layer.shadowRoot!.querySelector('footer vorno-button:last-child')!);
  expect([isOpen(), told]).toEqual([true, ['modalOpen', 'primaryAction']]);

  await layer.close();
  await layer.open();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(isOpen()).toBe(true);

  await userEvent.keyboard('{Escape}');
  await expect.poll(isOpen).toBe(false);
  expect(told.slice(2)).toEqual(['modalOpen', 'modalClose']);
  expect([focused(), document.documentElement.style.overflow]).toEqual(['Before', '']);
});

it('gives the focus back when it leaves the page', async () => {
  await show('dialog');
  layer.remove();
  await expect.poll(focused).toBe('Before');
});

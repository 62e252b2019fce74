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
  await userEvent.keyboard('{Enter>5/}');
  expect(told.splice(2)).toEqual(['primaryAction']);

  await layer.close();
  await layer.open();
  await new Promise((resolve) => setTimeout(resolve, 200));
  expect(isOpen()).toBe(true);

  await userEvent.keyboard('{Escape}');
  await expect.poll(isOpen).toBe(false);
  expect(told.slice(2)).toEqual(['modalOpen', 'modalClose']);
  expect([focused(), document.documentElement.style.overflow]).toEqual(['Before', '']);
});

it('takes the keys when what had the focus is gone', async () => {
  await show('modal');
  const why = layer.querySelector('button')!;
  why.onclick = () => why.remove();
  await userEvent.click(why);
  await expect.poll(() => document.activeElement).toBe(layer);
  await userEvent.keyboard('{Escape}');
  await expect.poll(isOpen).toBe(false);
});

it('a dialog begins with an action that comes in the moment it opens, and with its question in view', async () => {
  layer = await render<Layer>('<vorno-dialog label="Sure?"><p style="height: 9000px"></p></vorno-dialog>');
  layer.primaryActionLabel = 'Yes';
  await layer.open();
  await expect.poll(focused).toBe('Yes');
  expect(layer.shadowRoot!.querySelector('[part="dialog__body"]')!.scrollTop).toBe(0);
});

it.each(['dialog', 'modal'])('a %s begins in the field that asks for the focus', async (tag) => {
  layer = await render<Layer>(`
    <vorno-${tag} primary-action-label="Save"><vorno-text-input auto-focus></vorno-text-input></vorno-${tag}>`);
  // A field that has just come takes the focus by itself.
  await new Promise(requestAnimationFrame);
  await layer.open();
  expect(document.activeElement).toBe(layer.querySelector('input'));
});

it('gives the focus back when it leaves the page', async () => {
  await show('dialog');
  layer.remove();
  await expect.poll(focused).toBe('Before');
});

it('closes one layer by one press of Escape', async () => {
  await render(`
    <vorno-modal label="New post">
      <input />
      <vorno-dialog label="Discard it?" primary-action-label="Discard"></vorno-dialog>
    </vorno-modal>`);
  layer = document.querySelector('vorno-modal')!;
  await layer.open();
  const field = document.querySelector('input')!;
  field.focus();
  await document.querySelector('vorno-dialog')!.open();
  expect(focused()).toBe('Discard');

  await userEvent.keyboard('{Escape>5/}');
  await expect.poll(() => document.activeElement).toBe(field);
  expect(isOpen()).toBe(true);
  await userEvent.keyboard('{Escape}');
  await expect.poll(isOpen).toBe(false);
});

/** By a finger: browsers count each of its clicks as a first one. */
function doubleClick() {
  const place = { clientX: (lastPlace += 100), detail: 1 };
  return [0, 1].map(
    () => new MouseEvent('click', { bubbles: true, cancelable: true, composed: true, ...place }),
  );
}
let lastPlace = 0;

it('is not answered by the click or key that has opened it, nor is what comes after it', async () => {
  await show('dialog');
  const opener = document.querySelector('button')!;
  opener.onclick = () => {
    told.push('opened');
    void layer.open();
  };
  const answer = layer.shadowRoot!.querySelector('vorno-button:last-child button')!;
  await layer.close();
  await expect.poll(isOpen).toBe(false);

  const opening = doubleClick();
  opener.dispatchEvent(opening[0]!);
  await expect.poll(isOpen).toBe(true);
  answer.dispatchEvent(opening[1]!);
  expect([isOpen(), told]).toEqual([true, ['opened']]);

  const closing = doubleClick();
  answer.dispatchEvent(closing[0]!);
  await expect.poll(isOpen).toBe(false);
  opener.dispatchEvent(closing[1]!);
  expect(told).toEqual(['opened', 'primaryAction']);

  opener.focus();
  await userEvent.keyboard('{Enter>5/}');
  await expect.poll(focused).toBe('No');
  await userEvent.keyboard('{Enter>5/}');
  await expect.poll(isOpen).toBe(false);
  expect(told.slice(2)).toEqual(['opened', 'secondaryAction']);
});

it('returns to the button of a menu from questions that lead to each other and back', async () => {
  await render(`
    <button id="more">More</button>
    <vorno-popover popover-id="menu" trigger="more">
      <vorno-action-list><vorno-action-list-item label="Delete"></vorno-action-list-item></vorno-action-list>
    </vorno-popover>
    <vorno-dialog label="Delete it?" primary-action-label="Yes"></vorno-dialog>
    <vorno-dialog label="For everybody?" primary-action-label="Back"></vorno-dialog>`);
  const [first, second] = document.querySelectorAll('vorno-dialog');
  document.querySelector('vorno-action-list-item')!.onclick = () => void first!.open();
  first!.addEventListener('primaryAction', () => void second!.open());
  second!.addEventListener('primaryAction', () => void first!.open());

  await userEvent.click(document.querySelector('#more')!);
  for (const action of ['Delete', 'Yes', 'Back']) {
    await expect.poll(focused).toBe(action);
    await userEvent.keyboard('{Enter}');
  }
  await expect.poll(focused).toBe('Yes');
  await userEvent.keyboard('{Escape}');
  await expect.poll(focused).toBe('More');
});

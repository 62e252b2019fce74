import { beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { render } from '../../testing/render';

let popover: HTMLVornoPopoverElement;
let told: string[];
const panel = () => popover.shadowRoot!.querySelector<HTMLElement>('[role="dialog"]')!;
const trigger = () => document.querySelector<HTMLButtonElement>('#trigger')!;
const isOpen = () => panel().ariaHidden === 'false';

beforeEach(async () => {
  await page.viewport(1000, 800);
  await render(`
    <div style="padding: 100px; transform: scale(1); overflow: hidden">
      <button id="trigger">Sort</button><input />
      <vorno-popover popover-id="panel" trigger="trigger"><a href="#a">By name</a></vorno-popover>
    </div>`);
  popover = document.querySelector('vorno-popover')!;
  told = [];
  for (const name of ['popoverOpen', 'popoverClose']) {
    popover.addEventListener(name, () => told.push(name));
  }
});

it('opens below its trigger, and closes by it, by Escape and by whatever else is chosen', async () => {
  await userEvent.click(trigger());
  const { left, bottom } = trigger().getBoundingClientRect();
  await expect.poll(() => document.activeElement).toBe(popover);
  await Promise.all(
    panel()
      .getAnimations()
      .map(({ finished }) => finished),
  );
  expect(panel().getBoundingClientRect()).toMatchObject({ x: left, y: bottom + 8 });
  expect(trigger().ariaExpanded).toBe('true');

  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(trigger());
  await expect.poll(() => trigger().ariaExpanded).toBe('false');

  await userEvent.click(trigger());
  await userEvent.click(trigger());
  await expect.poll(() => trigger().ariaExpanded).toBe('false');

  await userEvent.click(trigger());
  await userEvent.click(document.querySelector('input')!);
  await expect.poll(isOpen).toBe(false);
  expect(document.activeElement?.localName).toBe('input');
  expect(told).toEqual([
    'popoverOpen',
    'popoverClose',
    'popoverOpen',
    'popoverClose',
    'popoverOpen',
    'popoverClose',
  ]);
});

it('keeps the id that its page has given it', async () => {
  const { firstElementChild } = await render<HTMLElement>(`
    <div><vorno-popover id="mine" trigger="opener">Hello</vorno-popover><button id="opener">Menu</button></div>`);
  popover = firstElementChild as HTMLVornoPopoverElement;
  await userEvent.click(document.querySelector('#opener')!);
  await expect.poll(isOpen).toBe(true);
  expect([popover.id, document.querySelector('#opener')!.getAttribute('aria-controls')]).toEqual([
    'mine',
    'mine',
  ]);
});

it('stays open while one is inside', async () => {
  await userEvent.click(trigger());
  await userEvent.click(popover.querySelector('a')!);
  await popover.open();
  expect([isOpen(), told]).toEqual([true, ['popoverOpen']]);
});

it('takes the keys when what had the focus is gone', async () => {
  await userEvent.click(trigger());
  await expect.poll(() => document.activeElement).toBe(popover);
  const link = popover.querySelector('a')!;
  link.focus();
  link.remove();
  await expect.poll(() => document.activeElement).toBe(popover);
  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(trigger());
});

it('opens by the click on another element that asks for it', async () => {
  document.querySelector('input')!.onclick = () => void popover.open();
  await userEvent.click(document.querySelector('input')!);
  await expect.poll(() => document.activeElement).toBe(popover);
  expect([isOpen(), told]).toEqual([true, ['popoverOpen']]);
});

it('gives the focus back when it leaves the page', async () => {
  await userEvent.click(trigger());
  await expect.poll(() => document.activeElement).toBe(popover);
  popover.remove();
  expect([document.activeElement, trigger().ariaExpanded]).toEqual([trigger(), 'false']);
});

it('stays open when it is opened anew after it was moved while it closed', async () => {
  await popover.open();
  await popover.close();
  document.body.append(popover);
  await popover.open();
  await new Promise((resolve) => setTimeout(resolve, 200));
  await expect.poll(isOpen).toBe(true);
});

it('knows a trigger that comes later', async () => {
  const button = trigger();
  button.replaceWith(button.cloneNode(true));
  await userEvent.click(trigger());
  await expect.poll(isOpen).toBe(true);
});

it('opens by the button of a list item, and searches no page for it when something else is clicked', async () => {
  await render(`
    <vorno-resource-list-item label="Map" menu-trigger-id="more"></vorno-resource-list-item>
    <vorno-popover popover-id="menu" trigger="more"></vorno-popover>`);
  popover = document.querySelector('vorno-popover')!;
  const item = document.querySelector('vorno-resource-list-item')!;
  const searches = [Document, Element].map(({ prototype }) => vi.spyOn(prototype, 'querySelectorAll'));
  item.shadowRoot!.querySelector('button')!.click();
  expect(searches.flatMap(({ mock }) => mock.calls)).toEqual([]);
  item.shadowRoot!.querySelector<HTMLElement>('#more')!.click();
  await expect.poll(isOpen).toBe(true);
});

it('says which buttons open a menu, also in a long list that comes later, and looks for them once for each new element', async () => {
  const ids = Array.from({ length: 20 }, (_, index) => `more-${index}`);
  const list = await render<HTMLElement>(
    `<div></div>${ids.map((id) => `<vorno-popover trigger="${id}"></vorno-popover>`).join('')}`,
  );
  const searches = vi.spyOn(Document.prototype, 'querySelectorAll').mock.calls;
  for (const id of ids) {
    list.className = id;
    list.textContent = id;
    await new Promise((resolve) => setTimeout(resolve));
  }
  list.append(document.createElement('hr'));
  await expect.poll(() => searches.length).toBeGreaterThan(0);
  // One at the start, one for the new element.
  expect(searches.length).toBeLessThan(3);
  list.innerHTML = ids
    .map((id) => `<vorno-resource-list-item menu-trigger-id="${id}"></vorno-resource-list-item>`)
    .join('');
  const described = () =>
    [...list.children].filter((item) => item.shadowRoot?.querySelector('[aria-haspopup="dialog"]'));
  await expect.poll(described).toHaveLength(ids.length);
});

it('is a sheet on phones, and holds the page still', async () => {
  await page.viewport(400, 800);
  // The second tap meets what lies over the page by then.
  await userEvent.dblClick(trigger());
  await expect.poll(() => document.documentElement.style.overflow).toBe('hidden');
  await Promise.all(
    panel()
      .getAnimations()
      .map(({ finished }) => finished),
  );
  expect(panel().getBoundingClientRect()).toMatchObject({ x: 0, width: 400, bottom: 800 });

  await page.viewport(1000, 800);
  await popover.close();
  expect(document.documentElement.style.overflow).toBe('');
});

it('begins with the first item that takes the focus, and closes when one goes back to its trigger', async () => {
  await render(`
    <vorno-avatar id="me" interactive label="Me"></vorno-avatar>
    <vorno-popover popover-id="menu" trigger="me">
      <vorno-action-list>
        <vorno-action-list-item disabled label="Print"></vorno-action-list-item>
        <vorno-action-list-item label="Delete"></vorno-action-list-item>
      </vorno-action-list>
    </vorno-popover>`);
  const me = document.querySelector<HTMLElement>('#me')!;
  me.focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => getDeepActiveElement()?.textContent).toBe('Delete');
  expect(me.ariaExpanded).toBe('true');

  await userEvent.keyboard('{Escape}');
  expect(document.activeElement).toBe(me);
  await expect.poll(() => me.ariaExpanded).toBe('false');

  await userEvent.keyboard('{Enter}');
  await expect.poll(() => getDeepActiveElement()?.textContent).toBe('Delete');
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}');
  await expect.poll(() => me.ariaExpanded).toBe('false');
});

it.each([
  [180, ''],
  [350, 'enable-side-switch="false"'],
])('stays in the window, %i pixels from its top %s', async (top, attributes) => {
  await page.viewport(1000, 400);
  await render(`
    <button id="low" style="margin-top: ${top}px">Sort</button>
    <vorno-popover popover-id="all" trigger="low" ${attributes}><div style="height: 1000px"></div></vorno-popover>`);
  popover = document.querySelector('vorno-popover')!;
  await popover.open();
  await expect.poll(() => document.activeElement).toBe(popover);
  const { y, height, bottom } = panel().getBoundingClientRect();
  expect([y >= 0, height >= 150, bottom <= 400]).toEqual([true, true, true]);
});

it('is as wide as its parent, also one that stands in a line', async () => {
  await render(`
    <span>
      <button id="wide" style="width: 500px">Sort</button>
      <vorno-popover popover-id="all" trigger="wide" use-container-width="true"><a href="#a">By name</a></vorno-popover>
    </span>`);
  popover = document.querySelector('vorno-popover')!;
  await popover.open();
  await expect.poll(() => panel().offsetWidth).toBe(popover.parentElement!.offsetWidth);
});

it('tells before it was ever opened that a button of the kit opens it', async () => {
  await render(`
    <vorno-button id="more" label="More"></vorno-button>
    <vorno-popover popover-id="menu" trigger="more"></vorno-popover>`);
  const host = document.querySelector('#more')!;
  await expect.poll(() => host.querySelector('button')!.ariaExpanded).toBe('false');
  expect(host.ariaExpanded).toBeNull();
});

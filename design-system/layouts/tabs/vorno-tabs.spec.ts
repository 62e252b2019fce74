import { beforeEach, expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const panel = (id: string, content = '') => `<vorno-tab label="${id}" tab-id="${id}">${content}</vorno-tab>`;

let tabs: HTMLVornoTabsElement;
let told: string[];

const buttons = () => [...tabs.querySelectorAll<HTMLElement>(':scope > [role="tablist"] > [role="tab"]')];
const selected = () => buttons().find((button) => button.ariaSelected === 'true')?.textContent;
const shown = () => [...tabs.querySelectorAll('vorno-tab')].filter((tab) => tab.checkVisibility());
/** The selected tab and the panel in view. */
const state = () => `${selected()}: ${shown().map(({ id }) => id)}`;

beforeEach(async () => {
  told = [];
  const tell = (event: Event) => told.push((event as CustomEvent<HTMLVornoTabElement>).detail.tabId ?? '');
  // The first panel is told of before there is an element to listen to.
  document.addEventListener('tabActivated', tell, { once: true });
  tabs = await render(`<vorno-tabs initial-tab="b">${panel('a')}${panel('b')}${panel('c')}</vorno-tabs>`);
  tabs.addEventListener('tabActivated', tell);
});

it('leads from panel to panel by clicks and by arrows, as far as the last', async () => {
  expect([state(), told]).toEqual(['b: b', ['b']]);
  expect(buttons().map(({ tabIndex }) => tabIndex)).toEqual([-1, 0, -1]);

  await userEvent.click(buttons()[1]!);
  await userEvent.keyboard('{ArrowRight}');
  await expect.poll(() => document.activeElement?.textContent).toBe('c');
  await userEvent.keyboard('{ArrowRight}');
  expect(state()).toBe('c: c');
  await userEvent.keyboard('{ArrowLeft}');
  await expect.poll(() => document.activeElement?.textContent).toBe('b');
  expect(told).toEqual(['b', 'c', 'b']);

  await tabs.activateTab('nowhere');
  await expect.poll(state).toBe('undefined: ');
  buttons()[0]!.dispatchEvent(new KeyboardEvent('keydown', { code: 'ArrowLeft', bubbles: true }));
  await expect.poll(state).toBe('a: a');
});

it('lets a panel fill the height that its page gives the element', () => {
  tabs.style.height = '400px';
  const [panel] = shown();
  panel!.style.height = '50%';
  expect(panel!.offsetHeight).toBe(200);
});

it('keeps the active one of many tabs in view', async () => {
  await page.viewport(320, 600);
  const ids = ['Hamburg', 'Rotterdam', 'Gothenburg', 'Antwerp', 'Bremerhaven'];
  tabs = await render(
    `<vorno-tabs hidden initial-tab="Antwerp">${ids.map((id) => panel(id)).join('')}</vorno-tabs>`,
  );
  tabs.hidden = false;
  const isInView = (index: number) => {
    const { left, right } = buttons()[index]!.getBoundingClientRect();
    return left >= 0 && right <= innerWidth;
  };
  await expect.poll(() => [isInView(0), isInView(3)]).toEqual([false, true]);
  await tabs.activateTab('Hamburg');
  await expect.poll(() => [isInView(0), isInView(3)]).toEqual([true, false]);
});

it('shows its first panel also when panels get their ids later', async () => {
  tabs = await render('<vorno-tabs><vorno-tab></vorno-tab><vorno-tab></vorno-tab></vorno-tabs>');
  tabs.querySelectorAll('vorno-tab').forEach((tab, index) => {
    tab.tabId = tab.label = `late ${index}`;
  });
  await expect.poll(state).toBe('late 0: late 0');
});

it('has a tab for each panel that comes, none for one that goes, and leaves those of inner tabs alone', async () => {
  tabs.insertAdjacentHTML('beforeend', panel('d', `<vorno-tabs>${panel('inner')}</vorno-tabs>`));
  await expect
    .poll(() =>
      buttons()
        .map(({ textContent }) => textContent)
        .join(''),
    )
    .toBe('abcd');
  expect(state()).toBe('b: b');

  tabs.querySelector('vorno-tab')!.label = 'a (3)';
  await expect.poll(() => buttons()[0]!.textContent).toBe('a (3)');

  tabs.querySelector('#b')!.remove();
  await expect.poll(() => buttons().length).toBe(3);
  await expect.poll(state).toBe('a (3): a');
});

it('shows one panel whichever way the others come', async () => {
  const newPanel = (id: string) =>
    Object.assign(document.createElement('vorno-tab'), { label: id, tabId: id });
  tabs.querySelector('#b')!.after(newPanel('d'));
  await expect.poll(() => buttons().length).toBe(4);
  await expect.poll(state).toBe('b: b');

  tabs.replaceChildren(newPanel('e'), newPanel('f'));
  await expect.poll(() => buttons().map(({ textContent }) => textContent)).toEqual(['e', 'f']);
  await expect.poll(state).toBe('e: e');

  tabs.replaceChildren(newPanel('e'), newPanel('f'));
  await expect.poll(state).toBe('e: e');
});

it('shows its first panel again when a page puts in a copy of it', async () => {
  await tabs.activateTab('c');
  await expect.poll(state).toBe('c: c');
  const copy = tabs.cloneNode(true) as HTMLVornoTabsElement;
  tabs.replaceWith(copy);
  tabs = copy;
  await expect.poll(state).toBe('b: b');
});

it('stays with its tab when a page uses the panels for others', async () => {
  const rename = (ids: string) =>
    tabs.querySelectorAll('vorno-tab').forEach((tab, index) => {
      tab.tabId = tab.label = ids[index];
    });
  const [first] = tabs.querySelectorAll('vorno-tab');
  rename('bca');
  await expect.poll(shown).toEqual([first]);
  await expect.poll(state).toBe('b: b');

  rename('xyz');
  await expect.poll(state).toBe('x: x');
});

import { beforeEach, expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const part = (slot: string) => `<button slot="${slot}">${slot}</button>`;

let layout: HTMLVornoAppLayoutElement;
let told: string[];
const inView = () =>
  ['navigation', 'content', 'sidebar'].filter((slot) =>
    layout.querySelector(`[slot="${slot}"]`)?.checkVisibility(),
  );

async function show(width: number, ...slots: string[]) {
  await page.viewport(width, 600);
  layout = await render(`<vorno-app-layout>${slots.map(part).join('')}</vorno-app-layout>`);
  for (const name of ['mobileViewChange', 'sidebarToggle']) {
    layout.addEventListener(name, (event) => told.push(`${name} ${(event as CustomEvent).detail}`));
  }
}

beforeEach(() => {
  told = [];
});

it('ends in the last of two views that a phone is asked for, told once, and Tab reaches no other', async () => {
  await show(600, 'navigation', 'content', 'sidebar');
  expect(inView()).toEqual(['navigation']);

  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await layout.changeMobileView('body');
  await expect.poll(inView).toEqual(['navigation', 'content']);
  await layout.changeMobileView('sidebar');
  vi.runAllTimers();
  vi.useRealTimers();
  await expect.poll(() => told).toEqual(['sidebarToggle true', 'mobileViewChange sidebar']);
  await expect.poll(inView).toEqual(['sidebar']);
  for (let tabs = 0; tabs < 4; tabs++) {
    await userEvent.keyboard('{Tab}');
    expect(['navigation', 'content']).not.toContain(document.activeElement?.slot);
  }

  const sidebar = layout.querySelector('[slot="sidebar"]')!;
  sidebar.remove();
  await expect.poll(inView).toEqual(['content']);
  layout.append(sidebar);
  await expect.poll(inView).toEqual(['sidebar']);
});

it.each([390, 1000, 1500])('keeps its button off the end of a list, %i pixels wide', async (width) => {
  await show(width, 'content');
  layout.ctaLabel = 'New report';
  const row = layout.querySelector<HTMLElement>('[slot="content"]')!;
  row.style.cssText = 'display: block; width: 100%; height: 2000px';
  const button = page.getByRole('button', { name: 'New report' });
  await expect.element(button).toBeVisible();
  layout.shadowRoot!.querySelector('.content')!.scrollTo(0, 2000);
  const { top } = button.element().getBoundingClientRect();
  await expect.poll(() => row.getBoundingClientRect().bottom).toBeLessThan(top);
});

it('turns back on the way to a view', async () => {
  await show(390, 'navigation', 'content');
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  await layout.changeMobileView('body');
  await layout.changeMobileView('navigation');
  vi.runAllTimers();
  vi.useRealTimers();
  await expect.poll(inView).toEqual(['navigation']);
  expect(told).toEqual([]);
});

it('opens its sidebar beside the body, and stays closed when it is closed twice', async () => {
  await show(1500, 'navigation', 'content', 'sidebar');
  expect(inView()).toEqual(['navigation', 'content']);
  await layout.toggleSidebar();
  await expect.poll(inView).toEqual(['navigation', 'content', 'sidebar']);
  expect(told).toEqual(['mobileViewChange sidebar', 'sidebarToggle true']);

  // At once, while it still fades.
  (page.getByRole('button', { name: 'Close sidebar' }).element() as HTMLElement).click();
  await layout.toggleSidebar();
  await expect.poll(inView).toEqual(['navigation', 'content']);
  expect(told.slice(2)).toEqual(['mobileViewChange body', 'sidebarToggle false']);
});

it('brings a sidebar into view that has been open since the window was wide', async () => {
  await show(1500, 'navigation', 'content', 'sidebar');
  await layout.showSidebar();
  await layout.changeMobileView('body');
  await page.viewport(600, 600);
  await expect.poll(inView).toEqual(['content']);
  await layout.toggleSidebar();
  await expect.poll(inView).toEqual(['sidebar']);
  expect(told).toEqual([
    'mobileViewChange sidebar',
    'sidebarToggle true',
    'mobileViewChange body',
    'mobileViewChange sidebar',
  ]);
});

it('keeps a sidebar closed that a phone closes while it comes or while the content changes', async () => {
  await show(600, 'content', 'sidebar');
  await layout.showSidebar();
  await layout.hideSidebar();
  await expect.poll(() => told).toEqual(['sidebarToggle true', 'sidebarToggle false']);
  await layout.showSidebar();
  await expect.poll(() => told.at(-1)).toBe('mobileViewChange sidebar');

  layout.addEventListener('sidebarToggle', () => layout.insertAdjacentHTML('beforeend', part('banner')));
  await layout.hideSidebar();
  await expect.poll(() => told.slice(4)).toEqual(['sidebarToggle false', 'mobileViewChange body']);
  await expect.poll(inView).toEqual(['content']);
});

it('without a navigation shows its content everywhere', async () => {
  await show(400, 'content');
  await layout.changeMobileView('navigation');
  await layout.showSidebar();
  expect([inView(), told]).toEqual([['content'], []]);
});

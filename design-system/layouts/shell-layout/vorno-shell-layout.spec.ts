import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const show = (attributes = '') =>
  render<HTMLVornoShellLayoutElement>(`
    <vorno-shell-layout ${attributes}>
      <vorno-shell-navigation-item label="People" slot="main-navigation"></vorno-shell-navigation-item>
      <input aria-label="Search" slot="tools" />
      <button slot="main" style="margin-left: 50vw">Content</button>
    </vorno-shell-layout>`);
const widthOf = (layout: Element) => layout.shadowRoot!.querySelector('.sidebar')!.clientWidth;

it('becomes a narrow column, and wide again for as long as it has the focus', async () => {
  await page.viewport(1600, 600);
  const layout = await show();
  const entry = layout.firstElementChild as HTMLElement;
  await expect.poll(() => widthOf(layout)).toBeGreaterThan(250);
  await userEvent.click(page.getByRole('button', { name: 'Toggle sidebar' }));
  await expect.poll(() => widthOf(layout)).toBeLessThan(70);
  // However wide the tools above are.
  expect(entry.offsetWidth).toBeLessThan(70);

  await userEvent.hover(layout.querySelector('button')!);
  entry.focus();
  await expect.poll(() => widthOf(layout)).toBeGreaterThan(250);
  await userEvent.keyboard('{Enter}');
  await expect.poll(() => widthOf(layout)).toBeLessThan(70);
  await userEvent.click(page.getByRole('textbox'));
  await userEvent.keyboard('Ada');
  await expect.element(page.getByRole('textbox')).toHaveValue('Ada');
});

it('is a drawer in narrower windows, which closes beside it', async () => {
  await page.viewport(800, 600);
  const layout = await show();
  const entry = layout.firstElementChild!;
  const isShown = () => entry.checkVisibility({ visibilityProperty: true });
  await expect.poll(isShown).toBe(false);
  await layout.extendSidebar();
  await expect.poll(isShown).toBe(true);
  const backdrop = layout.shadowRoot!.querySelector('.backdrop')!;
  await userEvent.click(backdrop, { position: { x: 700, y: 300 } });
  await expect.poll(isShown).toBe(false);
  await expect.poll(() => backdrop.isConnected).toBe(false);
});

it('can do without a sidebar', async () => {
  const layout = await show('hide-sidebar');
  await layout.extendSidebar();
  expect(layout.shadowRoot!.querySelector('nav, .backdrop')).toBeNull();
});

import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

it('has its navigation in a drawer on a phone, in view and in reach only while that is open', async () => {
  await page.viewport(600, 600);
  const layout = await render<HTMLVornoConsoleLayoutElement>(`
    <vorno-console-layout>
      <vorno-tree-navigation-item label="People" slot="navigation"></vorno-tree-navigation-item>
      <button slot="content">Content</button>
      <div slot="overlays"><button>Overlay</button></div>
    </vorno-console-layout>`);
  const [entry, content, overlays] = layout.querySelectorAll<HTMLElement>(':scope > *');
  const sidebar = layout.shadowRoot!.querySelector('.sidebar')!;
  const isOpen = () => sidebar.getAttribute('aria-hidden') === 'false' && !sidebar.hasAttribute('inert');
  expect(isOpen()).toBe(false);

  await userEvent.click(page.getByRole('button', { name: 'Show main navigation' }));
  expect(document.activeElement).toBe(entry);
  await expect.poll(isOpen).toBe(true);
  overlays!.querySelector('button')!.click();
  let clicks = 0;
  entry!.addEventListener('click', () => clicks++);
  entry!.focus();
  await userEvent.keyboard('{Enter}');
  expect([isOpen(), clicks]).toEqual([true, 1]);
  await userEvent.keyboard('{Escape}');
  await expect.poll(isOpen).toBe(false);

  await layout.toggleSidebar();
  await expect.poll(isOpen).toBe(true);
  content!.click();
  await expect.poll(isOpen).toBe(false);

  await page.viewport(1024, 600);
  await expect.poll(isOpen).toBe(true);
  content!.click();
  await page.viewport(600, 600);
  await expect.poll(isOpen).toBe(false);
});

import { expect, it } from 'vitest';
import { allReady } from '../../testing/all-ready';

const changes: Record<string, (element: Element) => void> = {
  'set anew': (element) => (element.className = 'chosen'),
  'set as an attribute': (element) => element.setAttribute('class', 'chosen'),
  'taken away': (element) => element.removeAttribute('class'),
};

it.each(['vorno-card', 'vorno-separator', 'vorno-text', 'vorno-theme-provider'])(
  '%s looks as before when the page changes its class',
  async (tag) => {
    document.body.innerHTML = `<${tag} class="first">Text</${tag}>`;
    const element = document.body.firstElementChild!;
    await allReady(document.body);
    const look = () => {
      const { display, margin, visibility } = getComputedStyle(element);
      return { display, margin, visibility };
    };
    const before = look();
    expect(before.visibility).toBe('visible');
    for (const [name, change] of Object.entries(changes)) {
      change(element);
      expect([name, look()]).toEqual([name, before]);
      expect(element.classList.contains('first')).toBe(false);
    }
  },
);

it('a panel whose class the page has changed still shows only while its tab is the active one', async () => {
  document.body.innerHTML = `
    <vorno-tabs>
      <vorno-tab label="One" tab-id="one">One</vorno-tab>
      <vorno-tab label="Two" tab-id="two">Two</vorno-tab>
    </vorno-tabs>`;
  await allReady(document.body);
  const panels = [...document.querySelectorAll('vorno-tab')];
  const shown = () =>
    panels.filter((panel) => panel.checkVisibility({ visibilityProperty: true })).map(({ tabId }) => tabId);
  for (const panel of panels) {
    panel.className = 'seen';
  }
  expect(shown()).toEqual(['one']);
  await document.querySelector('vorno-tabs')!.activateTab('two');
  await expect.poll(shown).toEqual(['two']);
});

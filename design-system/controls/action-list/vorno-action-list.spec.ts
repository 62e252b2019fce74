import { expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { render } from '../../testing/render';

const item = (label: string, attributes = '') =>
  `<vorno-action-list-item label="${label}" ${attributes}></vorno-action-list-item>`;

it('is walked by the arrow keys in a circle, as far as an item that is disabled, also through late items', async () => {
  const list = await render(`
    <vorno-action-list>${item('a')}${item('b', 'disabled')}
      <vorno-action-list-section label="More">${item('c')}</vorno-action-list-section>
    </vorno-action-list>`);
  list.querySelector('vorno-action-list-item')!.shadowRoot!.querySelector('button')!.focus();
  const visited = async (...keys: string[]) => {
    const labels = [];
    for (const key of keys) {
      await userEvent.keyboard(`{${key}}`);
      labels.push(getDeepActiveElement()?.textContent);
    }
    return labels.join('');
  };
  expect(await visited('ArrowDown', 'ArrowUp', 'ArrowUp', 'ArrowRight')).toBe('acca');

  list.querySelector('vorno-action-list-section')!.insertAdjacentHTML('beforeend', item('d'));
  await expect
    .poll(() => list.querySelector('[label="d"]')?.shadowRoot?.querySelector('button'))
    .toBeTruthy();
  expect(await visited('ArrowLeft')).toBe('d');
});

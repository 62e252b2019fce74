import { expect, it } from 'vitest';
import { render } from '../../testing/render';

const hasPurifier = () =>
  performance.getEntriesByType('resource').some(({ name }) => name.includes('purify'));

it("loads the code that cleans markup only for other markup than plain text and the kit's own icons", async () => {
  const button = await render<HTMLVornoButtonElement>(
    '<vorno-button icon="<vorno-icon-arrow-back></vorno-icon-arrow-back>" label="Back"></vorno-button>',
  );
  expect(button.querySelector('vorno-icon-arrow-back')).not.toBeNull();
  button.icon = 'plain text';
  await expect.poll(() => button.querySelector('.button__icon')?.textContent).toBe('plain text');
  expect(hasPurifier()).toBe(false);

  button.icon = '<b onclick="alert(1)">!</b>';
  await expect.poll(() => button.querySelector('b')?.hasAttribute('onclick')).toBe(false);
  expect(hasPurifier()).toBe(true);
});

import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

it('tells a term when it is committed, and that it was emptied', async () => {
  await render(
    '<div hidden><vorno-search label="Groups"></vorno-search></div><vorno-search label="People"></vorno-search>',
  );
  const search = document.querySelector<HTMLVornoSearchElement>('body > vorno-search')!;
  const told: string[] = [];
  search.addEventListener('valueChange', ({ detail }) => told.push(detail));
  await userEvent.keyboard('{Control>}k{/Control}');
  expect(document.activeElement).toBe(search.querySelector('input'));
  await userEvent.keyboard('Ada');
  expect(told).toEqual([]);
  await userEvent.keyboard('{Enter}');

  await userEvent.click(page.getByRole('button', { name: 'Clear search term' }));
  expect(told).toEqual(['Ada', '']);
  expect(document.activeElement).toBe(search.querySelector('input'));
  await expect.element(page.getByRole('button', { name: 'Clear search term' })).not.toBeInTheDocument();
});

it('shows what the app sets, also when that was its value before', async () => {
  const search = await render<HTMLVornoSearchElement>(
    '<vorno-search label="People" value="Ada"></vorno-search>',
  );
  const field = page.getByRole('searchbox');
  for (const value of ['Ada', '', '']) {
    await userEvent.fill(field, 'Ben');
    search.value = value;
    await expect.element(field).toHaveValue(value);
  }
});

it.each(['search', 'text-input', 'date-input'])('a %s can take the focus when it comes', async (name) => {
  const button = await render<HTMLButtonElement>('<button>Find</button>');
  button.focus();
  button.insertAdjacentHTML('afterend', `<vorno-${name} auto-focus></vorno-${name}>`);
  await expect.poll(() => document.activeElement?.localName).toBe('input');
});

import { expect, it } from 'vitest';
import { page as browser, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

it.each([
  ['Previous page', 3, [2]],
  ['Next page', 3, [4]],
  ['Previous page', 12, [11]],
])('"%s" on page %i of 10 asks for %j', async (name, at, asked) => {
  const pagination = await render<HTMLVornoPaginationElement>(
    `<vorno-pagination page="${at}" pages="10"></vorno-pagination>`,
  );
  const told: number[] = [];
  pagination.addEventListener('setPage', ({ detail }) => told.push(detail));
  await userEvent.click(browser.getByRole('button', { name }));
  expect(told).toEqual(asked);
  await expect.element(browser.getByText(`${at} out of 10`)).toBeVisible();
});

it('asks for the chosen page, and has no way past the ends', async () => {
  const pagination = await render<HTMLVornoPaginationElement>(
    '<vorno-pagination page="1" pages="3" variant="advanced"></vorno-pagination>',
  );
  const told: number[] = [];
  pagination.addEventListener('setPage', ({ detail }) => told.push(detail));
  await expect.element(browser.getByRole('button', { name: 'Previous page' })).toBeDisabled();
  const select = browser.getByLabelText('Select a page');
  await userEvent.selectOptions(select, '3');
  await userEvent.selectOptions(select, '1');
  expect(told).toEqual([3]);

  pagination.page = 3;
  const chosen = () => (select.element() as HTMLSelectElement).value;
  await expect.poll(chosen).toBe('3');
  pagination.pages = 2;
  await expect.poll(chosen).toBe('');
  await userEvent.selectOptions(select, '1');
  expect(told).toEqual([3, 1]);
});

import { expect, it } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { getDeepActiveElement } from '../../foundation/dom/get-deep-active-element';
import { querySelectorAllDeep } from '../../foundation/dom/query-selector-all-deep';
import { render } from '../../testing/render';

const find = <Found extends Element>(selector: string) =>
  querySelectorAllDeep(document.body, selector)[0] as Found | undefined;
const focused = () => getDeepActiveElement()?.querySelector('#label')?.textContent;
const button = (name: string) => page.getByRole('button', { name, exact: true });
const listed = () =>
  querySelectorAllDeep(document.body, 'vorno-resource-list-item').map(
    (item) => (item as HTMLVornoResourceListItemElement).label,
  );

async function show(width: number) {
  await page.viewport(width, 700);
  await render('<div style="height: 700px"><file-manager></file-manager></div>');
}

it('leads by mouse through folders to files, which stay open on the way back', async () => {
  await show(1200);
  await expect.poll(listed).toEqual(['Development', 'People']);
  expect([button('Go back').query(), button('Open file info').query()]).toEqual([null, null]);

  await button('Development').click();
  await button('sample.pdf').click();
  await expect.poll(() => find('#pagination')?.textContent).toBe('1 / 3');
  await button('Go back').click();
  await button('People').click();
  await expect.poll(() => find('vorno-resource-list')?.textContent).toBe('This directory is empty.');
  expect(find('h2')?.textContent).toBe('sample.pdf');

  await button('Open file info').click();
  await button('Close file info').click();
});

it('leads by keys to a file on a phone, and back to the list', async () => {
  await show(390);
  (button('Development').element() as HTMLElement).focus();
  await userEvent.keyboard('{Enter}');
  await expect.poll(focused).toBe('sample.pdf');
  await userEvent.keyboard('{ArrowDown}{Enter}');
  await expect.poll(() => find<HTMLImageElement>('img[src="/sample.jpg"]')?.naturalWidth).toBe(1600);
  await userEvent.keyboard('{Tab}{Enter}');
  await expect.element(button('sample.jpg')).toBeVisible();
});

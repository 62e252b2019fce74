import { expect, it, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from '../../testing/render';

const icon = 'icon="<vorno-icon-check-circle></vorno-icon-check-circle>"';

it('keeps its icon at the size for the viewport, without rendering again', async () => {
  await page.viewport(1200, 800);
  const button = await render(`<vorno-button ${icon} label="Done"></vorno-button>`);
  const artwork = button.querySelector('vorno-icon-check-circle')!.shadowRoot!.querySelector('svg')!;
  await expect.poll(() => artwork.clientWidth).toBe(20);

  const changes: (string | null)[] = [];
  new MutationObserver((records) =>
    changes.push(...records.map(({ attributeName }) => attributeName)),
  ).observe(button, { attributes: true, childList: true, subtree: true });
  await page.viewport(800, 800);
  await expect.poll(() => artwork.clientWidth).toBe(24);
  expect(changes).toEqual(['size']);
});

it.each([
  ['label="Close"', 'Close', 'Close'],
  [`label="Close" ${icon} hide-label`, 'Close', ''],
  [`label="Close" ${icon} hide-label vorno-aria-label="Close the list"`, 'Close the list', ''],
  [`label="Close" ${icon} variant="floating"`, 'Close', ''],
  [`label="Close" ${icon} variant="floating" intent="primary"`, 'Close', 'Close'],
])('with %s is called "%s" and shows "%s"', async (attributes, name, text) => {
  const button = await render(`<vorno-button ${attributes}></vorno-button>`);
  await expect.element(page.getByRole('button', { name, exact: true })).toBeVisible();
  expect(button.textContent).toBe(text);
});

it('is a link when it has an address that runs no script', async () => {
  const button = await render(
    '<vorno-button href="/posts" label="Posts" disabled type="submit"></vorno-button>',
  );
  const link = button.querySelector('a')!;
  expect(link.getAttribute('href')).toBe('/posts');
  expect(link.getAttributeNames().sort()).toEqual(['class', 'href']);

  await render('<vorno-button href=" java&#10;Script:alert(1)" label="Posts"></vorno-button>');
  await expect.element(page.getByRole('button', { name: 'Posts' })).toBeVisible();
});

it('leaves out what could run a script in the markup of its icon', async () => {
  const button = await render<HTMLVornoButtonElement>('<vorno-button label="Done"></vorno-button>');
  button.icon = `
    <vorno-icon-check-circle size="16" onclick="alert(1)" style="position: fixed"></vorno-icon-check-circle>
    <img src="data:," onerror="alert(1)"><a href="javascript:alert(1)">a</a>
    <script>alert(1)</script><style>* { display: none }</style><other-element></other-element>`;

  await expect.poll(() => button.querySelector('vorno-icon-check-circle')).not.toBeNull();
  const inserted = [...button.querySelectorAll('.button__icon *')].map(
    (element) => `${element.localName} ${element.getAttributeNames().join(' ')}`,
  );
  expect(inserted).toEqual([expect.stringMatching(/^vorno-icon-check-circle [^o]*$/), 'img src', 'a ']);
});

it('passes no clicks on while it is disabled, and submits its form otherwise', async () => {
  const onClick = vi.fn();
  const onSubmit = vi.fn((event: Event) => event.preventDefault());
  const button = await render<HTMLVornoButtonElement>(
    `<vorno-button ${icon} label="Send" disabled form="letter" type="submit"></vorno-button><form id="letter"></form>`,
  );
  button.addEventListener('click', onClick);
  document.querySelector('form')!.addEventListener('submit', onSubmit);

  await userEvent.click(page.getByText('Send'), { force: true });
  expect(onClick).not.toHaveBeenCalled();

  button.disabled = false;
  await userEvent.click(page.getByRole('button', { name: 'Send', disabled: false }));
  expect(onClick).toHaveBeenCalledOnce();
  expect(onSubmit).toHaveBeenCalledOnce();
});

import { expect, it } from 'vitest';

it('keeps the elements waiting for the rest of a page that still comes in', async () => {
  const frame = document.createElement('iframe');
  document.body.replaceChildren(frame);
  const page = frame.contentDocument!;
  const isKnown = () => !!frame.contentWindow!.customElements.get('vorno-text');
  page.open();
  page.write('<script async type="module" src="/dist/esm/vorno.js"></script><vorno-text>Gate');
  await new Promise((resolve) => page.querySelector('script')!.addEventListener('load', resolve));
  expect(isKnown()).toBe(false);
  page.write(' 4</vorno-text>');
  page.close();
  await expect.poll(isKnown).toBe(true);
});

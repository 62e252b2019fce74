import { beforeEach, expect, it } from 'vitest';
import { render } from '../../testing/render';
import { closestElementDeep } from './closest-element-deep';
import { getDeepActiveElement } from './get-deep-active-element';
import { getVisibleHeight } from './get-visible-height';
import { querySelectorAllDeep } from './query-selector-all-deep';

let host: HTMLElement;
let inner: HTMLElement;

/** A host with a button of its own before and after the two that it is given. */
beforeEach(() => {
  document.body.innerHTML = '<div class="host"><b id="2"><b id="3"></b></b></div>';
  host = document.querySelector<HTMLElement>('.host')!;
  host.attachShadow({ mode: 'open' }).innerHTML =
    '<b id="1"><button></button></b><slot></slot><b id="4"></b>';
  inner = host.shadowRoot!.querySelector('button')!;
});

it('finds elements through shadow roots and slots once, in the order of the page', () => {
  expect(querySelectorAllDeep(document, 'b').map(({ id }) => id)).toEqual(['1', '2', '3', '4']);
  expect(querySelectorAllDeep(host, 'b').map(({ id }) => id)).toEqual(['1', '2', '3', '4']);
  expect(querySelectorAllDeep(undefined, 'b')).toEqual([]);
});

it('finds what encloses a node across shadow roots', () => {
  expect(closestElementDeep(inner.appendChild(new Text('text')), 'button')).toBe(inner);
  expect(closestElementDeep(inner, '.host')).toBe(host);
  expect(closestElementDeep(inner, 'table')).toBeNull();
  expect(closestElementDeep(undefined, 'table')).toBeNull();
});

it('finds what an element with scoped styles has rendered around its children', async () => {
  const text = await render('<vorno-text>Some <b>text</b></vorno-text>');
  expect(closestElementDeep(text.querySelector('b'), 'p')).toBe(text.querySelector('p'));
});

it('finds the focused element inside of shadow roots', () => {
  inner.focus();
  expect(getDeepActiveElement()).toBe(inner);

  host.tabIndex = 0;
  host.focus();
  expect(getDeepActiveElement()).toBeNull();

  host.blur();
  expect(getDeepActiveElement()).toBeNull();
});

it.each([
  [0, 50],
  [130, 70],
  [250, -50],
])('when scrolled by %i sees %i pixels of an element', (scrolled, visible) => {
  document.body.innerHTML = `
    <div style="height: 150px; overflow: auto"><p style="height: 100px; margin: 100px 0 900px"></p></div>`;
  const container = document.querySelector('div')!;
  container.scrollTop = scrolled;
  expect(getVisibleHeight(document.querySelector('p')!, container)).toBe(visible);
});

import { expect, it } from 'vitest';
import { allReady } from '../../testing/all-ready';

type Change = (
  host: HTMLElement,
  child: (id: string) => HTMLElement,
  make: (id: string) => HTMLElement,
) => void;

const changes: Record<string, Change> = {
  'put in beside a neighbour': (_, child, make) => {
    child('b').after(make('x'), make('y'));
    child('x').before(make('z'));
  },
  'put in beside a text that goes again': (host, child, make) => {
    const text = document.createTextNode('…');
    host.insertBefore(text, child('b'));
    host.insertBefore(make('x'), text);
    host.removeChild(text);
    child('c').after(text);
    host.append(make('y'));
  },
  'put in as a fragment': (host, child, make) => {
    const fragment = document.createDocumentFragment();
    fragment.append(make('x'), make('y'));
    host.insertBefore(fragment, child('b'));
  },
  'put in front': (host, _, make) => host.prepend(make('x'), make('y')),
  'put in as markup': (host, child, make) => {
    child('a').insertAdjacentHTML('afterend', make('x').outerHTML);
    host.insertAdjacentHTML('afterbegin', make('y').outerHTML + make('z').outerHTML);
    host.innerHTML += make('w').outerHTML;
  },
  'put in after texts were joined': (host, _, make) => {
    document.body.normalize();
    host.append(make('x'));
  },
  'copied before it has rendered': (host, _, make) => {
    const original = host.cloneNode() as HTMLElement;
    original.append(make('x'), make('y'));
    host.replaceChildren(...original.cloneNode(true).childNodes);
  },
  replaced: (host, child, make) => {
    child('a').replaceWith(make('x'));
    host.replaceChild(make('y'), child('b'));
  },
  moved: (host, child) => {
    child('a').before(child('c'));
    host.insertBefore(child('b'), child('c'));
  },
  'moved without a reset': (host, child) => {
    const { moveBefore } = host as unknown as { moveBefore: (node: Node, child: Node | null) => void };
    moveBefore.call(host, child('c'), child('a'));
    moveBefore.call(host, child('a'), null);
  },
  'taken out and back': (host, child) => {
    const b = child('b');
    document.body.append(b);
    child('c').after(b);
    host.removeChild(child('a'));
  },
  cleared: (host, child, make) => {
    child('b').after(make('x'));
    host.textContent = '';
  },
  'cleared one by one': (host) => {
    while (host.hasChildNodes()) {
      host.removeChild(host.firstChild!);
    }
  },
  'exchanged for others': (host, child, make) => {
    child('b').after(make('x'));
    host.replaceChildren(make('y'), make('z'));
  },
};

it.each([
  ['vorno-form-control', 'vorno-text-input'],
  ['vorno-form-group', 'vorno-text-input'],
  ['vorno-option-list', 'vorno-option-list-item'],
  ['vorno-radio-group', 'vorno-radio'],
  ['vorno-select', 'vorno-option-list-item'],
  ['vorno-tabs', 'vorno-tab'],
  ['vorno-text', 'span'],
  ['vorno-theme-provider', 'span'],
])('what is in %s changes as it does in a plain element', async (tag, childTag) => {
  const make = (id: string) => {
    const child = document.createElement(childTag);
    child.dataset['id'] = id;
    return child;
  };
  /** What the page is told of its children, and what is there, also after the next rendering. */
  const change = async (hostTag: string, how: Change) => {
    const host = document.createElement(hostTag);
    host.append(...['a', 'b', 'c'].map(make));
    const outer = document.createElement('vorno-text');
    outer.append(host);
    document.body.replaceChildren(outer);
    await allReady(document.body);
    how(host, (id) => document.querySelector(`[data-id="${id}"]`)!, make);
    const ids = (nodes: Iterable<Element>) =>
      [...nodes].map((node) => (node as HTMLElement).dataset['id']).join('');
    const seen = [ids(host.children)];
    host.append(document.createComment('No text'));
    seen.push(host.textContent);
    // Whatever lies around it renders anew as well.
    for (const element of [outer, host]) {
      Object.assign(element, { as: 'div', label: 'Another' });
      await new Promise(requestAnimationFrame);
      await new Promise(requestAnimationFrame);
      seen.push(ids(host.children), ids(host.querySelectorAll('[data-id]')));
    }
    return seen;
  };
  for (const [name, how] of Object.entries(changes)) {
    expect([name, ...(await change(tag, how))]).toEqual([name, ...(await change('div', how))]);
  }
});

it('what moves from one select into a new one is in its list', async () => {
  const select = document.createElement('vorno-select');
  document.body.replaceChildren(select);
  await allReady(document.body);
  select.append(document.createElement('vorno-option-list-item'));
  // It is noted as the select's own when that renders again.
  select.label = 'Town';
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  const next = document.createElement('vorno-select');
  next.append(...select.childNodes);
  select.replaceWith(next);
  await allReady(document.body);
  expect(next.querySelector('vorno-option-list vorno-option-list-item')).not.toBeNull();
  expect(next.children).toHaveLength(1);
});

it('a copy has each field once, also inside an element of the page', async () => {
  document.body.innerHTML = `
    <vorno-form-group>
      <vorno-checkbox label="Gloves"></vorno-checkbox>
      <div><vorno-text-input></vorno-text-input></div>
    </vorno-form-group>`;
  await allReady(document.body);
  const group = document.querySelector('vorno-form-group')!;
  const copy = group.cloneNode(true) as HTMLElement;
  group.replaceWith(copy);
  await allReady(document.body);
  expect(copy.querySelectorAll('input')).toHaveLength(2);
});

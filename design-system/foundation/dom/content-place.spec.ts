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
  'exchanged for markup': (host, _, make) => {
    host.setHTMLUnsafe(make('x').outerHTML);
    host.append(make('y'));
  },
  'copied before it has rendered': (host, _, make) => {
    const original = host.cloneNode() as HTMLElement;
    original.append(make('x'), make('y'));
    host.replaceChildren(...original.cloneNode(true).childNodes);
  },
  'copied, and changed before it shows': (host, _, make) => {
    const copy = host.cloneNode(true) as HTMLElement;
    copy.children[1]!.replaceWith(make('x'));
    host.replaceChildren(...copy.childNodes);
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
    host.removeChild(host.firstChild!);
    while (host.firstElementChild) {
      host.firstElementChild.remove();
    }
  },
  'exchanged for a text': (host, _, make) => {
    host.innerText = 'Another';
    host.append(make('x'));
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
  document.body.innerHTML = '<vorno-select><vorno-option-list-item></vorno-option-list-item></vorno-select>';
  const select = document.querySelector('vorno-select')!;
  await allReady(document.body);
  const next = document.createElement('vorno-select');
  next.append(...select.childNodes);
  select.replaceWith(next);
  await allReady(document.body);
  expect(next.querySelector('vorno-option-list vorno-option-list-item')).not.toBeNull();
  expect(next.children).toHaveLength(1);
});

it.each<[string, (form: HTMLElement, another: HTMLElement) => void]>([
  ['writes its own markup again', (form, another) => (form.innerHTML += another.outerHTML)],
  [
    'adds to a copy before it shows that',
    (form, another) => {
      const copy = form.firstElementChild!.cloneNode(true) as Element;
      copy.append(another);
      form.replaceChildren(copy);
    },
  ],
])('a page that %s has each field once', async (_, change) => {
  document.body.innerHTML = `
    <form>
      <vorno-form-group>
        <vorno-checkbox checked input-name="gloves"></vorno-checkbox>
        <div><vorno-form-control><vorno-text-input input-name="size" value="L"></vorno-text-input></vorno-form-control></div>
        <vorno-select input-name="town" value="Ulm">
          <vorno-option-list-item label="Ulm" value="Ulm"></vorno-option-list-item>
        </vorno-select>
      </vorno-form-group>
    </form>`;
  const form = document.querySelector('form')!;
  const sent = () => [...new FormData(form)].map(([name, value]) => `${name}=${value as string}`);
  await allReady(form);
  const before = sent();
  expect(before).toHaveLength(3);
  const another = document.createElement('vorno-text-input');
  another.setAttribute('input-name', 'name');
  change(form, another);
  await allReady(form);
  await expect.poll(sent).toEqual([...before, 'name=']);
  expect(form.querySelectorAll('input:not([readonly])')).toHaveLength(3);
});

it('texts keep their blocks when the page around them writes its own markup again', async () => {
  const texts = ['<p>First</p><p>Second</p>', 'Bring: <ul><li>gloves</li></ul> and more'];
  document.body.innerHTML = `<main>${texts.map((text) => `<vorno-text>${text}</vorno-text>`).join('')}</main>`;
  const main = document.querySelector('main')!;
  await allReady(main);
  main.innerHTML += '<hr>';
  await allReady(main);
  expect([...main.querySelectorAll('vorno-text')].map(({ innerHTML }) => innerHTML)).toEqual(texts);
});

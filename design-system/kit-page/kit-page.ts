/*
 * Fills the page with the kit's examples, chosen by an address such as the hash of the location.
 * The example files and the docs of the build are read once on loading, and are matched by the
 * folder they lie in. `showKit` then shows either a single example alone or, through `showPage`
 * and `showElement`, the page of one element with its examples and tables. Each call replaces the
 * whole body, so nothing of an earlier call stays in it.
 */
import docs from '../dist/docs.json';
import { allReady } from '../testing/all-ready';
import { each, type Examples } from './examples';

/** What the build has read out of an element's source. */
interface ElementDocs {
  /**
   * Starts from the folder above this one, without a leading `../`.
   */
  filePath: string;
  tag: string;
  docs: string;
  /**
   * `attr` is absent where a property has no attribute; the table then shows `name`.
   */
  props: { name: string; attr?: string; type: string; default?: string; docs: string }[];
  slots: { name: string; docs: string }[];
  events: { event: string; detail: string; docs: string }[];
  methods: { name: string; signature: string; docs: string }[];
}

const components: ElementDocs[] = docs.components;

/**
 * `../icons/icons.examples.ts` gets the key `icons` and the folder `../icons`. File names have to
 * differ across folders, since a later one replaces an earlier one with the same key.
 */
const examples = Object.fromEntries(
  Object.entries(import.meta.glob<Examples>('../**/*.examples.ts', { eager: true, import: 'examples' })).map(
    ([file, shown]) => [file.replace(/.*\/|\.examples\.ts$/g, ''), { folder: folderOf(file), shown }],
  ),
);

export const elementNames = Object.keys(examples);

/** The examples that open something, each as `showKit` takes it. */
export const closedExamples = Object.entries(examples).flatMap(([name, { shown }]) =>
  Object.entries(shown).flatMap(([title, example]) =>
    typeof example === 'object' ? `${name}/${title}` : [],
  ),
);

/** The element that the address names, or the first one; `vorno-popover/Title` is one of its examples alone, and open. */
export async function showKit(address = decodeURIComponent(location.hash.slice(1))): Promise<void> {
  // Only the first two parts count, so a title must not contain a slash.
  const [name = '', title = ''] = address.split('/');
  const example = examples[name]?.shown[title];
  if (!example) {
    // An unknown title leads to the page of its element; an unknown or empty name leads to the
    // first element.
    showPage(name in examples ? name : elementNames[0]!);
    return;
  }
  document.body.innerHTML = '<vorno-theme-provider><main class="alone"></main></vorno-theme-provider>';
  const container = document.querySelector('main')!;
  fill(container, example);
  if (typeof example === 'object') {
    // `open` may rely on the elements in the container, so it has to wait for them.
    await allReady(container);
    await example.open(container);
  }
}

function showPage(shown: string): void {
  document.body.innerHTML = `
    <vorno-theme-provider>
      <header>
        <vorno-heading level="3" text="Vorno kit" truncate></vorno-heading>
        <vorno-button data-theme="light" label="Light"></vorno-button>
        <vorno-button data-theme="dark" label="Dark"></vorno-button>
      </header>
      <nav aria-label="Elements">
        ${each(elementNames, (each) => `<a href="#${each}" ${each === shown ? 'aria-current="page"' : ''}>${each}</a>`)}
      </nav>
      <main></main>
    </vorno-theme-provider>`;
  showElement(shown, document.querySelector('main')!);

  // The buttons are new after each call, and so need their handlers again.
  document.querySelectorAll<HTMLElement>('[data-theme]').forEach((button) => {
    button.onclick = () =>
      document.querySelector('vorno-theme-provider')?.setPreferredTheme(button.dataset['theme'] ?? '');
  });
}

/** Its examples, and what its source says about it. */
function showElement(name: string, page: HTMLElement): void {
  const { folder, shown } = examples[name]!;
  // One folder may hold several elements, and each gets its own description.
  const elements = components.filter(({ filePath }) => folderOf(`../${filePath}`) === folder);
  page.innerHTML = `<vorno-heading as="h2" text="${name}"></vorno-heading>`;
  for (const [title, example] of Object.entries(shown)) {
    const heading = document.createElement('h3');
    const link = document.createElement('a');
    link.href = `#${name}/${title}`;
    link.textContent = title;
    heading.append(link);
    const container = document.createElement('div');
    container.className = 'example';
    // The container is in the document before it is filled, so a function finds its elements
    // connected at once.
    page.append(heading, container);
    fill(container, example);
  }
  // Adds to the page without parsing it anew, which would lose what functions have set on the
  // elements above.
  page.insertAdjacentHTML('beforeend', each(elements, description));
}

function fill(container: HTMLElement, example: Examples[string]): void {
  const content = typeof example === 'object' ? example.content : example;
  if (typeof content === 'string') {
    container.innerHTML = content;
  } else {
    content(container);
  }
}

const description = ({ tag, docs: text, props, events, methods, slots }: ElementDocs) => `
  <details>
    <summary><code>${tag}</code> ${prose(text)}</summary>
    <table>
      ${each(props, (prop) => row(prop.attr ?? prop.name, prop.type.replace(' | undefined', ''), prop.docs, prop.default))}
      ${each(slots, (slot) => row(slot.name, 'slot', slot.docs))}
      ${each(events, (event) => row(event.event, `event with ${event.detail}`, event.docs))}
      ${each(methods, (method) => row(method.name, `method ${method.signature}`, method.docs))}
    </table>
  </details>`;

const row = (name: string, type: string, text: string, initial = '') => `
  <tr><th>${name}</th><td><code>${escape(type)}</code></td><td><code>${escape(initial)}</code></td><td>${prose(text)}</td></tr>`;

/**
 * Escapes first, as the `code` tags would otherwise be escaped along with the text.
 */
const prose = (text: string) => escape(text).replace(/`(.+?)`/g, '<code>$1</code>');

/**
 * The ampersand comes first; the other way round, `<` would end up as `&amp;lt;`.
 */
const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

function folderOf(file: string): string {
  return file.slice(0, file.lastIndexOf('/'));
}

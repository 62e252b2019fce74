import docs from '../dist/docs.json';
import { each, type Examples } from './examples';

/** What the build has read out of an element's source. */
interface ElementDocs {
  filePath: string;
  tag: string;
  docs: string;
  props: { name: string; attr?: string; type: string; default?: string; docs: string }[];
  slots: { name: string; docs: string }[];
  events: { event: string; detail: string; docs: string }[];
  methods: { name: string; signature: string; docs: string }[];
}

const components: ElementDocs[] = docs.components;

const examples = import.meta.glob<Examples>('../**/*.examples.ts', { eager: true, import: 'examples' });

/** Shows every element: its examples, and what its source says about it. */
export function showKit(): void {
  const sections = Object.entries(examples).map(([file, shown]) => {
    const [folder, name] = [folderOf(file).slice('../'.length), file.replace(/.*\/|\.examples\.ts$/g, '')];
    const elements = components.filter(({ filePath }) => folderOf(filePath) === folder);
    return { name, markup: section(name, shown, elements) };
  });

  document.body.innerHTML = `
    <vorno-theme-provider>
      <header>
        <vorno-heading level="3" text="Vorno kit" truncate></vorno-heading>
        <vorno-button data-theme="light" label="Light"></vorno-button>
        <vorno-button data-theme="dark" label="Dark"></vorno-button>
      </header>
      <nav aria-label="Elements">${each(sections, ({ name }) => `<a href="#${name}">${name}</a>`)}</nav>
      <main>${each(sections, ({ markup }) => markup)}</main>
    </vorno-theme-provider>`;

  document.querySelectorAll<HTMLElement>('[data-theme]').forEach((button) => {
    button.onclick = () =>
      document.querySelector('vorno-theme-provider')?.setPreferredTheme(button.dataset['theme'] ?? '');
  });
}

const folderOf = (file: string) => file.slice(0, file.lastIndexOf('/'));

const section = (name: string, shown: Examples, elements: ElementDocs[]) => `
  <section id="${name}">
    <vorno-heading as="h2" text="${name}"></vorno-heading>
    ${each(Object.entries(shown), ([title, markup]) => `<h3>${title}</h3><div class="example">${markup}</div>`)}
    ${each(elements, description)}
  </section>`;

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

const prose = (text: string) => escape(text).replace(/`(.+?)`/g, '<code>$1</code>');

const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

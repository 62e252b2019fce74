import { type TextFormats } from '@kavo/model/rich-text/formatted-body';
import { type TextRun } from './document-lines';
import { linkAddress } from './link-address';

/** From the innermost element outwards: a click on formatted words then hits their link. */
const wrappers: [format: keyof TextFormats, wrap: (value: unknown) => HTMLElement | undefined][] = [
  ['link', createLink],
  ['color', createColored],
  ['underline', () => document.createElement('u')],
  ['strike', () => document.createElement('s')],
  ['italic', () => document.createElement('em')],
  ['bold', () => document.createElement('strong')],
  ['script', (value) => document.createElement(value === 'super' ? 'sup' : 'sub')],
];

/** A piece of text inside the elements of its formats. */
export function drawRun({ text, formats }: TextRun, showMoreText: string): Node {
  let node: Node = document.createTextNode(text);
  for (const [format, wrap] of wrappers) {
    const element = formats[format] ? wrap(formats[format]) : undefined;
    if (element) {
      element.append(node);
      node = element;
    }
  }
  if (node instanceof HTMLSpanElement && showMoreText && text === showMoreText) {
    node.classList.add('kavo-ql-show-more');
  }
  return node;
}

function createLink(value: unknown): HTMLElement | undefined {
  const address = linkAddress(value);
  if (!address) {
    return undefined;
  }
  const link = document.createElement('a');
  link.href = address;
  link.target = '_blank';
  link.rel = 'noopener noreferrer';
  return link;
}

/** The styles keep what somebody chose on white paper readable in the dark as well. */
function createColored(value: unknown): HTMLElement {
  const span = document.createElement('span');
  span.style.setProperty('--written-color', String(value));
  return span;
}

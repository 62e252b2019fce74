import { videoPlayerUrl } from '@kavo/model/rich-text/video-player-url';
import { Delta, type Op } from 'quill/core';
import { linkifier } from '../../links/linkifier';
import { toLinkAddress } from './editor-link';

/**
 * What of a pasted piece belongs into a document: no colours of other pages, no links that lead nowhere, no players
 * of unknown sites. Addresses in plain text become links.
 */
export function cleanPaste(pasted: Delta): Delta {
  return pasted.ops
    .flatMap(clean)
    .reduce((cleaned, { insert = '', attributes }) => cleaned.insert(insert, attributes), new Delta());
}

/** Documents have no tables: a row is a line, whose columns can be counted. With tabs a short name would shift them. */
export function pasteCell(node: Node, pasted: Delta): Delta {
  const cell = node as HTMLTableCellElement;
  const before = cell.previousElementSibling;
  const bars = ' | '.repeat(columnOf(cell) - (before ? columnOf(before) : 0));
  if (!bars && !cell.nextElementSibling) {
    // Mails put all of their text into one cell.
    return pasted;
  }
  const { ops } = pasted;
  const words = ops.flatMap((op, index): Op[] => {
    if (typeof op.insert !== 'string' || !op.insert.includes('\n')) {
      return [op];
    }
    // The last break only ends the cell. The formats of lines go with their breaks.
    const text = index === ops.length - 1 ? op.insert.trimEnd() : op.insert;
    return text ? [{ insert: text.replaceAll('\n', ' ') }] : [];
  });
  return new Delta(bars ? [{ insert: bars }, ...words] : words);
}

const columns = new WeakMap<Element, number>();

/** Where a cell begins. One that is merged with those below it takes its place in their rows, too. */
function columnOf(cell: Element): number {
  if (!columns.has(cell)) {
    /** The first row in which each column is free again. */
    const free: number[] = [];
    [...(cell.closest('table')?.rows ?? [])].forEach((row, index) => {
      let column = 0;
      for (const each of row.cells) {
        while ((free[column] ?? 0) > index) {
          column++;
        }
        columns.set(each, column);
        for (const end = column + each.colSpan; column < end; column++) {
          free[column] = index + each.rowSpan;
        }
      }
    });
  }
  return columns.get(cell) ?? 0;
}

function clean(op: Op): Op[] {
  if (typeof op.insert !== 'string') {
    const video = op.insert?.['video'];
    return video === undefined || videoPlayerUrl(video) ? [op] : [];
  }
  const { color: _color, link, ...formats } = op.attributes ?? {};
  const address = typeof link === 'string' ? toLinkAddress(link) : undefined;
  if (address) {
    // Links are underlined in most documents, but not in ours.
    return [{ insert: op.insert, attributes: { ...formats, underline: undefined, link: address } }];
  }
  return withLinks(op.insert, formats);
}

function withLinks(text: string, formats: Op['attributes']): Op[] {
  let end = 0;
  const pieces = (linkifier.match(text) ?? []).flatMap(({ index, lastIndex, url, text: words }) => {
    const before = text.slice(end, index);
    end = lastIndex;
    return [
      { insert: before, attributes: formats },
      { insert: words, attributes: { ...formats, link: url } },
    ];
  });
  return [...pieces, { insert: text.slice(end), attributes: formats }].filter(({ insert }) => insert);
}

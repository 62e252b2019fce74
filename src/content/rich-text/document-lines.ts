import {
  type BodyEmbed,
  embedOf,
  type FormattedBody,
  type TextFormats,
} from '@kavo/model/rich-text/formatted-body';

export interface TextRun {
  text: string;
  formats: TextFormats;
}

/** A line of text with its own formats, such as "header", or a picture or video, which has a line for itself. */
type DocumentLine = { runs: TextRun[]; formats: TextFormats } | { embed: BodyEmbed };

/** Cuts a document at its line breaks, which carry the formats of the lines that they end. */
export function linesOf(body: FormattedBody): DocumentLine[] {
  const lines: DocumentLine[] = [];
  let runs: TextRun[] = [];
  const endLine = (formats: TextFormats = {}) => {
    lines.push({ runs, formats });
    runs = [];
  };
  for (const op of body) {
    const embed = embedOf(op);
    if (embed) {
      if (runs.length) {
        endLine();
      }
      lines.push({ embed });
      continue;
    }
    String(op.insert)
      .split('\n')
      .forEach((text, index) => {
        if (index) {
          endLine(op.attributes);
        }
        if (text) {
          runs.push({ text, formats: op.attributes ?? {} });
        }
      });
  }
  if (runs.length) {
    endLine();
  }
  return withoutEmptyEnd(
    lines.filter((line, index) => !isLeftOver(line, lines[index - 1], lines[index + 1])),
  );
}

/** Below a picture behind the last item of a list stands an empty one, in which its author could have gone on. */
function isLeftOver(line: DocumentLine, before?: DocumentLine, after?: DocumentLine): boolean {
  const isItem = (other?: DocumentLine) => !!other && 'runs' in other && !!other.formats.list;
  return (
    isItem(line) && 'runs' in line && !line.runs.length && !!before && 'embed' in before && !isItem(after)
  );
}

/** Every document ends with a line break, also behind a picture. */
function withoutEmptyEnd(lines: DocumentLine[]): DocumentLine[] {
  const last = lines.at(-1);
  return last && 'runs' in last && !last.runs.length ? lines.slice(0, -1) : lines;
}

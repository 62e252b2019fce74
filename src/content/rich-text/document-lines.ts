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
  return withoutEmptyEnd(lines);
}

/** Every document ends with a line break, also behind a picture. */
function withoutEmptyEnd(lines: DocumentLine[]): DocumentLine[] {
  const last = lines.at(-1);
  return last && 'runs' in last && !last.runs.length ? lines.slice(0, -1) : lines;
}

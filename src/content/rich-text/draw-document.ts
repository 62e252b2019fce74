import { type BodyEmbed, type FormattedBody } from '@kavo/model/rich-text/formatted-body';
import { createBodyImage, createBodyVideo } from './body-media';
import { linesOf } from './document-lines';
import { drawRun } from './draw-run';

/** As far as the editor goes. */
const DEEPEST_INDENT = 8;

interface DrawingOptions {
  withMedia: boolean;
  /** What stands for a picture that is not seen. */
  imageText: string;
  /** A coloured piece with exactly this text ends a shortened document. */
  showMoreText: string;
}

/** The elements that show a document. */
export function drawDocument(body: FormattedBody, options: DrawingOptions): DocumentFragment {
  const drawing = document.createDocumentFragment();
  const lists = new NestedLists(drawing);
  for (const line of linesOf(body)) {
    if ('embed' in line) {
      if (options.withMedia) {
        lists.interrupt();
        drawing.append(drawEmbed(line.embed, options.imageText));
      }
      continue;
    }
    const { list, header } = line.formats;
    const indent = Math.min(Math.max(Number(line.formats.indent) || 0, 0), DEEPEST_INDENT);
    const block = document.createElement(list ? 'li' : header ? headingTag(Number(header)) : 'p');
    block.append(...line.runs.map((run) => drawRun(run, options.showMoreText)));
    if (list) {
      lists.add(block, list === 'ordered' ? 'ol' : 'ul', indent);
    } else {
      lists.end();
      block.style.setProperty('--indent', String(indent));
      drawing.append(block);
    }
  }
  // Each block is read in the direction of its own words. The whole has none: browsers would work it out anew for each block.
  Array.from(drawing.children).forEach((block) => block.setAttribute('dir', 'auto'));
  return drawing;
}

/** The page and the title of what is read have the first two levels. */
function headingTag(level: number): string {
  return `h${Math.min(level + 2, 6)}`;
}

function drawEmbed({ image, video }: BodyEmbed, imageText: string): HTMLElement {
  if (!image) {
    return createBodyVideo(video);
  }
  const picture = createBodyImage(image);
  picture.alt = imageText;
  return picture;
}

/** Puts items into lists, and lists into the items above them, as their indents ask for. */
class NestedLists {
  private open: { element: HTMLElement; indent: number }[] = [];
  /** The last number of each depth: other items between them don't end the count. */
  private numbers: number[] = [];

  constructor(private readonly root: Node) {}

  add(item: HTMLElement, tag: 'ol' | 'ul', indent: number): void {
    this.numbers.length = indent + 1;
    const number = (this.numbers[indent] ?? 0) + (tag === 'ol' ? 1 : 0);
    this.numbers[indent] = number;
    this.open = this.open.filter(
      (list) => list.indent < indent || (list.indent === indent && list.element.localName === tag),
    );
    let list = this.open.at(-1);
    if (list?.indent !== indent) {
      const element = document.createElement(tag);
      if (number > 1 && element instanceof HTMLOListElement) {
        element.start = number;
      }
      if (!list) {
        // The items above it are missing, or above a picture.
        element.style.setProperty('--indent', String(indent));
      }
      (list?.element.lastElementChild ?? this.root).appendChild(element);
      list = { element, indent };
      this.open.push(list);
    }
    list.element.append(item);
  }

  /** The count goes on below. */
  interrupt(): void {
    this.open = [];
  }

  end(): void {
    this.interrupt();
    this.numbers = [];
  }
}

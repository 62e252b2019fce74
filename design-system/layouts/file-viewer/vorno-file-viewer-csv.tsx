/*
 * Loads a text, parses it into rows and shows them as a table in which blocks far from the view
 * have no cells. `LoadedText` holds the result and redraws the host; every block is a `tbody`, and
 * an observer reports which ones come near or go away. A block that is not near is one empty row
 * of about the same height, so the scroll position holds. Loading starts when the element is
 * connected and again when `file` changes.
 */
import { Component, Element, Event, type EventEmitter, Host, Prop, State, Watch } from '@stencil/core';
import { LoadedText } from './loaded-text';
import { readTable } from './read-table';
import { ViewerState } from './viewer-state';

/** So many rows are drawn together, once they come near the view. */
const BLOCK = 500;
/** In pixels, of a row that has not been drawn yet. */
const ROW_HEIGHT = 29;

/** Shows a table of comma-separated values. */
@Component({
  tag: 'vorno-file-viewer-csv',
  styleUrls: ['viewer.css', 'vorno-file-viewer-csv.css'],
  shadow: true,
})
export class VornoFileViewerCsv {
  @Element() private readonly host!: HTMLVornoFileViewerCsvElement;

  @Prop() readonly errorMessage: string = 'File could not be loaded.';
  @Prop() readonly file?: string;

  @Event() activate!: EventEmitter<HTMLVornoFileViewerCsvElement>;

  /** The numbers of the blocks that are drawn. */
  @State() private near: ReadonlySet<number> = new Set([0]);

  private readonly table = new LoadedText(this.host, readBlocks);
  /**
   * Measured heights, by the array of the block itself: another text brings new arrays, so old
   * heights don't apply to it. Until a block has been measured, 29 pixels a row are assumed, which
   * makes 14,500 for a full one.
   */
  private readonly heights = new WeakMap<Row[], number>();
  private readonly sight = new IntersectionObserver((entries) => this.onSight(entries), {
    rootMargin: '1000px',
  });

  connectedCallback() {
    this.load();
  }

  /**
   * Runs after every render because a new text can bring new blocks. Observing one that is already
   * observed changes nothing.
   */
  componentDidRender() {
    this.host.shadowRoot!.querySelectorAll('tbody').forEach((block) => this.sight.observe(block));
  }

  componentDidLoad() {
    this.activate.emit(this.host);
  }

  /**
   * When the element is attached again, `load` causes a render, and that observes the blocks anew.
   */
  disconnectedCallback() {
    this.table.cancel();
    this.sight.disconnect();
  }

  @Watch('file')
  load() {
    // A failure ends up in `error` and not in a rejected promise, so nothing has to wait here.
    void this.table.load(this.file);
  }

  render() {
    const { content, error, loading } = this.table;
    return (
      <Host exportparts="file-viewer-csv__table">
        <div class="viewer__scroller" tabindex={0}>
          <table part="file-viewer-csv__table">
            {content && content.blocks.length > 1 && (
              <thead aria-hidden="true">
                {/* Columns keep their widths, whichever rows are drawn. */}
                <tr>
                  {content.longest.map((cell) => (
                    <td>
                      <div>{cell}</div>
                    </td>
                  ))}
                </tr>
              </thead>
            )}
            {content?.blocks.map((rows, index) => (
              <tbody data-block={index}>
                {this.near.has(index) ? (
                  rows.map((row) => (
                    <tr>
                      {row.map((cell) => (
                        <td dir="auto">{cell}</td>
                      ))}
                    </tr>
                  ))
                ) : (
                  <tr style={{ height: `${this.heights.get(rows) ?? ROW_HEIGHT * rows.length}px` }} />
                )}
              </tbody>
            ))}
          </table>
        </div>
        <ViewerState error={error} loading={loading} message={this.errorMessage} />
      </Host>
    );
  }

  private onSight(entries: IntersectionObserverEntry[]) {
    // A copy, because a state change is noticed by a new set and not by changes inside the old
    // one.
    const near = new Set(this.near);
    for (const { target, isIntersecting, boundingClientRect } of entries) {
      const index = Number((target as HTMLElement).dataset['block']);
      const rows = this.table.content?.blocks[index];
      if (isIntersecting) {
        near.add(index);
      } else if (rows && near.delete(index)) {
        // `delete` is true only for a block that counted as near. Without that check, the first
        // report on a distant block would store the height of its placeholder as if it were
        // measured.
        this.heights.set(rows, boundingClientRect.height);
      }
    }
    this.near = near;
  }
}

type Row = string[];

/**
 * Fails when `readTable` does, which `LoadedText` turns into its error state.
 */
function readBlocks(text: string): { blocks: Row[][]; longest: Row } {
  const rows = readTable(text);
  const longest: Row = [];
  for (const row of rows) {
    row.forEach((cell, column) => {
      // Compares numbers of characters, and the first of equally long values stays. Starting from
      // -1 lets an empty value count too, so a column with nothing but empty cells still gets its
      // entry.
      if (cell.length > (longest[column]?.length ?? -1)) {
        longest[column] = cell;
      }
    });
  }
  // 1200 rows make blocks of 500, 500 and 200; a text without rows makes none.
  const blocks = Array.from({ length: Math.ceil(rows.length / BLOCK) }, (_, index) =>
    rows.slice(BLOCK * index, BLOCK * (index + 1)),
  );
  return { blocks, longest };
}

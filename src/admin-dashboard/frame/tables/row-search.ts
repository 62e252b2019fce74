import { plainLetters } from '@kavo/platform/text/plain-letters';
import { searchWords } from '@kavo/platform/text/search-words';

/** Finds rows by words, whatever their case and order. What is written in a row is put together once. */
export class RowSearch<Row extends object> {
  private readonly texts = new WeakMap<Row, string>();

  constructor(private readonly textsOf: (row: Row) => readonly (string | null | undefined)[]) {}

  find<Found extends Row>(rows: readonly Found[], term: string): readonly Found[] {
    const words = searchWords(plainLetters(term));
    return words.length === 0
      ? rows
      : rows.filter((row) => words.every((word) => this.textOf(row).includes(word)));
  }

  /** For thousands of rows, bit by bit: the first search need not do it then. */
  prepare(rows: readonly Row[]): void {
    rows.forEach((row) => this.textOf(row));
  }

  private textOf(row: Row): string {
    let text = this.texts.get(row);
    if (text === undefined) {
      text = plainLetters(this.textsOf(row).join('\n'));
      this.texts.set(row, text);
    }
    return text;
  }
}

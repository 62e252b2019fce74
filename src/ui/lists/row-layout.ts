/** Where the rows of a list stand, each under the one before it. */
export class RowLayout {
  /** By position: how far below the top of the list each row begins; the last entry is where the list ends. */
  private readonly starts: Float64Array;

  constructor(
    private readonly keys: readonly string[],
    heightOf: (position: number) => number,
    private readonly gap: number,
  ) {
    this.starts = new Float64Array(keys.length + 1);
    for (let position = 0; position < keys.length; position++) {
      this.starts[position + 1] = this.startOf(position) + heightOf(position) + gap;
    }
  }

  get height(): number {
    return Math.max(0, this.startOf(this.keys.length) - this.gap);
  }

  startOf(position: number): number {
    return this.starts[position] ?? 0;
  }

  /** The row that covers a distance from the top, or the nearest one. */
  rowAt(distance: number): number {
    let [low, high] = [0, this.keys.length - 1];
    while (low < high) {
      const middle = (low + high + 1) >> 1;
      if (this.startOf(middle) <= distance) {
        low = middle;
      } else {
        high = middle - 1;
      }
    }
    return Math.max(0, low);
  }

  keyAt(position: number): string | undefined {
    return this.keys[position];
  }

  /** Looks around the place where the row stood before. */
  find(key: string, near: number): number {
    return this.keys[near] === key ? near : this.keys.indexOf(key);
  }
}

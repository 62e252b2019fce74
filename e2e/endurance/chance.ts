/** The same turns for the same seed. */
export class Chance {
  constructor(private state: number) {}

  /** From 0 up to the limit, without it. */
  below(limit: number): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return (((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32) * limit;
  }

  oneOf<T>(list: readonly T[]): T {
    return list[Math.floor(this.below(list.length))]!;
  }
}

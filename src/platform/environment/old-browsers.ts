/*
 * What the code calls and the oldest browsers it works in lack: Chrome 109, Firefox 115 and Safari 16.4. The start page and the
 * background worker import this before anything else.
 */
function complete(owner: object, members: Record<string, unknown>): void {
  for (const [name, value] of Object.entries(members)) {
    if (!(name in owner)) {
      Object.defineProperty(owner, name, { value, writable: true, configurable: true });
    }
  }
}

complete(Array.prototype, {
  toSorted(this: unknown[], compare?: (one: unknown, other: unknown) => number) {
    return [...this].sort(compare);
  },
  toReversed(this: unknown[]) {
    return [...this].reverse();
  },
  toSpliced(this: unknown[], ...change: [number, number, ...unknown[]]) {
    const copy = [...this];
    copy.splice(...change);
    return copy;
  },
  with(this: unknown[], index: number, item: unknown) {
    const copy = [...this];
    const place = index < 0 ? index + copy.length : index;
    if (!(place in copy)) {
      throw new RangeError(`Invalid index: ${index}`);
    }
    copy[place] = item;
    return copy;
  },
});

complete(URL, {
  canParse(address: string, base?: string) {
    try {
      return !!new URL(address, base);
    } catch {
      return false;
    }
  },
});

/** A flag, or a sign with its accents, its skin colour and the emoji that are joined to it. */
const CHARACTER = /\r\n|\p{RI}{2}|.(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D\p{ExtPict}?)*/gsu;

complete(Intl, {
  Segmenter: class {
    segment(text: string) {
      const segments = Array.from(text.matchAll(CHARACTER), ({ 0: segment, index }) => ({ segment, index }));
      return Object.assign(segments, {
        containing: (place: number) =>
          segments.find(({ segment, index }) => place >= index && place < index + segment.length),
      });
    }
  },
});

export {};

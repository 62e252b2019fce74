const STEPS: Partial<Record<string, 1 | -1>> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
};

interface ArrowOptions {
  /** From the last item to the first, and back. */
  wraps?: boolean;
  /** The keys that lead from one to the next; without them all arrows do. */
  keys?: readonly string[];
}

/**
 * Where an arrow key leads from the active item of a list, which may be -1 for none. Nothing for other keys, and at the ends
 * of a list that does not wrap.
 */
export function indexByArrow(
  { code }: KeyboardEvent,
  active: number,
  count: number,
  { wraps = false, keys }: ArrowOptions = {},
): number | undefined {
  const step = keys && !keys.includes(code) ? undefined : STEPS[code];
  if (!step || (step < 0 && active < 0)) {
    return undefined;
  }
  const next = active + step;
  if (wraps) {
    return (next + count) % count;
  }
  return next >= 0 && next < count ? next : undefined;
}

export const isArrow = ({ code }: KeyboardEvent): boolean => code in STEPS;

interface Range {
  min?: number;
  max?: number;
  step?: number;
}

/** The number one step further up or down. A field without one begins at its least value, or at 0. */
export function stepNumber(text: string, direction: 1 | -1, { min, max, step }: Range): string {
  const start = text === '' ? (min ?? 0) - direction : Number(text);
  const next = start + direction * (step || 1);
  const bounded = direction > 0 ? Math.min(next, max ?? next) : Math.max(next, min ?? next);
  return `${bounded}`;
}

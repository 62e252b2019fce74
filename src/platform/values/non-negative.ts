export function nonNegative(value: number | null | undefined): number {
  return Math.max(value ?? 0, 0);
}

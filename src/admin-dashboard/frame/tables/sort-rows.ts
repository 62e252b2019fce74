export type SortValue = string | number | null | undefined;

const { compare } = new Intl.Collator();

/** Whatever the case of the texts; what has none stands last. Of equal rows the former order stays. */
export function sortRows<Row>(
  rows: readonly Row[],
  valueOf: (row: Row) => SortValue,
  isDescending = false,
): Row[] {
  const values = rows.map((row) => {
    const value = valueOf(row);
    return typeof value === 'string' ? value.toLowerCase() : value;
  });
  // Many people share a name: comparing each name once saves most of the time in a large company.
  const ranks = new Map(
    [...new Set(values)].sort(compareValues).map((value, index) => [value, isDescending ? -index : index]),
  );
  const rankOf = values.map((value) =>
    value == null || value === '' ? Infinity : (ranks.get(value) ?? Infinity),
  );
  return rows
    .map((_, index) => index)
    .sort((one, other) => (rankOf[one] === rankOf[other] ? one - other : rankOf[one]! - rankOf[other]!))
    .map((index) => rows[index] as Row);
}

function compareValues(one: SortValue, other: SortValue): number {
  return typeof one === 'number' && typeof other === 'number'
    ? one - other
    : compare(String(one ?? ''), String(other ?? ''));
}

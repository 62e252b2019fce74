export type SortValue = string | number | null | undefined;

const collator = new Intl.Collator();
/** The small letter of I is another one in Turkish. */
const { locale } = collator.resolvedOptions();

/** Whatever the case of the texts; what has none stands last. Of equal rows the former order stays. */
export function sortRows<Row>(
  rows: readonly Row[],
  valueOf: (row: Row) => SortValue,
  isDescending = false,
): Row[] {
  // Many people share a name: comparing each name once saves most of the time in a large company.
  const rowsByValue = new Map<string | number, Row[]>();
  const withoutValue: Row[] = [];
  for (const row of rows) {
    const value = valueOf(row);
    if (value == null || value === '') {
      withoutValue.push(row);
      continue;
    }
    const key = typeof value === 'string' ? value.toLocaleLowerCase(locale) : value;
    const equalRows = rowsByValue.get(key);
    if (equalRows) {
      equalRows.push(row);
    } else {
      rowsByValue.set(key, [row]);
    }
  }
  const groups = [...rowsByValue]
    .sort(([one], [other]) => compareValues(one, other))
    .map(([, group]) => group);
  return [...(isDescending ? groups.reverse() : groups), withoutValue].flat();
}

function compareValues(one: string | number, other: string | number): number {
  return typeof one === 'number' && typeof other === 'number'
    ? one - other
    : collator.compare(String(one), String(other));
}

/** The key under which a table holds a value: our own name for a word of the server, if we know the word. */
export function findKey<Key extends string>(
  table: Readonly<Record<Key, unknown>>,
  value: unknown,
): Key | undefined {
  return (Object.keys(table) as Key[]).find((key) => table[key] === value);
}

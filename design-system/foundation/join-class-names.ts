type ClassNames = string | Record<string, unknown> | false | null | undefined;

/** One class list out of names, and out of objects the names whose values hold. */
export function joinClassNames(...parts: ClassNames[]): string {
  return parts
    .flatMap((part) =>
      typeof part === 'string'
        ? part
        : Object.entries(part || {}).flatMap(([name, holds]) => (holds ? name : [])),
    )
    .filter(Boolean)
    .join(' ');
}

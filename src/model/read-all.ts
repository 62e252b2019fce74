/**
 * What a list of the server holds, each record read by its mapper. One that cannot be read costs only itself: it is left
 * out and reported. An answer without a list fails as a whole.
 */
export function readAll<Dto, T>(dtos: readonly Dto[], read: (dto: Dto) => T): T[] {
  if (!Array.isArray(dtos)) {
    throw new TypeError('The server sent no list');
  }
  const errors: unknown[] = [];
  const records = (dtos as readonly Dto[]).flatMap((dto) => {
    try {
      return [read(dto)];
    } catch (error) {
      errors.push(error);
      return [];
    }
  });
  if (errors.length > 0) {
    // Error reporting, where it is on, takes what the console is told.
    console.error(`[Model] ${errors.length} of ${dtos.length} records could not be read`, errors[0]);
  }
  return records;
}

/** The same for a list that belongs to a record, which is shown without it where there is none. */
export function readParts<Dto, T>(dtos: readonly Dto[] | null | undefined, read: (dto: Dto) => T): T[] {
  return Array.isArray(dtos) ? readAll(dtos as readonly Dto[], read) : [];
}

/** The same for a single one that belongs to a record. */
export function readPart<Dto, T>(dto: Dto | null | undefined, read: (dto: Dto) => T): T | undefined {
  return dto ? readAll([dto], read)[0] : undefined;
}

import { parse } from 'papaparse';

/** Only says that there was one column, which needs none. */
const NO_FAULT = 'UndetectableDelimiter';

/**
 * The rows of a text whose values are parted by commas or the like. Fails for one that is no table. The values stay as they are
 * written: as numbers, codes like 007 would lose their zeros.
 */
export function readTable(text: string): string[][] {
  const { data, errors } = parse<string[]>(text, { fastMode: false, skipEmptyLines: true });
  const [fault] = errors.filter(({ code }) => code !== NO_FAULT);
  if (fault) {
    throw new Error(fault.message);
  }
  return data;
}

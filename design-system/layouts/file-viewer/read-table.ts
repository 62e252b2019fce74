import { parse } from 'papaparse';

type Cell = string | number | boolean | null;

/** Only says that there was one column, which needs none. */
const NO_FAULT = 'UndetectableDelimiter';

/** The rows of a text whose values are parted by commas or the like. Fails for one that is no table. */
export function readTable(text: string): Cell[][] {
  const { data, errors } = parse<Cell[]>(text, {
    dynamicTyping: true,
    fastMode: false,
    skipEmptyLines: true,
  });
  const [fault] = errors.filter(({ code }) => code !== NO_FAULT);
  if (fault) {
    throw new Error(fault.message);
  }
  return data;
}

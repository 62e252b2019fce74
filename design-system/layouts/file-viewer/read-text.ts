/** Encodings that tell what they are by their first bytes. */
const MARKS = [
  { encoding: 'utf-16le', bytes: [0xff, 0xfe] },
  { encoding: 'utf-16be', bytes: [0xfe, 0xff] },
];

/**
 * The text of an answer. Spreadsheets write tables in older encodings, and servers call them UTF-8: what can't be read as
 * they say is taken for UTF-8, and then for Windows-1252, in which everything can be read.
 */
export async function readText(response: Response): Promise<string> {
  const bytes = new Uint8Array(await response.arrayBuffer());
  const marked = MARKS.find((mark) => mark.bytes.every((byte, index) => bytes[index] === byte));
  const told = /charset="?([^\s;"]+)/i.exec(response.headers.get('content-type') ?? '')?.[1];
  for (const encoding of [marked?.encoding ?? told ?? 'utf-8', 'utf-8']) {
    try {
      return new TextDecoder(encoding, { fatal: true }).decode(bytes);
    } catch {
      // The next one may fit.
    }
  }
  return new TextDecoder('windows-1252').decode(bytes);
}

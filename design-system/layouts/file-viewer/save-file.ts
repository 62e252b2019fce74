import { loadFile } from './load-file';

/** Saves a file as a download, under the name at the end of its address. */
export async function saveFile(address: string): Promise<void> {
  const response = await loadFile(address);
  const link = document.createElement('a');
  link.download = fileName(address);
  link.href = URL.createObjectURL(await response.blob());
  link.click();
  // The browser may only read it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

/** The last part of an address, without what may follow it, as people write it. */
export function fileName(address: string): string {
  const name = address.replace(/[?#].*/s, '').replace(/.*\//s, '');
  try {
    // Marks that turn the direction of writing could make a program look like a picture.
    return decodeURIComponent(name).replace(/\p{Bidi_Control}/gu, '');
  } catch {
    return name;
  }
}

const UUID = /^[a-z0-9]{8}-[a-z0-9]{4}-[a-z0-9]{4}-[a-z0-9]{4}-[a-z0-9]{12}$/;

/** A new random identifier (version 4), hard enough to guess for use in a login. */
export function generateUuid(): string {
  // Not `crypto.randomUUID`: browsers offer that only to pages served over a secure connection.
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  const variant = '89ab'.charAt(Number.parseInt(digits.charAt(16), 16) % 4);
  return [
    digits.slice(0, 8),
    digits.slice(8, 12),
    `4${digits.slice(13, 16)}`,
    variant + digits.slice(17, 20),
    digits.slice(20),
  ].join('-');
}

/** Photos are stored under an id, which says nothing to people. */
export const isNamedById = (fileName: string): boolean => isUuid(fileName.replace(/\.\w+$/, ''));

/** Whether a text has the form of the ids that the server gives; these use more letters than `a` to `f`. */
export function isUuid(text: string | null | undefined): boolean {
  return text != null && UUID.test(text);
}

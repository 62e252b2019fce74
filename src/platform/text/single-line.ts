export function toSingleLine(text: string): string;
export function toSingleLine(text: string | undefined): string | undefined;
export function toSingleLine(text: string | undefined): string | undefined {
  return text?.trim().replace(/\r\n|\n|\r/g, ' ');
}

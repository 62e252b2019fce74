export function tabsToSpaces(text: string, spaces = 2): string {
  return text.replaceAll('\t', ' '.repeat(spaces));
}

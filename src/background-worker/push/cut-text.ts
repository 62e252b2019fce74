/** Cuts before the character that crosses the limit, so that no emoji or accented letter is torn apart. */
export function cutText(text: string, limit: number): string {
  if (text.length <= limit) {
    return text;
  }
  const end = new Intl.Segmenter().segment(text).containing(limit)?.index;
  return `${text.slice(0, end)}...`;
}

const segmenter = new Intl.Segmenter();

/** The characters as people see them: an emoji or a letter with its accents is one. */
export function charactersOf(text: string): string[] {
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

/** The text itself unless it has more characters than that; a long one is not gone through to its end. */
export function cutAfter(text: string, count: number): string {
  let passed = 0;
  for (const { index } of segmenter.segment(text)) {
    if (passed++ === count) {
      return `${text.slice(0, index)}...`;
    }
  }
  return text;
}

/** Begins with two letters that no accent or emoji joins, as most names do: the segmenter would take its time for each. */
const PLAIN = /^[ -\u02ff](?![^ -\u02ff])/;

export function firstCharacter(text: string | null | undefined): string {
  if (!text) {
    return '';
  }
  return PLAIN.exec(text)?.[0] ?? segmenter.segment(text).containing(0)?.segment ?? '';
}

const segmenter = new Intl.Segmenter();

/** The characters as people see them: an emoji or a letter with its accents is one. */
export function charactersOf(text: string): string[] {
  return Array.from(segmenter.segment(text), ({ segment }) => segment);
}

export function firstCharacter(text: string | null | undefined): string {
  return text ? (segmenter.segment(text).containing(0)?.segment ?? '') : '';
}

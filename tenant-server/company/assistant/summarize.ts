const sentences = new Intl.Segmenter('en', { granularity: 'sentence' });

const LENGTH = 2;

/** The sentences that say most of what the others say too, in their order. */
export function summarize(text: string): string {
  const found = [...sentences.segment(text)].map(({ segment }) => segment.trim());
  const all = [...new Set(found)].filter(Boolean);
  const counts = new Map<string, number>();
  all.flatMap(wordsOf).forEach((word) => counts.set(word, (counts.get(word) ?? 0) + 1));
  const weightOf = (sentence: string) => {
    const words = wordsOf(sentence);
    return words.reduce((sum, word) => sum + (counts.get(word) ?? 0), 0) / Math.sqrt(words.length || 1);
  };
  const chosen = [...all].sort((one, other) => weightOf(other) - weightOf(one)).slice(0, LENGTH);
  return all.filter((sentence) => chosen.includes(sentence)).join(' ');
}

/** Short ones say little. */
const wordsOf = (sentence: string) => sentence.toLowerCase().match(/\p{L}{4,}/gu) ?? [];

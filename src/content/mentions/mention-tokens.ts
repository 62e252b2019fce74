import { type Mention } from '@kavo/model/mentions/mention';

/** Where a stored text names somebody: "@" and the id. */
interface MentionToken {
  mention: Mention;
  start: number;
  end: number;
}

/** In the order of the text, whatever the order of the list. */
export function findMentionTokens(text: string, mentions: readonly Mention[]): MentionToken[] {
  const tokens: MentionToken[] = [];
  let start = text.indexOf('@');
  while (start >= 0) {
    const idStart = start + 1;
    const mention = mentions.find(({ id }) => text.startsWith(id, idStart));
    const end = idStart + (mention?.id.length ?? 0);
    if (mention) {
      tokens.push({ mention, start, end });
    }
    start = text.indexOf('@', end);
  }
  return tokens;
}

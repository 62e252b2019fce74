import { Injectable } from '@angular/core';
import { type Mention, type MentionText } from '@kavo/model/mentions/mention';
import { type FormattedBody, insertOp } from '@kavo/model/rich-text/formatted-body';
import { findMentionTokens } from './mention-tokens';
import { mentionsOf, textOf } from './written-mentions';

/** Between stored texts, which name people by their ids, and documents of an editor, where they are linked names. */
@Injectable({ providedIn: 'root' })
export class PlaintextMentionConversionService {
  convert(text: string, mentions: readonly Mention[] | null | undefined): { ops: FormattedBody } {
    const tokens = findMentionTokens(text, mentions ?? []);
    const first = tokens[0];
    if (!first) {
      return { ops: [insertOp(text)] };
    }
    return {
      ops: [
        ...(first.start ? [insertOp(text.slice(0, first.start))] : []),
        ...tokens.flatMap(({ mention, end }, index) => [
          insertOp(mention.name, { link: mention.id }),
          insertOp(text.slice(end, tokens[index + 1]?.start)),
        ]),
      ],
    };
  }

  /** What is stored of a document: only names that were chosen become mentions, not equal words. */
  restore(ops: FormattedBody): MentionText {
    const text = ops.map((op) => {
      const mentions = mentionsOf(op);
      return mentions.length ? mentions.map(({ id }) => `@${id}`).join('') : textOf(op);
    });
    return { text: text.join('').trim(), mentions: ops.flatMap(mentionsOf) };
  }
}

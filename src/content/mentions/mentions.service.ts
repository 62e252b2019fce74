import { inject, Injectable } from '@angular/core';
import { type Mention } from '@kavo/model/mentions/mention';
import { firstCharacter } from '@kavo/platform/text/characters';
import { TextService } from '@kavo/translations/text.service';
import { findMentionTokens } from './mention-tokens';

/** A piece of a text, as it is shown. That of a mention ends with the character behind it, mostly a space. */
export type MentionSegment =
  | { isMention: false; text: string }
  | { isMention: true; text: string; id: string; name: string; isDeletedUser?: boolean };

/** Reads stored texts, which name people by their ids. */
@Injectable({ providedIn: 'root' })
export class MentionsService {
  private readonly texts = inject(TextService);

  /** For previews and copies. A found message may have its hits between `<b>` and `</b>`. */
  replaceMentionedUserIdsWithUsernames(
    text: string | null | undefined,
    mentions: readonly Mention[] | null | undefined,
  ): string | undefined {
    const deletedName = `@${this.texts.get('USER.DELETED.name')}`;
    let preview = text ?? undefined;
    for (const { id, name, deleted } of mentions ?? []) {
      if (preview?.includes('</b>')) {
        preview = preview.replace('</b>', '').replace('<b>', '');
      }
      preview = preview?.replaceAll(`@${id}`, () => (deleted ? deletedName : name));
    }
    return preview?.trim();
  }

  parseBody(
    text: string | null | undefined,
    mentions: readonly Mention[] | null | undefined,
  ): MentionSegment[] {
    const body = text ?? '';
    const segments: MentionSegment[] = [];
    let position = 0;
    const tokens = findMentionTokens(body, mentions ?? []);
    tokens.forEach(({ mention: { id, name, deleted }, start, end }, index) => {
      segments.push({ text: body.slice(position, start), isMention: false });
      // Somebody who has left is shown in other words, which must not swallow it.
      const next = deleted || tokens[index + 1]?.start === end ? '' : firstCharacter(body.slice(end));
      segments.push({ text: name + next, isMention: true, id, name, isDeletedUser: deleted });
      position = end + next.length;
    });
    return [...segments, { text: body.slice(position), isMention: false }];
  }
}

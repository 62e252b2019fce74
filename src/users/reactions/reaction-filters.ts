/*
 * Builds the chips by which a list of reactions can be narrowed. The counts are written in the
 * form of the user's language, and the texts come from the text service, so the builder has to be
 * called within an injection context.
 */
import { inject } from '@angular/core';
import { type ReactionCount } from '@kavo/model/reactions';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { type TranslatedText } from '@kavo/translations/text-key';
import { TextService } from '@kavo/translations/text.service';
import { type SearchFilter } from '@kavo/ui/inputs/filters/search-filter';
import { reactionNames } from '@kavo/ui/reactions/reaction-names';

/**
 * Filter value of the first chip. It shares one string field with the reaction types, so it must
 * not equal any of them.
 */
export const ALL_REACTIONS = 'all';

/** A chip for all reactions and one for each kind, the most frequent first. */
export function buildReactionFilters(reactions: readonly ReactionCount[]): SearchFilter[] {
  const texts = inject(TextService);
  const numbers = new L10nNumberPipe();
  const write = (count: number) => numbers.transform(count) as TranslatedText;
  // Starts at 0, so an empty list gives a total of 0 and just the first chip. Counts of 5, 12 and
  // 3 give 20, followed by chips with 12, 5 and 3.
  const total = reactions.reduce((sum, { count }) => sum + count, 0);
  // Sorting makes a copy, as the list passed in is readonly and belongs to the caller; kinds with
  // equal counts keep their order.
  return [
    {
      filter: ALL_REACTIONS,
      text: `${texts.get('REACTIONS.all')} ${write(total)}` as TranslatedText,
      isSelected: true,
    },
    ...reactions
      .toSorted((one, other) => other.count - one.count)
      .map(({ count, reactionType }) => ({
        filter: reactionType,
        text: write(count),
        img: `/assets/img/reactions/${reactionType}.png`,
        imgText: texts.get(reactionNames[reactionType]),
      })),
  ];
}

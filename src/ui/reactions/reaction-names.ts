/*
 * Gives each reaction the key of its translated name; a type without one does not compile.
 */
import { type ReactionType } from '@kavo/model/reactions';
import { type TextKey } from '@kavo/translations/text-key';

export const reactionNames: Record<ReactionType, TextKey> = {
  'thumbs-up': 'REACTIONS.thumbsUp',
  clapping: 'REACTIONS.clapping',
  heart: 'REACTIONS.heart',
  inspiring: 'REACTIONS.inspiring',
  happy: 'REACTIONS.happy',
  sad: 'REACTIONS.sad',
};

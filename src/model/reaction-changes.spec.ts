import { addActorReaction, receiveReactions, removeActorReaction } from './reaction-changes';
import { type ReactionCount, type ReactionType } from './reactions';

const counts = (...entries: [ReactionType, number, boolean?][]): ReactionCount[] =>
  entries.map(([reactionType, count, byActor = false]) => ({ reactionType, count, byActor }));

describe('reactions', () => {
  it('give way to another of the same person', () => {
    const held = counts(['heart', 1, true], ['clapping', 2]);
    const changed = addActorReaction(held, 'clapping');
    expect(changed).toEqual(counts(['clapping', 3, true]));
    expect(removeActorReaction(changed, 'clapping')).toEqual(counts(['clapping', 2]));
    expect(addActorReaction([], 'sad')).toEqual(counts(['sad', 1, true]));
    expect(removeActorReaction(counts(['sad', 1, true]), 'sad')).toEqual([]);
  });

  it.each([
    ['ben', false, true],
    ['ben', true, true],
    ['ada', true, false],
  ])('of %s, taken back: %s, leave the own mark: %s', (userId, isRemoval, isMarked) => {
    const reactionCount = counts(['heart', 2], ['sad', 1]);
    const update = { reactionCount, userId, reactionType: 'sad' as const };
    const result = receiveReactions(counts(['heart', 2, true]), update, 'ada', isRemoval);
    expect(result).toEqual(counts(['heart', 2, isMarked], ['sad', 1]));
  });
});

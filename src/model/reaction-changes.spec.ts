/*
 * Checks the changes to reaction counts: the user's own choice, its undoing after a refusal, and
 * live updates about anybody. In each, at most one entry carries the user's mark.
 */
import {
  actorReaction,
  addActorReaction,
  receiveReactions,
  removeActorReaction,
  restoreActorReaction,
} from './reaction-changes';
import { type ReactionCount, type ReactionType } from './reactions';

/**
 * Builds counts from short tuples; without a third value the entry is not the user's.
 */
const counts = (...entries: [ReactionType, number, boolean?][]): ReactionCount[] =>
  entries.map(([reactionType, count, byActor = false]) => ({ reactionType, count, byActor }));

describe('reactions', () => {
  it('give way to another of the same person', () => {
    // The heart was the user's alone, so it disappears instead of staying at 0, and clapping goes
    // from 2 to 3.
    const held = counts(['heart', 1, true], ['clapping', 2]);
    const changed = addActorReaction(held, 'clapping');
    expect(changed).toEqual(counts(['clapping', 3, true]));
    expect(removeActorReaction(changed, 'clapping')).toEqual(counts(['clapping', 2]));
    expect(addActorReaction([], 'sad')).toEqual(counts(['sad', 1, true]));
    expect(removeActorReaction(counts(['sad', 1, true]), 'sad')).toEqual([]);
  });

  // Columns: the case, the refused reaction, the former one, and the user's reaction afterwards.
  it.each<[string, ReactionType | undefined, ReactionType | undefined, ReactionType | undefined]>([
    ['a first one', 'heart', undefined, undefined],
    ['another one', 'heart', 'sad', 'sad'],
    ['a removal', undefined, 'sad', 'sad'],
    ['one that was changed again', 'clapping', 'sad', 'heart'],
  ])('are as before when the server refuses %s', (_, refused, former, expected) => {
    // The heart is marked unless a removal was refused. In the last row clapping was refused but
    // the heart is held by now, so the later choice stays.
    const held = refused || former === 'sad' ? counts(['heart', 2, refused !== undefined]) : [];
    expect(actorReaction(restoreActorReaction(held, refused, former))).toBe(expected);
  });

  it.each([
    ['ben', false, true],
    ['ben', true, true],
    ['ada', true, false],
  ])('of %s, taken back: %s, leave the own mark: %s', (userId, isRemoval, isMarked) => {
    // These counts carry no mark. Ben's changes must leave Ada's heart marked; her own removal
    // clears it.
    const reactionCount = counts(['heart', 2], ['sad', 1]);
    const update = { reactionCount, userId, reactionType: 'sad' as const };
    const result = receiveReactions(counts(['heart', 2, true]), update, 'ada', isRemoval);
    expect(result).toEqual(counts(['heart', 2, isMarked], ['sad', 1]));
  });
});

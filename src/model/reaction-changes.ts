import { type ReactionCount, type ReactionType, type ReactionUpdate } from './reactions';

/** The counts after the signed-in user has reacted; a former reaction gives way. */
export function addActorReaction(counts: readonly ReactionCount[], type: ReactionType): ReactionCount[] {
  const others = counts.flatMap((each) => (each.byActor ? withoutActor(each) : each));
  const held = others.find(({ reactionType }) => reactionType === type);
  return held
    ? others.map((each) => (each === held ? { ...each, count: each.count + 1, byActor: true } : each))
    : [...others, { reactionType: type, count: 1, byActor: true }];
}

export function removeActorReaction(counts: readonly ReactionCount[], type: ReactionType): ReactionCount[] {
  return counts.flatMap((each) => (each.reactionType === type && each.byActor ? withoutActor(each) : each));
}

/**
 * The counts after the server has refused a change of the user's own reaction from `former` to `refused`. What was chosen
 * after that stays.
 */
export function restoreActorReaction(
  counts: readonly ReactionCount[],
  refused: ReactionType | undefined,
  former: ReactionType | undefined,
): ReactionCount[] {
  if (actorReaction(counts) !== refused) {
    return [...counts];
  }
  return former
    ? addActorReaction(counts, former)
    : refused
      ? removeActorReaction(counts, refused)
      : [...counts];
}

export const actorReaction = (counts: readonly ReactionCount[]): ReactionType | undefined =>
  counts.find(({ byActor }) => byActor)?.reactionType;

/** The server tells everybody the same counts, so the user's own mark is kept here. */
export function receiveReactions(
  held: readonly ReactionCount[],
  { reactionCount, userId, reactionType }: ReactionUpdate,
  actorId: string | undefined,
  isRemoval: boolean,
): ReactionCount[] {
  const former = actorReaction(held);
  const own = userId === actorId ? (isRemoval ? undefined : reactionType) : former;
  return reactionCount.map((each) => ({ ...each, byActor: each.reactionType === own }));
}

function withoutActor(each: ReactionCount): ReactionCount[] {
  return each.count > 1 ? [{ ...each, count: each.count - 1, byActor: false }] : [];
}

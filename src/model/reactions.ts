/*
 * Defines the reactions people can choose and translates them, their counts and live updates
 * between the server's form and the app's. One table holds the wire forms and is read in both
 * directions. The live mappers share `mapReactionUpdate` and add the ids of what was reacted to.
 */
import { type ReactionCountDTO, type ReactionTypeCoreApiModel } from '@kavo/core-api/reaction.dto';
import {
  type CommentReactionUpdateDTO,
  type MessageReactionUpdateDTO,
  type PostReactionUpdateDTO,
  type ReactionUpdateDTO,
  type TaskCommentReactionUpdateDTO,
} from '@kavo/core-api/real-time-update.dto';
import { readParts } from './read-all';
import { readCount } from './read-field';

/** In the order in which people pick from them. */
export const reactionTypes = ['thumbs-up', 'clapping', 'heart', 'inspiring', 'happy', 'sad'] as const;

/**
 * Derived from the list, so a reaction added there also becomes part of the type.
 */
export type ReactionType = (typeof reactionTypes)[number];

/**
 * As a `Record` over the type it must have an entry for each reaction; a new one without a wire
 * form does not compile.
 */
const wireForms: Record<ReactionType, ReactionTypeCoreApiModel> = {
  'thumbs-up': 'THUMBS_UP',
  clapping: 'CLAPPING',
  heart: 'HEART',
  inspiring: 'INSPIRING',
  happy: 'HAPPY',
  sad: 'SAD',
};

export interface ReactionCount {
  count: number;
  reactionType: ReactionType;
  /** Whether the signed-in user is one of those who reacted. */
  byActor: boolean;
}

/** Somebody reacted to something or took the reaction back. */
export interface ReactionUpdate {
  /** All counts after the change. */
  reactionCount: ReactionCount[];
  /**
   * Who reacted or took the reaction back. The update itself does not say which of the two
   * happened, so `receiveReactions` has to be told by its caller.
   */
  userId: string;
  reactionType: ReactionType;
}

export interface PostReactionUpdate extends ReactionUpdate {
  postId: string;
}

/** Of a comment on a post or a task. */
export interface CommentReactionUpdate extends ReactionUpdate {
  commentId: string;
}

export interface MessageReactionUpdate extends ReactionUpdate {
  messageId: string;
  chatId: string;
}

/**
 * Accepts the app's own names only: `thumbs-up` passes, `THUMBS_UP` does not.
 */
export function isReactionType(value: unknown): value is ReactionType {
  return reactionTypes.some((type) => type === value);
}

/** A reaction that this client does not know yet shows as the most common one. */
export function mapReactionType(wireForm: string | null | undefined): ReactionType {
  // Searches the table backwards, from wire form to type. Null and undefined match nothing and end
  // in the fallback too.
  return reactionTypes.find((type) => wireForms[type] === wireForm) ?? 'thumbs-up';
}

export function mapReactionTypeToDto(type: ReactionType): ReactionTypeCoreApiModel {
  return wireForms[type];
}

/**
 * A missing list gives an empty one, an entry that cannot be read is left out, and a count that is
 * no finite number becomes 0.
 */
export function mapReactionCounts(counts: readonly ReactionCountDTO[] | null | undefined): ReactionCount[] {
  return readParts(counts, ({ count, reaction_type, by_viewer }) => ({
    count: readCount(count),
    reactionType: mapReactionType(reaction_type),
    byActor: by_viewer,
  }));
}

export function mapPostReactionUpdate(update: PostReactionUpdateDTO): PostReactionUpdate {
  return { ...mapReactionUpdate(update), postId: update.post_id };
}

export function mapCommentReactionUpdate(update: CommentReactionUpdateDTO): CommentReactionUpdate {
  return { ...mapReactionUpdate(update), commentId: update.comment_id };
}

export function mapTaskCommentReactionUpdate(update: TaskCommentReactionUpdateDTO): CommentReactionUpdate {
  // Puts the task comment's id under the same name as a post comment's, so both kinds share one
  // shape.
  return { ...mapReactionUpdate(update), commentId: update.task_comment_id };
}

export function mapMessageReactionUpdate(update: MessageReactionUpdateDTO): MessageReactionUpdate {
  return { ...mapReactionUpdate(update), messageId: update.message_id, chatId: update.chat_id };
}

/**
 * The marks in these counts are taken as sent; `receiveReactions` sets them anew from what is held
 * for the signed-in user.
 */
function mapReactionUpdate(update: ReactionUpdateDTO): ReactionUpdate {
  return {
    reactionCount: mapReactionCounts(update.reaction_count_dto_list),
    userId: update.reacting_user_id,
    reactionType: mapReactionType(update.reaction_type),
  };
}

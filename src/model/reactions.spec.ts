/*
 * Checks the translation of reactions between the app's names and the server's, and the mapping of
 * live updates for task comments and messages.
 */
import { type ReactionUpdateDTO } from '@kavo/core-api/real-time-update.dto';
import {
  isReactionType,
  mapMessageReactionUpdate,
  mapReactionType,
  mapReactionTypeToDto,
  mapTaskCommentReactionUpdate,
  reactionTypes,
} from './reactions';

describe('reactions', () => {
  it('finds each type again in its wire form, and the most common one in an unknown form', () => {
    // Going out and back must return the same list, so two types may not share a wire form.
    expect(reactionTypes.map((type) => mapReactionType(mapReactionTypeToDto(type)))).toEqual(reactionTypes);
    expect(mapReactionType('CLAPPING')).toBe('clapping');
    // A form missing from the table falls back to thumbs-up instead of throwing.
    expect(mapReactionType('ROCKET')).toBe('thumbs-up');
  });

  it('takes no wire form for a reaction type', () => {
    expect(isReactionType('thumbs-up')).toBe(true);
    expect(isReactionType('THUMBS_UP')).toBe(false);
  });

  it('maps live updates with their new counts and what they are about', () => {
    // Holds what the updates have in common; each case adds the ids of its own target.
    const update: ReactionUpdateDTO = {
      reaction_count_dto_list: [{ count: 2, reaction_type: 'HEART', by_viewer: true }],
      reacting_user_id: 'ben',
      reaction_type: 'SAD',
    };
    const mapped = {
      reactionCount: [{ count: 2, reactionType: 'heart', byActor: true }],
      userId: 'ben',
      reactionType: 'sad',
    };

    // The id arrives as `task_comment_id` but is held as `commentId`, as for comments on posts.
    expect(mapTaskCommentReactionUpdate({ ...update, task_comment_id: 'comment' })).toEqual({
      ...mapped,
      commentId: 'comment',
    });
    expect(mapMessageReactionUpdate({ ...update, message_id: 'message', chat_id: 'chat' })).toEqual({
      ...mapped,
      messageId: 'message',
      chatId: 'chat',
    });
  });
});

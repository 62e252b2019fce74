/*
 * Supplies the sample comments on two demo tasks and the reactions to them. Both refer to a
 * comment by its row in one table, from which its id is made, so reactions point at the right
 * comment only while the rows keep their places.
 */
import { type CommentDTO } from '../../../src/core-api/comment.dto';
import { type LanguageCoreApiModel } from '../../../src/core-api/language.dto';
import { type ReactionTypeCoreApiModel } from '../../../src/core-api/reaction.dto';
import { type Days } from '../days';
import { demoId } from '../demo-id';
import { ada, ben, carla, deniz, emil } from '../users/users.demo';
import { fireDrill, palletCount } from './tasks.demo';

/** The task, the author, the text and its language, how many days ago and when. */
const comments = [
  [palletCount, ben, 'Hall 1 is done: 412 so far.', 'EN', -1, '14:05'],
  [palletCount, deniz, 'Koridor 7 kilitli. Anahtar kimde?', 'TR', -1, '14:20'],
  [palletCount, ada, 'The key to aisle 7 hangs in my office, second hook from the left.', 'EN', -1, '14:31'],
  [palletCount, ben, 'Found it. It was the third hook 😉', 'EN', 0, '07:10'],
  [fireDrill, emil, 'Darf ich meinen Kaffee mitnehmen?', 'DE', -2, '09:00'],
  [fireDrill, carla, 'Only if it is not burning.', 'EN', -2, '09:04'],
] as const satisfies [string, typeof ada, string, LanguageCoreApiModel, number, string][];

/**
 * Row 0 gets the id made from "task comment 1". A row inserted further up shifts the ids below it,
 * and the indexes in the reactions have to follow.
 */
const idOf = (index: number) => demoId(`task comment ${index + 1}`);

/**
 * The sequence number counts the rows of the same task up to and including this one: the fifth row
 * is the first about the fire drill and gets 1, the sixth gets 2. The rows of a task must
 * therefore stand in order of time.
 */
export function demoComments(days: Days): CommentDTO[] {
  return comments.map(([taskId, author, body, language, day, time], index) => ({
    comment_id: idOf(index),
    task_id: taskId,
    author_id: author.user_id,
    created_at: days(day, time).toISOString(),
    sequence_number: comments.slice(0, index + 1).filter(([id]) => id === taskId).length,
    body,
    language,
    reactions: [],
    attachments: [],
  }));
}

/** The comment, who reacted to it, and how. */
export const demoReactions: [commentId: string, userId: string, type: ReactionTypeCoreApiModel][] = [
  [idOf(0), ada.user_id, 'CLAPPING'],
  [idOf(0), deniz.user_id, 'THUMBS_UP'],
  [idOf(3), ada.user_id, 'HAPPY'],
  [idOf(3), deniz.user_id, 'HAPPY'],
  [idOf(5), ada.user_id, 'HAPPY'],
  [idOf(5), ben.user_id, 'HEART'],
  [idOf(5), emil.user_id, 'SAD'],
];

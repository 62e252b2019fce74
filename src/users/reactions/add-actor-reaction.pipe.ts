import { Pipe, type PipeTransform } from '@angular/core';
import { type ReactionType } from '@kavo/model/reactions';
import { isNormalUser, type User } from '@kavo/model/users/user';

/** The signed-in user as one of those who reacted; nobody without a reaction. */
@Pipe({ name: 'addActorReaction' })
export class AddActorReactionPipe implements PipeTransform {
  transform(user: User | undefined, reactionType: ReactionType | undefined): User | undefined {
    return isNormalUser(user) && reactionType ? { ...user, reactionType } : undefined;
  }
}

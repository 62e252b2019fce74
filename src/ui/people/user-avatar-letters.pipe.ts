import { Pipe, type PipeTransform } from '@angular/core';
import { ifNormalUser, type User } from '@kavo/model/users/user';
import { firstCharacter } from '@kavo/platform/text/characters';

/** What stands in the avatar of a person without a picture. */
@Pipe({ name: 'userAvatarLetters' })
export class UserAvatarLettersPipe implements PipeTransform {
  transform(user: User | null | undefined): string {
    return ifNormalUser(
      user,
      ({ firstName, lastName }) => firstCharacter(firstName) + firstCharacter(lastName),
      '',
    );
  }
}

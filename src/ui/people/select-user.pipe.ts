import { inject, Pipe, type PipeTransform } from '@angular/core';
import { type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type Observable } from 'rxjs';

/** The user with an id, as far as he is held, with every later change: `userId | selectUser | async`. */
@Pipe({ name: 'selectUser' })
export class SelectUserPipe implements PipeTransform {
  private readonly users = inject(UsersFacade);

  transform(id: string): Observable<User | undefined> {
    return this.users.getUserById(id);
  }
}

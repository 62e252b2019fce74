import { Directive } from '@angular/core';

/** Marks what a list of people shows above its rows. */
@Directive({ selector: 'kavo-user-list-start, [kavoUserListStart]' })
export class UserListStartDirective {}

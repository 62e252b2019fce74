import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { filterUsersBySearchTerm } from '@kavo/core/paged-search/filter-users-by-search-term';
import { type ReactionCount, type ReactionType } from '@kavo/model/reactions';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { AbsenceNoteDialogComponent } from '@kavo/users/absence/absence-note-dialog.component';
import { ProfileService } from '@kavo/users/profiles/profile.service';
import {
  type ReactionUsersDialogData,
  type ReactionUsersFacade,
} from '@kavo/users/reactions/reaction-users-dialog-data';
import { UserListReactionsComponent } from '@kavo/users/reactions/user-list-reactions.component';
import { map } from 'rxjs';
import { ExampleComponent } from './example.component';

const reaction: ReactionCount[] = [
  { reactionType: 'heart', count: 5, byActor: true },
  { reactionType: 'clapping', count: 2, byActor: false },
  { reactionType: 'sad', count: 5, byActor: false },
];

/** The first twelve of the company, each with one of the reactions. */
class SampleReactions implements ReactionUsersFacade<object> {
  private readonly users = inject(UsersFacade);
  private readonly types = reaction.flatMap(({ reactionType, count }) =>
    Array<ReactionType>(count).fill(reactionType),
  );

  readonly requestUserReactions$: ReactionUsersFacade<object>['requestUserReactions$'] = (
    { reactionType },
    count,
    cursor,
    searchTerm,
  ) =>
    this.users.getShortProfilesFromApi$({ count: this.types.length }).pipe(
      map(({ users }) => {
        const reacted = users.map((user, index) => ({ ...user, reactionType: this.types[index] }));
        const found = filterUsersBySearchTerm(reacted, searchTerm).filter(
          (user) => !reactionType || user.reactionType === reactionType,
        );
        const start = Number(cursor ?? 0);
        const end = start + count;
        return {
          users: found.slice(start, end),
          cursor: { after: `${end}`, has_more: end < found.length },
        };
      }),
    );
}

@Component({
  selector: 'kavo-profiles-examples',
  imports: [ExampleComponent, UserListComponent],
  template: `
    <kavo-example name="Dialogs">
      <button type="button" class="btn text" (click)="dialogs.modal(reactionList, reactions)">
        Reactions
      </button>
      <button type="button" class="btn text" (click)="dialogs.modal(absenceNote)">On leave</button>
    </kavo-example>
    <kavo-example name="The company">
      <div class="list">
        <kavo-user-list [users]="users()" [hasMore]="false" (userSelected)="profiles.open($event)" />
      </div>
    </kavo-example>
  `,
  styles: `
    .list {
      height: 560px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfilesExamples {
  protected readonly dialogs = inject(DialogService);
  protected readonly profiles = inject(ProfileService);
  protected readonly absenceNote = AbsenceNoteDialogComponent;
  protected readonly reactionList = UserListReactionsComponent;
  protected readonly reactions: ReactionUsersDialogData = {
    reaction,
    requestParams: {},
    facade: new SampleReactions(),
  };
  protected readonly users = toSignal(
    inject(UsersFacade)
      .getShortProfilesFromApi$({ count: 100 })
      .pipe(map(({ users }) => users)),
    { initialValue: [] },
  );
}

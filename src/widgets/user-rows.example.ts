import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { PaginationStore } from '@kavo/core/paged-search/pagination-store';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { ifNormalUser, type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ActorItemComponent } from '@kavo/ui/people/actor-item.component';
import { UserItemComponent } from '@kavo/ui/people/user-item.component';
import { UserListStartDirective } from '@kavo/ui/people/user-list-start.directive';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { UserSelectItemComponent } from '@kavo/ui/people/user-select-item.component';
import { map } from 'rxjs';
import { ExampleComponent } from './example.component';

/** The rows of people, one by one and in their lists. */
@Component({
  selector: 'kavo-user-rows-example',
  imports: [
    ActorItemComponent,
    ExampleComponent,
    IconComponent,
    UserItemComponent,
    UserListComponent,
    UserListStartDirective,
    UserSelectItemComponent,
  ],
  template: `
    <kavo-example name="Somebody, somebody who has left, somebody not known yet">
      <kavo-user-item adminTitle="Organizer" [isAdmin]="true" [user]="users()[0]" />
      <kavo-user-item [user]="{ id: 'left', status: 'deleted' }" />
      <kavo-user-item [user]="undefined" />
    </kavo-example>
    <kavo-example name="The company, page by page">
      <div class="frame">
        <kavo-user-list
          [users]="users()"
          [hasMore]="hasMore()"
          [loading]="isLoading()"
          [userTemplateRef]="managed"
          (loadMore)="store.loadMore()"
          (userSelected)="chosen.set(nameOf($event))"
        >
          <kavo-actor-item kavoUserListStart [isAdmin]="true" [user]="actor()" />
        </kavo-user-list>
      </div>
      <ng-template #managed let-user>
        <kavo-user-item [user]="user">
          <button type="button" class="icon-btn" aria-label="More" (click)="$event.stopPropagation()">
            <kavo-icon name="more_horiz" />
          </button>
        </kavo-user-item>
      </ng-template>
      <output aria-label="Chosen">{{ chosen() }}</output>
    </kavo-example>
    <kavo-example name="To choose from">
      <div class="frame">
        <kavo-user-list
          role="listbox"
          aria-label="Recipients"
          aria-multiselectable="true"
          [users]="users()"
          [hasMore]="false"
          [userTemplateRef]="selectable"
          (userSelected)="tick($event)"
        />
      </div>
      <ng-template #selectable let-user>
        <kavo-user-select-item
          [user]="user"
          [checked]="ticked().includes(user.id)"
          [disabled]="user === users()[1]"
        />
      </ng-template>
    </kavo-example>
  `,
  styles: `
    .frame {
      height: 320px;
      border-radius: var(--radius-control);
      box-shadow: 0 0 0 1px var(--gray-200);
      overflow: hidden;
    }
  `,
  providers: [PaginationStore],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UserRowsExample {
  private readonly facade = inject(UsersFacade);
  private readonly actorId = inject(KeycloakFacade).getId();
  protected readonly store = inject<PaginationStore<User>>(PaginationStore);

  protected readonly actor = toSignal(this.facade.getUserById(this.actorId));
  protected readonly users = toSignal(this.store.results$, { requireSync: true });
  protected readonly isLoading = toSignal(this.store.loading$, { requireSync: true });
  protected readonly hasMore = toSignal(this.store.hasMore$, { requireSync: true });
  protected readonly chosen = signal<string | null | undefined>(null);
  protected readonly nameOf = ifNormalUser(({ displayName }) => displayName);
  protected readonly ticked = signal<string[]>([]);

  constructor() {
    this.store.connect({
      onSearch: ({ searchTerm, cursor }) =>
        this.facade.getShortProfilesFromApi$({ count: 3, cursor, searchTerm }).pipe(
          map(({ users, cursor: { after, has_more: hasMore } }) => ({
            results: users,
            cursor: after,
            hasMore,
            searchTerm,
          })),
        ),
    });
  }

  protected tick({ id }: User): void {
    this.ticked.update((ids) => (ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id]));
  }
}

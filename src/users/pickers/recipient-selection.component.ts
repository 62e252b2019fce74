import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type NormalUser } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { AvatarBubblesBarComponent } from '@kavo/ui/people/avatar-bubbles-bar.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { UserSelectItemComponent } from '@kavo/ui/people/user-select-item.component';
import { tap } from 'rxjs';
import { PeoplePages } from './people-pages';
import { PickerPageComponent } from './picker-page.component';

export interface RecipientSelectionDialogData {
  /** The ids of those who are chosen already. */
  users: readonly string[];
  /** Shows the signed-in user among the chosen ones. */
  isCurrentUserShown: boolean;
  titleTranslationKey?: TextKey;
  options?: {
    /** The signed-in user is always chosen. */
    showActorBubble?: boolean;
    showBubbles?: boolean;
    /** Whether those who were chosen before can be left out. */
    enableOriginalRecipientsSelect?: boolean;
  };
}

/** Picks among all people; closes with the ids of all that are chosen. */
@Component({
  selector: 'kavo-recipient-selection',
  imports: [
    AvatarBubblesBarComponent,
    ContentComponent,
    PickerPageComponent,
    TranslatePipe,
    UserListComponent,
    UserSelectItemComponent,
  ],
  providers: [PeoplePages],
  template: `
    <kavo-picker-page
      [titleKey]="title"
      [focusSearch]="true"
      [searchTerm]="pages.term()"
      (searchTermChange)="pages.updateSearchTerm($event)"
      (closed)="dialog.close()"
      (done)="dialog.close([...selected()])"
    >
      <kavo-content>
        @if (showBubbles && selected().length) {
          <kavo-avatar-bubbles-bar
            showBottomDivider
            [users]="bubbles()"
            [isCurrentUserShown]="data.isCurrentUserShown"
            (userRemoved)="onSelectionChange($event)"
          />
        }
        <kavo-user-list
          role="listbox"
          aria-multiselectable="true"
          [attr.aria-label]="title | translate"
          [users]="pages.results()"
          [hasMore]="pages.hasMore()"
          [loading]="pages.loading()"
          [userTemplateRef]="row"
          (loadMore)="pages.loadMore()"
        />
      </kavo-content>
    </kavo-picker-page>
    <ng-template #row let-user>
      <kavo-user-select-item
        [user]="user"
        [checked]="selected().includes(user.id)"
        [disabled]="fixed().includes(user.id)"
        (click)="onSelectionChange(user)"
      />
    </ng-template>
  `,
  styles: `
    kavo-content {
      display: flex;
      flex-direction: column;
    }

    kavo-avatar-bubbles-bar {
      flex: none;
    }

    kavo-user-list {
      flex: 1;
      min-height: 0;
      padding-top: 8px;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RecipientSelectionComponent {
  protected readonly dialog = inject<DialogReference<unknown, string[]>>(DialogReference);
  protected readonly data = inject<RecipientSelectionDialogData>(DIALOG_DATA);
  protected readonly pages = inject(PeoplePages);
  private readonly users = inject(UsersFacade);

  private readonly options = this.data.options ?? {};
  protected readonly title = this.data.titleTranslationKey ?? 'TASK.assignTo';
  protected readonly showBubbles = this.options.showBubbles !== false;

  /** In the order in which they were chosen. */
  protected readonly selected = signal<readonly string[]>(
    this.options.showActorBubble && currentActor.id
      ? [...new Set([...this.data.users, currentActor.id])]
      : this.data.users,
  );
  /** Their rows can't be pressed. Whoever is taken out by their bubble can be chosen again. */
  protected readonly fixed = signal(
    this.options.enableOriginalRecipientsSelect === false ? this.data.users : [],
  );
  private readonly directory = toSignal(this.users.getUserDictionary(), { requireSync: true });
  private readonly seen = signal<Record<string, NormalUser>>({});
  protected readonly bubbles = computed(() =>
    this.selected()
      .filter((id) => id !== currentActor.id)
      .flatMap((id) => this.seen()[id] ?? this.directory()[id] ?? []),
  );

  constructor() {
    // Whoever was chosen before may stand far down in the list.
    this.users.requestUsers(this.data.users);
    this.pages.list((query) =>
      this.users.getShortProfilesFromApi$(query).pipe(
        tap(({ users }) =>
          this.seen.update((seen) => ({
            ...seen,
            ...Object.fromEntries(users.map((user) => [user.id, user])),
          })),
        ),
      ),
    );
  }

  protected onSelectionChange({ id }: { id: string }): void {
    this.selected.update((ids) => (ids.includes(id) ? ids.filter((each) => each !== id) : [...ids, id]));
    this.fixed.update((ids) => ids.filter((each) => each !== id));
    this.pages.updateSearchTerm('');
  }
}

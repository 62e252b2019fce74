import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  model,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { type NormalUser, type User } from '@kavo/model/users/user';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LastInput } from '@kavo/ui/dialogs/last-input';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { AvatarBubblesBarComponent } from '@kavo/ui/people/avatar-bubbles-bar.component';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { UserSelectItemComponent } from '@kavo/ui/people/user-select-item.component';
import { type PeoplePages } from './people-pages';

/**
 * A dialog in which one picks people: the search, those who are picked, and all others.
 *   <kavo-picker title="TASK.assignTo" action="TASK.done" [source]="pages" [(picked)]="ids" (act)="dialog.close(ids())" />
 */
@Component({
  selector: 'kavo-picker',
  imports: [
    AvatarBubblesBarComponent,
    ContentComponent,
    DialogPageComponent,
    TranslatePipe,
    UserListComponent,
    UserSelectItemComponent,
  ],
  template: `
    <kavo-dialog-page
      wayOut="close"
      focusSearch
      [title]="title()"
      [action]="action()"
      [canAct]="canAct()"
      [isBusy]="isBusy()"
      [isQuiet]="isStep()"
      [selectedCount]="showsBubbles() ? 0 : newCount()"
      [searchTerm]="source().term()"
      (searchTermChange)="source().updateSearchTerm($event ?? '')"
      (act)="act.emit()"
    >
      <kavo-content [inert]="isBusy()">
        @if (showsBubbles() && (isCurrentUserShown() || picked().length)) {
          <kavo-avatar-bubbles-bar
            showBottomDivider
            [users]="people()"
            [isCurrentUserShown]="isCurrentUserShown()"
            (userRemoved)="toggle($event)"
          />
        }
        <kavo-user-list
          role="listbox"
          aria-multiselectable="true"
          [attr.aria-label]="title() | translate"
          [users]="source().results()"
          [hasMore]="source().hasMore()"
          [loading]="source().loading()"
          [hasFailed]="source().hasFailed()"
          [searchTerm]="source().term()"
          [userTemplateRef]="row"
          (retry)="source().retry()"
          (loadMore)="source().loadMore()"
        />
      </kavo-content>
    </kavo-dialog-page>
    <ng-template #row let-person>
      <kavo-user-select-item
        [user]="person"
        [isAdmin]="person.role === 'admin'"
        [checked]="picked().includes(person.id) || locked().includes(person.id)"
        [disabled]="locked().includes(person.id)"
        (click)="toggle(person)"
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
  host: { '[attr.title]': 'null' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerComponent {
  readonly title = input.required<Text>();
  readonly action = input.required<Text>();
  readonly canAct = input(true);
  readonly isBusy = input(false);
  /** More has to be said before anything is done. */
  readonly isStep = input(false, { transform: booleanAttribute });
  readonly source = input.required<PeoplePages>();
  /** The ids of those whose rows can't be pressed. */
  readonly fixed = input<readonly string[]>([]);
  /** Those who are picked stand above the list; otherwise they are counted. */
  readonly showsBubbles = input(true);
  readonly isCurrentUserShown = input(true);
  /** Ids, in the order in which they were picked. */
  readonly picked = model<readonly string[]>([]);
  readonly act = output();

  private readonly input = inject(LastInput);
  private readonly page = viewChild.required(DialogPageComponent);
  private readonly directory = toSignal(inject(UsersFacade).getUserDictionary(), { requireSync: true });
  /** The directory may not hold whoever was only found here. */
  private readonly found = signal<Record<string, User>>({});
  /** Whoever is taken out by their bubble can be picked again. */
  protected readonly locked = linkedSignal(this.fixed);

  /** Those who are picked, without the signed-in user. */
  readonly people = computed(() =>
    this.picked()
      .filter((id) => id !== currentActor.id)
      .flatMap((id) => this.found()[id] ?? this.directory()[id] ?? []),
  );

  /** Without those who can't be left out. */
  protected readonly newCount = computed(
    () => this.picked().filter((id) => !this.fixed().includes(id)).length,
  );

  toggle(person: User | NormalUser): void {
    const { id } = person;
    this.found.update((found) => ({ ...found, [id]: person }));
    this.picked.update((ids) => (ids.includes(id) ? ids.filter((each) => each !== id) : [...ids, id]));
    this.locked.update((ids) => ids.filter((each) => each !== id));
    if (this.source().term()) {
      this.source().updateSearchTerm('');
      this.page().goOnSearching();
      // Somebody else stands there now.
      this.input.noteNewPlace();
    }
  }
}

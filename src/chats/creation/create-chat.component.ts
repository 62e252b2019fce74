import { ChangeDetectionStrategy, Component, DestroyRef, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { type User } from '@kavo/model/users/user';
import { ChatsFacade } from '@kavo/store/chats/chats.facade';
import { refusalText } from '@kavo/store/chats/refusal-text';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { UserListStartDirective } from '@kavo/ui/people/user-list-start.directive';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { PeoplePages } from '@kavo/users/pickers/people-pages';
import { finalize, type Subscription } from 'rxjs';
import { chatOpener } from './chat-opener';

/** Everybody to whom one may write; a click opens the chat with them. The way to a new group chat stands above. */
@Component({
  selector: 'kavo-create-chat',
  imports: [
    ContentComponent,
    DialogPageComponent,
    IconComponent,
    TranslatePipe,
    UserListComponent,
    UserListStartDirective,
  ],
  providers: [PeoplePages],
  template: `
    <kavo-dialog-page
      wayOut="close"
      focusSearch
      title="CHAT.createChat"
      [isBusy]="isOpening()"
      [searchTerm]="pages.term()"
      (searchTermChange)="pages.updateSearchTerm($event ?? '')"
    >
      <kavo-content>
        <kavo-user-list
          [users]="pages.results()"
          [hasMore]="pages.hasMore()"
          [loading]="pages.loading()"
          [hasFailed]="pages.hasFailed()"
          [searchTerm]="pages.term()"
          (loadMore)="pages.loadMore()"
          (retry)="pages.retry()"
          (userSelected)="openPrivateChat($event)"
        >
          <div kavoUserListStart>
            @if (groupChatEnabled) {
              <button type="button" class="row" (click)="createGroupChat()">
                <span class="lead"><kavo-icon name="group_add" /></span>
                <span class="texts">{{ 'CHAT.createGroupChatButton' | translate }}</span>
              </button>
              @if (pages.loading() || pages.results().length) {
                <h2 class="section-label">{{ 'CHAT.people' | translate }}</h2>
              }
            }
          </div>
        </kavo-user-list>
      </kavo-content>
    </kavo-dialog-page>
  `,
  styles: `
    [kavoUserListStart] {
      padding-top: 8px;
    }

    .row {
      font: var(--font-heading);
    }

    .lead {
      color: var(--theme-color-primary-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CreateChatComponent {
  protected readonly pages = inject<PeoplePages>(PeoplePages);
  protected readonly groupChatEnabled = !!inject(RuntimeConfigService).groupChatEnabled;
  protected readonly isOpening = signal(false);
  private readonly chats = inject(ChatsFacade);
  private readonly dialogs = inject(DialogService);
  private readonly snackbars = inject(SnackbarService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly openChat = chatOpener();
  private opening?: Subscription;

  constructor() {
    const users = inject(UsersFacade);
    this.pages.list((query) => users.getShortProfilesFromApi$({ ...query, restriction: 'CHAT' }));
  }

  /** Whoever has gone on to a group is not taken away from it by the chat with somebody. */
  protected createGroupChat(): void {
    this.opening?.unsubscribe();
    this.pages.updateSearchTerm('');
    this.dialogs.modal(() => import('./create-group-chat.component').then((m) => m.CreateGroupChatComponent));
  }

  protected openPrivateChat(user: User): void {
    if (this.isOpening()) {
      return;
    }
    this.isOpening.set(true);
    this.opening = this.chats
      .createPrivateChat(user)
      .pipe(
        takeUntilDestroyed(this.destroyRef),
        finalize(() => this.isOpening.set(false)),
      )
      .subscribe({
        next: ({ id }) => this.openChat(id),
        error: (error: unknown) => {
          this.snackbars.dispatchError(refusalText(error, 'CHAT.permissionDenied'), {
            withTranslation: true,
          });
        },
      });
  }
}

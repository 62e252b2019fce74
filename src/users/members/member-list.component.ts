import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { ActorItemComponent } from '@kavo/ui/people/actor-item.component';
import { UserItemComponent } from '@kavo/ui/people/user-item.component';
import { UserListStartDirective } from '@kavo/ui/people/user-list-start.directive';
import { UserListComponent } from '@kavo/ui/people/user-list.component';
import { filter, tap } from 'rxjs';
import { ProfileService } from '../profiles/profile.service';
import { MemberPages } from './member-pages';
import { type Member, type MembersSource } from './members-source';

export interface MemberListData {
  source: MembersSource;
  actorIsAdmin: boolean;
}

/** Who is in a group or a group chat. Administrators add and remove people and appoint others. */
@Component({
  selector: 'kavo-member-list',
  imports: [
    ActorItemComponent,
    ContentComponent,
    DialogPageComponent,
    IconComponent,
    TranslatePipe,
    UserItemComponent,
    UserListComponent,
    UserListStartDirective,
  ],
  providers: [MemberPages],
  template: `
    <kavo-dialog-page
      [title]="source.titleKey"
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
          (retry)="pages.retry()"
          [userTemplateRef]="row"
          (loadMore)="pages.loadMore()"
          (userSelected)="profiles.open($event)"
        >
          <div kavoUserListStart>
            @if (actorIsAdmin) {
              <button type="button" class="row" (click)="openAddMembersDialog()">
                <span class="lead accent"><kavo-icon name="add" /></span>
                <span class="texts add">{{ addKey | translate }}</span>
              </button>
            }
            @if (!pages.term() && actor(); as actor) {
              <kavo-actor-item [user]="actor" [isAdmin]="actorIsAdmin" (click)="profiles.open(actor)" />
            }
          </div>
        </kavo-user-list>
      </kavo-content>
    </kavo-dialog-page>
    <ng-template #row let-member>
      <kavo-user-item [user]="member" [isAdmin]="member.role === 'admin'">
        @if (actorIsAdmin) {
          <button
            #options
            type="button"
            class="icon-btn"
            aria-haspopup="menu"
            [attr.aria-label]="('SPOKEN.options' | translate) + ': ' + member.displayName"
            (click)="openOptions($event, options, member)"
          >
            <kavo-icon name="more_horiz" />
          </button>
        }
      </kavo-user-item>
    </ng-template>
  `,
  styles: `
    [kavoUserListStart] {
      padding-top: 8px;
    }

    .add {
      font: var(--font-heading);
    }

    .accent {
      color: var(--theme-color-primary-text);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MemberListComponent {
  protected readonly dialog = inject(DialogReference);
  protected readonly pages = inject(MemberPages);
  protected readonly profiles = inject(ProfileService);
  private readonly dialogs = inject(DialogService);
  private readonly optionsMenu = inject(OptionsMenuService);
  private readonly data = inject<MemberListData>(DIALOG_DATA);
  protected readonly source = this.data.source;
  protected readonly actorIsAdmin = this.data.actorIsAdmin;
  protected readonly addKey = `${this.source.texts}.MEMBERS.add` as const;
  protected readonly actor = toSignal(inject(UsersFacade).getUserById(currentActor.id ?? ''));

  constructor() {
    this.pages.open(this.source, { filter: 'MEMBER', adminsFirst: true });
  }

  protected openAddMembersDialog(): void {
    this.pages.updateSearchTerm('');
    const picker = this.dialogs.modal(
      () => import('./member-picker.component').then((m) => m.MemberPickerComponent),
      {
        ...this.source,
        // The picker may be closed before the server has answered.
        add: (memberIds) =>
          this.source.add(memberIds).pipe(tap({ complete: () => this.pages.loadFirstPage() })),
      } satisfies MembersSource,
    );
    this.dialog.afterClosed().subscribe(() => picker.close());
  }

  protected openOptions(event: Event, anchor: HTMLElement, member: Member): void {
    stopEvent(event);
    const texts = `${this.source.texts}.MEMBERS` as const;
    const isAdmin = member.role === 'admin';
    this.optionsMenu
      .open(anchor, [
        isAdmin
          ? {
              label: `${texts}.unassign_admin.menuText`,
              matIcon: 'person',
              resultAction: 'unassign_admin',
            }
          : {
              label: `${texts}.assign_admin.menuText`,
              matIcon: 'admin_panel_settings',
              resultAction: 'assign_admin',
            },
        {
          label: `${texts}.remove_member.menuText`,
          matIcon: 'close',
          iconColor: 'warn',
          resultAction: 'remove_member',
        },
      ])
      .pipe(filter(Boolean))
      .subscribe((change) => this.manageMember(member, change as Change));
  }

  /** The question stays until the server has answered. */
  private manageMember({ id }: Member, change: Change): void {
    const texts = `${this.source.texts}.MEMBERS.${change}` as const;
    const question = this.dialogs.confirm({
      titleText: `${texts}.confirmationTitle`,
      contentText: `${texts}.confirmationText_v2`,
      confirmButtonText: `${texts}.confirmationPrompt`,
      type: change === 'assign_admin' ? 'normal' : 'warn',
      onConfirmCallback: () => {
        const role = change === 'assign_admin' ? 'admin' : this.source.plainRole;
        const isRemoval = change === 'remove_member';
        const request = isRemoval
          ? this.source.remove(id, question.afterClosed())
          : this.source.setRole(id, role, question.afterClosed());
        request.subscribe({
          next: () => {
            if (isRemoval) {
              this.pages.removeOne(id);
            } else {
              this.pages.updateOne({ id, updateFn: (member) => ({ ...member, role }) });
            }
            question.close();
          },
          error: () => question.close(),
        });
      },
    });
    this.dialog.afterClosed().subscribe(() => question.close());
  }
}

type Change = 'assign_admin' | 'unassign_admin' | 'remove_member';

import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { type BottomSheetButton } from '@kavo/ui/dialogs/bottom-sheet-data';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { ActorItemComponent } from '@kavo/ui/people/actor-item.component';
import { tap } from 'rxjs';
import { ProfileService } from '../profiles/profile.service';
import { MemberPages } from './member-pages';
import { MemberRowsComponent } from './member-rows.component';
import { type Member, type MembersSource, type OpenToPeople } from './members-source';

export interface MemberListData {
  source: MembersSource;
  actorIsAdmin: boolean;
}

/** Who is in a group or a group chat. Administrators add and remove people and appoint others. */
@Component({
  selector: 'kavo-member-list',
  imports: [ActorItemComponent, ContentComponent, DialogPageComponent, MemberRowsComponent],
  providers: [MemberPages],
  template: `
    <kavo-dialog-page
      [title]="source.titleKey"
      [searchTerm]="pages.term()"
      (searchTermChange)="pages.updateSearchTerm($event ?? '')"
    >
      <kavo-content>
        <kavo-member-rows
          [pages]="pages"
          [addKey]="actorIsAdmin ? addKey : undefined"
          [optionsOf]="actorIsAdmin ? optionsOf : undefined"
          (add)="openAddMembersDialog()"
          (optionChosen)="manageMember($event.member, $event.option)"
        >
          @if (!pages.term() && actor(); as actor) {
            <kavo-actor-item [user]="actor" [isAdmin]="actorIsAdmin" (click)="profiles.open(actor)" />
          }
        </kavo-member-rows>
      </kavo-content>
    </kavo-dialog-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MemberListComponent {
  protected readonly dialog = inject(DialogReference);
  protected readonly pages = inject(MemberPages);
  protected readonly profiles = inject(ProfileService);
  private readonly dialogs = inject(DialogService);
  private readonly data = inject<MemberListData>(DIALOG_DATA);
  protected readonly source = this.data.source;
  protected readonly actorIsAdmin = this.data.actorIsAdmin;
  protected readonly addKey = `${this.source.texts}.add` as const;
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
      } satisfies OpenToPeople,
    );
    this.dialog.afterClosed().subscribe(() => picker.close());
  }

  protected readonly optionsOf = ({ role }: Member): BottomSheetButton[] => {
    const { texts } = this.source;
    return [
      role === 'admin'
        ? { label: `${texts}.unassign_admin.menuText`, matIcon: 'person', resultAction: 'unassign_admin' }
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
    ];
  };

  protected manageMember({ id }: Member, option: string): void {
    const change = option as 'assign_admin' | 'unassign_admin' | 'remove_member';
    const texts = `${this.source.texts}.${change}` as const;
    const role = change === 'assign_admin' ? 'admin' : this.source.plainRole;
    const question = this.dialogs.confirmAndSend(
      {
        titleText: `${texts}.confirmationTitle`,
        contentText: `${texts}.confirmationText_v2`,
        confirmButtonText: `${texts}.confirmationPrompt`,
        type: change === 'assign_admin' ? 'normal' : 'warn',
      },
      (cancelled$) =>
        change === 'remove_member'
          ? this.source.remove(id, cancelled$).pipe(tap(() => this.pages.removeOne(id)))
          : this.source
              .setRole(id, role, cancelled$)
              .pipe(tap(() => this.pages.updateOne({ id, updateFn: (member) => ({ ...member, role }) }))),
    );
    this.dialog.afterClosed().subscribe(() => question.close());
  }
}

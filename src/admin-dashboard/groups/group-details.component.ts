import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { type Group } from '@kavo/model/groups/group';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { goOnTo } from '../frame/go-on-to';
import { AdminPageComponent } from '../frame/admin-page.component';
import { pageLoad } from '../frame/page-load';
import { PageLoadComponent } from '../frame/page-load.component';
import { GroupDeletionService } from './group-deletion.service';
import { GroupService } from './group.service';

/** One group: its settings and its members. */
@Component({
  selector: 'kavo-group-details',
  imports: [
    AdminPageComponent,
    GroupAvatarComponent,
    IconComponent,
    PageLoadComponent,
    RouterLink,
    RouterLinkActive,
    RouterOutlet,
    TranslatePipe,
  ],
  template: `
    <kavo-admin-dashboard-root>
      @if (group(); as group) {
        <header>
          <a class="btn text" routerLink="/admin-dashboard/groups">
            <kavo-icon class="way" name="arrow_back" />{{ 'ADMIN_DASHBOARD.GENERAL.back' | translate }}
          </a>
          <kavo-group-avatar size="medium" [group]="group" />
          <h1 dir="auto">{{ group.name }}</h1>
          <button type="button" class="btn text danger" (click)="delete(group)">
            <kavo-icon name="delete_forever" />{{ 'ADMIN_DASHBOARD.GENERAL.deleteGroup' | translate }}
          </button>
        </header>
        <nav class="tab-bar" [attr.aria-label]="group.name">
          <a routerLink="configuration" routerLinkActive ariaCurrentWhenActive="page">
            {{ 'ADMIN_DASHBOARD.GROUP.settings' | translate }}
          </a>
          <a routerLink="members" routerLinkActive ariaCurrentWhenActive="page">
            {{ 'ADMIN_DASHBOARD.GROUP.members' | translate }}
          </a>
        </nav>
        <router-outlet />
      } @else {
        <kavo-page-load [load]="load" />
      }
    </kavo-admin-dashboard-root>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupDetailsComponent {
  /** From the address. */
  readonly groupId = input.required<string>();

  private readonly groups = inject(GroupService);
  private readonly deletion = inject(GroupDeletionService);
  private readonly goOnTo = goOnTo();

  /** Not the one that was open before. */
  protected readonly group = computed(() => {
    const group = this.groups.selectedGroup();
    return group?.id === this.groupId() ? group : undefined;
  });
  protected readonly load = pageLoad(this.groupId, (id) => this.groups.getGroupById(id));

  protected delete(group: Group): void {
    this.deletion.delete([group]).subscribe(() => this.goOnTo('/admin-dashboard/groups'));
  }
}

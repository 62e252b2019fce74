/*
 * Shows the page of the group whose id is in the address, with a tab for settings and one for
 * members. The id starts the loading, but the group itself is read from the service, where the
 * settings page finds it too. Deleting leads back to the list.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { goOnTo } from '../frame/go-on-to';
import { pageLoad } from '../frame/page-load';
import { RecordPageComponent, type RecordTab } from '../frame/record-page.component';
import { GroupDeletionService } from './group-deletion.service';
import { GroupService } from './group.service';

const tabs: readonly RecordTab[] = [
  { path: 'configuration', text: 'ADMIN_DASHBOARD.GROUP.settings' },
  { path: 'members', text: 'ADMIN_DASHBOARD.GROUP.members' },
];

/** One group: its settings and its members. */
@Component({
  selector: 'kavo-group-details',
  imports: [GroupAvatarComponent, RecordPageComponent],
  template: `
    <kavo-record-page
      back="/admin-dashboard/groups"
      deletion="ADMIN_DASHBOARD.GENERAL.deleteGroup"
      [load]="load"
      [record]="group()"
      [tabs]="tabs"
      (delete)="delete($event)"
    >
      @if (group(); as group) {
        <kavo-group-avatar size="medium" [group]="group" />
      }
    </kavo-record-page>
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
    // The service may still hold the previous group. If the address says "b" while "a" is
    // selected, this gives undefined, so that nobody sees or deletes the wrong one.
    const group = this.groups.selectedGroup();
    return group?.id === this.groupId() ? group : undefined;
  });
  /**
   * Gets the signal itself, not its value: a required input cannot be read yet while fields are
   * set up.
   */
  protected readonly load = pageLoad(this.groupId, (id) => this.groups.getGroupById(id));
  protected readonly tabs = tabs;

  protected delete(group: Group): void {
    // The service takes a list, here of one group. The page is left only when the id of the
    // deleted group arrives, not when the question is asked.
    this.deletion.delete([group]).subscribe(() => this.goOnTo('/admin-dashboard/groups'));
  }
}

import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Group } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { DIALOG_DATA } from '@kavo/ui/dialogs/dialog-reference';
import { DialogPageComponent } from '@kavo/ui/frame/dialog-page.component';
import { GroupInfoComponent } from './group-info.component';
import { OpenGroupInfoComponent } from './open-group-info.component';

/** About a group; whoever is not in it may join where that is open to everybody. */
@Component({
  selector: 'kavo-group-info-dialog',
  imports: [DialogPageComponent, GroupInfoComponent, OpenGroupInfoComponent],
  template: `
    <kavo-dialog-page title="GROUP.INFO.title">
      @if (held() || !group.allowMembersToLeaveAndJoin) {
        <kavo-group-info [group]="held() ?? group" />
      } @else {
        <kavo-open-group-info [group]="group" />
      }
    </kavo-dialog-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupInfoDialogComponent {
  protected readonly group = inject<Group>(DIALOG_DATA);

  private readonly groups = toSignal(inject(GroupsFacade).getGroupDictionary(), { requireSync: true });
  protected readonly held = computed(() => this.groups()[this.group.id]);
}

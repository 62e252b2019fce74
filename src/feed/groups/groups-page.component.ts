import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { ListPageComponent } from '@kavo/ui/frame/list-page.component';
import { GroupMasterComponent } from './group-master.component';

/** The groups, and the one that is open. */
@Component({
  selector: 'kavo-groups',
  imports: [GroupMasterComponent, ListPageComponent],
  template: `
    <kavo-list-page
      picture="groupList"
      emptyText="GROUP.placeholder"
      [isEmpty]="isEmpty()"
      [isSearching]="isSearching()"
      (searchLeft)="list.cancelSearch()"
    >
      <kavo-group-master #list (searchFocused)="isSearching.set($event)" />
    </kavo-list-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupsPageComponent {
  private readonly groups = inject(GroupsFacade);
  private readonly first = toSignal(this.groups.getFirstGroupIDInList());
  private readonly isFresh = toSignal(this.groups.isFresh());
  protected readonly isEmpty = computed(() => !!this.isFresh() && !this.first());
  protected readonly isSearching = signal(false);
}

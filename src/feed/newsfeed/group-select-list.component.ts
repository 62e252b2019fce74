import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';

@Component({
  selector: 'kavo-group-select-list',
  imports: [ContentComponent, GroupAvatarComponent, MemberCountComponent, VirtualListComponent],
  template: `
    <kavo-content #content>
      <kavo-virtual-list [items]="groups()" [scroller]="content.element" [key]="keyOf">
        <ng-template let-group>
          <button type="button" class="row" (click)="groupSelected.emit(group)">
            <kavo-group-avatar [group]="group" />
            <span class="texts">
              <span class="first"
                ><bdi class="cut">{{ group.name }}</bdi></span
              >
              <span class="second"><kavo-member-count [count]="group.memberCount" /></span>
            </span>
          </button>
        </ng-template>
      </kavo-virtual-list>
    </kavo-content>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupSelectListComponent {
  readonly groups = input.required<readonly Group[]>();
  readonly groupSelected = output<Group>();

  protected readonly keyOf = ({ id }: Group) => id;
}

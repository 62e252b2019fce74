import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type Group } from '@kavo/model/groups/group';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { GroupAvatarComponent } from '@kavo/ui/people/group-avatar.component';
import { MemberCountComponent } from '@kavo/ui/people/member-count.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';

@Component({
  selector: 'kavo-group-select-list',
  imports: [
    ContentComponent,
    GroupAvatarComponent,
    MemberCountComponent,
    SvgPlaceholderContainerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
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
      @if (!groups().length) {
        <kavo-svg-placeholder-container [placeholderText]="'SEARCH.noResultsPlaceholder' | translate" />
      }
    </kavo-content>
  `,
  styles: `
    :host {
      display: contents;
    }

    kavo-svg-placeholder-container {
      height: auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupSelectListComponent {
  readonly groups = input.required<readonly Group[]>();
  readonly groupSelected = output<Group>();

  protected readonly keyOf = ({ id }: Group) => id;
}

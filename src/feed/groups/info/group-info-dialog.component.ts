import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type Group } from '@kavo/model/groups/group';
import { GroupsFacade } from '@kavo/store/groups/groups.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { DIALOG_DATA, DialogReference } from '@kavo/ui/dialogs/dialog-reference';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { OnSwipeDirective } from '@kavo/ui/gestures/on-swipe.directive';
import { GroupInfoComponent } from './group-info.component';
import { OpenGroupInfoComponent } from './open-group-info.component';

/** About a group; whoever is not in it may join where that is open to everybody. */
@Component({
  selector: 'kavo-group-info-dialog',
  imports: [
    ContentComponent,
    GroupInfoComponent,
    OnSwipeDirective,
    OpenGroupInfoComponent,
    PageComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoOnSwipe (swipeRightTriggered)="dialog.close(true)">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="dialog.close(true)" />
        <kavo-top-bar-title-widget>{{ 'GROUP.INFO.title' | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content>
        @if (held() || !group.allowMembersToLeaveAndJoin) {
          <kavo-group-info [group]="held() ?? group" />
        } @else {
          <kavo-open-group-info [group]="group" />
        }
      </kavo-content>
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GroupInfoDialogComponent {
  protected readonly dialog = inject<DialogReference<unknown, boolean>>(DialogReference);
  protected readonly group = inject<Group>(DIALOG_DATA);

  private readonly groups = toSignal(inject(GroupsFacade).getGroupDictionary(), { requireSync: true });
  protected readonly held = computed(() => this.groups()[this.group.id]);
}

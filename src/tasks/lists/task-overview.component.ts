import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import {
  TopBarBackButtonWidgetComponent,
  TopBarProgressWidgetComponent,
  TopBarTitleWidgetComponent,
} from '@kavo/ui/frame/top-bar-widgets';
import { FloatingActionButtonComponent } from '@kavo/ui/inputs/floating-action-button.component';
import { AreaNavigationService } from '@kavo/ui/navigation/area-navigation.service';
import { isUnder } from '@kavo/ui/navigation/areas';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { TaskService } from '../task.service';

const titles = {
  actor: 'TASK.headline',
  shared: 'TASK.delegated',
  completed: 'TASK.completed',
} as const;

/** The frame of the three lists: what the signed-in user has to do, what they handed out, what is done. */
@Component({
  selector: 'kavo-task-overview',
  imports: [
    FloatingActionButtonComponent,
    FooterNavigationComponent,
    LeavePageDirective,
    PageComponent,
    RouterOutlet,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarProgressWidgetComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoLeavePage="home" #page="kavoLeavePage" [canLeave]="canLeave()">
      <kavo-top-bar>
        @if (canLeave()) {
          <kavo-top-bar-back-button-widget (click)="page.leave()" />
        }
        <kavo-top-bar-title-widget>{{ titles[activeTab()] | translate }}</kavo-top-bar-title-widget>
        @if (service.isCopying()) {
          <kavo-top-bar-progress-widget />
        }
      </kavo-top-bar>
      @if (activeTab() !== 'completed') {
        <kavo-floating-action-button
          [text]="'TASK.task' | translate"
          [noFooterNavigation]="!isSingleView()"
          (buttonClick)="service.openCreateTaskDialog()"
        />
      }
      <router-outlet />
      <kavo-footer-navigation />
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TaskOverviewComponent {
  protected readonly service = inject(TaskService);
  private readonly layout = inject(LayoutFacade);
  private readonly url = inject(AreaNavigationService).url;

  protected readonly titles = titles;
  protected readonly activeTab = computed(
    () => (['shared', 'completed'] as const).find((tab) => isUnder(this.url(), `/tasks/${tab}`)) ?? 'actor',
  );
  protected readonly isSingleView = toSignal(this.layout.getIsSingleView(), { requireSync: true });
  private readonly hasSideMenu = toSignal(this.layout.getMenuSidenavEnabledState(), { requireSync: true });
  /** The side menu leads away from the first list. */
  protected readonly canLeave = computed(() => !this.hasSideMenu() || this.activeTab() !== 'actor');

  constructor() {
    this.service.loadLists();
    this.service.initRestoreGetPhotoForTask();
  }
}

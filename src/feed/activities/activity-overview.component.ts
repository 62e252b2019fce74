import { ChangeDetectionStrategy, Component, inject, type Signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivitiesFacade, type ActivityGroupRow } from '@kavo/store/activities/activities.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LoadFailedComponent } from '@kavo/ui/feedback/load-failed.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { LeavePageDirective } from '@kavo/ui/frame/leave-page.directive';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarBackButtonWidgetComponent, TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { PullToRefreshDirective } from '@kavo/ui/lists/pull-to-refresh.directive';
import { PullToRefreshService } from '@kavo/ui/lists/pull-to-refresh.service';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { PlaceholderPictureComponent } from '@kavo/ui/placeholders/placeholder-picture.component';
import { SvgPlaceholderContainerComponent } from '@kavo/ui/placeholders/svg-placeholder-container.component';
import { filter, map } from 'rxjs';
import { ActivityItemsComponent } from './activity-items.component';
import { knownRows } from './activity-kinds';

/** What others did that concerns the user. */
@Component({
  selector: 'kavo-activity-overview',
  imports: [
    ActivityItemsComponent,
    ContentComponent,
    FooterNavigationComponent,
    LeavePageDirective,
    LoadFailedComponent,
    PageComponent,
    PlaceholderPictureComponent,
    PullToRefreshDirective,
    SpinnerComponent,
    SvgPlaceholderContainerComponent,
    TopBarBackButtonWidgetComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page kavoLeavePage #page="kavoLeavePage">
      <kavo-top-bar>
        <kavo-top-bar-back-button-widget (click)="page.leave()" />
        <kavo-top-bar-title-widget>{{ 'ACTIVITIES.activities' | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content #content kavoPullToRefresh (pulledToRefresh)="activities.requestActivities()">
        @if (hasFailed()) {
          <kavo-load-failed (retry)="activities.requestActivities()" />
        }
        @if (rows()?.length) {
          <kavo-activity-items [groupedActivitiesInput]="rows() ?? []" [scroller]="content.element" />
        } @else if (isLoading() || isReloading()) {
          <kavo-spinner [diameter]="36" [strokeWidth]="4" />
        } @else if (!hasFailed()) {
          <kavo-svg-placeholder-container [placeholderText]="'ACTIVITIES.placeholder' | translate">
            <kavo-placeholder-picture picture="activities" />
          </kavo-svg-placeholder-container>
        }
      </kavo-content>
      <kavo-footer-navigation />
    </kavo-page>
  `,
  styles: `
    kavo-activity-items {
      display: block;
      max-width: var(--feed-width);
      margin: 0 auto;
      padding-bottom: 24px;
    }

    kavo-spinner {
      margin: 24px auto;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ActivityOverviewComponent {
  protected readonly activities = inject(ActivitiesFacade);

  protected readonly rows: Signal<ActivityGroupRow[] | undefined>;
  protected readonly isLoading = toSignal(this.activities.isLoading);
  protected readonly isReloading = toSignal(this.activities.isReloading);
  protected readonly hasFailed = toSignal(this.activities.hasFailed);

  constructor() {
    this.activities.requestActivities();
    // Before that, it would list as new what has been seen since.
    this.rows = toSignal(this.activities.groupedActivitiesWithHeader$.pipe(map(knownRows)));
    const pullToRefresh = inject(PullToRefreshService);
    this.activities.isReloading
      .pipe(
        filter((isReloading) => !isReloading),
        takeUntilDestroyed(),
      )
      .subscribe(() => pullToRefresh.finish());
  }
}

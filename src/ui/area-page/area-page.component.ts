/*
 * Lays out a page that has nothing of its own but a title: a top bar, a content area with the
 * banner, and the footer navigation. The title comes in as a key and is translated in the
 * template. Pulling the content down loads the whole document again.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '../feedback/banner.component';
import { ContentComponent } from '../frame/content.component';
import { PageComponent } from '../frame/page.component';
import { TopBarComponent } from '../frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '../frame/top-bar-widgets';
import { PullToRefreshDirective } from '../lists/pull-to-refresh.directive';
import { FooterNavigationComponent } from '../navigation/footer-navigation.component';

/** A page that shows the name of its area. */
@Component({
  selector: 'kavo-area-page',
  imports: [
    BannerComponent,
    ContentComponent,
    FooterNavigationComponent,
    PageComponent,
    PullToRefreshDirective,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page>
      <kavo-top-bar>
        <kavo-top-bar-title-widget>{{ titleKey() | translate }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content kavoPullToRefresh (pulledToRefresh)="reload()"><kavo-banner /></kavo-content>
      <kavo-footer-navigation />
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AreaPageComponent {
  /** From the route's data. */
  readonly titleKey = input.required<TextKey>();

  /**
   * Starts the app over at the same address, so whatever is held only in memory is gone, the state
   * of root services included.
   */
  protected reload(): void {
    location.reload();
  }
}

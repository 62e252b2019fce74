import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { AccountButtonComponent } from '@kavo/users/account/account-button.component';
import { MenuItemsComponent } from './menu-items.component';

@Component({
  selector: 'kavo-home',
  imports: [
    AccountButtonComponent,
    BannerComponent,
    ContentComponent,
    FooterNavigationComponent,
    MenuItemsComponent,
    PageComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page backgroundSetting="bg-ground">
      <kavo-top-bar>
        <kavo-top-bar-title-widget>{{ 'HOME.MENU.menu' | translate }}</kavo-top-bar-title-widget>
        @if (isSingleView()) {
          <kavo-account-button kavoTopBarLeft />
        }
      </kavo-top-bar>
      <kavo-content>
        <kavo-banner />
        <kavo-menu-items />
      </kavo-content>
      <kavo-footer-navigation />
    </kavo-page>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class HomeComponent {
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
}

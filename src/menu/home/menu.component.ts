import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { NetworkBannerComponent } from '@kavo/ui/feedback/network-banner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { AccountButtonComponent } from '@kavo/users/account/account-button.component';
import { MenuItemsComponent } from '../cards/menu-items.component';

/** The menu as a page of its own. */
@Component({
  selector: 'kavo-menu',
  imports: [
    AccountButtonComponent,
    BannerComponent,
    ContentComponent,
    FooterNavigationComponent,
    MenuItemsComponent,
    NetworkBannerComponent,
    PageComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page backgroundSetting="bg-ground">
      <kavo-top-bar [class.on-ground]="isSingleView()" [showBoxShadow]="!isSingleView() || isScrolled()">
        @if (isSingleView()) {
          <kavo-account-button kavoTopBarLeft />
        }
        <kavo-top-bar-title-widget [class.sr]="isSingleView()">{{
          'HOME.MENU.menu' | translate
        }}</kavo-top-bar-title-widget>
      </kavo-top-bar>
      <kavo-content [trackScrolling]="true" (distanceToTopChange)="onScroll($event)">
        <kavo-banner />
        <kavo-network-banner />
        <kavo-menu-items />
      </kavo-content>
      <kavo-footer-navigation />
    </kavo-page>
  `,
  styles: `
    .on-ground {
      --bg-3: var(--bg-2);
    }
  `,
  styleUrl: '../cards/card-sizes.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuComponent {
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });
  protected readonly isScrolled = signal(false);

  constructor() {
    if (isIosNative) {
      void nativeShell().then((shell) => shell.promptSpecialSystemAppIcon());
    }
  }

  protected onScroll(distance: number): void {
    this.isScrolled.set(distance > 0);
  }
}

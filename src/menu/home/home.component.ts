import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { BannerComponent } from '@kavo/ui/feedback/banner.component';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { FooterNavigationComponent } from '@kavo/ui/navigation/footer-navigation.component';
import { MenuItemsComponent } from './menu-items.component';

@Component({
  selector: 'kavo-home',
  imports: [
    BannerComponent,
    ContentComponent,
    FooterNavigationComponent,
    IconComponent,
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
          <button
            kavoTopBarRight
            type="button"
            class="icon-btn accent"
            [attr.aria-label]="'HOME.MENU.logout' | translate"
            (click)="logout()"
          >
            <kavo-icon class="way" name="logout" />
          </button>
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
  private readonly keycloak = inject(KeycloakFacade);

  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });

  protected logout(): void {
    void this.keycloak.logout();
  }
}

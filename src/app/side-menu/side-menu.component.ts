import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CountBadgeComponent } from '@kavo/ui/feedback/count-badge.component';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SideNavigationComponent } from '@kavo/ui/navigation/side-navigation.component';
import { UserAvatarComponent } from '@kavo/ui/people/user-avatar.component';
import { MenuPanelComponent } from './menu-panel.component';

/** The frame around the feature areas: rail, menu panel and the area's screens; on phones the screens alone. */
@Component({
  selector: 'kavo-side-menu',
  imports: [
    CountBadgeComponent,
    IconComponent,
    MenuPanelComponent,
    RouterOutlet,
    SideNavigationComponent,
    TranslatePipe,
    UserAvatarComponent,
  ],
  template: `
    @if (!isSingleView()) {
      <aside class="rail">
        <kavo-side-navigation />
        <div class="foot">
          <button
            type="button"
            class="icon-btn"
            [attr.aria-label]="'HOME.MENU.logout' | translate"
            (click)="logout()"
          >
            <kavo-icon class="way" name="logout" />
          </button>
          @if (user(); as user) {
            <span class="me with-badge" role="img" [attr.aria-label]="userName">
              <kavo-user-avatar size="medium" [user]="user" />
              @if (isEmailMissing() && !isBrokered) {
                <kavo-count-badge size="small" value="showEmptyBadge" />
              }
            </span>
          }
        </div>
      </aside>
      @if (isMenuOpen()) {
        <kavo-menu-panel />
      }
    }
    <main><router-outlet /></main>
  `,
  styles: `
    :host {
      --side-menu-width: 64px;

      display: flex;
      height: calc(100 * var(--vh));
    }

    .rail {
      z-index: 2;
      flex: none;
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      width: var(--side-menu-width);
      overflow: hidden auto;
      background: var(--bg-3);
      scrollbar-width: none;
      border-inline-end: 1px solid var(--gray-200);
    }

    .foot {
      position: sticky;
      bottom: 0;
      display: grid;
      justify-items: center;
      gap: 4px;
      padding-bottom: 12px;
      background: inherit;
    }

    .me > kavo-count-badge {
      inset: 0 0 auto auto;
    }

    main {
      flex: 1;
      min-width: 0;
    }

    @media (min-width: 768px) {
      :host(.is-pwa) {
        box-shadow: 0 -1px var(--gray-200);
      }
    }
  `,
  host: { '[class.is-pwa]': 'isPwa' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SideMenuComponent {
  private readonly keycloak = inject(KeycloakFacade);
  private readonly layout = inject(LayoutFacade);

  protected readonly isPwa = isStandalonePwa();
  protected readonly isBrokered = this.keycloak.getIsBrokered();
  protected readonly userName = this.keycloak.getFullName();
  protected readonly isSingleView = toSignal(this.layout.getIsSingleView(), { requireSync: true });
  protected readonly isMenuOpen = toSignal(this.layout.getMenuSidenavOpenedState(), { requireSync: true });
  protected readonly isEmailMissing = toSignal(inject(AppFacade).showActorEmailMissingBadge$);
  protected readonly user = toSignal(inject(UsersFacade).getUserById(this.keycloak.getId()));

  protected logout(): void {
    void this.keycloak.logout();
  }
}

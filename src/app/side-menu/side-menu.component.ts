import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterOutlet } from '@angular/router';
import { isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { SideNavigationComponent } from '@kavo/ui/navigation/side-navigation.component';
import { AccountButtonComponent } from '@kavo/users/account/account-button.component';
import { MenuPanelComponent } from './menu-panel.component';

/** The frame around the feature areas: rail, menu panel and the area's screens; on phones the screens alone. */
@Component({
  selector: 'kavo-side-menu',
  imports: [AccountButtonComponent, MenuPanelComponent, RouterOutlet, SideNavigationComponent],
  template: `
    @if (!isSingleView()) {
      <aside class="rail">
        <kavo-side-navigation #navigation />
        <div class="foot">
          <kavo-account-button />
        </div>
      </aside>
      @if (isMenuOpen()) {
        <kavo-menu-panel (closed)="navigation.closeMenu()" />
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
      padding-bottom: 8px;
      background: inherit;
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
  private readonly layout = inject(LayoutFacade);

  protected readonly isPwa = isStandalonePwa();
  protected readonly isSingleView = toSignal(this.layout.getIsSingleView(), { requireSync: true });
  protected readonly isMenuOpen = toSignal(this.layout.getMenuSidenavOpenedState(), { requireSync: true });
}

import {
  ChangeDetectionStrategy,
  Component,
  type ElementRef,
  inject,
  output,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CountBadgeComponent } from '../feedback/count-badge.component';
import { IconComponent } from '../icon/icon.component';
import { AreaNavigationService } from './area-navigation.service';
import { type Area, type AreaName, isUnder } from './areas';

/** The areas as a rail beside the panes. Where there is room, the menu opens beside it instead of on its own page. */
@Component({
  selector: 'kavo-side-navigation',
  imports: [CountBadgeComponent, IconComponent, RouterLink, TranslatePipe],
  template: `
    <nav [attr.aria-label]="'SPOKEN.areas' | translate">
      @for (area of navigation.areas; track area.name) {
        @if (area.name === 'home' && hasMenuPanel()) {
          <button #menu type="button" [attr.aria-expanded]="isMenuOpen()" (click)="toggleMenu()">
            <kavo-icon [name]="area.icon" />
            <span class="tip">{{ area.labelKey | translate }}</span>
            @if (navigation.badges().home; as badge) {
              <kavo-count-badge size="medium" [value]="badge" />
            }
          </button>
        } @else {
          <a
            [routerLink]="pathOf(area)"
            [attr.data-path]="area.path"
            [attr.aria-current]="isCurrent(area) ? 'page' : null"
            (click)="choose(area.name)"
          >
            <kavo-icon [name]="isCurrent(area) ? area.currentIcon : area.icon" />
            <span class="tip">{{ area.labelKey | translate }}</span>
            @if (navigation.badges()[area.name]; as badge) {
              <kavo-count-badge size="medium" [value]="badge" />
            }
          </a>
        }
      }
    </nav>
  `,
  styles: `
    nav > * {
      position: relative;
      display: grid;
      place-items: center;
      width: 100%;
      height: var(--side-menu-width);
      color: var(--gray-500);

      &::before {
        content: '';
        position: absolute;
        inset-inline-start: 0;
        width: 3px;
        height: 24px;
        border-start-end-radius: 3px;
        border-end-end-radius: 3px;
      }

      &[aria-current] {
        color: var(--theme-color-primary-text);

        &::before {
          background: currentcolor;
        }
      }

      &:focus-visible {
        outline-offset: -4px;
      }
    }

    kavo-icon {
      font-size: 26px;
    }

    kavo-count-badge {
      position: absolute;
      top: 12px;
      inset-inline-start: 35px;
      box-shadow: 0 0 0 2px var(--bg-3);

      &.dot {
        top: 17px;
        inset-inline-start: 37px;
      }
    }

    /* Fixed, since the rail scrolls when the window is low. */
    .tip {
      position: fixed;
      inset-inline-start: calc(var(--side-menu-width) * 0.8);
      z-index: 999;
      padding: 0 12px;
      border-radius: 8px;
      background: var(--gray-700);
      color: var(--white);
      font: 500 0.875rem/36px var(--s-font-family-text);
      white-space: nowrap;
      opacity: 0;
      pointer-events: none;

      &::before {
        content: '';
        position: absolute;
        inset-inline-start: -4px;
        top: 14px;
        width: 8px;
        height: 8px;
        background: inherit;
        rotate: 45deg;
      }
    }

    nav > :focus-visible .tip {
      opacity: 1;
    }

    @media (hover: hover) {
      nav > :hover {
        color: var(--text);

        .tip {
          opacity: 1;
          transition: opacity 0.1s 0.5s;
        }
      }
    }

    @media (forced-colors: active) {
      nav > [aria-current]::before {
        border: 2px solid;
      }
    }

    /* The tip of the open menu would cover the panel's title, which says the same. */
    nav > [aria-expanded='true'] .tip {
      opacity: 0;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SideNavigationComponent {
  readonly navigationClicked = output<AreaName>();

  protected readonly navigation = inject(AreaNavigationService);
  private readonly layout = inject(LayoutFacade);
  private readonly menuButton = viewChild<ElementRef<HTMLElement>>('menu');
  protected readonly hasMenuPanel = toSignal(this.layout.getMenuSidenavEnabledState(), { requireSync: true });
  protected readonly isMenuOpen = toSignal(this.layout.getMenuSidenavOpenedState(), { requireSync: true });

  protected isCurrent({ path }: Area): boolean {
    return isUnder(this.navigation.url(), path);
  }

  /** The rail stands beside both panes, so the first item of a list can be open at once. */
  protected pathOf({ name, path }: Area): string {
    const first = this.navigation.firstIds()[name];
    return first ? `${path}/${first}` : path;
  }

  protected toggleMenu(): void {
    this.layout.toggleMenuSidenav();
    this.choose('home');
  }

  /** The focus goes back to where the menu was opened. */
  closeMenu(): void {
    this.layout.toggleMenuSidenav();
    this.menuButton()?.nativeElement.focus();
  }

  protected choose(area: AreaName): void {
    this.navigation.choose(area);
    this.navigationClicked.emit(area);
  }
}

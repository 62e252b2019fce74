import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink } from '@angular/router';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { CountBadgeComponent } from '../feedback/count-badge.component';
import { IconComponent } from '../icon/icon.component';
import { AreaNavigationService } from './area-navigation.service';
import { type Area, type AreaName, isUnder } from './areas';

/** The four areas along the bottom of a page, in the single view. */
@Component({
  selector: 'kavo-footer-navigation',
  imports: [CountBadgeComponent, IconComponent, RouterLink, TranslatePipe],
  template: `
    @if (isSingleView()) {
      <nav [attr.aria-label]="'SPOKEN.areas' | translate">
        @for (area of navigation.areas; track area.name) {
          <a
            [routerLink]="area.path"
            [attr.aria-current]="isCurrent(area) ? 'page' : null"
            (click)="choose(area.name)"
          >
            <kavo-icon [name]="isCurrent(area) ? area.currentIcon : area.icon" />
            <span class="cut">{{ area.labelKey | translate }}</span>
            @if (navigation.badges()[area.name]; as badge) {
              <kavo-count-badge size="medium" [value]="badge" />
            }
          </a>
        }
      </nav>
    }
  `,
  styles: `
    :host {
      flex: none;
      order: 2;
      margin-top: auto;
      z-index: var(--nav-z-index);
    }

    nav {
      display: flex;
      justify-content: space-evenly;
      min-height: calc(64px + var(--safe-area-inset-bottom));
      padding-bottom: var(--safe-area-inset-bottom);
      background: var(--bg-3);
      box-shadow: 0 -1px var(--gray-200);
      user-select: none;
      -webkit-tap-highlight-color: transparent;
    }

    a {
      position: relative;
      display: grid;
      place-content: center;
      justify-items: center;
      gap: 2px;
      width: 76px;
      min-height: 64px;
      color: var(--gray-500);
      font: var(--font-caption);
      font-size: min(0.75rem, 5.6vw);

      &[aria-current] {
        color: var(--theme-color-primary-text);
      }

      &:focus-visible {
        outline-offset: -4px;
      }
    }

    a > .cut {
      max-width: 76px;
    }

    kavo-icon {
      font-size: 26px;
    }

    kavo-count-badge {
      position: absolute;
      top: 5px;
      inset-inline-start: 42px;
      box-shadow: 0 0 0 2px var(--bg-3);

      &.dot {
        top: 9px;
        inset-inline-start: 44px;
      }
    }

    @media (forced-colors: active) {
      [aria-current] {
        border: 1px solid;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FooterNavigationComponent {
  readonly navigationClicked = output<AreaName>();

  protected readonly navigation = inject(AreaNavigationService);
  protected readonly isSingleView = toSignal(inject(LayoutFacade).getIsSingleView(), { requireSync: true });

  protected isCurrent({ path, alsoUnder }: Area): boolean {
    return isUnder(this.navigation.url(), path, ...alsoUnder);
  }

  protected choose(area: AreaName): void {
    this.navigation.choose(area);
    this.navigationClicked.emit(area);
  }
}

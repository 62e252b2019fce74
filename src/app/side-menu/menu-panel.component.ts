import { ChangeDetectionStrategy, Component, output } from '@angular/core';
import { MenuItemsComponent } from '@kavo/menu/cards/menu-items.component';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { ContentComponent } from '@kavo/ui/frame/content.component';
import { PageComponent } from '@kavo/ui/frame/page.component';
import { TopBarComponent } from '@kavo/ui/frame/top-bar.component';
import { TopBarTitleWidgetComponent } from '@kavo/ui/frame/top-bar-widgets';
import { IconComponent } from '@kavo/ui/icon/icon.component';

/** The menu beside the rail, so that one need not leave the screen for it. */
@Component({
  selector: 'kavo-menu-panel',
  imports: [
    ContentComponent,
    IconComponent,
    MenuItemsComponent,
    PageComponent,
    TopBarComponent,
    TopBarTitleWidgetComponent,
    TranslatePipe,
  ],
  template: `
    <kavo-page role="navigation" [attr.aria-label]="'HOME.MENU.menu' | translate">
      <kavo-top-bar>
        <kavo-top-bar-title-widget>{{ 'HOME.MENU.menu' | translate }}</kavo-top-bar-title-widget>
        <button
          kavoTopBarRight
          type="button"
          class="icon-btn accent"
          [attr.aria-label]="'SPOKEN.closeMenu' | translate"
          (click)="closed.emit()"
        >
          <kavo-icon class="way" name="keyboard_double_arrow_left" />
        </button>
      </kavo-top-bar>
      <kavo-content>
        @defer (on immediate) {
          <kavo-menu-items />
        }
      </kavo-content>
    </kavo-page>
  `,
  styles: `
    :host {
      --menu-item-size: 140px;

      z-index: 1;
      flex: none;
      width: var(--index-width);
      border-inline-end: 1px solid var(--gray-200);
    }

    @media (min-width: 1440px) {
      :host {
        --menu-item-size: 180px;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuPanelComponent {
  readonly closed = output();
}

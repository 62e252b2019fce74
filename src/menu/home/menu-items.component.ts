import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';

interface MenuCard {
  path: string;
  labelKey: TextKey;
  icon: IconName;
}

/** The cards of the menu: what has no place in the navigation. */
@Component({
  selector: 'kavo-menu-items',
  imports: [IconComponent, RouterLink, TranslatePipe],
  template: `
    @for (card of cards; track card.path) {
      <a class="menu-card" [routerLink]="card.path">
        <span class="lead"><kavo-icon [name]="card.icon" /></span>
        <span class="label">{{ card.labelKey | translate }}</span>
      </a>
    }
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(auto-fit, var(--menu-item-size));
      justify-content: center;
      gap: 16px;
      max-width: var(--feed-width);
      margin: 0 auto;
      padding: 24px 8px;
    }

    .menu-card {
      display: flex;
      flex-direction: column;
      justify-content: space-between;
      min-height: var(--menu-item-size);
      padding: 12px;
      border-radius: var(--radius-dialog);
      background: var(--surface);
      box-shadow: var(--shadow-m);
      font: var(--font-heading);
      transition: box-shadow var(--motion-hover);
    }

    .lead {
      color: var(--theme-color-secondary-text);
    }

    .label {
      overflow-wrap: anywhere;
      hyphens: auto;
    }

    @media (hover: hover) {
      .menu-card:hover {
        box-shadow: 0 0 0 2px var(--theme-color-secondary-text);
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemsComponent {
  protected readonly cards: MenuCard[] = [
    ...(inject(RuntimeConfigService).tasksEnabled
      ? [{ path: '/tasks', labelKey: 'HOME.MENU.tasks', icon: 'task_alt' } as const]
      : []),
    { path: '/calendar', labelKey: 'HOME.MENU.calendar', icon: 'calendar_month' },
    { path: '/activities', labelKey: 'ACTIVITIES.activities', icon: 'notifications' },
    { path: '/bookmarks', labelKey: 'kavoWeb.posts.bookmarksPageTitle', icon: 'bookmark' },
  ];
}

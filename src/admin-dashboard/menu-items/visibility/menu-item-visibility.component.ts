import { ChangeDetectionStrategy, Component, effect, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { CardComponent } from '../../frame/card.component';
import { type Choice, ChoicesComponent } from '../../frame/choices.component';
import { OpenedMenuItemService } from '../opened-menu-item.service';
import { MenuItemVisibilityGroupsComponent } from './menu-item-visibility-groups.component';

/** By whether only the members of certain groups see the item. */
const audiences: readonly Choice<boolean>[] = [
  {
    value: false,
    text: 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.all',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.everyone',
  },
  {
    value: true,
    text: 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.only_members',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.select',
  },
];

/** Who sees the open menu item. */
@Component({
  selector: 'kavo-menu-item-visibility',
  imports: [CardComponent, ChoicesComponent, MenuItemVisibilityGroupsComponent],
  template: `
    @if (opened.item(); as item) {
      <kavo-card icon="visibility" title="ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.who">
        <kavo-choices
          label="ADMIN_DASHBOARD.MENU_ITEM.VISIBILITY.who"
          [choices]="audiences"
          [chosen]="item.groupMembersOnly"
          (chosenChange)="opened.save(item.id, { groupMembersOnly: $event })"
        />
      </kavo-card>
      @if (item.groupMembersOnly) {
        <kavo-menu-item-visibility-groups [itemId]="item.id" />
      }
    }
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
      flex-direction: column;
      gap: 24px;
    }

    kavo-card {
      width: 100%;
      max-width: 32rem;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemVisibilityComponent {
  protected readonly opened = inject(OpenedMenuItemService);
  protected readonly audiences = audiences;

  constructor() {
    const router = inject(Router);
    const route = inject(ActivatedRoute);
    effect(() => {
      // Everybody sees the doors of the advent calendar.
      if (this.opened.item()?.startDate) {
        void router.navigate(['../configuration'], { relativeTo: route, replaceUrl: true });
      }
    });
  }
}

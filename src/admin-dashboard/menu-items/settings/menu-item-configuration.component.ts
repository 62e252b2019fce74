/*
 * Joins the two cards of settings to the service that holds the open item. The item flows down
 * into both cards, and each of their events comes back as a save of just the one field that has
 * changed. A name or url that could not be saved is passed down beside the item. Nothing is drawn
 * while no item is loaded; opening one is left to others.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { OpenedMenuItemService } from '../opened-menu-item.service';
import { MenuItemConfigurationInfoComponent } from './menu-item-configuration-info.component';
import { MenuItemConfigurationLinkingComponent } from './menu-item-configuration-linking.component';

/** The settings of the open menu item; each change is saved at once. */
@Component({
  selector: 'kavo-menu-item-configuration',
  imports: [MenuItemConfigurationInfoComponent, MenuItemConfigurationLinkingComponent],
  template: `
    @if (opened.item(); as item) {
      <div class="cards">
        <kavo-menu-item-configuration-info
          [menuItem]="item"
          [refusedName]="opened.refusedSettings().name"
          (nameChanged)="opened.save(item.id, { name: $event })"
          (iconChanged)="opened.save(item.id, { icon: $event })"
          (textStyleChanged)="opened.save(item.id, { textStyle: $event })"
          (backgroundImageChanged)="opened.save(item.id, { backgroundFile: $event })"
        />
        <kavo-menu-item-configuration-linking
          [menuItem]="item"
          [refusedUrl]="opened.refusedSettings().url"
          (urlChanged)="opened.save(item.id, { url: $event })"
          (displayOptionChanged)="opened.save(item.id, { displayOption: $event })"
        />
      </div>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemConfigurationComponent {
  /**
   * One instance serves the whole application, so a save under way does not depend on this page
   * staying open.
   */
  protected readonly opened = inject(OpenedMenuItemService);
}

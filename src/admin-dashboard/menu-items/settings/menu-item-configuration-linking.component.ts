/*
 * Draws the card that sets the address of a menu item and the way its page opens. A chosen display
 * option goes straight out to the parent. A link from the input is first compared with the stored
 * one, so that a mere visit to the field saves nothing. After a refused save that comparison no
 * longer holds the link back, and the same one can be sent again.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { type MenuItem, type MenuItemDisplayOption } from '@kavo/model/menu-items/menu-item';
import { completeLink } from '@kavo/platform/addresses/written-link';
import { CardComponent } from '../../frame/card.component';
import { type Choice, ChoicesComponent } from '../../frame/choices.component';
import { MenuItemLinkInputComponent } from './menu-item-link-input.component';

const displayOptions: readonly Choice<MenuItemDisplayOption>[] = [
  {
    value: 'browser',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.browser',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.open_url',
  },
  {
    value: 'iframe',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.iframe',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.open_url_embedded',
  },
  {
    value: 'webView',
    text: 'ADMIN_DASHBOARD.MENU_ITEM.webView',
    description: 'ADMIN_DASHBOARD.MENU_ITEM.open_url_webView',
    mark: 'Beta',
  },
];

/** Where an entry of the menu leads, and how its page opens. */
@Component({
  selector: 'kavo-menu-item-configuration-linking',
  imports: [CardComponent, ChoicesComponent, MenuItemLinkInputComponent],
  template: `
    <kavo-card icon="link" title="ADMIN_DASHBOARD.MENU_ITEM.link">
      <kavo-menu-item-link-input
        [linkValue]="menuItem().url"
        [refused]="refusedUrl()"
        (linkChanged)="updateLink($event)"
      />
      <kavo-choices
        label="ADMIN_DASHBOARD.MENU_ITEM.link"
        [choices]="displayOptions"
        [chosen]="menuItem().displayOption"
        (chosenChange)="displayOptionChanged.emit($event)"
      />
    </kavo-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemConfigurationLinkingComponent {
  readonly menuItem = input.required<Pick<MenuItem, 'url' | 'displayOption'>>();
  /** It could not be saved. */
  readonly refusedUrl = input<string>();
  readonly displayOptionChanged = output<MenuItemDisplayOption>();
  readonly urlChanged = output<string>();

  protected readonly displayOptions = displayOptions;

  /**
   * The refused link is tested against undefined, so even an empty one counts as refused.
   * Otherwise both links are completed before they are compared, since the stored one may be
   * written shorter.
   */
  protected updateLink(link: string): void {
    // Whoever only goes through the field does not write an address of this server out in full.
    if (this.refusedUrl() !== undefined || completeLink(link) !== completeLink(this.menuItem().url)) {
      // Goes out as the input gave it; the completed form serves the comparison alone.
      this.urlChanged.emit(link);
    }
  }
}

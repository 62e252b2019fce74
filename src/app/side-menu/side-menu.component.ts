import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/** The frame around the feature areas. */
@Component({
  selector: 'kavo-side-menu',
  imports: [RouterLink, RouterLinkActive, RouterOutlet, TranslatePipe],
  templateUrl: './side-menu.component.html',
  styleUrl: './side-menu.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SideMenuComponent {
  private readonly keycloak = inject(KeycloakFacade);

  protected readonly userName = this.keycloak.getFullName();
  protected readonly areas = [
    { path: '/home', labelKey: 'HOME.MENU.menu' },
    { path: '/newsfeed', labelKey: 'NAVIGATION_BAR.news' },
    { path: '/activities', labelKey: 'ACTIVITIES.activities' },
    { path: '/groups', labelKey: 'NAVIGATION_BAR.groups' },
    { path: '/messages', labelKey: 'NAVIGATION_BAR.chats' },
    { path: '/tasks', labelKey: 'HOME.MENU.tasks' },
    { path: '/calendar', labelKey: 'HOME.MENU.calendar' },
    { path: '/bookmarks', labelKey: 'kavoWeb.posts.bookmarksPageTitle' },
  ] as const;

  protected logout(): void {
    void this.keycloak.logout();
  }
}

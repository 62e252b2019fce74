/*
 * Gathers what the menu page shows: the built-in areas that are switched on, the entries from the
 * store, task counts, a download card and, for system administrators, links to the administration.
 * Configuration and platform are read once when the component is created, while user, entries and
 * counts are signals that follow the stores. Links and entries are opened through the link
 * service, after the last-input service has been told of it. The height of the logo is kept in
 * local storage between visits.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { WEB_ORIGIN } from '@kavo/core/environment.tokens';
import { RuntimeConfigService } from '@kavo/core/runtime-config/runtime-config.service';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { type MenuItem } from '@kavo/model/menu-items/menu-item';
import { isNormalUser, isSystemAdmin } from '@kavo/model/users/user';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isIosDevice, isNativeApp, isStandalonePwa } from '@kavo/platform/device/platform-flags';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { MenuItemsFacade } from '@kavo/store/menu-items/menu-items.facade';
import { UsersFacade } from '@kavo/store/users/users.facade';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { type TextKey } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { LastInput } from '@kavo/ui/dialogs/last-input';
import { LongPressDirective } from '@kavo/ui/gestures/long-press.directive';
import { IconComponent, type IconName } from '@kavo/ui/icon/icon.component';
import { TaskCountsService } from '@kavo/store/tasks/task-counts.service';
import { MenuLinkService } from '../links/menu-link.service';
import { BackgroundImageStylePipe, shade } from './background-image-style.pipe';
import { DownloadIllustrationComponent } from './download-illustration.component';
import { MenuCardComponent } from './menu-card.component';

/** In milliseconds. Where holding an entry means nothing, however long a press takes, it opens the entry. */
const [LONG_PRESS, NO_LONG_PRESS] = [2000, 1e9];

interface BuiltInCard {
  address: string;
  labelKey: TextKey;
  icon: IconName;
}

/** The areas that a company may have switched off. */
const pages: (BuiltInCard & {
  /**
   * Names the flag of the runtime configuration that decides whether the card is shown, so it must
   * be a key of that service.
   */
  enabledBy: 'calendarEnabled' | 'adventCalendarEnabled' | 'employeeDirectoryEnabled';
  /**
   * A finished CSS background with its shade included, in the form that the menu card's `picture`
   * input takes.
   */
  picture?: string;
})[] = [
  {
    address: '/calendar',
    labelKey: 'HOME.MENU.calendar',
    icon: 'calendar_month',
    enabledBy: 'calendarEnabled',
  },
  {
    address: '/home/advent',
    labelKey: 'kavoWeb.menu.adventCalendarCard',
    icon: 'ac_unit',
    enabledBy: 'adventCalendarEnabled',
    picture: `${shade(0.8)}, url("/assets/img/placeholder/advent-logo.png")`,
  },
  {
    address: '/home/employees',
    labelKey: 'HOME.MENU.employees',
    icon: 'contact_page',
    enabledBy: 'employeeDirectoryEnabled',
  },
];

/**
 * With another key the stored height is not found, and the next visit starts from 0.
 */
const LOGO_HEIGHT_KEY = 'logo_height';

/** The menu: the app's own areas, then what the company has added. */
@Component({
  selector: 'kavo-menu-items',
  imports: [
    BackgroundImageStylePipe,
    DownloadIllustrationComponent,
    IconComponent,
    L10nNumberPipe,
    LongPressDirective,
    MenuCardComponent,
    RouterLink,
    RouterLinkActive,
    TranslatePipe,
  ],
  templateUrl: './menu-items.component.html',
  styleUrl: './menu-items.component.scss',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuItemsComponent {
  private readonly config = inject(RuntimeConfigService);
  private readonly origin = inject(WEB_ORIGIN);
  private readonly app = inject(AppFacade);
  private readonly links = inject(MenuLinkService);
  /** Is told of what opens: a second click, also on a window of its own, does not open it again. */
  private readonly input = inject(LastInput);
  private readonly taskCounts = inject(TaskCountsService);

  /**
   * Undefined until the store delivers the user, so what is computed from it has to be ready for
   * that.
   */
  private readonly user = toSignal(inject(UsersFacade).getUserById(inject(KeycloakFacade).getId()));
  protected readonly isActorKnown = computed(() => isNormalUser(this.user()));
  protected readonly menuItems = toSignal(inject(MenuItemsFacade).getMenuItems$(), { requireSync: true });

  /**
   * Starts at 0, which the menu card treats as no badge.
   */
  protected readonly newTasksCount = toSignal(this.taskCounts.newCount$, { initialValue: 0 });
  protected readonly newAndOpenTasksCount = toSignal(this.taskCounts.newAndOpenCount$, { initialValue: 0 });
  protected readonly isNewTasksBadgeWanted = toSignal(this.app.showNewTasksBadgeInMenuCard$, {
    requireSync: true,
  });

  /** In px, as of the last visit: the cards below must not move when the logo arrives. */
  protected readonly logoHeight = Number(localStorage.getItem(LOGO_HEIGHT_KEY) ?? 0);
  /**
   * True in a browser tab, and on iOS also in the installed web app; false in the installed web
   * app elsewhere and in the native app.
   */
  protected readonly showDownload = !isNativeApp && (!isStandalonePwa() || isIosDevice);
  protected readonly tasksEnabled = this.config.tasksEnabled;
  /**
   * The bare `pages` is the constant above, not this field. Filtering keeps the order of the
   * table.
   */
  protected readonly pages = pages.filter(({ enabledBy }) => this.config[enabledBy]);
  /**
   * Follows the user signal, so the links appear once a system administrator has been loaded.
   */
  protected readonly administration = computed(() =>
    isSystemAdmin(this.user()) ? this.listAdministration() : [],
  );

  /**
   * The reserved minimum has to go before measuring, since offsetHeight includes it: with 80 px
   * reserved, a logo of 50 px would be stored as 80 again.
   */
  protected keepHeight(logo: HTMLImageElement): void {
    logo.style.minHeight = '';
    localStorage.setItem(LOGO_HEIGHT_KEY, String(logo.offsetHeight));
  }

  /**
   * Clears the card and the navigation together, so that no badge stays behind in one of them.
   */
  protected hideNewTasksBadges(): void {
    this.app.hideNewTasksBadgeFromMenuCard();
    this.app.hideNewTasksBadgeFromNavigation();
  }

  /**
   * Preventing the default keeps the browser from following the link as well.
   */
  protected openLink(event: Event, address: string): void {
    event.preventDefault();
    this.input.noteNewPlace();
    this.links.openLink(address);
  }

  /**
   * Unlike the advent calendar, this hands the entry over with its display option unchanged, so
   * 'webView' reaches the link service.
   */
  protected open(item: MenuItem, clearCache = false): void {
    this.input.noteNewPlace();
    this.links.openCustomLink(item, clearCache);
  }

  /** In the phone's shell, holding an entry opens its page with an empty browser cache. */
  protected thresholdOf({ displayOption }: MenuItem): number {
    // Both conditions count: a 'webView' entry gets 2000 ms in the native app, but 1e9 ms, more
    // than eleven days, in a browser.
    return isNativeApp && displayOption === 'webView' ? LONG_PRESS : NO_LONG_PRESS;
  }

  /** Icons are chosen from a list that may grow before this client knows the new ones. */
  protected iconOf({ icon }: MenuItem): IconName | undefined {
    // The cast checks nothing at run time, so an unknown name is passed on as it is.
    return icon as IconName | undefined;
  }

  private listAdministration(): BuiltInCard[] {
    const { tenant } = this.config;
    // The tenant stands in the address twice, as the realm of the console and as the realm whose
    // users are listed: `demo` gives `/auth/admin/demo/console/#/realms/demo/users`.
    const users: BuiltInCard = {
      address: `${this.origin}/auth/admin/${tenant}/console/#/realms/${tenant}/users`,
      labelKey: 'HOME.MENU.admin_dashboard_user',
      icon: 'manage_accounts',
    };
    const dashboard: BuiltInCard = {
      address: `${this.origin}/admin-dashboard/groups`,
      labelKey: 'HOME.MENU.admin_dashboard',
      icon: 'admin_panel_settings',
    };
    // The dashboard is left out in the native app and on mobile devices; the users link stays in
    // both cases.
    return isNativeApp || isMobileDevice() ? [users] : [users, dashboard];
  }
}

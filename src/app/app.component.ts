import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  type ElementRef,
  inject,
  Injector,
  type OnInit,
  signal,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router, RouterOutlet } from '@angular/router';
import { UsersApiService } from '@kavo/core-api/users/users-api.service';
import { requestedPaths$ } from '@kavo/core/background-worker/requested-paths';
import { WORKER_REGISTRATION } from '@kavo/core/background-worker/worker-registration.token';
import { LOGIN_STATUS_KEY } from '@kavo/core/databases/keep-data-of-one-user';
import { keyValueStore } from '@kavo/core/databases/key-value-store';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { retryHttp } from '@kavo/core/http/retry-http';
import { OptimisticContentHandlerService } from '@kavo/core/pending-writes/optimistic-content-handler.service';
import { currentActor } from '@kavo/core/sign-in/current-actor';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { NotificationService } from '@kavo/notifications/notification.service';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { environmentCookies } from '@kavo/platform/environment/cookies';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { SharedKey } from '@kavo/platform/worker-contract';
import { AppFacade } from '@kavo/store/app-state/app.facade';
import { pageLanguage } from '@kavo/translations/choose-language';
import { Layers } from '@kavo/ui/dialogs/layers';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';
import { SnackbarComponent } from '@kavo/ui/feedback/snackbar.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { refuseStrayFiles } from '@kavo/ui/files/refuse-stray-files';
import { FocusKeeper } from '@kavo/ui/focus/focus-keeper';
import { PullToRefreshComponent } from '@kavo/ui/lists/pull-to-refresh.component';
import { catchError, defer, EMPTY, exhaustMap, filter, first, interval } from 'rxjs';
import { AppUpdateService } from './update/app-update.service';
import { listenForDarkThemeKeys } from './dark-theme-keys';

const TOKEN_CHECK_PERIOD = 9000;

/** The root: hosts the routed screens and starts what runs for the life of the page. */
@Component({
  selector: 'kavo-root',
  imports: [PullToRefreshComponent, RouterOutlet, SnackbarComponent, SpinnerComponent],
  template: `
    <kavo-snackbar />
    <div #page class="page">
      <kavo-pull-to-refresh />
      <router-outlet (activate)="onPage()" />
      @if (isSpinnerActive() || awaitsPage()) {
        <div class="busy" [class.late]="awaitsPage()"><kavo-spinner [diameter]="36" [strokeWidth]="4" /></div>
      }
    </div>
  `,
  styles: `
    .page {
      display: contents;
    }

    .busy {
      position: fixed;
      inset: 0;
      z-index: 1001;
      display: grid;
      place-items: center;
      background: color-mix(in srgb, var(--white) 50%, transparent);
    }

    .late {
      animation: wait 1s step-end;
    }

    @keyframes wait {
      from {
        visibility: hidden;
      }
    }
  `,
  // The kit's dialogs hide from screen readers what has no such mark, and the messages of the snackbar with it.
  host: { 'aria-live': 'off' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AppComponent implements OnInit {
  private readonly keycloak = inject(KeycloakFacade);
  private readonly usersApi = inject(UsersApiService);
  private readonly notifications = inject(NotificationService);
  private readonly router = inject(Router);
  private readonly pages = inject(PageOpener);
  private readonly injector = inject(Injector);
  private readonly nativeApp = isNativeApp
    ? import('./native-app').then(({ NativeApp }) => this.injector.get(NativeApp))
    : undefined;
  private readonly updates = inject(AppUpdateService);
  private readonly snackbars = inject(SnackbarService);
  private readonly untilDestroyed = inject(DestroyRef);

  private readonly page = viewChild.required<ElementRef<HTMLElement>>('page');
  protected readonly isSpinnerActive = toSignal(inject(AppFacade).isSpinnerActive$);
  private readonly isSignedIn = signal(false);
  protected readonly hasPage = signal(false);
  /** The first page may stay away until the server has told of what it shows, such as a task that was just given. */
  protected readonly awaitsPage = computed(() => this.isSignedIn() && !this.hasPage());

  constructor() {
    // Asked for at the start, or the worker would be registered only where push messages are wanted.
    inject(WORKER_REGISTRATION);
    inject(OptimisticContentHandlerService).init();
    listenForDarkThemeKeys();
    refuseStrayFiles();
    inject(FocusKeeper).start();
    const layers = inject(Layers);
    afterNextRender(() => layers.setPage(this.page().nativeElement));
  }

  ngOnInit(): void {
    this.updates.detectAppUpdate();
    void this.nativeApp?.then((app) => app.start());
    void keyValueStore.put(SharedKey.tenant, environmentCookies.cookieTenant);
    this.keycloak
      .getAuthState$()
      .pipe(filter(Boolean), takeUntilDestroyed(this.untilDestroyed))
      .subscribe(() => this.onAuthenticated(this.keycloak));
    if (isNativeApp || isMobileDevice()) {
      // Without any touch listener, mobile browsers do not apply `:active` styles.
      document.addEventListener('touchstart', () => undefined, { passive: true });
    }
    document.documentElement.lang = pageLanguage();
  }

  onAuthenticated(keycloak: KeycloakFacade): void {
    currentActor.set({
      id: keycloak.getId(),
      firstName: keycloak.getFirstName(),
      lastName: keycloak.getLastName(),
      email: keycloak.getEmail(),
      username: keycloak.getUsername(),
    });
    // Not before: caches are opened for a known user only, and a signed-out page that the router turns away
    // would lose the address to come back to.
    this.router.initialNavigation();
    this.isSignedIn.set(true);
    requestedPaths$
      .pipe(takeUntilDestroyed(this.untilDestroyed))
      .subscribe((path) => void this.pages.open(path));
    void this.notifications.init();
    void this.nativeApp?.then((app) => app.onAuthenticated());
    this.validateLoginStatus();
    this.keepTokenFresh();
  }

  protected onPage(): void {
    this.hasPage.set(true);
    this.snackbars.tellCutOff();
  }

  /** Tells the server once after each sign-in on this browser that the user is there. */
  validateLoginStatus(): void {
    if (localStorage.getItem(LOGIN_STATUS_KEY) === null) {
      this.usersApi
        .active()
        .pipe(retryHttp(), first(null, null))
        .subscribe({ error: (error: unknown) => reportError(error) });
      localStorage.setItem(LOGIN_STATUS_KEY, 'true');
    }
  }

  /** Only for a signed-in user: a former user's worthless tokens would sign out a page on its way to the login. */
  private keepTokenFresh(): void {
    interval(TOKEN_CHECK_PERIOD)
      .pipe(
        // While the identity server is out of reach, one check waits for it. All of them together would overflow the
        // queue for new tokens and fail every request in it.
        exhaustMap(() => defer(() => this.keycloak.updateToken$()).pipe(catchError(() => EMPTY))),
        takeUntilDestroyed(this.untilDestroyed),
      )
      .subscribe();
  }
}

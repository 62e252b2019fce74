import { LocationStrategy } from '@angular/common';
import {
  inject,
  provideAppInitializer,
  provideBrowserGlobalErrorListeners,
  provideEnvironmentInitializer,
  provideZonelessChangeDetection,
  type ApplicationConfig,
} from '@angular/core';
import {
  provideRouter,
  RouteReuseStrategy,
  withComponentInputBinding,
  withDisabledInitialNavigation,
  withPreloading,
} from '@angular/router';
import { provideHttp } from '@kavo/core/http/provide-http';
import { AppHistory } from '@kavo/core/navigation/app-history';
import { EcondaService } from '@kavo/core/page-views/econda.service';
import { GO_TO_LOGIN } from '@kavo/core/sign-in/go-to-login.token';
import { KeycloakFacade } from '@kavo/core/sign-in/keycloak.facade';
import { LogoutHandler } from '@kavo/core/sign-in/logout-handler';
import { ThemeService } from '@kavo/core/theme/theme.service';
import { notificationServiceProvider } from '@kavo/notifications/notification-service.provider';
import { provideAppState } from '@kavo/store/app-state/provide-app-state';
import { MessengerTranslationService } from '@kavo/translations/messenger-translation.service';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { AppLogoutHandler } from '@kavo/users/account/app-logout-handler';
import { provideStore } from '@ngrx/store';
import { appRoutes } from './app.routes';
import { IdlePreloading } from './idle-preloading';
import { LandingPagesService } from './install-pages/landing-pages.service';
import { drawAtOnce } from './draw-at-once';
import { getMetaReducers } from './meta-reducers';
import { PagePerRecord } from './page-per-record';
import { pendingWrites } from './pending-writes';

const goToLogin = () => {
  const pages = inject(LandingPagesService);
  return (loginUrl: string) => pages.landingPagesRedirect(loginUrl);
};

export const appConfig: ApplicationConfig = {
  providers: [
    provideZonelessChangeDetection(),
    provideBrowserGlobalErrorListeners(),
    provideHttp(),
    provideTranslations(),
    provideRouter(
      appRoutes,
      withPreloading(IdlePreloading),
      withComponentInputBinding(),
      // The root component starts it once the user is known.
      withDisabledInitialNavigation(),
    ),
    { provide: LocationStrategy, useExisting: AppHistory },
    { provide: RouteReuseStrategy, useExisting: PagePerRecord },
    provideStore(
      {},
      {
        metaReducers: getMetaReducers(),
        // Actions and states carry dates.
        runtimeChecks: { strictStateSerializability: false, strictActionSerializability: false },
      },
    ),
    provideAppState(),
    { provide: GO_TO_LOGIN, useFactory: goToLogin },
    pendingWrites,
    notificationServiceProvider,
    provideEnvironmentInitializer(drawAtOnce),
    { provide: LogoutHandler, useExisting: AppLogoutHandler },
    // Started in this order and awaited together: the first screen finds all of it done.
    provideAppInitializer(() => inject(KeycloakFacade).init()),
    provideAppInitializer(() => inject(ThemeService).initTheme()),
    provideAppInitializer(() => inject(EcondaService).init()),
    provideAppInitializer(() => inject(MessengerTranslationService).initTranslations()),
  ],
};

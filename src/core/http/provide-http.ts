import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { ErrorHandler, makeEnvironmentProviders, type EnvironmentProviders } from '@angular/core';
import { BearerTokenInterceptor } from './bearer-token.interceptor';
import { DeletedUserInterceptor } from './deleted-user.interceptor';
import { GlobalErrorHandler } from './global-error-handler';
import { MaintenanceInterceptor } from './maintenance.interceptor';
import { PlatformHeaderInterceptor } from './platform-header.interceptor';
import { WrittenAddressInterceptor } from './written-address.interceptor';

/** The HTTP client with the interceptors that every request passes, in this order, and the last resort for errors. */
export function provideHttp(): EnvironmentProviders {
  const interceptors = [
    BearerTokenInterceptor,
    DeletedUserInterceptor,
    MaintenanceInterceptor,
    PlatformHeaderInterceptor,
    WrittenAddressInterceptor,
  ];
  return makeEnvironmentProviders([
    provideHttpClient(withInterceptorsFromDi()),
    interceptors.map((useClass) => ({ provide: HTTP_INTERCEPTORS, useClass, multi: true })),
    { provide: ErrorHandler, useClass: GlobalErrorHandler },
  ]);
}

import {
  type HttpEvent,
  type HttpHandler,
  type HttpInterceptor,
  type HttpRequest,
} from '@angular/common/http';
import { Injectable } from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isAndroidNative, isIosNative, isStandalonePwa, isTeams } from '@kavo/platform/device/platform-flags';
import { type Observable } from 'rxjs';

type ClientPlatform =
  'ios' | 'android' | 'mobile-pwa' | 'mobile-browser' | 'desktop-pwa' | 'teams-app' | 'desktop-browser';

/** Tells the server on which kind of client a request was made. */
@Injectable()
export class PlatformHeaderInterceptor implements HttpInterceptor {
  intercept(request: HttpRequest<unknown>, next: HttpHandler): Observable<HttpEvent<unknown>> {
    return next.handle(request.clone({ setHeaders: { 'kavo-platform': this.getCurrentPlatform() } }));
  }

  getCurrentPlatform(): ClientPlatform {
    if (isIosNative) {
      return 'ios';
    }
    if (isAndroidNative) {
      return 'android';
    }
    if (isMobileDevice()) {
      return isStandalonePwa() ? 'mobile-pwa' : 'mobile-browser';
    }
    if (isStandalonePwa()) {
      return 'desktop-pwa';
    }
    return isTeams ? 'teams-app' : 'desktop-browser';
  }
}

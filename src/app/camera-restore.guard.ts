import { inject, Injectable } from '@angular/core';
import { Router, type ActivatedRouteSnapshot, type RouterStateSnapshot, type UrlTree } from '@angular/router';
import { CAMERA_RESTORE_PATH_KEY } from '@kavo/content/camera/content-action';
import { isAndroidNative } from '@kavo/platform/device/platform-flags';

/** Android may end the app while somebody takes a photo; then it starts again on the screen that asked for it. */
@Injectable({ providedIn: 'root' })
export class CameraRestoreGuard {
  private readonly router = inject(Router);

  canActivate(_route: ActivatedRouteSnapshot, { url }: RouterStateSnapshot): true | UrlTree {
    const path = isAndroidNative ? localStorage.getItem(CAMERA_RESTORE_PATH_KEY) : null;
    if (path === null) {
      return true;
    }
    // Once is enough, wherever that leads.
    localStorage.removeItem(CAMERA_RESTORE_PATH_KEY);
    return path === url || this.router.parseUrl(path);
  }
}

import { inject, Injectable, type OnDestroy } from '@angular/core';
import {
  CAMERA_RESTORE_DATA_KEY,
  CAMERA_RESTORE_PATH_KEY,
  type ContentAction,
  type RestoreData,
} from './content-action';
import { messageOf } from '@kavo/core/error-reporting/error-reporting';
import { nativeShell } from '@kavo/core/native-shell/native-shell';
import { type AppRestoredResult, type Photo, type PickedImage } from '@kavo/core/native-shell/plugins';
import { isAndroidNative, isNativeApp } from '@kavo/platform/device/platform-flags';
import { BehaviorSubject, EMPTY, filter, type Observable } from 'rxjs';
import { AppFacade } from '@kavo/store/app-state/app.facade';

export const CAMERA_CANCEL_MESSAGES = ['User cancelled photos app', 'No image picked', 'No images picked'];
export const CAMERA_DENIED_MESSAGES = ['User denied access to photos', 'User denied access to camera'];

const QUALITY = 75;
/** How long the app stays covered for an editor that is to take over a restored photo. */
const LONGEST_RESTORE = 10_000;

const plugins = () => import('@kavo/core/native-shell/plugins');

interface ShellGlobals {
  Capacitor?: { isPluginAvailable?: (name: string) => boolean };
}

/** Photos from the phone's camera and gallery, as data URLs. Android may end the app meanwhile; see `restoreData$`. */
@Injectable({ providedIn: 'root' })
export class NativeCameraService implements OnDestroy {
  private readonly app = inject(AppFacade);
  /** Unlike a replay, it gives nothing once it has ended: a photo is for one editor only. */
  private readonly restored = new BehaviorSubject<RestoreData | undefined>(undefined);
  private groupId?: string;
  private uncovering?: ReturnType<typeof setTimeout>;
  private listener?: { remove: () => Promise<void> };

  readonly isSupported =
    isNativeApp &&
    ['Camera', 'Filesystem'].every((name) =>
      (globalThis as ShellGlobals).Capacitor?.isPluginAvailable?.(name),
    );

  /** The group for which a post is being created from the news feed. */
  setRestoreGroupId(groupId: string): void {
    this.groupId = groupId;
  }

  async capturePhoto(restore?: RestoreData): Promise<Photo | undefined> {
    const { camera } = await this.obtainPermissions();
    if (!camera) {
      return this.tellMissingPermission();
    }
    this.persist(restore);
    return this.take(async () =>
      (await plugins()).Camera.getPhoto({
        quality: QUALITY,
        resultType: 'dataUrl',
        saveToGallery: true,
        source: 'CAMERA',
      }),
    );
  }

  async pickImages(restore?: RestoreData): Promise<string[] | undefined> {
    const { photos } = await this.obtainPermissions();
    this.persist(restore);
    if (!photos) {
      return this.tellMissingPermission();
    }
    return this.take(async () => {
      const picked = await (await plugins()).Camera.pickImages({ quality: QUALITY });
      return toDataUrls(picked.photos);
    });
  }

  /** Photos for these actions that were taken before the app was started anew. */
  restoreData$(actions: ContentAction[]): Observable<RestoreData> {
    return isAndroidNative
      ? this.restored.pipe(filter((data): data is RestoreData => !!data && actions.includes(data.action)))
      : EMPTY;
  }

  async initRestoreGetPhotoListener(): Promise<void> {
    if (isAndroidNative) {
      const { addAppRestoredResultListener } = await nativeShell();
      this.listener = await addAppRestoredResultListener((result) => void this.restore(result));
    }
  }

  onRestoreComplete(): void {
    clearTimeout(this.uncovering);
    this.clearRestoreData();
    this.app.hideSpinner();
  }

  ngOnDestroy(): void {
    void this.listener?.remove();
    this.restored.complete();
  }

  private async obtainPermissions(): Promise<{ camera: boolean; photos: boolean }> {
    const { Camera } = await plugins();
    const isGranted = (state: string) => state === 'granted' || state === 'limited';
    try {
      const { camera, photos } = await Camera.checkPermissions();
      if (isGranted(camera) && isGranted(photos)) {
        return { camera: true, photos: true };
      }
    } catch (error) {
      console.error('[NativeCameraService - checkPermissions]', error);
    }
    try {
      const { camera, photos } = await Camera.requestPermissions();
      return { camera: camera !== 'denied', photos: photos !== 'denied' };
    } catch (error) {
      console.error('[NativeCameraService - requestPermissions]', error);
      return { camera: false, photos: false };
    }
  }

  private async take<Result>(call: () => Promise<Result>): Promise<Result | undefined> {
    try {
      const result = await call();
      this.clearRestoreData();
      return result;
    } catch (error) {
      const message = messageOf(error);
      if (CAMERA_DENIED_MESSAGES.includes(message)) {
        return this.tellMissingPermission();
      }
      if (!CAMERA_CANCEL_MESSAGES.includes(message)) {
        console.error('[NativeCameraService]', error);
      }
      return undefined;
    }
  }

  private async tellMissingPermission(): Promise<undefined> {
    const { presentAlert } = await nativeShell();
    await presentAlert({ title: 'noCameraPermissionTitle', message: 'noCameraPermissionMessage' });
  }

  private persist(restore: RestoreData | undefined): void {
    if (isAndroidNative && restore) {
      const [area, id] = location.pathname.split('/').filter(Boolean);
      const groupId = area === 'newsfeed' ? this.groupId : area === 'groups' ? id : undefined;
      localStorage.setItem(CAMERA_RESTORE_PATH_KEY, location.pathname);
      localStorage.setItem(
        CAMERA_RESTORE_DATA_KEY,
        JSON.stringify({ ...restore, photos: [], ...(groupId && { groupId }) }),
      );
    }
  }

  private clearRestoreData(): void {
    this.restored.complete();
    this.groupId = undefined;
    localStorage.removeItem(CAMERA_RESTORE_PATH_KEY);
    localStorage.removeItem(CAMERA_RESTORE_DATA_KEY);
  }

  private async restore({ pluginId, methodName, success, data }: AppRestoredResult): Promise<void> {
    if (!success || pluginId !== 'Camera') {
      return;
    }
    const { dataUrl, format, photos } = data as Partial<Photo> & { photos?: PickedImage[] };
    const stored = localStorage.getItem(CAMERA_RESTORE_DATA_KEY);
    if (methodName === 'getPhoto' && dataUrl && format) {
      this.app.showSpinner();
      this.emitRestored(stored, [dataUrl]);
    } else if (methodName === 'pickImages' && photos) {
      this.app.showSpinner();
      this.emitRestored(stored, await toDataUrls(photos));
    }
  }

  private emitRestored(stored: string | null, photos: string[]): void {
    if (stored && photos.length > 0) {
      this.restored.next({ ...(JSON.parse(stored) as RestoreData), photos });
      // What was being written may be gone, and no editor opens for it.
      this.uncovering = setTimeout(() => this.app.hideSpinner(), LONGEST_RESTORE);
    } else {
      // Nobody will take them.
      this.app.hideSpinner();
    }
  }
}

async function toDataUrls(images: readonly PickedImage[]): Promise<string[]> {
  const { Filesystem } = await plugins();
  const urls: string[] = [];
  for (const { path, format } of images) {
    if (path && format) {
      try {
        const { data } = await Filesystem.readFile({ path });
        if (data) {
          urls.push(`data:image/${format};base64,${data}`);
        }
      } catch (error) {
        console.error('[NativeCameraService] could not read a picked image', error);
      }
    }
  }
  return urls;
}

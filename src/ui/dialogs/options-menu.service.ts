import { inject, Injectable, Injector, isSignal } from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { defer, type Observable, switchMap } from 'rxjs';
import { type BottomSheetButtons, type BottomSheetData, type BottomSheetResult } from './bottom-sheet-data';
import { DialogService } from './dialog.service';

const LIFTING = 1000;

/** What one can do with a thing: a menu at its button on a desktop, a sheet from the bottom on a phone. */
@Injectable({ providedIn: 'root' })
export class OptionsMenuService {
  private readonly dialogs = inject(DialogService);
  private readonly injector = inject(Injector);

  /** Emits once: the action of the chosen button, or nothing. A long press always opens the sheet. */
  open(
    anchor: HTMLElement,
    buttons: BottomSheetButtons,
    { isPressed = false, reactions }: { isPressed?: boolean; reactions?: BottomSheetData['reactions'] } = {},
  ): Observable<BottomSheetResult | undefined> {
    return isPressed || isMobileDevice() || isNativeApp
      ? this.openSheet({ buttons, reactions }, isPressed)
      : defer(() => import('./options-menu.component')).pipe(
          switchMap(({ showOptionsMenu }) =>
            showOptionsMenu(this.injector, anchor, isSignal(buttons) ? buttons() : buttons),
          ),
        );
  }

  /** The finger that has opened it by a long press is still down, and must not close it when it is lifted. */
  private openSheet(data: BottomSheetData, isPressed: boolean) {
    const sheet = this.dialogs.bottomSheet(data, { disableClose: isPressed });
    if (isPressed) {
      setTimeout(() => (sheet.disableClose = false), LIFTING);
    }
    return sheet.afterClosed();
  }
}

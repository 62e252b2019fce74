import { inject, Injectable, Injector, isSignal } from '@angular/core';
import { isMobileDevice } from '@kavo/platform/device/device-kind';
import { isNativeApp } from '@kavo/platform/device/platform-flags';
import { stopEvent } from '@kavo/platform/page/stop-event';
import { defer, type Observable, switchMap } from 'rxjs';
import { type BottomSheetButtons, type BottomSheetData, type BottomSheetResult } from './bottom-sheet-data';
import { type OpenDialog } from './dialog-reference';
import { DialogService } from './dialog.service';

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

  private openSheet(data: BottomSheetData, isPressed: boolean) {
    const sheet = this.dialogs.bottomSheet(data);
    if (isPressed) {
      ignoreLifting(sheet);
    }
    return sheet.afterClosed();
  }
}

/**
 * The finger that has opened the sheet by a long press is still down. When it is lifted, it chooses nothing that has slid
 * under it, and does not close the sheet either.
 */
function ignoreLifting(sheet: OpenDialog): void {
  const untilNextPress = new AbortController();
  const { signal } = untilNextPress;
  const isByKey = ({ detail }: MouseEvent) => detail === 0;
  addEventListener('click', (event) => isByKey(event) || stopEvent(event), { capture: true, signal });
  addEventListener('pointerdown', () => untilNextPress.abort(), { capture: true, signal });
  sheet.afterClosed().subscribe(() => untilNextPress.abort());
}

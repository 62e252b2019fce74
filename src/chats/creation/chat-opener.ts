import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { KeyboardIosService } from '@kavo/core/native-shell/keyboard-ios.service';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { DialogService } from '@kavo/ui/dialogs/dialog.service';

/** For the components of dialogs: gives the function that leaves all of them for a chat. */
export function chatOpener(): (chatId: string) => void {
  const dialogs = inject(DialogService);
  const router = inject(Router);
  return (chatId) => {
    dialogs.closeAll().subscribe(() => void router.navigate([MESSAGES_ROUTE_NAME, chatId]));
    if (isIosNative) {
      KeyboardIosService.finish();
    }
  };
}

import { inject } from '@angular/core';
import { KeyboardIosService } from '@kavo/core/native-shell/keyboard-ios.service';
import { MESSAGES_ROUTE_NAME } from '@kavo/core/navigation/navigation.service';
import { isIosNative } from '@kavo/platform/device/platform-flags';
import { PageOpener } from '@kavo/ui/dialogs/page-opener';

/** For the components of dialogs: gives the function that leaves all of them for a chat. */
export function chatOpener(): (chatId: string) => void {
  const pages = inject(PageOpener);
  return (chatId) => {
    void pages.open(`/${MESSAGES_ROUTE_NAME}/${chatId}`);
    if (isIosNative) {
      KeyboardIosService.finish();
    }
  };
}

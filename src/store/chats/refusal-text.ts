import { HttpErrorResponse } from '@angular/common/http';
import { type TextKey } from '@kavo/translations/text-key';

/** What to say when the server has not done what somebody wanted with a chat. */
export function refusalText(error: unknown, forbidden: TextKey = 'CHAT.MEMBERS.error.403'): TextKey {
  return error instanceof HttpErrorResponse && error.status === 403
    ? forbidden
    : 'CHAT.MEMBERS.error.default';
}

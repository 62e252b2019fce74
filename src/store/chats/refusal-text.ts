import { isForbidden } from '@kavo/core/http/error-status';
import { type TextKey } from '@kavo/translations/text-key';

/** What to say when the server has not done what somebody wanted with a chat. */
export function refusalText(error: unknown, forbidden: TextKey = 'CHAT.MEMBERS.error.403'): TextKey {
  return isForbidden(error) ? forbidden : 'CHAT.MEMBERS.error.default';
}

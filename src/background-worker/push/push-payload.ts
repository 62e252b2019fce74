import { type TokenClaims } from '../session/token-claims';

/** What a push says of its piece of content; the text of the content has to be fetched. */
export type PushPayload = {
  contentType: string;
  contentId: string;
  channelId?: string;
  eventId?: string;
  chatId?: string;
  groupId?: string;
  taskId?: string;
  calendarEventId?: string;
  parentId?: string;
  /** What happened, in one word. */
  verbs?: string;
};

/** With whoever was signed in when it came: nobody else is to hear of it. */
export type ReceivedPush = PushPayload & { recipient?: TokenClaims };

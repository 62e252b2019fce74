import { type AttachmentFile } from '@kavo/model/attachments/attachment';
import {
  type CalendarEvent,
  type CalendarEventChanges,
  type CalendarTimeRange,
} from '@kavo/model/calendar/calendar-event';
import { requestOf } from '@kavo/model/calendar/calendar-event.requests';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { type FormattedText, hasBodyContent } from '@kavo/model/rich-text/formatted-body';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { changeTitle } from './change-title';

/** What the organizer can change of an appointment. What belongs together is one field: it is changed as a whole. */
interface EventContent {
  /** As text. */
  title: string;
  body: FormattedText;
  attachments: readonly AttachmentFile[];
  timeRange: CalendarTimeRange;
}

export const contentOfEvent = (event: CalendarEvent): EventContent => toEventContent(requestOf(event));

export function toEventContent(changes: CalendarEventChanges): EventContent {
  const { title, body = '', formattedBody, attachments } = changes;
  const { isAllDay, startDate, startTime, endDate, endTime } = changes;
  return {
    title: eventTitleText(title),
    body: { text: body, ops: formattedBody },
    attachments,
    timeRange: { isAllDay, startDate, startTime, endDate, endTime },
  };
}

/** `title` is the stored one, whose emphasis is kept. */
export function toEventChanges(content: EventContent, title: string): CalendarEventChanges {
  const { body, attachments, timeRange } = content;
  return {
    title: changeTitle(title, content.title),
    body: body.text,
    formattedBody: hasBodyContent(body) ? body.ops : undefined,
    attachments: [...attachments],
    ...timeRange,
  } satisfies EveryFieldOf<Omit<CalendarEventChanges, 'timeSlot'>>;
}

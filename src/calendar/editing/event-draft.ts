import { type ItemDraft } from '@kavo/content/editors/item-draft';
import { type NewItemIdentity } from '@kavo/core/databases/drafts-table';
import { withPreview } from '@kavo/model/attachments/attachment.mapper';
import {
  type CalendarEventCreationRequest,
  type CalendarTimeRange,
} from '@kavo/model/calendar/calendar-event';
import { toEventAttachment } from '@kavo/model/calendar/event-files';
import { eventTitleText } from '@kavo/model/calendar/event-title';
import { withoutPictures } from '@kavo/model/rich-text/formatted-body';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';

/** What stands below the text of a new appointment. */
export interface EventSettings {
  /** With the organizer. */
  selectedUserIds: readonly string[];
  selectedGroupIds: readonly string[];
  /** Missing until somebody chooses it. */
  timeRangeData?: CalendarTimeRange;
}

/** What the dialog for new appointments keeps until the appointment is created. */
export interface EventDraft extends ItemDraft, EventSettings {}

export const eventDraftIdentity = (actorId: string): NewItemIdentity => ({
  owner: 'create-event',
  ID: actorId,
});

/** The pictures in its text stand among its files. */
export function toEventDraft(event: CalendarEventCreationRequest): EventDraft {
  const { title, body = '', formattedBody, participants, groupIds, clientContentId } = event;
  const { isAllDay, startDate, startTime, endDate, endTime, timeSlot } = event;
  return {
    summary: eventTitleText(title),
    body,
    formattedBody: withoutPictures(formattedBody),
    attachments: event.attachments.map((file) => withPreview(toEventAttachment(clientContentId, file))),
    selectedUserIds: [...participants],
    selectedGroupIds: groupIds,
    timeRangeData: { isAllDay, startDate, startTime, endDate, endTime, timeSlot },
  } satisfies EveryFieldOf<EventDraft>;
}

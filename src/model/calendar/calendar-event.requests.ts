import {
  type CalendarEventCreationDTO,
  type CalendarEventParticipantUpdateDTO,
  type CalendarEventUpdateDTO,
} from '@kavo/core-api/calendars/calendars.dto';
import { type EveryFieldOf } from '@kavo/platform/values/every-field-of';
import { toAttachmentDTOs } from '../attachments/attachment.mapper';
import { applyEdit, type RecordEdit } from '../changes';
import { hasBodyContent, sanitizeOps } from '../rich-text/formatted-body';
import {
  type CalendarEvent,
  type CalendarEventChanges,
  type CalendarEventCreationRequest,
  type CalendarParticipantUpdate,
} from './calendar-event';
import { sanitizeEventTitle } from './event-title';
import { readHere, toTimeSlotDto } from './time-slot';

export function toCalendarEventCreationDto(request: CalendarEventCreationRequest): CalendarEventCreationDTO {
  const content = toCalendarEventUpdateDto(request);
  return {
    client_content_id: request.clientContentId,
    ...content,
    formatted_body: content.formatted_body ?? null,
    participants: [...request.participants],
    group_ids: request.groupIds,
  };
}

export function toCalendarEventUpdateDto(changes: CalendarEventChanges): CalendarEventUpdateDTO {
  return {
    title: changes.title.trim(),
    body: changes.body?.trim(),
    formatted_body: sanitizeOps(changes.formattedBody, changes.attachments),
    attachments: toAttachmentDTOs(changes.attachments),
    time_slot: toTimeSlotDto(changes),
  } satisfies EveryFieldOf<CalendarEventUpdateDTO>;
}

/** What its organizer can change of an appointment, as it is now. */
export function requestOf(event: CalendarEvent): CalendarEventChanges {
  const { title, body = '', formattedBody, attachments } = event;
  const { isAllDay, startDate, startTime, endDate, endTime } = event;
  return {
    title: sanitizeEventTitle(title),
    body,
    formattedBody: hasBodyContent({ text: body, ops: formattedBody }) ? formattedBody : undefined,
    attachments: attachments.map(({ file }) => file),
    ...{ isAllDay, startDate, startTime, endDate, endTime },
  } satisfies EveryFieldOf<Omit<CalendarEventChanges, 'timeSlot'>>;
}

/** The fields of an appointment that are changed as one. */
export const changedTogether: (keyof CalendarEventChanges)[][] = [
  ['body', 'formattedBody'],
  ['isAllDay', 'startDate', 'startTime', 'endDate', 'endTime', 'timeSlot'],
];

/** The appointment as it is now with what somebody has changed of it. */
export const withEventEdit = (
  event: CalendarEvent,
  { before, changes }: RecordEdit<CalendarEventChanges>,
): CalendarEventChanges =>
  applyEdit(
    requestOf(event),
    { before: before && readHere(before), changes: readHere(changes) },
    changedTogether,
  );

export function toCalendarEventParticipantUpdateDto({
  participantUpdates,
}: CalendarParticipantUpdate): CalendarEventParticipantUpdateDTO {
  return { participant_updates: participantUpdates };
}

/** What is shown of a new event until the server has taken it. */
export function buildPendingCalendarEvent(
  request: CalendarEventCreationRequest,
  authorId: string,
): CalendarEvent {
  return {
    id: request.clientContentId,
    title: request.title,
    authorId,
    createdAt: new Date(),
    updatedAt: null,
    body: request.body,
    formattedBody: request.formattedBody,
    isAllDay: request.isAllDay,
    startDate: request.startDate,
    startTime: request.startTime,
    endDate: request.endDate,
    endTime: request.endTime,
    numberOfParticipants: request.participants.size,
    attachments: [],
    pending: true,
  };
}

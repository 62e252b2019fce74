import { encodeSegment } from '@kavo/platform/addresses/encode-segment';
import { type CalendarEventDetailsDTO } from '@kavo/core-api/calendars/calendars.dto';
import { toAttachments } from '../attachments/attachment.mapper';
import { withImageUrls } from '../rich-text/body-images';
import { type CalendarEvent } from './calendar-event';
import { fromTimeSlotDto } from './time-slot';

export function fromCalendarEventDetailsDto(dto: CalendarEventDetailsDTO): CalendarEvent {
  const filePath = (fileId: string) => `events/${encodeSegment(dto.event_id)}/${encodeSegment(fileId)}`;
  return {
    id: dto.event_id,
    title: dto.title,
    authorId: dto.owner_id,
    createdAt: new Date(dto.created_at),
    updatedAt: new Date(dto.updated_at ?? dto.created_at),
    body: dto.body || undefined,
    formattedBody: withImageUrls(dto.formatted_body, filePath),
    ...fromTimeSlotDto(dto.time_slot),
    numberOfParticipants: dto.participants,
    attachments: toAttachments(dto.attachments, filePath),
    timeZone: dto.time_slot.time_zone,
  };
}
